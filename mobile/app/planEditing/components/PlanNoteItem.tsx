import FontAwesome from '@expo/vector-icons/FontAwesome';
import { memo } from 'react';
import { StyleSheet, Text } from 'react-native';
import { PressableIfUseful } from '../../components/buttons/PressableIfUseful';
import { FAINT_GRAY, LINE_GRAY } from '../../core/theme/colors';
import { FILLS_ROW, TEXTS } from '../../core/theme/texts';
import type { Maybe } from '../../core/utils/maybe';

type Props = { item: { node: { note?: Maybe<string> } }; onPress?: () => void };

export const PlanNoteItem = memo(function PlanNoteItem({ item, onPress }: Props) {
  return (
    <PressableIfUseful onPress={onPress} style={styles.card}>
      <Text style={styles.note}>{item.node.note}</Text>
      <FontAwesome color={FAINT_GRAY} name="pencil" size={16} style={styles.pencil} />
    </PressableIfUseful>
  );
});

const styles = StyleSheet.create({
  card: {
    alignItems: 'center',
    borderColor: LINE_GRAY,
    borderRadius: 6,
    borderWidth: 1,
    flexDirection: 'row',
    // In the narrow columns of a wide window, the pencil moves below the note.
    flexWrap: 'wrap',
    gap: 10,
    padding: 12,
  },
  note: { ...TEXTS.label, ...FILLS_ROW, flexBasis: 90, lineHeight: 20 },
  pencil: { marginLeft: 'auto' },
});
