import FontAwesome from '@expo/vector-icons/FontAwesome';
import { Image, StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import { GREEN_TEXT } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';

type Props = {
  onAdd?: () => void;
  /** Checked items are hidden, so the button that adds them to the pantry is at the lower edge. */
  hidesChecked?: boolean;
};

/** Shown instead of an empty list. A press on the card adds the first item. */
export const EmptyShoppingList = ({ onAdd, hidesChecked }: Props) => (
  <TouchableOpacity
    accessibilityRole="button"
    onPress={onAdd}
    style={[styles.card, hidesChecked && styles.aboveButton]}
  >
    <Image
      source={require('../../../assets/icons/shoppingList/groceries.webp')}
      style={styles.picture}
    />
    <Text style={styles.text}>There are no items on your Shopping List</Text>
    <View style={styles.add}>
      <Text style={TEXTS.command}>Add an item</Text>
      <FontAwesome color={GREEN_TEXT} name="long-arrow-right" size={20} />
    </View>
  </TouchableOpacity>
);

const styles = StyleSheet.create({
  card: { alignItems: 'center', gap: 14, height: 400, justifyContent: 'center', padding: 30 },
  // On small phones, the button would cover "Add an item".
  aboveButton: { justifyContent: 'flex-start', paddingTop: 42 },
  picture: { height: 110, width: 110 },
  text: { ...TEXTS.text, lineHeight: 23, maxWidth: 260, textAlign: 'center' },
  add: { alignItems: 'center', flexDirection: 'row', gap: 8 },
});
