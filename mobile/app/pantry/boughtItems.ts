import type { ShoppingListItemNode } from '../shoppingList/catalog/shoppingListCatalog';
import { type BoughtPurchase, setPantry } from '../shoppingList/changes/boughtPurchases';
import { type AddedPurchase, newPurchases } from './addedPurchases';
import { showAdded } from './newPurchases';
// The pantry is emptied before it lists what was bought afterwards.
import './deletePurchases';
import '../shoppingList/changes/listChange';

const productOf = ({ product, coreIngredient }: ShoppingListItemNode) =>
  product ?? coreIngredient?.defaultProduct;

/** Returns what the pantry lists until the back end has moved these items into it. */
function purchasesOf(
  items: readonly ShoppingListItemNode[],
): readonly (AddedPurchase & BoughtPurchase)[] {
  const byProduct = Map.groupBy(items, item => productOf(item)?.id);
  const known = [...byProduct.values()].flatMap(alike => productOf(alike[0]) ?? []);
  return newPurchases(known).map(purchase => {
    const alike = byProduct.get(purchase.product.id) ?? [];
    const packages = alike.map(({ product, quantity }) => (product && quantity) || 0);
    return {
      ...purchase,
      availableQuantity: packages.reduce((sum, quantity) => sum + quantity, 0) || 1,
      boughtAgain: true,
      itemIds: alike.map(({ id }) => id),
    };
  });
}

setPantry({ purchasesOf, show: showAdded });
