import type { WatchQueryFetchPolicy } from '@apollo/client';
import { useState } from 'react';
import { client } from '../../core/data/client';
import { FOLLOWS_AT_REST, isUpToDate, searchContext, useQuery } from '../../core/data/read';
import {
  CART_QUERY,
  CARTS_DETAILS_QUERY,
  CARTS_QUERY,
  SWAPPABLE_PRODUCTS_QUERY,
} from './cartsCatalog';

/**
 * Reads the household's shopping list as a cart for each store nearby. The prices are refreshed
 * when the user has stopped ticking.
 */
export const useCarts = ({ skip = false } = {}) =>
  useQuery(CARTS_QUERY, { context: FOLLOWS_AT_REST, skip });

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

/** Reads a cart with its products. */
export const useCart = (cartId?: string) =>
  useQuery(CART_QUERY, { variables: { cartId: Number(cartId) }, skip: !cartId });

/** The cart item for which other products are searched. */
type Swap = {
  cartId: string;
  /** Has no id when the cart has no item yet. */
  item?: { node: { id?: string } };
  searchQuery?: string;
  /** False if the application searches for what the list says. */
  isOwnSearch?: boolean;
};

export const useSwappableProducts = ({ cartId, item, searchQuery, isOwnSearch }: Swap) =>
  useQuery(SWAPPABLE_PRODUCTS_QUERY, {
    variables: {
      cartId: Number(cartId),
      itemId: item?.node.id ? Number(item.node.id) : undefined,
      searchQuery,
    },
    fetchPolicy: 'network-only',
    context: searchContext(isOwnSearch),
  });

/** Reads the products that a cart's store has for a food. This isn't a search of the user's own. */
export const useProductsFor = (food: string, cartId?: string) =>
  useQuery(SWAPPABLE_PRODUCTS_QUERY, {
    variables: { cartId: Number(cartId), searchQuery: food },
    skip: !cartId || !food,
    context: searchContext(),
  });
