import type { WatchQueryFetchPolicy } from '@apollo/client';
import { useMemo, useState } from 'react';
import { client } from '../../core/data/client';
import { FOLLOWS_AT_REST, isUpToDate, useQuery } from '../../core/data/read';
import { useUnsentChanges } from '../../core/data/unsent';
import { LIST_CHANGE } from '../../shoppingList/changes/listChange';
import type { ListChange } from '../../shoppingList/changes/listChangeTypes';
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

/** Returns the ids of the items that nobody needs to buy any more after these changes. */
function idsOfGone(changes: readonly ListChange[]): ReadonlySet<string> {
  const gone = new Set<string>();
  for (const change of changes) {
    const { kind, itemIds } = change;
    const isGone =
      kind === 'buy' ||
      kind === 'endTrip' ||
      (kind === 'tick' && change.isTicked) ||
      (kind === 'put' && !change.isWanted);
    if (isGone) for (const id of itemIds) gone.add(id);
    else if (kind === 'tick' || kind === 'put') for (const id of itemIds) gone.delete(id);
  }
  return gone;
}

/** Leaves out products that are only for these items of the list. */
function withoutItems(cart: ShoppingCartNode, gone: ReadonlySet<string>): ShoppingCartNode {
  const edges = cart.shoppingcartitemSet.edges.flatMap(line => {
    const items = line.node.shoppingCartItemShoppingListItems.edges;
    const wanted = items.filter(({ node }) => !gone.has(node.id));
    if (wanted.length === items.length) return line;
    if (wanted.length === 0) return [];
    return { node: { ...line.node, shoppingCartItemShoppingListItems: { edges: wanted } } };
  });
  return { ...cart, shoppingcartitemSet: { ...cart.shoppingcartitemSet, edges } };
}

/**
 * Reads a cart with its products. What the user has ticked or left out isn't bought any more, also
 * while that waits for a connection.
 */
export function useCart(cartId?: string) {
  const query = useQuery(CART_QUERY, { variables: { cartId: Number(cartId) }, skip: !cartId });
  const unsent = useUnsentChanges(LIST_CHANGE);
  const { data } = query;
  const current = useMemo(() => {
    const gone = idsOfGone(unsent);
    const cart = data?.shoppingCart;
    return cart && gone.size > 0 ? { shoppingCart: withoutItems(cart, gone) } : data;
  }, [data, unsent]);
  return { ...query, data: current };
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
