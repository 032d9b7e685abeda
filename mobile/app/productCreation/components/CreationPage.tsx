import type { ComponentProps, ReactNode } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { FabArrow } from '../../components/common/FabArrow';
import Loading from '../../components/common/Loading';
import SimpleHeader from '../../components/common/SimpleHeader';
import { MAX_MOBILE_WIDTH } from '../../platform/screenLimits';
import { renderProgressBar } from './creationSteps';

type Props = ComponentProps<typeof SimpleHeader> & {
  /** The step and its order, as the progress bar takes them. */
  progress?: Parameters<typeof renderProgressBar>;
  /** Without it there is no arrow. */
  onNext?: () => void;
  /** What is being sent: it covers the page until the next one comes. */
  uploading?: string | false;
  children: ReactNode;
};

/** One step of creating a product or a recipe: header, progress, content and the arrow that leads on. */
export const CreationPage = ({ progress, onNext, uploading, children, ...header }: Props) => (
  <View style={styles.page}>
    <SimpleHeader {...header} />
    {progress && renderProgressBar(...progress)}
    {children}
    {onNext && <FabArrow onPress={onNext} />}
    {!!uploading && (
      <View accessibilityViewIsModal style={styles.cover}>
        <Loading style={styles.coverLoading} />
        <Text style={styles.coverText}>{uploading}</Text>
      </View>
    )}
  </View>
);

/** The content of a step that fits no narrower or wider than one can read. */
export const CreationForm = ({ children }: { children: ReactNode }) => (
  <ScrollView
    automaticallyAdjustKeyboardInsets
    contentContainerStyle={creationContent}
    keyboardShouldPersistTaps="handled"
  >
    {children}
  </ScrollView>
);

const ROOM_FOR_ARROW = 110;

export const creationContent = {
  alignSelf: 'center',
  maxWidth: MAX_MOBILE_WIDTH,
  paddingBottom: ROOM_FOR_ARROW,
  paddingHorizontal: 20,
  paddingTop: 25,
  width: '100%',
} as const;

const styles = StyleSheet.create({
  page: { backgroundColor: 'white', flex: 1 },
  cover: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    backgroundColor: 'rgba(0, 0, 0, 0.8)',
    justifyContent: 'center',
  },
  coverLoading: { flex: 0 },
  coverText: { color: 'white', fontFamily: 'Lato-Bold', fontSize: 15, marginTop: 10 },
});
