/*
 * Draws a warning row with a product's allergens: ['Milk', 'Soy'] reads "May contain milk, soy".
 * For an empty list the condition yields `false`, which React doesn't draw, so callers can pass
 * the list unchecked.
 */
import FontAwesome from '@expo/vector-icons/FontAwesome';
import { StyleSheet, Text, View } from 'react-native';
import { WARNING_RED } from '../../core/theme/colors';
import { FILLS_ROW, TEXTS } from '../../core/theme/texts';

/** Tells what is in a product that somebody in the household is allergic to. */
export const Allergens = ({ allergens }: { allergens: readonly string[] }) =>
  allergens.length > 0 && (
    <View style={styles.row}>
      <FontAwesome color={WARNING_RED} name="exclamation-triangle" size={12} />
      <Text style={styles.text}>{`May contain ${allergens.join(', ').toLowerCase()}`}</Text>
    </View>
  );

const styles = StyleSheet.create({
  row: { alignItems: 'center', flexDirection: 'row', gap: 6 },
  text: { ...TEXTS.label, ...FILLS_ROW },
});
