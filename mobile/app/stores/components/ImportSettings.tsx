import { StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import { CONTROL_GRAY, THEME_GREEN } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';

const IMPORTS = [
  { label: 'All purchases', downloadPreference: 'ALL' },
  { label: 'Only food', downloadPreference: 'FOOD' },
  { label: 'Manually review receipts', downloadPreference: 'MANUAL' },
];

type Props = { chosen?: string | null; onChoose: (preference: string) => void };

/** Lets the user choose which of the store's purchases are imported. */
export const ImportSettings = ({ chosen, onChoose }: Props) => (
  <View accessibilityRole="radiogroup" style={styles.imports}>
    <Text accessibilityRole="header" style={styles.title}>
      Import settings
    </Text>
    {IMPORTS.map(({ label, downloadPreference }) => {
      const isChosen = downloadPreference === chosen;
      return (
        <TouchableOpacity
          accessibilityRole="radio"
          aria-checked={isChosen}
          key={label}
          onPress={() => onChoose(downloadPreference)}
          style={styles.option}
        >
          <View style={[styles.circle, isChosen && styles.chosen]}>
            {isChosen && <View style={styles.dot} />}
          </View>
          <Text style={styles.label}>{label}</Text>
        </TouchableOpacity>
      );
    })}
  </View>
);

const styles = StyleSheet.create({
  imports: { gap: 4, paddingHorizontal: 20, paddingVertical: 16 },
  title: { ...TEXTS.name, marginBottom: 6 },
  option: { alignItems: 'center', flexDirection: 'row', gap: 12, minHeight: 44 },
  circle: {
    alignItems: 'center',
    borderColor: CONTROL_GRAY,
    borderRadius: 11,
    borderWidth: 2,
    height: 22,
    justifyContent: 'center',
    width: 22,
  },
  chosen: { borderColor: THEME_GREEN },
  dot: { backgroundColor: THEME_GREEN, borderRadius: 6, height: 12, width: 12 },
  label: TEXTS.text,
});
