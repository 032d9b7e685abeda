import { useMemo, useState } from 'react';
import { track } from '../../core/analytics/track';
import { logError } from '../../core/logging/log';
import { currentScreenName } from '../../core/navigation/navigationState';
import { showFailure } from '../../core/toast/failures';
import { ToastService } from '../../core/toast/toastService';
import { withHook } from '../../core/withHook';
import { isOnListAlready } from '../isOnListAlready';
import { removeFromList } from '../removeFromList';
import type { ShoppingListItemNode } from './shoppingListCatalog';
import {
  useAddProductsToShoppingList,
  useDeleteShoppingListItems,
  useShoppingList,
} from './withShoppingList';

type ItemEdge = { node: ShoppingListItemNode };

/** The list item of every product on the list, by product id. Known items stay while the list fails to load. */
function useItemsByProduct() {
  const { data, previousData } = useShoppingList().shoppingListQuery;
  const edges = (data ?? previousData)?.shoppingList?.shoppinglistitemSet.edges;
  return useMemo(() => {
    const items: Record<string, ItemEdge> = {};
    for (const edge of edges ?? []) {
      if (edge.node.product) items[edge.node.product.id] = edge;
    }
    return items;
  }, [edges]);
}

const itemIds = (items: Record<string, ItemEdge>) =>
  Object.fromEntries(Object.entries(items).map(([productId, { node }]) => [productId, node.id]));

function useAvailableSlProducts() {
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

export type WithAvailableSlProducts = ReturnType<typeof useAvailableSlProducts>;
export const withAvailableSlProducts = withHook(useAvailableSlProducts);

/** Both changes tell the user how they ended, and answer whether the list is now as asked. */
function useProductsOnList() {
  const { addProductsToShoppingList } = useAddProductsToShoppingList();
  const deletion = useDeleteShoppingListItems();
  const items = useItemsByProduct();

  // Rows that only ask whether a product is on the list needn't be drawn again for a new quantity.
  const [held, setHeld] = useState(items);
  const sameProducts = Object.keys(held).join() === Object.keys(items).join();
  if (!sameProducts) setHeld(items);
  const shown = sameProducts ? held : items;
  const membership = useMemo(
    () => ({ shoppingListProductIds: itemIds(shown), shoppingListProducts: shown }),
    [shown],
  );

  const onRemoveFromShoppingList = (itemId: string) => removeFromList(itemId, deletion);

  async function onAddToShoppingList(productId: string, rowPosition?: number, rowTitle?: string) {
    try {
      const { data } = await addProductsToShoppingList({ productIds: [productId] });
      const answer = data?.addProductsToShoppingList;
      if (isOnListAlready(answer?.message)) {
        ToastService.showToast(answer.message);
        return true;
      }
      if (!answer?.success) {
        ToastService.showToast('Could not add the product. Please, try again later.');
        logError(`Product ${productId} was not added to the shopping list: ${answer?.message}`);
        return false;
      }
      const [itemId] = answer.itemIds;
      const added = 'The product was added to your shopping list';
      if (itemId) {
        ToastService.showToastWithAction(added, 'Undo', () => onRemoveFromShoppingList(itemId));
      } else ToastService.showToast(added);
      track('ADDED_TO_SHOPPING_LIST', {
        count: 1,
        type: 'product',
        came_from: currentScreenName(),
        row_position: rowPosition,
        row_title: rowTitle,
        product_id: productId,
      });
      return true;
    } catch (error) {
      showFailure(error);
      return false;
    }
  }

  return { ...membership, onAddToShoppingList, onRemoveFromShoppingList };
}

export type WithProductsOnList = ReturnType<typeof useProductsOnList>;
/** Which products are on the list, and adding or removing one with the same words everywhere. */
export const withAddProductsToShoppingList = withHook(useProductsOnList);
