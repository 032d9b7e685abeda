import { StyleSheet, View } from 'react-native';
import { useSheet } from '../../core/sheets';
import { VEIL } from '../../core/theme/colors';
import { IconButton } from '../buttons/IconButton';
import { useScreenWidth } from '../hooks/useScreenWidth';
import { Pages } from '../lists/Pages';
import { CustomImage } from './CustomImage';

type Props = {
  images: string[];
  /** The index of the first picture to show. */
  startingIndex?: number;
};

/** Shows pictures in full size, one on each page, in the bottom sheet. */
export function ImageViewModal({ images, startingIndex = 0 }: Props) {
  const { currentScreenWidth } = useScreenWidth();
  const { closeSheet } = useSheet();
  return (
    <View style={styles.viewer}>
      <Pages
        dots={{ bottom: 30, color: 'rgba(255, 255, 255, 0.5)', currentColor: 'white' }}
        items={images}
        renderPage={({ item }) => (
          // The usual placeholder would turn the whole screen white, and hide the white cross.
          <CustomImage defaultSource={undefined} source={{ uri: item }} style={styles.picture} />
        )}
        start={startingIndex}
        style={styles.pages}
        width={currentScreenWidth}
      />
      <IconButton
        activeOpacity={0.9}
        color="white"
        hitSlop={50}
        label="Close"
        name="remove"
        onPress={() => closeSheet()}
        size={29}
        style={styles.close}
      />
    </View>
  );
}

ImageViewModal.displayName = 'ImageViewModal';

const styles = StyleSheet.create({
  viewer: { backgroundColor: VEIL, flex: 1 },
  pages: { height: '100%', width: '100%' },
  picture: { height: '100%', width: '100%' },
  close: { position: 'absolute', right: 20, top: 55 },
});
