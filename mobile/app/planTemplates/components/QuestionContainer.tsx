import { Pressable, StyleSheet, Text } from 'react-native';
import { Tick } from '../../components/buttons/Tick';
import { GREEN_GROUND, LINE_GRAY, THEME_GREEN } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import { triggerHapticFeedback } from '../../platform/screen/haptics';
import type { ListQuestion } from '../planQuestions';
import { QuestionFrame } from './QuestionFrame';

type AnswerProps = {
  text: string;
  isChosen?: boolean;
  role: 'radio' | 'checkbox' | 'button';
  onPress: () => void;
};

const Answer = ({ text, isChosen, role, onPress }: AnswerProps) => (
  <Pressable
    accessibilityRole={role}
    aria-checked={role === 'button' ? undefined : !!isChosen}
    onPress={onPress}
    style={[styles.answer, isChosen && styles.chosen]}
  >
    <Tick isSet={isChosen} />
    <Text style={styles.text}>{text}</Text>
  </Pressable>
);

type Props = {
  question: ListQuestion;
  selectedAnswers: readonly string[];
  onSelectAnswer: (answer: string) => void;
  onNext: () => void;
};

/** A question with a list of answers, of which the user chooses one or several. */
export const QuestionContainer = ({
  question: { question, answers, skipOptionText, multiselect },
  selectedAnswers,
  onSelectAnswer,
  onNext,
}: Props) => (
  <QuestionFrame onNext={selectedAnswers.length > 0 ? onNext : undefined} question={question}>
    {skipOptionText && <Answer onPress={onNext} role="button" text={skipOptionText} />}
    {answers.map(answer => (
      <Answer
        isChosen={selectedAnswers.includes(answer)}
        key={answer}
        onPress={() => {
          triggerHapticFeedback();
          onSelectAnswer(answer);
        }}
        role={multiselect ? 'checkbox' : 'radio'}
        text={answer}
      />
    ))}
  </QuestionFrame>
);

const styles = StyleSheet.create({
  answer: {
    alignItems: 'center',
    borderColor: LINE_GRAY,
    borderRadius: 12,
    borderWidth: 1.5,
    flexDirection: 'row',
    gap: 12,
    minHeight: 52,
    paddingHorizontal: 16,
  },
  chosen: { backgroundColor: GREEN_GROUND, borderColor: THEME_GREEN },
  text: { ...TEXTS.name, flex: 1 },
});
