import { memo } from 'react';
import { Image, StyleSheet, Text, TouchableOpacity } from 'react-native';
import { WaitingMark } from '../../components/waiting/WaitingMark';
import { useChosenUnits } from '../../core/amounts/unitsOnScreen';
import { TEXT_SOFT, THEME_GREEN } from '../../core/theme/colors';
import { LINED_ROW } from '../../core/theme/rows';
import { FILLS_ROW, TEXTS } from '../../core/theme/texts';
import { capitalize } from '../../core/utils/text';
import { cacheIdOf } from '../../shoppingList/changes/listChange';
import { getShoppingListItemQuantity } from '../../shoppingList/listItems';
import type { MissingIngredient } from '../cartSections';

type Props = {
  ingredient: MissingIngredient;
  /** Lets the user search for a product. */
  onSearch?: (ingredient: MissingIngredient) => void;
};

/** Returns a text such as " - 2 pounds", or nothing when the list contains no amount. */
export function missingQuantity(ingredient: MissingIngredient) {
  const quantity = getShoppingListItemQuantity(ingredient);
  return quantity === '-' ? '' : ` - ${quantity}`;
}

/** A row of the list that isn't in the cart. */
export const MissingCartItem = memo(function MissingCartItem({ ingredient, onSearch }: Props) {
  useChosenUnits();
  return (
    <TouchableOpacity
      accessibilityRole={onSearch && 'button'}
      disabled={!onSearch}
      onPress={() => onSearch?.(ingredient)}
      style={styles.row}
    >
      <Text style={styles.title}>
        {capitalize(ingredient.items[0].node.title ?? '')}
        <Text style={styles.quantity}>{missingQuantity(ingredient)}</Text>
      </Text>
      <WaitingMark of={ingredient.items.map(({ node }) => cacheIdOf(node.id))} />
      {!!onSearch && (
        <Image
          source={require('../../../assets/icons/search.png')}
          style={styles.icon}
          tintColor={THEME_GREEN}
        />
      )}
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
