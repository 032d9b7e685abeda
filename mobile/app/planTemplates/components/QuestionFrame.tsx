import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { ThemeButton } from '../../components/buttons/ThemeButton';
import { COLUMN } from '../../core/theme/rows';
import { TEXTS } from '../../core/theme/texts';
import { BOTTOM_BAND_HEIGHT, BottomBand } from './BottomBand';

/** The column in which a question and everything about it stand. */
export const QUESTION_COLUMN = { ...COLUMN, paddingHorizontal: 20 } as const;

type Props = {
  question: string;
  children: ReactNode;
  button?: string;
  /** Missing until the user has answered. */
  onNext?: () => void;
};

/** The layout of a question: its text, the answers, and the button that continues. */
export const QuestionFrame = ({ question, children, button = 'Continue', onNext }: Props) => (
  <View style={styles.frame}>
    <ScrollView contentContainerStyle={styles.content}>
      <Text accessibilityRole="header" style={styles.question}>
        {question}
      </Text>
      {children}
    </ScrollView>
    {onNext && (
      <BottomBand>
        <ThemeButton onPress={onNext} text={button} wide />
      </BottomBand>
    )}
  </View>
);

const styles = StyleSheet.create({
  frame: { flex: 1 },
  content: { ...QUESTION_COLUMN, gap: 12, paddingBottom: BOTTOM_BAND_HEIGHT },
  question: { ...TEXTS.page, marginBottom: 12 },
});
