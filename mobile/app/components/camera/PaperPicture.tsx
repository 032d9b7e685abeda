import FontAwesome from '@expo/vector-icons/FontAwesome';
import { ActivityIndicator, Image, type ImageStyle, StyleSheet } from 'react-native';
import { logError } from '../../core/logging/log';
import { choosePhoto } from '../../platform/pictures/imagePicker';
import { CircularThemeButton } from '../buttons/CircularThemeButton';
import { ThemeButton } from '../buttons/ThemeButton';
import { NoCamera } from './NoCamera';
import type { usePaperPhotos } from './usePaperPhotos';
import { VisionCamera } from './VisionCamera';

type Props = {
  paper: ReturnType<typeof usePaperPhotos>;
  hasCamera: boolean;
  setHasCamera: (hasCamera: boolean) => void;
};

/** Shows the photo that the user is checking, or else the camera. */
export function PaperPicture({ paper, hasCamera, setHasCamera }: Props) {
  const { review } = paper;
  if (review) {
    return (
      <>
        <Image
          accessibilityLabel="The photo that you have taken"
          resizeMode="contain"
          source={{ uri: review.url }}
          style={StyleSheet.absoluteFill as ImageStyle}
        />
        <CircularThemeButton
          disabled={paper.isTurning}
          label="Turn the photo"
          onPress={paper.turn}
          style={styles.turn}
        >
          {paper.isTurning ? (
            <ActivityIndicator color="white" size="small" />
          ) : (
            <FontAwesome color="white" name="rotate-right" size={26} />
          )}
        </CircularThemeButton>
      </>
    );
  }
  if (hasCamera) {
    return <VisionCamera getRef={paper.useCamera} onUnavailable={() => setHasCamera(false)} />;
  }
  const chooseFile = async () => {
    const url = await choosePhoto().catch(logError);
    if (url) paper.look({ url });
  };
  return (
    <NoCamera instead="Choose a photo instead." onAllowed={() => setHasCamera(true)}>
      <ThemeButton onPress={chooseFile} text="Choose a photo" />
    </NoCamera>
  );
}

const styles = StyleSheet.create({
  turn: {
    backgroundColor: 'rgba(102, 112, 133, 0.7)',
    position: 'absolute',
    right: 10,
    top: 10,
  },
});
