import { ADDING_TO } from '../../core/navigation/withAddingToProp';
import ProductQuantityButtons, {
  type ProductQuantityButtonsProps,
} from '../../shoppingList/components/ProductQuantityButtons';
import { useCartProducts } from '../cartProducts';
import { useDefaultCart } from '../defaultCart';

/** Puts a product into the cart of the store where the household prefers to shop. */
export function ProductQuantityButtonsWithAvailableCartProductIds(
  props: ProductQuantityButtonsProps,
) {
  const { defaultCart } = useDefaultCart();
  const cart = useCartProducts(defaultCart?.node.id);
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
