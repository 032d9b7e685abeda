import type { WatchQueryFetchPolicy } from '@apollo/client';
import { FOLLOWS_AT_REST, useQuery } from '../../core/data/read';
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
export const useCarts = () => useQuery(CARTS_QUERY, { context: FOLLOWS_AT_REST });

export const useCartsDetails = (fetchPolicy: WatchQueryFetchPolicy = 'network-only') =>
  useQuery(CARTS_DETAILS_QUERY, { fetchPolicy });

export const useCart = (cartId?: string) =>
  useQuery(CART_QUERY, { variables: { cartId: Number(cartId) }, skip: !cartId });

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
