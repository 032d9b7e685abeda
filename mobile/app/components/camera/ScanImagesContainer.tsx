import FontAwesome from '@expo/vector-icons/FontAwesome';
import { useState } from 'react';
import { ActivityIndicator, Image, StyleSheet, Text, View } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';
import { TEXTS } from '../../core/theme/texts';
import { CircularThemeButton } from '../buttons/CircularThemeButton';
import { ThemeButton } from '../buttons/ThemeButton';
import { SimpleHeader } from '../headers/SimpleHeader';
import { Loading } from '../waiting/Loading';
import { PaperPicture } from './PaperPicture';
import { type CameraChoice, useCameraChoice } from './useCameraChoice';
import { usePaperPhotos } from './usePaperPhotos';

type Props = CameraChoice & {
  title?: string;
  /** For paper that always fits into one photo. */
  singlePhotoOnly?: boolean;
  /** Shown above the camera until the first photo has been taken. */
  topAlignText?: string;
  confirmClearText?: string;
  edgeTextLeft?: string;
  edgeTextRight?: string;
  longImageText?: string;
  finishButtonText?: string;
  /** Receives the local addresses of the photos; the caller uploads them. */
  onUploadPhotos?: (images: readonly string[]) => void;
};

const Hint = ({ text }: { text?: string | false }) => <Text style={styles.hint}>{text}</Text>;

/** Shows the lower end of the previous photo, so that the user can continue the next one there. */
const LastSection = ({ url, height }: { url: string; height: number }) => (
  <Image
    accessibilityLabel="The end of the last photo"
    source={{ uri: url }}
    style={[styles.lastSection, { height }]}
  />
);

const EdgeText = ({ text, style }: { text?: string; style: object }) =>
  text ? <Text style={[styles.edgeText, style]}>{text}</Text> : null;

type Paper = ReturnType<typeof usePaperPhotos>;

type ReviewButtonsProps = Pick<Props, 'singlePhotoOnly' | 'finishButtonText' | 'onUploadPhotos'> & {
  paper: Paper;
};

const ReviewButtons = ({ paper, singlePhotoOnly, ...props }: ReviewButtonsProps) => (
  <>
    {!singlePhotoOnly && <Hint text="Add section" />}
    <View style={styles.buttons}>
      <ThemeButton
        onPress={paper.retake}
        style={[styles.button, styles.white]}
        text="Retake"
        textStyle={styles.black}
      />
      {!singlePhotoOnly && (
        <CircularThemeButton
          disabled={paper.isTurning}
          label="Add section"
          onPress={paper.addSection}
        >
          <FontAwesome color="white" name="plus" size={24} />
        </CircularThemeButton>
      )}
      <ThemeButton
        disabled={paper.isTurning}
        onPress={() => props.onUploadPhotos?.(paper.all())}
        style={styles.button}
        text={props.finishButtonText ?? 'Finish'}
      />
    </View>
  </>
);

const Shutter = ({ paper }: { paper: Paper }) => (
  <CircularThemeButton disabled={paper.isTaking} label="Take the photo" onPress={paper.take}>
    {paper.isTaking ? (
      <ActivityIndicator color="white" size="small" />
    ) : (
      <FontAwesome color="white" name="camera" size={24} />
    )}
  </CircularThemeButton>
);

/** Takes photos of receipts, recipes and labels. Long ones are photographed in parts. */
export function ScanImagesContainer({
  title,
  cameraOnly,
  singlePhotoOnly,
  topAlignText,
  confirmClearText = 'Is the image clear?',
  edgeTextLeft,
  edgeTextRight,
  longImageText = "Can't fit in one image? Add more sections in next step",
  finishButtonText,
  onUploadPhotos,
  onSelectFromLibrary,
}: Props) {
  const showCamera = useCameraChoice({ cameraOnly, onSelectFromLibrary });
  const [hasCamera, setHasCamera] = useState(true);
  const [frameHeight, setFrameHeight] = useState(0);
  const paper = usePaperPhotos();
  const { photos, review } = paper;

  if (!showCamera) {
    return (
      <View style={styles.screen}>
        <SimpleHeader title={title} />
        <Loading />
      </View>
    );
  }

  const lastPhoto = photos.at(-1);
  // Whoever chooses a file must know, too, which one of several photos is wanted.
  const hint = (hasCamera || singlePhotoOnly) && topAlignText;
  const isLive = hasCamera && !review;
  return (
    <View style={styles.screen}>
      <View style={styles.guide}>
        {lastPhoto ? (
          <LastSection height={frameHeight} url={lastPhoto} />
        ) : (
          <Hint text={review ? confirmClearText : hint} />
        )}
      </View>
      <View
        onLayout={({ nativeEvent }) => setFrameHeight(nativeEvent.layout.height)}
        style={styles.frame}
      >
        <PaperPicture hasCamera={hasCamera} paper={paper} setHasCamera={setHasCamera} />
      </View>
      {isLive && <EdgeText style={styles.leftEdge} text={edgeTextLeft} />}
      {isLive && <EdgeText style={styles.rightEdge} text={edgeTextRight} />}
      <SafeAreaView edges={['bottom']} style={styles.footer}>
        {review && (
          <ReviewButtons
            finishButtonText={finishButtonText}
            onUploadPhotos={onUploadPhotos}
            paper={paper}
            singlePhotoOnly={singlePhotoOnly}
          />
        )}
        {isLive && !singlePhotoOnly && <Hint text={longImageText} />}
        {isLive && <Shutter paper={paper} />}
      </SafeAreaView>
      <View style={styles.header}>
        <SimpleHeader title={title} />
      </View>
    </View>
  );
}

const DARK = '#101828';
const HEADER = 45;
const GUIDE = 50;
const MARGIN = 27;

const styles = StyleSheet.create({
  screen: { backgroundColor: DARK, flex: 1, overflow: 'hidden' },
  // Comes last in the layout, so that it covers the upper part of the previous photo.
  header: { backgroundColor: 'white', left: 0, position: 'absolute', right: 0, top: 0 },
  guide: {
    height: GUIDE,
    justifyContent: 'center',
    marginTop: HEADER,
    paddingHorizontal: 16,
  },
  lastSection: {
    borderColor: 'white',
    borderRadius: 4,
    borderWidth: 1,
    bottom: 2,
    left: MARGIN,
    position: 'absolute',
    right: MARGIN,
  },
  frame: {
    borderColor: 'white',
    borderRadius: 4,
    borderWidth: 1,
    flex: 1,
    marginHorizontal: MARGIN,
    overflow: 'hidden',
  },
  edgeText: {
    ...TEXTS.detail,
    color: 'white',
    position: 'absolute',
    textAlign: 'center',
    top: '50%',
    width: 120,
  },
  leftEdge: { left: MARGIN / 2 - 60, transform: [{ rotate: '270deg' }] },
  rightEdge: { right: MARGIN / 2 - 60, transform: [{ rotate: '90deg' }] },
  footer: { alignItems: 'center', gap: 10, minHeight: 120, padding: 12 },
  buttons: { alignItems: 'center', flexDirection: 'row', gap: 16, justifyContent: 'center' },
  button: { marginTop: 0, width: 120 },
  white: { backgroundColor: 'white' },
  black: { color: 'black' },
  hint: { ...TEXTS.note, color: 'white', textAlign: 'center' },
});
