import { StyleSheet, Text, TouchableOpacity } from 'react-native';
import { THEME_GREEN } from '../../core/theme/colors';
import { LINED_ROW } from '../../core/theme/rows';
import { TEXTS } from '../../core/theme/texts';

type Props = {
  label: string;
  /** A short value, shown in green. */
  value?: string;
  /** A longer text, which is cut off. */
  text?: string | null;
  onPress: () => void;
};

/** A row for one part of a recipe. A press opens the screen that edits it. */
export const RecipePartRow = ({ label, value, text, onPress }: Props) => (
  <TouchableOpacity accessibilityRole="button" onPress={onPress} style={styles.row}>
    <Text style={TEXTS.name}>{label}</Text>
    {value || text ? (
      <Text numberOfLines={1} style={[styles.shown, value ? styles.value : styles.text]}>
        {value || text}
      </Text>
    ) : (
      <Text style={styles.assign}>Assign</Text>
    )}
  </TouchableOpacity>
);

const styles = StyleSheet.create({
  row: { ...LINED_ROW, gap: 20, justifyContent: 'space-between', minHeight: 60 },
  shown: { flexShrink: 1 },
  value: TEXTS.link,
  text: TEXTS.note,
  assign: {
    ...TEXTS.link,
    borderColor: THEME_GREEN,
    borderRadius: 15,
    borderWidth: 1,
    paddingHorizontal: 14,
    paddingVertical: 5,
  },
});
