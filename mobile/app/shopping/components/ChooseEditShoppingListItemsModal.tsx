import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { IconButton } from '../../components/buttons/IconButton';
import { ThemeButton, ThemeButtonText } from '../../components/buttons/ThemeButton';
import { useWhen } from '../../components/hooks/useWhen';
import { BottomPanel } from '../../components/sheets/BottomPanel';
import { getIngredientFraction } from '../../core/amounts/ingredientAmounts';
import { useSheet } from '../../core/sheets';
import { TEXT_SOFT, WARNING_RED } from '../../core/theme/colors';
import { LINED_ROW } from '../../core/theme/rows';
import { FILLS_ROW, TEXTS } from '../../core/theme/texts';
import { getProductQuantity } from '../../core/utils/productSize';
import { capitalize, shortenTitle } from '../../core/utils/text';
import { unitNameFor } from '../../core/utils/units';
import type { ShoppingListItemEdge } from '../../shoppingList/catalog/shoppingListCatalog';
import { useShoppingList } from '../../shoppingList/catalog/useShoppingList';
import { removeItems } from '../../shoppingList/listActions';
import {
  getShoppingListItemQuantity,
  groupSlItems,
  stillToBuy,
} from '../../shoppingList/listItems';
import type { ListEntry } from '../listSections';
import { EditShoppingListItemModal } from './EditShoppingListItemModal';

/** Describes where an item comes from, and its quantity. */
function describe(item: ShoppingListItemEdge) {
  const { node } = item;
  const { itemType, recipeIngredient, product, quantity, unit } = node;
  const count = quantity
    ? getShoppingListItemQuantity({ items: [item], unit: '', totalGramsOrMl: 0 })
    : undefined;
  if (itemType === 'RECIPE' && recipeIngredient) {
    const line = { ...recipeIngredient, coreIngredient: null };
    return {
      source: shortenTitle(recipeIngredient.recipe.title, 40),
      amount: getIngredientFraction(line, quantity, unitNameFor(quantity, unit), false),
    };
  }
  if (itemType === 'PRODUCT' && product) {
    const size = getProductQuantity(product);
    return {
      source: shortenTitle(product.productName, 50),
      amount: quantity === 1 ? size : [count, size].filter(Boolean).join(' × '),
    };
  }
  const isTyped = itemType === 'MANUAL_STRING' || itemType === 'INGREDIENT';
  return {
    source: isTyped ? 'Manually added' : '',
    amount: count,
  };
}

type RowProps = { item: ShoppingListItemEdge; onEdit: () => void; onDelete: () => void };

const ListItem = ({ item, onEdit, onDelete }: RowProps) => {
  const { source, amount } = describe(item);
  return (
    <View style={styles.row}>
      <Text numberOfLines={2} style={styles.source}>
        {source}
      </Text>
      <Text style={styles.amount}>{amount}</Text>
      <IconButton
        label={`Edit ${source}`}
        name="pencil"
        onPress={onEdit}
        size={20}
        style={styles.button}
      />
      <IconButton
        color={WARNING_RED}
        label={`Delete ${source}`}
        name="trash-o"
        onPress={onDelete}
        size={20}
        style={styles.button}
      />
    </View>
  );
};

/** Lists the items that are combined in one row of the list, so that the user can choose one. */
export function ChooseEditShoppingListItemsModal({ ingredient }: { ingredient: ListEntry }) {
  const { closeSheet, openSheet } = useSheet();
  const known = useShoppingList('cache-only').data?.shoppingList?.shoppinglistitemSet.edges;
  const ids = ingredient.items.map(({ node }) => node.id);
  const items = known?.filter(({ node }) => ids.includes(node.id)) ?? ingredient.items;
  const [entry = ingredient] = groupSlItems(items).ingredients.values();

  // The sheet also closes if another member has deleted the items.
  useWhen(items.length === 0, closeSheet);

  const edit = (item: ShoppingListItemEdge) => openSheet(<EditShoppingListItemModal item={item} />);
  const deleteOne = ({ node }: ShoppingListItemEdge) =>
    removeItems([node.id], 'The product was deleted from your shopping list');
  const shown = stillToBuy(items);
  const deleteAll = () => {
    const shownIds = shown.map(({ node }) => node.id);
    removeItems(shownIds, 'The products were deleted from your shopping list');
    closeSheet();
  };

  return (
    <BottomPanel onPressOutside={closeSheet}>
      <View style={styles.header}>
        <Text accessibilityRole="header" numberOfLines={1} style={styles.title}>
          {capitalize(entry.items[0].node.title)}
        </Text>
        <Text style={styles.total}>{getShoppingListItemQuantity(entry)}</Text>
      </View>
      <ScrollView style={styles.list}>
        {shown.map(item => (
          <ListItem
            item={item}
            key={item.node.id}
            onDelete={() => deleteOne(item)}
            onEdit={() => edit(item)}
          />
        ))}
      </ScrollView>
      <View style={styles.footer}>
        <ThemeButton onPress={closeSheet} text="Close" wide />
        <ThemeButtonText
          onPress={deleteAll}
          style={styles.deleteAll}
          text="Delete all items"
          textStyle={styles.deleteAllText}
        />
      </View>
    </BottomPanel>
  );
}
ChooseEditShoppingListItemsModal.displayName = 'ChooseEditShoppingListItemsModal';

const styles = StyleSheet.create({
  header: { ...LINED_ROW, gap: 15, padding: 20 },
  title: { ...TEXTS.title, ...FILLS_ROW, lineHeight: 24 },
  total: { ...TEXTS.name, color: TEXT_SOFT },
  list: { flexGrow: 0, flexShrink: 1 },
  row: { ...LINED_ROW, minHeight: 60, paddingLeft: 20, paddingRight: 10 },
  source: { ...TEXTS.name, ...FILLS_ROW, lineHeight: 21 },
  amount: { ...TEXTS.note, marginHorizontal: 10 },
  button: { alignItems: 'center', height: 45, justifyContent: 'center', width: 42 },
  footer: { minHeight: 130, paddingHorizontal: 20, paddingTop: 15 },
  deleteAll: { marginTop: 18 },
  deleteAllText: { color: WARNING_RED },
});
