import { StyleSheet, View } from 'react-native';
import Animated, { useAnimatedRef } from 'react-native-reanimated';
import Sortable from 'react-native-sortables';
import { ThemeButtonOutline } from '../../components/buttons/ThemeButton';
import { openUploadImage } from '../../components/pickers/openPickers';
import { UploadPhotoTile } from '../../products/components/UploadPhotoTile';
import { CreationForm, creationContent } from './CreationPage';
import { DeletePhotoButton, DragMark, ProductPhoto } from './ProductPhoto';

/** The key stays the same when the photo is uploaded and its address changes. */
export type GridPhoto = { key: string; url: string };

type Props<Photo extends GridPhoto> = {
  photos: readonly Photo[];
  /** Shown instead of the grid while there are no photos. */
  uploadText: string;
  /** Shows a delete button on each photo. Meanwhile the photos can't be dragged. */
  deleting: boolean;
  onAdd: (url: string) => void;
  onDelete: (photo: Photo) => void;
  onReorder: (photos: Photo[]) => void;
};

/**
 * Two columns of photos. The user can add some, delete them, and reorder them by dragging. The
 * first one is the cover.
 */
export function PhotoGrid<Photo extends GridPhoto>({
  photos,
  uploadText,
  deleting,
  onAdd,
  onDelete,
  onReorder,
}: Props<Photo>) {
  const scrollArea = useAnimatedRef<Animated.ScrollView>();
  const choosePhoto = () => openUploadImage({ onSelect: ({ url }) => onAdd(url) });
  if (photos.length === 0) {
    return (
      <CreationForm>
        <UploadPhotoTile onPress={choosePhoto} text={uploadText} />
      </CreationForm>
    );
  }
  return (
    <Animated.ScrollView contentContainerStyle={creationContent} ref={scrollArea}>
      <Sortable.Grid
        columnGap={15}
        columns={2}
        data={[...photos]}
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
      <ThemeButtonOutline onPress={choosePhoto} style={styles.add} text="+ Add a photo" wide />
    </Animated.ScrollView>
  );
}

const styles = StyleSheet.create({
  cell: { height: 250 },
  /** Ends before the page's arrow, which floats beside it on a phone. */
  add: { maxWidth: '56%', width: 'auto' },
});
