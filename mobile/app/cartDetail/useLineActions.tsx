import { StackActions } from '@react-navigation/native';
import type { ShoppingCartItemEdge } from '../carts/catalog/cartsCatalog';
import { useLatestCallback } from '../components/hooks/useLatestCallback';
import { NavigationService } from '../core/navigation/navigationService';
import { openSheet } from '../core/sheets';
import type { MissingIngredient } from './cartSections';
import { SubstitutedProductModal } from './components/SubstitutedProductModal';
import { openedLine } from './useOpenedLine';

/**
 * Returns what the rows of a cart do when they are pressed. The functions stay the same, so that
 * unchanged rows don't render again.
 */
export function useLineActions(cartId: string) {
  const swapProduct = useLatestCallback((line: ShoppingCartItemEdge) =>
    NavigationService.navigate('SwapProductContainer', openedLine(cartId, line)),
  );

  const openProduct = useLatestCallback((line: ShoppingCartItemEdge) => {
    const { product, inTheCart } = line.node;
    if (!product) return;
    // The search for another product replaces the product's screen.
    const search = async () => {
      NavigationService.dispatch(
        StackActions.replace('SwapProductContainer', openedLine(cartId, line)),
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

  const explainSubstitution = useLatestCallback((line: ShoppingCartItemEdge) =>
    openSheet(<SubstitutedProductModal {...openedLine(cartId, line)} />),
  );

  const searchMissing = useLatestCallback(({ items }: MissingIngredient) =>
    NavigationService.navigate('SwapProductContainer', {
      cartId,
      slItemIds: items.map(({ node }) => node.id),
    }),
  );

  return { swapProduct, openProduct, explainSubstitution, searchMissing };
}
