import type { SelectIngredientsState } from '../ingredients/components/IngredientChoice';
import type {
  ShoppingListItemEdge,
  ShoppingListNode,
} from '../shoppingList/catalog/shoppingListCatalog';
import {
  getShoppingListItemQuantity,
  groupSlItems,
  NO_QUANTITY,
  type SlItemsEntry,
} from '../shoppingList/listItems';

type Entry = SlItemsEntry<ShoppingListItemEdge>;

const productsIn = ({ items }: Entry) => items.flatMap(({ node }) => node.product ?? []);
const linesIn = ({ items }: Entry) => items.flatMap(({ node }) => node.recipeIngredient ?? []);

/** Returns the amount that the list will show. */
function amountOf(entry: Entry) {
  const quantity = getShoppingListItemQuantity(entry);
  return quantity === NO_QUANTITY ? '' : quantity;
}

/** Returns one row for everything of the same food. */
function toRow(entry: Entry) {
  const lines = linesIn(entry);
  const groupInfo = {
    recipeIngredientIds: lines.map(({ id }) => id),
    productIds: productsIn(entry).map(({ id }) => id),
  };
  return {
    node: {
      ...lines[0],
      quantityInGramsOrMl: entry.totalGramsOrMl,
      amount: amountOf(entry),
      groupInfo,
    },
  };
}

const toProducts = (entry: Entry) =>
  entry.items.flatMap(item =>
    item.node.product
      ? { ...item.node.product, amount: amountOf({ ...entry, items: [item] }) }
      : [],
  );

/**
 * Prepares a plan's shopping list for the selection of ingredients: one row for each food in its
 * recipes, and the products that no row covers.
 */
export function getTransformedPayload(list?: ShoppingListNode | null) {
  const entries = [...groupSlItems(list?.shoppinglistitemSet.edges ?? []).ingredients.values()];
  const isCooked = (entry: Entry) => linesIn(entry).length > 0;
  return {
    rows: entries.filter(isCooked).map(toRow),
    products: entries.filter(entry => !isCooked(entry)).flatMap(toProducts),
  };
}

type PlanFood = ReturnType<typeof getTransformedPayload>;
type Selected = Pick<SelectIngredientsState, 'selectedRecipeIngredientIds' | 'selectedProductIds'>;

/** Returns the ids of everything that the selected rows and products contain. */
export function getChosenFood(
  { selectedRecipeIngredientIds, selectedProductIds }: Selected,
  rows: PlanFood['rows'],
) {
  const chosen = rows
    .map(({ node }) => node.groupInfo)
    .filter(({ recipeIngredientIds }) =>
      recipeIngredientIds.some(id => selectedRecipeIngredientIds.has(id)),
    );
  return {
    recipeIngredientIds: chosen.flatMap(({ recipeIngredientIds }) => recipeIngredientIds),
    productIds: [...selectedProductIds, ...chosen.flatMap(({ productIds }) => productIds)],
  };
}
