import type { VariablesOf } from '../core/graphql/graphql';
import { saveAtOnce } from '../core/graphql/sendAtOnce';
import { changeOfRecords } from '../core/graphql/showUnsaved';
import { mutateUntilAnswered } from '../core/session/unansweredChanges';
import { showFailure } from '../core/toast/failures';
import type { PurchaseState } from '../products/catalog/purchaseFields';
import {
  cacheIdOf,
  optimisticUpdatePurchaseInAllCoreIngredients,
  optimisticUpdatePurchases,
  removeFromCategoryList,
} from './catalog/cachedPurchases';
import {
  UPDATE_PURCHASE_ADDITIONAL_INFO,
  UPDATE_PURCHASE_EXPIRATION_DATE_MUTATION,
  UPDATE_PURCHASE_FROZEN_STATUS_MUTATION,
  UPDATE_PURCHASES,
} from './catalog/purchaseChangesCatalog';

type Change = {
  purchaseIds: readonly string[];
  /** Shown at once in all lists that contain the purchases. */
  change: Partial<PurchaseState>;
  /** Its answer contains the changed purchases, which updates the cache. */
  save: () => Promise<unknown>;
  /** Waits for further presses, so that only the last change is saved. */
  pauseMs?: number;
};

/**
 * Shows a change of purchases at once, and saves it after earlier changes of the same purchases. If
 * saving fails, it tells the user, restores the saved state and resolves to false.
 */
export async function changePurchases({ purchaseIds, change, save, pauseMs }: Change) {
  const { things, show } = changeOfRecords(purchaseIds.map(cacheIdOf), change);
  try {
    await saveAtOnce({ things, show }, save, pauseMs);
    return true;
  } catch (error) {
    showFailure(error);
    return false;
  }
}

/** The list that the user selected the purchases in. */
type ShownList = {
  submittedSearchTerm?: string;
  /** The category whose list it is. */
  purchaseCategoryId?: string;
  sortType?: string | null;
};

const shownAs = (purchaseIds: readonly string[], change: Partial<PurchaseState>) =>
  Object.fromEntries(purchaseIds.map(id => [cacheIdOf(id), change]));

const shownStatus = (status: string) => (status === 'Consumed' ? 'CONSUMED' : 'IN_STOCK');

/** Saves the status of several purchases. They disappear from `removedFrom` at once. */
export const setStatus = (purchaseList: string[], status: string, removedFrom?: ShownList) =>
  mutateUntilAnswered(
    {
      mutation: UPDATE_PURCHASES,
      variables: { purchaseList, status },
      optimisticResponse: removedFrom && { updatePurchase: { purchaseList: null, message: null } },
      update: cache => {
        if (!removedFrom) return;
        const { purchaseCategoryId: categoryId, sortType } = removedFrom;
        optimisticUpdatePurchases(cache, purchaseList, {
          historyFilter: false,
          searchTerm: removedFrom.submittedSearchTerm,
        });
        if (categoryId) removeFromCategoryList(cache, purchaseList, { categoryId, sortType });
      },
    },
    shownAs(purchaseList, { status: shownStatus(status) }),
  );

type PurchaseUpdate = Omit<
  VariablesOf<typeof UPDATE_PURCHASE_ADDITIONAL_INFO>,
  'purchaseList' | 'madeSecondsAgo'
> & {
  purchaseId: string;
};

/** Saves the status or the remaining quantity of one purchase. */
export const savePurchase = (variables: PurchaseUpdate) =>
  mutateUntilAnswered(
    {
      mutation: UPDATE_PURCHASE_ADDITIONAL_INFO,
      variables,
      update: (cache, { data }) => optimisticUpdatePurchaseInAllCoreIngredients(cache, data),
    },
    shownAs([variables.purchaseId], {
      ...(variables.status && { status: shownStatus(variables.status) }),
      ...(variables.availableQuantityFloat != null && {
        availableQuantity: variables.availableQuantityFloat,
      }),
    }),
  );

export const saveFrozen = (purchaseId: string, frozen: boolean) =>
  mutateUntilAnswered(
    { mutation: UPDATE_PURCHASE_FROZEN_STATUS_MUTATION, variables: { purchaseId, frozen } },
    shownAs([purchaseId], { frozen }),
  );

/** Receives the date as the date picker formats it, and as it is shown. */
export const saveExpirationDate = (purchaseId: string, dateText: string, expirationDate: string) =>
  mutateUntilAnswered(
    {
      mutation: UPDATE_PURCHASE_EXPIRATION_DATE_MUTATION,
      variables: { purchaseId, expirationDate: dateText },
    },
    shownAs([purchaseId], { expirationDate }),
  );
