import { newId } from '../core/data/change';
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

/** Returns what the pantry lists until the back end has moved these items into it. */
function purchasesOf(
  items: readonly ShoppingListItemNode[],
): readonly (AddedPurchase & BoughtPurchase)[] {
  const groups = groupByProduct(items);
  return newPurchases(groups.map(({ product }) => product)).map((purchase, index) => {
    const alike = groups[index].items;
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
