import { track } from '../core/analytics/track';
import { saveInOrder } from '../core/session/savesInOrder';
import { Refusal, showFailure } from '../core/toast/failures';
import { ToastService } from '../core/toast/toastService';
import { oneAtATime } from '../core/utils/oneAtATime';
import type {
  WithCreatePurchase,
  WithUpdatePurchaseAdditionalInfo,
} from '../pantry/catalog/withPurchaseChanges';
import { changePurchases, lineOf } from '../pantry/changePurchases';
import { type PurchaseEdge, USED_UP } from '../pantry/purchaseRecord';
import { triggerHapticFeedback } from '../platform/haptics';
import type { WithShoppingListProduct } from '../shopping/catalog/withShoppingList';
import type {
  WithAddProductsToShoppingList,
  WithDeleteShoppingListItems,
} from '../shopping/catalog/withShoppingListChanges';
import { addToList, removeFromList } from '../shopping/changeList';
import type { ProductPurchaseEdge } from './catalog/productPurchasesCatalog';
import { refreshProduct } from './refreshProduct';

/** Asked anew at each press: what it knows changes while it is open. */
type ProductScreen = {
  readonly props: WithShoppingListProduct &
    WithAddProductsToShoppingList &
    WithDeleteShoppingListItems &
    WithCreatePurchase &
    WithUpdatePurchaseAdditionalInfo & {
      submittedSearchTerm: string;
      activePurchaseCategoryFilters: readonly string[];
    };
  readonly held: { id: string };
  readonly purchases?: { edges: readonly ProductPurchaseEdge[] };
  readonly purchase?: PurchaseEdge;
  readonly listItem?: { id: string } | null;
};

/** What the buttons of a product's screen change in the pantry and on the shopping list. */
export function productChanges(screen: ProductScreen) {
  const purchaseEvent = () => ({
    product_id: screen.held.id,
    search_term: screen.props.submittedSearchTerm,
    type: 'product detail page',
    came_from: 'ProductContainer',
  });

  const readListItem = () => screen.props.shoppingListProductQuery.refetch().catch(showFailure);

  return {
    onCreatePurchase: oneAtATime(async () => {
      track('PURCHASE_ADDED', purchaseEvent());
      // A removal that could still be undone is saved first: until then the pantry has the product.
      ToastService.hideToasts();
      const lines = screen.purchases?.edges.map(({ node }) => lineOf(node.id)) ?? [];
      const productId = screen.held.id;
      try {
        const { data } = await saveInOrder(lines, () => screen.props.createPurchase({ productId }));
        const answer = data?.createPurchase;
        // Also after a refusal: a housemate may have added it meanwhile.
        refreshProduct(productId);
        if (!answer?.purchase) throw new Refusal(answer?.message ?? undefined);
        ToastService.showToast('The product was added to your pantry');
      } catch (error) {
        showFailure(error);
      }
    }),

    /** Answers whether the purchase is out of the pantry now. */
    onRemovePurchase: async () => {
      const purchaseId = screen.purchase?.node.id;
      if (!purchaseId) return false;
      triggerHapticFeedback();
      track('PURCHASE_REMOVED', purchaseEvent());
      const { submittedSearchTerm, activePurchaseCategoryFilters, updatePurchase } = screen.props;
      return changePurchases({
        purchaseIds: [purchaseId],
        change: USED_UP,
        save: () =>
          updatePurchase({
            purchaseId,
            status: 'Consumed',
            submittedSearchTerm,
            activePurchaseCategoryFilters: [...activePurchaseCategoryFilters],
          }),
      });
    },

    addToShoppingList: oneAtATime(async () => {
      const added = await addToList(screen.held.id, screen.props);
      if (!added) return;
      if (added.isNew) {
        ToastService.showToast('The product was added to your shopping list');
        track('ADDED_TO_SHOPPING_LIST', { count: 1, type: 'product', came_from: 'productDetails' });
      }
      await readListItem();
    }),

    removeFromShoppingList: oneAtATime(async () => {
      const { listItem } = screen;
      if (listItem && (await removeFromList(listItem.id, screen.props))) await readListItem();
    }),
  };
}
