import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { useAnimatedRef } from 'react-native-reanimated';
import Sortable from 'react-native-sortables';
import { creationContent } from './CreationPage';
import { DeletePhotoButton, DragMark, ProductPhoto } from './ProductPhoto';

/** `key` stays while the address changes from the phone's to the storage's. */
export type GridPhoto = { key: string; url: string };

type Props<Photo extends GridPhoto> = {
  photos: Photo[];
  /** Photos carry a button that deletes them, and can't be dragged. */
  deleting: boolean;
  onDelete: (photo: Photo) => void;
  onReorder: (photos: Photo[]) => void;
  /** Under the photos. */
  children: ReactNode;
};

/** Photos in two columns that are dragged into order; the first is the cover. */
export function PhotoGrid<Photo extends GridPhoto>({
  photos,
  deleting,
  onDelete,
  onReorder,
  children,
}: Props<Photo>) {
  const scrollArea = useAnimatedRef<Animated.ScrollView>();
  return (
    <Animated.ScrollView contentContainerStyle={creationContent} ref={scrollArea}>
      <Sortable.Grid
        columnGap={15}
        columns={2}
        data={photos}
        dragActivationDelay={1}
        keyExtractor={({ key }) => key}
        onDragEnd={({ data }) => onReorder(data)}
        renderItem={({ item, index }) => (
          <View style={styles.cell}>
            <ProductPhoto
              caption={index === 0 ? 'Cover' : String(index)}
              corner={
                deleting ? <DeletePhotoButton onPress={() => onDelete(item)} /> : <DragMark />
              }
              url={item.url}
            />
          </View>
        )}
        scrollableRef={scrollArea}
        sortEnabled={!deleting}
      />
      {children}
    </Animated.ScrollView>
  );
}

const styles = StyleSheet.create({ cell: { height: 250 } });
