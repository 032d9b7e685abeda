import { client } from '../core/graphql/client';
import { CART_QUERY } from './catalog/cartsCatalog';

/**
 * Reads a cart again after a change. A failure is ignored, because the change is saved, and the
 * screens read the cart again when the connection is back.
 */
export const readCart = (cartId: string) =>
  client
    .query({
      query: CART_QUERY,
      variables: { cartId: Number(cartId) },
      fetchPolicy: 'network-only',
    })
    .catch(() => undefined);
