import type { ComponentProps, ReactNode } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { FabArrow } from '../../components/buttons/FabArrow';
import { SimpleHeader } from '../../components/headers/SimpleHeader';
import { Loading } from '../../components/waiting/Loading';
import { COLUMN } from '../../core/theme/rows';
import { TEXTS } from '../../core/theme/texts';
import { renderProgressBar } from './creationSteps';

type Props = ComponentProps<typeof SimpleHeader> & {
  /** The arguments for the progress bar: the current step and the order of all steps. */
  progress?: Parameters<typeof renderProgressBar>;
  /** Without it, there is no arrow button. */
  onNext?: () => void;
  /** The message that covers the page during an upload. */
  uploading?: string | false;
  children: ReactNode;
};

/**
 * One step of creating a product or a recipe, with a header, a progress bar, and an arrow to the
 * next step.
 */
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

/** Scrolls the content of a step, and limits its width. */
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
  ...COLUMN,
  paddingBottom: ROOM_FOR_ARROW,
  paddingHorizontal: 20,
  paddingTop: 25,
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
  coverText: { ...TEXTS.onColor, marginTop: 10 },
});
