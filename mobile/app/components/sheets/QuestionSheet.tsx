import type { ComponentProps, ReactNode } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, View } from 'react-native';
import { WARNING_RED } from '../../core/theme/colors';
import { ThemeButton, ThemeButtonOutline, ThemeButtonText } from '../buttons/ThemeButton';
import { BottomPanel } from './BottomPanel';
import { Explanation } from './Explanation';
import { SheetTitle } from './SheetTitle';

type Props = Pick<ComponentProps<typeof BottomPanel>, 'onPressOutside' | 'onBack'> & {
  /** The heading. It can hold the whole question; then `text` is left out. */
  title?: string;
  titleStyle?: StyleProp<TextStyle>;
  /** Shown above the text. */
  picture?: ReactNode;
  text?: string;
  mainButton: string;
  onMainPress?: () => void;
  /** Colours the main button as a warning, because its effect can't be undone. */
  isWarning?: boolean;
  /** Missing if there is only one answer. */
  otherButton?: string;
  onOtherPress?: () => void;
};

/** A question with one or two answers, at the bottom of the screen. */
export const QuestionSheet = ({
  title,
  titleStyle,
  picture,
  text,
  mainButton,
  onMainPress,
  isWarning,
  otherButton,
  onOtherPress,
  ...panel
}: Props) => (
  <BottomPanel {...panel}>
    <SheetTitle style={titleStyle}>{title ?? text}</SheetTitle>
    <View style={styles.body}>
      {picture}
      {!!title && !!text && <Explanation style={styles.text}>{text}</Explanation>}
      {isWarning ? (
        <ThemeButtonOutline color={WARNING_RED} onPress={onMainPress} text={mainButton} wide />
      ) : (
        <ThemeButton onPress={onMainPress} text={mainButton} wide />
      )}
      {otherButton && (
        <ThemeButtonText onPress={onOtherPress} style={styles.other} text={otherButton} />
      )}
    </View>
  </BottomPanel>
);

const styles = StyleSheet.create({
  body: { alignItems: 'center', paddingBottom: 16, paddingHorizontal: 20, paddingTop: 10 },
  text: { marginBottom: 14, marginTop: 10 },
  other: { marginTop: 6, paddingVertical: 12 },
});
