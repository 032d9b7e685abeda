import { QuantityPill } from '../../components/fields/QuantityPill';
import { useQuantity } from '../../components/fields/useQuantity';
import { track } from '../../core/analytics/track';
import type { Maybe } from '../../core/utils/maybe';
import { RoundAddButton } from '../../shoppingList/components/RoundAddButton';
import { type CountedItem, changeCartItem, changeCartItemQuantity } from '../cartItemChanges';
import type { ShoppingCartNode } from '../catalog/cartsCatalog';

type Props = {
  cart: Pick<ShoppingCartNode, 'id' | 'store'> & { storeLocation?: { id: string } | null };
  cartItem: CountedItem & {
    node: { inTheCart: boolean; product?: Maybe<{ id: string; productName?: Maybe<string> }> };
  };
  /** Called when the user removes the product, before that is saved. */
  onRemove?: () => void;
  /** Shows "0" for a removed product, instead of only the button that puts it back. */
  showsZero?: boolean;
};

/** Changes the quantity of a cart item, removes it, or puts it back. */
export function ShoppingCartProductQuantityButtons({ cart, cartItem, onRemove, showsZero }: Props) {
  const cartId = cart.id;
  const { id, inTheCart, quantity: storedQuantity, product } = cartItem.node;

  const report = (event: Parameters<typeof track>[0], details?: object) =>
    track(event, {
      product_id: product?.id,
      cart_id: cartId,
      store_id: cart.store.id,
      store_location_id: cart.storeLocation?.id,
      ...details,
    });

  const { quantity, increase, decrease } = useQuantity({
    id,
    quantity: storedQuantity || 1,
    steps: 'whole',
    onChange: async (chosen, shown) => {
      const edit = { quantity: chosen, shownQuantity: shown };
      if ((await changeCartItemQuantity(cartId, cartItem, edit)) && chosen > shown) {
        report('INCREASED_CART_ITEM_QUANTITY', { quantity: chosen });
      }
    },
  });
  const remove = async () => {
    onRemove?.();
    if (await changeCartItem({ cartId, itemId: id, inTheCart: false })) report('DELETED_CART_ITEM');
  };
  const name = product?.productName;
  const putBack = () => changeCartItem({ cartId, itemId: id, inTheCart: true });

  if (!inTheCart && showsZero) {
    return (
      <QuantityPill condense of={name} onIncrease={putBack}>
        {0}
      </QuantityPill>
    );
  }
  if (!inTheCart) {
    return <RoundAddButton label={`Put ${name ?? 'it'} back into the cart`} onPress={putBack} />;
  }
  return (
    <QuantityPill
      condense
      of={name}
      onDecrease={quantity > 1 ? decrease : undefined}
      onIncrease={increase}
      onRemove={remove}
    >
      {quantity}
    </QuantityPill>
  );
}
