import { useCartProducts } from '../../carts/cartProducts';
import { useDefaultCart } from '../../carts/defaultCart';
import { ADDING_TO } from '../../core/navigation/addingTo';
import {
  ProductQuantityButtons,
  type ProductQuantityButtonsProps,
} from '../../shoppingList/components/ProductQuantityButtons';

type Props = ProductQuantityButtonsProps & { cartId?: string };

/**
 * Adds a product to a cart. Without `cartId`, it uses the cart of the household's preferred store.
 */
export function ProductQuantityButtonsWithAvailableCartProductIds({ cartId, ...props }: Props) {
  const { defaultCart } = useDefaultCart();
  const cart = useCartProducts(cartId ?? defaultCart?.node.id);
  const line = cart.cartItemProductIds[props.item.id];
  return (
    <ProductQuantityButtons
      {...props}
      addedItem={line}
      addingTo={ADDING_TO.CART}
      addToCart={cart.onManuallyAdd}
      isAdded={line?.node.inTheCart}
      removeFromCart={cart.onDeleteItem}
      updateCartItem={cart.updateCartItem}
    />
  );
}
