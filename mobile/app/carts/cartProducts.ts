import { useApolloClient } from '@apollo/client/react';
import { useMemo, useRef } from 'react';
import { useDispatch } from 'react-redux';
import { saveAfterPause } from '../core/session/savesInOrder';
import { expectSuccess, showFailure } from '../core/toast/failures';
import { updateCartItem } from '../shoppingList/shoppingActions';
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
import { lineOfCart } from './saveCartItem';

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
      expectSuccess(data?.addShoppingCartItem);
      return line.node.id;
    }
    const { data } = await addNew({ cartId, productId, price: price || targetPrice || 0 });
    expectSuccess(data?.addManualShoppingCartItem);
    return (await readLines('network-only'))[productId]?.node.id;
  }

  return {
    shoppingCartQuery,
    cartItemProductIds,

    /** Resolves to the line's id, and to false when the cart is as before. */
    onManuallyAdd: async (product: OfferedProduct) => {
      if (!cartId) return false;
      const addition = addProduct(cartId, product);
      additions.current.set(product.id, addition);
      try {
        return await addition;
      } catch (error) {
        showFailure(error);
        return false;
      } finally {
        additions.current.delete(product.id);
      }
    },

    /** Resolves to false when the cart is as before. */
    onDeleteItem: async ({ id }: { id: string }) => {
      if (!cartId) return false;
      try {
        await additions.current.get(id);
        const line = (await readLines('cache-first'))[id];
        if (!line) return true;
        // A quantity that still waits needn't be sent any more.
        await saveAfterPause(
          lineOfCart(line.node.id),
          async () => {
            const { data } = await remove({ cartId, itemId: line.node.id });
            expectSuccess(data?.deleteManualShoppingCartItem);
          },
          0,
        );
        await readLines('network-only');
        return true;
      } catch (error) {
        showFailure(error);
        return false;
      }
    },

    /** Sent a moment after the last change. */
    updateCartItem: (line: { node: { id: string } } | undefined, quantity: number) => {
      if (!cartId || !line) return;
      dispatch(
        updateCartItem({ cartId, itemId: line.node.id, quantity, increaseSlItemsQuantity: true }),
      );
    },
  };
}
