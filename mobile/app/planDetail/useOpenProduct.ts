import { useLatestCallback } from '../components/hooks/useLatestCallback';
import { NavigationService } from '../core/navigation/navigationService';
import type { HeldProduct } from '../core/navigation/routeParams';
import { onOpenEditModal } from '../planEditing/onOpenEditModal';
import { useAvailablePlanItems } from '../plans/catalog/useAvailablePlanItems';

/**
 * Opens a product's screen or, if the plan contains the product, the sheet that edits the planned
 * item.
 */
export function useOpenProduct() {
  const { addedProductIds } = useAvailablePlanItems();
  return useLatestCallback((product: HeldProduct) => {
    const item = addedProductIds[product.id];
    if (item) onOpenEditModal({ item });
    else NavigationService.navigate('ProductContainer', { node: { product } });
  });
}
