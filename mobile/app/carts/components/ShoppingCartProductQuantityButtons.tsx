import { Image, StyleSheet, TouchableOpacity } from 'react-native';
import { QuantityPill } from '../../components/common/QuantityPill';
import { useQuantity } from '../../components/common/useQuantity';
import { showUnsaved } from '../../core/graphql/showUnsaved';
import { expectSuccess } from '../../core/toast/failures';
import { roundToHundredths } from '../../core/utils/units';
import type { ShoppingCartItemEdge } from '../catalog/cartsCatalog';
import { useAddCartItem, useDeleteCartItem, useEditCartItem } from '../catalog/withCartChanges';

const PAUSE_AFTER_LAST_PRESS_MS = 2000;

type Props = { shoppingCartId: string; cartItem: ShoppingCartItemEdge };

/** Changes the quantity of a cart's line. A removed line can be put back. */
export function ShoppingCartProductQuantityButtons({ shoppingCartId: cartId, cartItem }: Props) {
  const { id, inTheCart, quantity: storedQuantity, price } = cartItem.node;
  const editItem = useEditCartItem();
  const addItem = useAddCartItem();
  const deleteItem = useDeleteCartItem();
  const { quantity, increase, decrease, add, remove } = useQuantity({
    entry: 'cart item',
    id,
    quantity: inTheCart ? (storedQuantity ?? 1) : null,
    steps: 'whole',
    pauseMs: PAUSE_AFTER_LAST_PRESS_MS,
    undoWindowMs: 0,
    optimistic: true,
    // `price` is for the whole line, not for one piece.
    show: shown =>
      shown === null
        ? undefined
        : showUnsaved([`ShoppingCartItemNode:${id}`], {
            quantity: shown,
            price: roundToHundredths(((price ?? 0) / (storedQuantity || 1)) * shown),
          }),
    save: async wanted => {
      const { data } = await editItem({ cartId, itemId: id, quantity: wanted });
      expectSuccess(data?.editShoppingCartItem);
    },
    add: async () => {
      const { data } = await addItem({ cartId, itemId: id });
      expectSuccess(data?.addShoppingCartItem);
      return id;
    },
    remove: async () => {
      const { data } = await deleteItem({ cartId, itemId: id });
      expectSuccess(data?.deleteShoppingCartItem);
    },
  });

  if (quantity === null) {
    return (
      <TouchableOpacity
        accessibilityLabel="Put back into the cart"
        accessibilityRole="button"
        hitSlop={10}
        onPress={add}
      >
        <Image
          source={require('../../../assets/icons/cart/plus-circle-add-to-cart-green.png')}
          style={styles.add}
        />
      </TouchableOpacity>
    );
  }
  return (
    <QuantityPill
      condense
      onDecrease={quantity > 1 ? decrease : undefined}
      onIncrease={increase}
      onRemove={remove}
    >
      {quantity}
    </QuantityPill>
  );
}

const styles = StyleSheet.create({ add: { height: 30, width: 30 } });
