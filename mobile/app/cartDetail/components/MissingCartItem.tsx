import { memo } from 'react';
import { Image, StyleSheet, Text, TouchableOpacity } from 'react-native';
import { useChosenUnits } from '../../core/amounts/unitsOnScreen';
import { TEXT_SOFT, THEME_GREEN } from '../../core/theme/colors';
import { LINED_ROW } from '../../core/theme/rows';
import { FILLS_ROW, TEXTS } from '../../core/theme/texts';
import { capitalize } from '../../core/utils/text';
import { getShoppingListItemQuantity } from '../../shoppingList/listItems';
import type { MissingIngredient } from '../cartSections';

type Props = { ingredient: MissingIngredient; onSearch: (ingredient: MissingIngredient) => void };

/** Returns a text such as " - 2 pounds", or nothing when the list contains no amount. */
export function missingQuantity(ingredient: MissingIngredient) {
  const quantity = getShoppingListItemQuantity(ingredient);
  return quantity === '-' ? '' : ` - ${quantity}`;
}

/** A list item for which the store has no product. A press opens a search for one. */
export const MissingCartItem = memo(function MissingCartItem({ ingredient, onSearch }: Props) {
  useChosenUnits();
  const search = () => onSearch(ingredient);
  return (
    <TouchableOpacity accessibilityRole="button" onPress={search} style={styles.row}>
      <Text style={styles.title}>
        {capitalize(ingredient.items[0].node.title ?? '')}
        <Text style={styles.quantity}>{missingQuantity(ingredient)}</Text>
      </Text>
      <Image
        source={require('../../../assets/icons/search.png')}
        style={styles.icon}
        tintColor={THEME_GREEN}
      />
    </TouchableOpacity>
  );
});

const styles = StyleSheet.create({
  row: {
    ...LINED_ROW,
    backgroundColor: 'white',
    gap: 12,
    minHeight: 52,
    paddingHorizontal: 20,
    paddingVertical: 10,
  },
  title: { ...TEXTS.name, ...FILLS_ROW },
  quantity: { color: TEXT_SOFT, fontFamily: 'Lato' },
  icon: { height: 24, width: 24 },
});
