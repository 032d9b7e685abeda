import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { useAnimatedRef } from 'react-native-reanimated';
import Sortable from 'react-native-sortables';
import { creationContent } from './CreationPage';
import { DeletePhotoButton, DragMark, ProductPhoto } from './ProductPhoto';

/** The key stays the same when the photo is uploaded and its address changes. */
export type GridPhoto = { key: string; url: string };

type Props<Photo extends GridPhoto> = {
  photos: Photo[];
  /** Shows a delete button on each photo. Meanwhile the photos can't be dragged. */
  deleting: boolean;
  onDelete: (photo: Photo) => void;
  onReorder: (photos: Photo[]) => void;
  /** Shown below the photos. */
  children: ReactNode;
};

/** Two columns of photos, which the user can reorder by dragging. The first one is the cover. */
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
