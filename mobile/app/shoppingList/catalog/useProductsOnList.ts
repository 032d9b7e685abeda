import { useMemo, useState } from 'react';
import { track } from '../../core/analytics/track';
import { currentScreenName } from '../../core/navigation/navigationState';
import { ToastService } from '../../core/toast/toastService';
import { memoizeByObject } from '../../core/utils/memoizeByObject';
import { isToBuy } from '../listItems';
import { addToList, DELETED, removeFromList } from '../productsOnList';
import type { ShoppingListItemNode } from './shoppingListCatalog';
import { useShoppingList } from './useShoppingList';

type ItemEdge = { node: ShoppingListItemNode };

type Items = Readonly<Record<string, ItemEdge>>;

const NOTHING: readonly ItemEdge[] = [];

const byProduct = memoizeByObject((edges: readonly ItemEdge[]): Items => {
  const items: Record<string, ItemEdge> = {};
  for (const edge of edges) {
    const { product } = edge.node;
    if (product && isToBuy(edge)) items[product.id] = edge;
  }
  return items;
});

const itemIds = memoizeByObject((items: Items) =>
  Object.fromEntries(Object.entries(items).map(([productId, { node }]) => [productId, node.id])),
);
const itemIdsAsText = memoizeByObject((items: Items) => JSON.stringify(itemIds(items)));

/**
 * Returns the list items by product id. If the list can't be loaded again, the known items stay.
 */
function useItemsByProduct() {
  const { data, previousData } = useShoppingList();
  const known = data ?? previousData;
  const items = byProduct(known?.shoppingList?.shoppinglistitemSet.edges ?? NOTHING);
  return { items, isListKnown: !!known };
}

/** Returns the list item of each product on the list, by product id. */
export function useAvailableSlProducts() {
  const { items } = useItemsByProduct();
  return useMemo(
    () => ({
      slProductIds: itemIds(items),
      slItemsProductIds: Object.fromEntries(
        Object.entries(items).map(([productId, { node }]) => [productId, node]),
      ),
    }),
    [items],
  );
}

/**
 * Tells which products are on the list, and provides functions that add and remove one. They tell
 * the user the result, and return false if the list wasn't changed.
 */
export function useProductsOnList() {
  const { items, isListKnown } = useItemsByProduct();

  // Rows that only need to know whether a product is on the list don't have to render again when a
  // quantity changes.
  const [held, setHeld] = useState(items);
  const isSame = itemIdsAsText(held) === itemIdsAsText(items);
  if (!isSame) setHeld(items);

  async function onAddToShoppingList(productId: string, rowPosition?: number, rowTitle?: string) {
    const added = await addToList([{ id: productId }]);
    if (!added?.isNew) return !!added;
    const text = 'The product was added to your shopping list';
    ToastService.showToastWithAction(text, 'Undo', () => added.takeBack(DELETED));
    track('ADDED_TO_SHOPPING_LIST', {
      count: 1,
      type: 'product',
      came_from: currentScreenName(),
      row_position: rowPosition,
      row_title: rowTitle,
      product_id: productId,
    });
    return true;
  }

  return {
    shoppingListProductIds: itemIds(isSame ? held : items),
    isListKnown,
    onAddToShoppingList,
    onRemoveFromShoppingList: removeFromList,
  };
}
