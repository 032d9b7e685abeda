import { StackActions } from '@react-navigation/native';
import { getSlItemFormattedQuantity, getSlItemName } from '../carts/cartItems';
import type { ShoppingCartItemEdge, ShoppingCartNode } from '../carts/catalog/cartsCatalog';
import { useLatestCallback } from '../components/hooks/useLatestCallback';
import { NavigationService } from '../core/navigation/navigationService';
import { openSheet } from '../core/sheets';
import type { MissingIngredient, WantedProduct } from './cartSections';
import { missingQuantity } from './components/MissingCartItem';
import { SubstitutedProductModal } from './components/SubstitutedProductModal';

/** The parameters for the screen that swaps this cart item's product. */
export const swapParams = (cart: ShoppingCartNode, line: ShoppingCartItemEdge) => ({
  cartId: cart.id,
  cart,
  item: line,
  slItemName: getSlItemName(line),
  formattedQuantity: getSlItemFormattedQuantity(line),
});

/**
 * Returns what the rows of a cart do when they are pressed. The functions stay the same, so that
 * unchanged rows don't render again.
 */
export function useLineActions(cart: ShoppingCartNode) {
  const swapProduct = useLatestCallback((line: ShoppingCartItemEdge) =>
    NavigationService.navigate('SwapProductContainer', swapParams(cart, line)),
  );

  const openProduct = useLatestCallback((line: ShoppingCartItemEdge) => {
    const { product, inTheCart } = line.node;
    if (!product) return;
    // The search for another product replaces the product's screen.
    const search = async () => {
      NavigationService.dispatch(
        StackActions.replace('SwapProductContainer', swapParams(cart, line)),
      );
      return false;
    };
    NavigationService.pushStack('ProductContainer', {
      node: { product },
      hideTabNav: false,
      notCandidate: true,
      onSwapProduct: inTheCart ? search : undefined,
    });
  });

  const explainSubstitution = useLatestCallback(
    (line: ShoppingCartItemEdge, substitutedProduct: WantedProduct) =>
      openSheet(
        <SubstitutedProductModal
          line={line}
          onSwap={() => swapProduct(line)}
          substitutedProduct={substitutedProduct}
        />,
      ),
  );

  const searchMissing = useLatestCallback((ingredient: MissingIngredient) => {
    const [{ node }] = ingredient.items;
    const title = node.title ?? '';
    NavigationService.navigate('SwapProductContainer', {
      cartId: cart.id,
      cart,
      slItem: node,
      slItemName: title,
      formattedQuantity: missingQuantity(ingredient),
      searchQuery: title,
    });
  });

  return { swapProduct, openProduct, explainSubstitution, searchMissing };
}
