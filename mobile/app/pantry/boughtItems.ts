import {
  AISLES_SOLD_SINGLY,
  LIGHTEST_PIECE_IN_GRAMS,
  UNITS_SOLD_AS_ONE,
} from 'backend/schema/words';
import { isSaved, newId } from '../core/data/change';
import type { ShoppingListItemNode } from '../shoppingList/catalog/shoppingListCatalog';
import { type BoughtPurchase, setPantry } from '../shoppingList/changes/boughtPurchases';
import { type AddedPurchase, newPurchases } from './addedPurchases';
import { showAdded } from './addToPantry';

/** Groups items that become one purchase, as the back end does. */
function groupByProduct(items: readonly ShoppingListItemNode[]) {
  const boughtFor = new Map(
    items.flatMap(({ product, coreIngredient }) =>
      product && coreIngredient ? [[coreIngredient.id, product]] : [],
    ),
  );
  const withProducts = items.map(item => {
    const { product, coreIngredient, title } = item;
    const known =
      product ?? boughtFor.get(coreIngredient?.id ?? '') ?? coreIngredient?.defaultProduct;
    return { item, known, key: known ? `product ${known.id}` : title.trim().toLowerCase() };
  });
  return [...Map.groupBy(withProducts, ({ key }) => key).values()].map(alike => ({
    // Until the back end has found the product, it has the name that the user has typed.
    product: alike[0].known ?? { id: newId(), productName: alike[0].item.title },
    items: alike.map(({ item }) => item),
  }));
}

/**
 * Returns how many pieces the pantry will count for an item, or 0 if only the back end can tell: six
 * lemons are six, but twelve eggs are one carton.
 */
function piecesOf(item: ShoppingListItemNode) {
  const { id, product, itemType, quantity, unit, category, quantityInGramsOrMl: amount } = item;
  if (!quantity || (product && !unit)) return quantity ?? 0;
  if (itemType === 'RECIPE') return 0;
  if (unit) return UNITS_SOLD_AS_ONE.some(name => name === unit.name) ? quantity : 0;
  const isCounted = AISLES_SOLD_SINGLY.includes(category?.parent?.name ?? '')
    ? !amount || amount / quantity >= LIGHTEST_PIECE_IN_GRAMS
    : !amount && isSaved(id);
  return isCounted ? Math.ceil(quantity) : 0;
}

/** Returns what the pantry lists until the back end has moved these items into it. */
function purchasesOf(
  items: readonly ShoppingListItemNode[],
): readonly (AddedPurchase & BoughtPurchase)[] {
  const groups = groupByProduct(items);
  const products = groups.map(({ product, items: [{ coreIngredient }] }) => ({
    ...product,
    coreIngredient,
  }));
  return newPurchases(products).map((purchase, index) => {
    const alike = groups[index].items;
    return {
      ...purchase,
      availableQuantity: alike.reduce((sum, item) => sum + piecesOf(item), 0) || 1,
      boughtAgain: true,
      itemIds: alike.map(({ id }) => id),
    };
  });
}

setPantry({ purchasesOf, show: showAdded });
