import { useApolloClient } from '@apollo/client/react';
import type { VariablesOf } from '../../core/graphql/graphql';
import { useSend } from '../../core/graphql/useSend';
import { withHook } from '../../core/withHook';
import {
  optimisticUpdatePurchaseInAllCoreIngredients,
  optimisticUpdatePurchases,
  removeFromCategoryList,
} from './cachedPurchases';
import {
  CREATE_PURCHASE_MUTATION,
  CREATE_PURCHASES_MUTATION,
  DELETE_PURCHASE_MUTATION,
  UPDATE_PURCHASE_ADDITIONAL_INFO,
  UPDATE_PURCHASE_EXPIRATION_DATE_MUTATION,
  UPDATE_PURCHASE_FROZEN_STATUS_MUTATION,
  UPDATE_PURCHASES,
} from './purchaseChangesCatalog';

export const useCreatePurchase = () => useSend(CREATE_PURCHASE_MUTATION);

export const useCreatePurchases = () => ({
  createPurchases: useSend(CREATE_PURCHASES_MUTATION),
});

export const useDeletePurchase = () => ({ deletePurchase: useSend(DELETE_PURCHASE_MUTATION) });

const useUpdateExpirationDate = () => ({
  updatePurchaseExpirationDate: useSend(UPDATE_PURCHASE_EXPIRATION_DATE_MUTATION),
});
export type WithUpdateExpirationDate = ReturnType<typeof useUpdateExpirationDate>;
export const withUpdateExpirationMutation = withHook(useUpdateExpirationDate);

const useUpdateFrozenStatus = () => ({
  updatePurchaseFrozenStatus: useSend(UPDATE_PURCHASE_FROZEN_STATUS_MUTATION),
});
export type WithFrozen = ReturnType<typeof useUpdateFrozenStatus>;
export const withFrozen = withHook(useUpdateFrozenStatus);

/** The filters of the list that contained the purchases. */
type ShownList = {
  historyFilter?: boolean;
  submittedSearchTerm?: string;
  activePurchaseCategoryFilters?: string[];
};

const listFilter = ({
  historyFilter = false,
  submittedSearchTerm,
  activePurchaseCategoryFilters,
}: ShownList) => ({
  historyFilter,
  searchTerm: submittedSearchTerm,
  activeProductCategoryFilters: activePurchaseCategoryFilters,
});

type PurchasesUpdate = ShownList & {
  purchaseList: string[];
  status: string;
  /** Removes the purchases from that list at once, and restores them when the request fails. */
  optimisticUpdate?: boolean;
  /** The category whose list contained the purchases. */
  purchaseCategoryId?: string;
  sortType?: string | null;
};

export function useUpdatePurchases() {
  const client = useApolloClient();
  const updatePurchase = ({
    purchaseList,
    status,
    optimisticUpdate,
    purchaseCategoryId,
    sortType,
    ...shownList
  }: PurchasesUpdate) =>
    client.mutate({
      mutation: UPDATE_PURCHASES,
      variables: { purchaseList, status },
      optimisticResponse: optimisticUpdate
        ? { updatePurchase: { purchaseList: null, message: null } }
        : undefined,
      update: cache => {
        if (!optimisticUpdate) return;
        optimisticUpdatePurchases(cache, purchaseList, listFilter(shownList));
        if (purchaseCategoryId) {
          removeFromCategoryList(cache, purchaseList, { categoryId: purchaseCategoryId, sortType });
        }
      },
    });
  return { updatePurchase };
}
export type WithUpdatePurchases = ReturnType<typeof useUpdatePurchases>;
/** Sets the same status for several purchases. */
export const withUpdatePurchases = withHook(useUpdatePurchases);

type PurchaseUpdate = Omit<VariablesOf<typeof UPDATE_PURCHASE_ADDITIONAL_INFO>, 'purchaseList'> & {
  purchaseId: string;
};

/** Sets the status or the quantity of one purchase. */
export function useUpdatePurchase() {
  const client = useApolloClient();
  return (variables: PurchaseUpdate) =>
    client.mutate({
      mutation: UPDATE_PURCHASE_ADDITIONAL_INFO,
      variables,
      update: (cache, { data }) => optimisticUpdatePurchaseInAllCoreIngredients(cache, data),
    });
}
