import { client } from '../core/graphql/client';
import { CART_QUERY } from './catalog/cartsCatalog';

/**
 * Reads a cart again after a change of it. When that fails, the change is saved all the same, and what is
 * on screen is read again once the connection is back.
 */
export const readCart = (cartId: string) =>
  client
    .query({
      query: CART_QUERY,
      variables: { cartId: Number(cartId) },
      fetchPolicy: 'network-only',
    })
    .catch(() => undefined);
