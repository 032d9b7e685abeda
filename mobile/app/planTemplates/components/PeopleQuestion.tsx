import { StyleSheet } from 'react-native';
import { LINE_GRAY } from '../../core/theme/colors';
import { triggerHapticFeedback } from '../../platform/screen/haptics';
import { QuantityAnswer } from './QuantityAnswer';
import { QuestionFrame } from './QuestionFrame';

export type People = { adults: number; children: number };

type Props = {
  people: People;
  /** Called with the number that was changed. */
  onChange: (counted: Partial<People>) => void;
  onNext: () => void;
};

export function PeopleQuestion({ people, onChange, onNext }: Props) {
  const change = (kind: keyof People) => (count: number) => {
    triggerHapticFeedback();
    onChange({ [kind]: count });
  };
  return (
    <QuestionFrame onNext={onNext} question="How many people are you planning for?">
      <QuantityAnswer
        answer="Adult (full portions)"
        maxQuantity={8}
        minQuantity={1}
        quantity={people.adults}
        setQuantity={change('adults')}
        style={styles.row}
      />
      <QuantityAnswer
        answer="Child (½ portions)"
        maxQuantity={6}
        quantity={people.children}
        setQuantity={change('children')}
        style={styles.row}
      />
    </QuestionFrame>
  );
}

const styles = StyleSheet.create({
  row: { borderColor: LINE_GRAY, borderRadius: 12, borderWidth: 1.5, paddingHorizontal: 16 },
});
