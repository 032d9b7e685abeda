import { useApolloClient } from '@apollo/client/react';
import { useMemo, useRef } from 'react';
import { useDispatch } from 'react-redux';
import { expectSuccess, showFailure } from '../core/toast/failures';
import { updateCartItem } from '../shopping/shoppingActions';
import {
  CART_QUERY,
  type ShoppingCartItemEdge,
  type ShoppingCartNode,
} from './catalog/cartsCatalog';
import {
  useAddCartItem,
  useAddManualCartItem,
  useDeleteManualCartItem,
} from './catalog/withCartChanges';
import { useCart } from './catalog/withCarts';

/** A product with its price in the cart's store. */
export type OfferedProduct = { id: string; price?: number | null; targetPrice?: number | null };

/** The line of every product in the cart; of two lines with one product the later counts. */
const linesByProduct = (cart?: ShoppingCartNode | null) =>
  Object.fromEntries(
    (cart?.shoppingcartitemSet.edges ?? []).flatMap(line =>
      line.node.product ? [[line.node.product.id, line]] : [],
    ),
  ) as Record<string, ShoppingCartItemEdge | undefined>;

/** Which products lie in a cart, and putting some in, taking them out and changing how many. */
export function useCartProducts(cartId?: string) {
  const client = useApolloClient();
  const dispatch = useDispatch();
  const addAgain = useAddCartItem();
  const addNew = useAddManualCartItem();
  const remove = useDeleteManualCartItem();
  const shoppingCartQuery = useCart(cartId);
  const cart = shoppingCartQuery.data?.shoppingCart;
  const cartItemProductIds = useMemo(() => linesByProduct(cart), [cart]);
  /** A product that is just being added has no line yet that one could remove. */
  const additions = useRef(new Map<string, Promise<unknown>>());

  const readLines = async (policy: 'cache-first' | 'network-only') => {
    const { data } = await client.query({
      query: CART_QUERY,
      variables: { cartId: Number(cartId) },
      fetchPolicy: policy,
    });
    return linesByProduct(data?.shoppingCart);
  };

  async function addProduct(cartId: string, { id: productId, price, targetPrice }: OfferedProduct) {
    const line = cartItemProductIds[productId];
    if (line) {
      const { data } = await addAgain({ cartId, itemId: line.node.id });
      return expectSuccess(data?.addShoppingCartItem);
    }
    const { data } = await addNew({ cartId, productId, price: price || targetPrice || 0 });
    expectSuccess(data?.addManualShoppingCartItem);
    await readLines('network-only');
  }

  return {
    shoppingCartQuery,
    cartItemProductIds,

    onManuallyAdd: async (product: OfferedProduct) => {
      if (!cartId) return;
      const addition = addProduct(cartId, product);
      additions.current.set(product.id, addition);
      try {
        await addition;
      } catch (error) {
        showFailure(error);
      } finally {
        additions.current.delete(product.id);
      }
    },

    onDeleteItem: async ({ id }: { id: string }) => {
      if (!cartId) return;
      try {
        await additions.current.get(id);
        const line = (await readLines('cache-first'))[id];
        if (!line) return;
        const { data } = await remove({ cartId, itemId: line.node.id });
        expectSuccess(data?.deleteManualShoppingCartItem);
        await readLines('network-only');
      } catch (error) {
        showFailure(error);
      }
    },

    /** Sent a moment after the last change. */
    updateCartItem: (line: ShoppingCartItemEdge | undefined, quantity: number) => {
      if (!cartId || !line) return;
      dispatch(
        updateCartItem({ cartId, itemId: line.node.id, quantity, increaseSlItemsQuantity: true }),
      );
    },
  };
}
