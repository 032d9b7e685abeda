import { StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import { ThemeButtonOutline } from '../../components/buttons/ThemeButton';
import { WARNING_RED } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import { PARENT_PRODUCT_CATEGORY_TO_DEFAULT_PANTRY_CATEGORY_DICT } from '../categoryTables';

// These categories are filled automatically, so nothing can be added to them.
const NOT_FILLED_BY_HAND = ['Recently Added', 'Expiring Soon', 'Missing Ingredient Match'];

const addText = (categoryName: string) => {
  if (categoryName === 'All') return 'Add to Pantry';
  return categoryName in PARENT_PRODUCT_CATEGORY_TO_DEFAULT_PANTRY_CATEGORY_DICT
    ? `Add ${categoryName}`
    : `Add to ${categoryName}`;
};

type Props = { categoryName?: string; onAdd: () => void; onDelete: () => void };

/** The buttons at the end of a category: one adds products, the other deletes all. */
export const CategoryListActions = ({ categoryName = '', onAdd, onDelete }: Props) => (
  <View style={styles.actions}>
    {!NOT_FILLED_BY_HAND.includes(categoryName) && (
      <View style={styles.add}>
        <ThemeButtonOutline onPress={onAdd} text={addText(categoryName)} />
      </View>
    )}
    <TouchableOpacity accessibilityRole="button" onPress={onDelete} style={styles.delete}>
      <Text style={styles.deleteText}>
        {categoryName === 'All' ? 'Delete All Items in Pantry' : `Delete All ${categoryName} Items`}
      </Text>
    </TouchableOpacity>
  </View>
);

const styles = StyleSheet.create({
  actions: { alignItems: 'center', paddingBottom: 60, paddingTop: 16 },
  add: { minHeight: 60 },
  delete: { padding: 16 },
  deleteText: { ...TEXTS.link, color: WARNING_RED, textAlign: 'center' },
});
