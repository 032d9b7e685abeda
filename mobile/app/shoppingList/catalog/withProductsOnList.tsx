import { useMemo, useState } from 'react';
import { track } from '../../core/analytics/track';
import { currentScreenName } from '../../core/navigation/navigationState';
import { ToastService } from '../../core/toast/toastService';
import { derived } from '../../core/utils/derived';
import { addToList, removeFromList } from '../changeList';
import type { ShoppingListItemNode } from './shoppingListCatalog';
import { useShoppingList } from './withShoppingList';

type ItemEdge = { node: ShoppingListItemNode };

type Items = Readonly<Record<string, ItemEdge>>;

const NOTHING: readonly ItemEdge[] = [];

const byProduct = derived((edges: readonly ItemEdge[]): Items => {
  const items: Record<string, ItemEdge> = {};
  for (const edge of edges) {
    if (edge.node.product) items[edge.node.product.id] = edge;
  }
  return items;
});

const itemIds = derived((items: Items) =>
  Object.fromEntries(Object.entries(items).map(([productId, { node }]) => [productId, node.id])),
);
const itemIdsAsText = derived((items: Items) => JSON.stringify(itemIds(items)));

/** The list item of every product on the list, by product id. Known items stay while the list fails to load. */
function useItemsByProduct() {
  const { data, previousData } = useShoppingList();
  return byProduct((data ?? previousData)?.shoppingList?.shoppinglistitemSet.edges ?? NOTHING);
}

/** The list item of each product that is on the list, by product id. */
export function useAvailableSlProducts() {
  const items = useItemsByProduct();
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
 * Which products are on the list, and adding or removing one with the same words everywhere.
 * Both changes tell the user how they ended, and return false when the list is not as asked. An add
 * returns the item's id where the back end tells it.
 */
export function useProductsOnList() {
  const items = useItemsByProduct();

  // Rows that only ask whether a product is on the list needn't be drawn again for a new quantity.
  const [held, setHeld] = useState(items);
  const isSame = itemIdsAsText(held) === itemIdsAsText(items);
  if (!isSame) setHeld(items);
  const shown = isSame ? held : items;
  const membership = useMemo(
    () => ({ shoppingListProductIds: itemIds(shown), shoppingListProducts: shown }),
    [shown],
  );

  async function onAddToShoppingList(productId: string, rowPosition?: number, rowTitle?: string) {
    const added = await addToList(productId);
    if (!added) return false;
    const { itemId, isNew } = added;
    if (!isNew) return itemId ?? true;
    const text = 'The product was added to your shopping list';
    if (itemId) {
      ToastService.showToastWithAction(text, 'Undo', () => removeFromList(itemId));
    } else ToastService.showToast(text);
    track('ADDED_TO_SHOPPING_LIST', {
      count: 1,
      type: 'product',
      came_from: currentScreenName(),
      row_position: rowPosition,
      row_title: rowTitle,
      product_id: productId,
    });
    return itemId ?? true;
  }

  return { ...membership, onAddToShoppingList, onRemoveFromShoppingList: removeFromList };
}
