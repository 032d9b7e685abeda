import { useApolloClient } from '@apollo/client/react';
import type { ComponentType } from 'react';
import type { VariablesOf } from '../../core/graphql/graphql';
import { useSend } from '../../core/graphql/useSend';
import {
  optimisticUpdatePurchaseInAllCoreIngredients,
  optimisticUpdatePurchases,
  removeFromCategoryList,
} from './cachedPurchases';
import {
  CREATE_PURCHASE_MUTATION,
  CREATE_PURCHASES_MUTATION,
  DELETE_ALL_PURCHASES_MUTATION,
  DELETE_PURCHASE_MUTATION,
  PANTRY_HISTORY,
  PANTRY_OVERVIEW,
  UPDATE_ALL_PURCHASES_MUTATION,
  UPDATE_PURCHASE_ADDITIONAL_INFO,
  UPDATE_PURCHASE_EXPIRATION_DATE_MUTATION,
  UPDATE_PURCHASE_FROZEN_STATUS_MUTATION,
  UPDATE_PURCHASES,
} from './purchasesCatalog';

const useCreatePurchase = () => useSend(CREATE_PURCHASE_MUTATION, () => [PANTRY_OVERVIEW]);

export type WithCreatePurchase = { createPurchase: ReturnType<typeof useCreatePurchase> };

export function withCreateMutation<Props extends WithCreatePurchase>(Screen: ComponentType<Props>) {
  return function CreatePurchase(props: Omit<Props, keyof WithCreatePurchase>) {
    return <Screen {...(props as Props)} createPurchase={useCreatePurchase()} />;
  };
}

const useCreatePurchases = () => useSend(CREATE_PURCHASES_MUTATION, () => [PANTRY_OVERVIEW]);

export type WithCreatePurchases = { createPurchases: ReturnType<typeof useCreatePurchases> };

export function withCreateMultiplePurchasesMutation<Props extends WithCreatePurchases>(
  Screen: ComponentType<Props>,
) {
  return function CreatePurchases(props: Omit<Props, keyof WithCreatePurchases>) {
    return <Screen {...(props as Props)} createPurchases={useCreatePurchases()} />;
  };
}

const useDeletePurchase = () => useSend(DELETE_PURCHASE_MUTATION);

export type WithDeletePurchase = { deletePurchase: ReturnType<typeof useDeletePurchase> };

export function withDeletePurchaseMutation<Props extends WithDeletePurchase>(
  Screen: ComponentType<Props>,
) {
  return function DeletePurchase(props: Omit<Props, keyof WithDeletePurchase>) {
    return <Screen {...(props as Props)} deletePurchase={useDeletePurchase()} />;
  };
}

const useUpdateExpirationDate = () => useSend(UPDATE_PURCHASE_EXPIRATION_DATE_MUTATION);

export type WithUpdateExpirationDate = {
  updatePurchaseExpirationDate: ReturnType<typeof useUpdateExpirationDate>;
};

export function withUpdateExpirationMutation<Props extends WithUpdateExpirationDate>(
  Screen: ComponentType<Props>,
) {
  return function UpdateExpirationDate(props: Omit<Props, keyof WithUpdateExpirationDate>) {
    return (
      <Screen {...(props as Props)} updatePurchaseExpirationDate={useUpdateExpirationDate()} />
    );
  };
}

const useUpdateFrozenStatus = () => useSend(UPDATE_PURCHASE_FROZEN_STATUS_MUTATION);

export type WithFrozen = { updatePurchaseFrozenStatus: ReturnType<typeof useUpdateFrozenStatus> };

export function withFrozen<Props extends WithFrozen>(Screen: ComponentType<Props>) {
  return function UpdateFrozenStatus(props: Omit<Props, keyof WithFrozen>) {
    return <Screen {...(props as Props)} updatePurchaseFrozenStatus={useUpdateFrozenStatus()} />;
  };
}

/** The filtered list that the changed purchases stood in. */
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
  /** Takes the purchases out of the shown list at once, and back into it when the request fails. */
  optimisticUpdate?: boolean;
  /** The category whose list they stood in. */
  purchaseCategoryId?: string;
  sortType?: string | null;
};

function useUpdatePurchases() {
  const client = useApolloClient();
  return ({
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
      refetchQueries: [PANTRY_HISTORY],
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
}

export type WithUpdatePurchases = { updatePurchase: ReturnType<typeof useUpdatePurchases> };

/** Sets one status on several purchases. */
export function withUpdatePurchases<Props extends WithUpdatePurchases>(
  Screen: ComponentType<Props>,
) {
  return function UpdatePurchases(props: Omit<Props, keyof WithUpdatePurchases>) {
    return <Screen {...(props as Props)} updatePurchase={useUpdatePurchases()} />;
  };
}

type PurchaseUpdate = ShownList &
  Omit<VariablesOf<typeof UPDATE_PURCHASE_ADDITIONAL_INFO>, 'purchaseId' | 'purchaseList'> & {
    purchaseId: string;
    refetch?: boolean;
  };

function useUpdatePurchase() {
  const client = useApolloClient();
  return ({
    purchaseId,
    status,
    availableQuantity,
    availableQuantityFloat,
    refetch = true,
    ...shownList
  }: PurchaseUpdate) =>
    client.mutate({
      mutation: UPDATE_PURCHASE_ADDITIONAL_INFO,
      variables: { purchaseId, status, availableQuantity, availableQuantityFloat },
      refetchQueries: refetch ? [PANTRY_OVERVIEW, PANTRY_HISTORY] : [PANTRY_HISTORY],
      update: (cache, { data }) => {
        optimisticUpdatePurchaseInAllCoreIngredients(cache, data);
        optimisticUpdatePurchases(cache, [purchaseId], listFilter(shownList));
      },
    });
}

export type WithUpdatePurchaseAdditionalInfo = {
  updatePurchase: ReturnType<typeof useUpdatePurchase>;
};

/** Sets the status or the remaining quantity of one purchase. */
export function withUpdatePurchaseAdditionalInfo<Props extends WithUpdatePurchaseAdditionalInfo>(
  Screen: ComponentType<Props>,
) {
  return function UpdatePurchase(props: Omit<Props, keyof WithUpdatePurchaseAdditionalInfo>) {
    return <Screen {...(props as Props)} updatePurchase={useUpdatePurchase()} />;
  };
}

const useUpdateAllPurchases = () => useSend(UPDATE_ALL_PURCHASES_MUTATION, () => [PANTRY_OVERVIEW]);

export type WithUpdateAllPurchases = {
  updateAllPurchases: ReturnType<typeof useUpdateAllPurchases>;
};

export function withUpdateAllPurchases<Props extends WithUpdateAllPurchases>(
  Screen: ComponentType<Props>,
) {
  return function UpdateAllPurchases(props: Omit<Props, keyof WithUpdateAllPurchases>) {
    return <Screen {...(props as Props)} updateAllPurchases={useUpdateAllPurchases()} />;
  };
}

const useDeleteAllPurchases = () => useSend(DELETE_ALL_PURCHASES_MUTATION, () => [PANTRY_OVERVIEW]);

export type WithDeleteAllPurchases = {
  deleteAllPurchases: ReturnType<typeof useDeleteAllPurchases>;
};

export function withDeleteAllPurchasesMutation<Props extends WithDeleteAllPurchases>(
  Screen: ComponentType<Props>,
) {
  return function DeleteAllPurchases(props: Omit<Props, keyof WithDeleteAllPurchases>) {
    return <Screen {...(props as Props)} deleteAllPurchases={useDeleteAllPurchases()} />;
  };
}
