import type { VariablesOf } from '../../core/graphql/graphql';
import { mutateUntilAnswered } from '../../core/session/unansweredChanges';
import {
  optimisticUpdatePurchaseInAllCoreIngredients,
  optimisticUpdatePurchases,
  removeFromCategoryList,
} from './cachedPurchases';
import { UPDATE_PURCHASE_ADDITIONAL_INFO, UPDATE_PURCHASES } from './purchaseChangesCatalog';

/** The list that the user selected the purchases in. */
type ShownList = {
  submittedSearchTerm?: string;
  activePurchaseCategoryFilters?: string[];
  /** The category whose list it is. */
  purchaseCategoryId?: string;
  sortType?: string | null;
};

/** Sets the status of several purchases. They disappear from `removedFrom` at once. */
export const setStatus = (purchaseList: string[], status: string, removedFrom?: ShownList) =>
  mutateUntilAnswered({
    mutation: UPDATE_PURCHASES,
    variables: { purchaseList, status },
    optimisticResponse: removedFrom && { updatePurchase: { purchaseList: null, message: null } },
    update: cache => {
      if (!removedFrom) return;
      const { purchaseCategoryId: categoryId, sortType } = removedFrom;
      optimisticUpdatePurchases(cache, purchaseList, {
        historyFilter: false,
        searchTerm: removedFrom.submittedSearchTerm,
        activeProductCategoryFilters: removedFrom.activePurchaseCategoryFilters,
      });
      if (categoryId) removeFromCategoryList(cache, purchaseList, { categoryId, sortType });
    },
  });

type PurchaseUpdate = Omit<
  VariablesOf<typeof UPDATE_PURCHASE_ADDITIONAL_INFO>,
  'purchaseList' | 'madeSecondsAgo'
> & {
  purchaseId: string;
};

/** Sets the status or the remaining quantity of one purchase. */
export const updatePurchase = (variables: PurchaseUpdate) =>
  mutateUntilAnswered({
    mutation: UPDATE_PURCHASE_ADDITIONAL_INFO,
    variables,
    update: (cache, { data }) => optimisticUpdatePurchaseInAllCoreIngredients(cache, data),
  });
