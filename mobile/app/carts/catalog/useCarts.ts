import type { WatchQueryFetchPolicy } from '@apollo/client';
import { useMemo, useState } from 'react';
import { client } from '../../core/data/client';
import { FOLLOWS_AT_REST, isUpToDate, useQuery } from '../../core/data/read';
import { memoizeByObject } from '../../core/utils/memoizeByObject';
import type { ShoppingListNode } from '../../shoppingList/catalog/shoppingListCatalog';
import { useShoppingList } from '../../shoppingList/catalog/useShoppingList';
import {
  CART_QUERY,
  CARTS_DETAILS_QUERY,
  CARTS_QUERY,
  type ShoppingCartNode,
  SWAPPABLE_PRODUCTS_QUERY,
} from './cartsCatalog';

/**
 * Reads the household's shopping list as a cart for each store nearby. The prices are refreshed
 * when the user has stopped ticking.
 */
export const useCarts = () => useQuery(CARTS_QUERY, { context: FOLLOWS_AT_REST });

/** Reads the products and prices of all carts. */
export const useCartsDetails = (fetchPolicy?: WatchQueryFetchPolicy) =>
  useQuery(CARTS_DETAILS_QUERY, { fetchPolicy });

/**
 * The same for a screen that opens. It waits if the known answer is outdated, because its totals
 * would differ from those on the shopping list.
 */
export function useLatestCartsDetails() {
  const [fetchPolicy] = useState((): WatchQueryFetchPolicy => {
    const sent = client.documentTransform.transformDocument(CARTS_DETAILS_QUERY);
    return isUpToDate(sent) ? 'cache-first' : 'network-only';
  });
  return useCartsDetails(fetchPolicy);
}

type ListItemEdge = ShoppingListNode['shoppinglistitemSet']['edges'][number];

/** Returns the ids of the items that nobody buys any more. */
const idsOfGone = memoizeByObject(
  (items: readonly ListItemEdge[]): ReadonlySet<string> =>
    new Set(items.flatMap(({ node }) => (node.onTheList && !node.completed ? [] : node.id))),
);

const NO_ITEMS: readonly ListItemEdge[] = [];

/** Leaves out products that are only for these items of the list. */
function withoutItems(cart: ShoppingCartNode, gone: ReadonlySet<string>): ShoppingCartNode {
  const before = cart.shoppingcartitemSet.edges;
  const edges = before.flatMap(line => {
    const items = line.node.shoppingCartItemShoppingListItems.edges;
    const wanted = items.filter(({ node }) => !gone.has(node.id));
    if (wanted.length === items.length) return line;
    if (wanted.length === 0) return [];
    return { node: { ...line.node, shoppingCartItemShoppingListItems: { edges: wanted } } };
  });
  const isSame = edges.length === before.length && edges.every((line, at) => line === before[at]);
  return isSame ? cart : { ...cart, shoppingcartitemSet: { ...cart.shoppingcartitemSet, edges } };
}

/**
 * Reads a cart with its products. What somebody has just ticked or left out isn't bought any more,
 * also before the back end has computed the cart again.
 */
export function useCart(cartId?: string) {
  const query = useQuery(CART_QUERY, { variables: { cartId: Number(cartId) }, skip: !cartId });
  const list = useShoppingList('cache-only').data?.shoppingList;
  const gone = idsOfGone(list?.shoppinglistitemSet.edges ?? NO_ITEMS);
  const { data } = query;
  const current = useMemo(
    () => data?.shoppingCart && { shoppingCart: withoutItems(data.shoppingCart, gone) },
    [data, gone],
  );
  return { ...query, data: current ?? data };
}

/** The cart item for which other products are searched. */
type Swap = {
  cartId: string;
  /** Has no id when the cart has no item yet. */
  item?: { node: { id?: string } };
  searchQuery?: string;
};

export const useSwappableProducts = ({ cartId, item, searchQuery }: Swap) =>
  useQuery(SWAPPABLE_PRODUCTS_QUERY, {
    variables: {
      cartId: Number(cartId),
      itemId: item?.node.id ? Number(item.node.id) : undefined,
      searchQuery,
    },
    fetchPolicy: 'network-only',
  });
