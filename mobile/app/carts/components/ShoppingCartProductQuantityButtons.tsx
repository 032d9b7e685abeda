import { QuantityPill } from '../../components/fields/QuantityPill';
import { useEntryQuantity } from '../../components/fields/useEntryQuantity';
import { track } from '../../core/analytics/track';
import { send } from '../../core/graphql/send';
import { showUnsaved } from '../../core/graphql/showUnsaved';
import { roundToHundredths } from '../../core/utils/units';
import { RoundAddButton } from '../../shoppingList/components/RoundAddButton';
import { beginCartChange } from '../cartsChanging';
import {
  ADD_CART_ITEM_MUTATION,
  DELETE_CART_ITEM_MUTATION,
  EDIT_CART_ITEM_MUTATION,
} from '../catalog/cartChangesCatalog';
import type { ShoppingCartItemEdge, ShoppingCartNode } from '../catalog/cartsCatalog';
import { readCart } from '../readCart';

const PAUSE_AFTER_LAST_PRESS_MS = 2000;

type Props = {
  cart: Pick<ShoppingCartNode, 'id' | 'store'> & { storeLocation?: { id: string } | null };
  cartItem: ShoppingCartItemEdge;
  pauseMs?: number;
  /** Called when the user removes the product, before that is saved. */
  onRemove?: () => void;
};

/** Changes the quantity of a cart item, removes it, or puts it back. */
export function ShoppingCartProductQuantityButtons({
  cart,
  cartItem,
  pauseMs = PAUSE_AFTER_LAST_PRESS_MS,
  onRemove,
}: Props) {
  const cartId = cart.id;
  const { id, inTheCart, quantity: storedQuantity, price, product } = cartItem.node;

  const report = (event: Parameters<typeof track>[0], details?: object) =>
    track(event, {
      product_id: product?.id,
      cart_id: cartId,
      store_id: cart.store.id,
      store_location_id: cart.storeLocation?.id,
      ...details,
    });

  const showLine = (shown: number | null) => {
    if (shown === null) return { inTheCart: false, manuallyRemoved: true };
    if (!inTheCart) return { inTheCart: true, manuallyRemoved: false };
    // `price` is for the whole quantity.
    const priceOfOne = (price ?? 0) / (storedQuantity || 1);
    return { quantity: shown, price: roundToHundredths(priceOfOne * shown) };
  };

  const { quantity, increase, decrease, add, remove } = useEntryQuantity({
    entry: 'ShoppingCartItemNode',
    id,
    quantity: inTheCart ? storedQuantity || 1 : null,
    steps: 'whole',
    pauseMs,
    undoWindowMs: 0,
    optimistic: true,
    show: shown => {
      const takeOff = showUnsaved([`ShoppingCartItemNode:${id}`], showLine(shown));
      const end = beginCartChange(cartId);
      return () => {
        takeOff();
        end();
      };
    },
    save: async wanted => {
      const saved = await send(EDIT_CART_ITEM_MUTATION, { cartId, itemId: id, quantity: wanted });
      if (!saved) return false;
      if (wanted > (storedQuantity ?? 0)) {
        report('INCREASED_CART_ITEM_QUANTITY', { quantity: wanted });
      }
      await readCart(cartId);
    },
    add: async () => {
      if (!(await send(ADD_CART_ITEM_MUTATION, { cartId, itemId: id }))) return false;
      await readCart(cartId);
      return id;
    },
    remove: async () => {
      if (!(await send(DELETE_CART_ITEM_MUTATION, { cartId, itemId: id }))) return false;
      report('DELETED_CART_ITEM');
      await readCart(cartId);
    },
  });

  if (quantity === null) return <RoundAddButton label="Put back into the cart" onPress={add} />;
  return (
    <QuantityPill
      condense
      onDecrease={quantity > 1 ? decrease : undefined}
      onIncrease={increase}
      onRemove={() => {
        onRemove?.();
        remove();
      }}
    >
      {quantity}
    </QuantityPill>
  );
}
