import { change } from '../core/changes/change';
import { defineChange, PAUSE_AFTER_LAST_PRESS_MS } from '../core/changes/changeKinds';
import { isNotFound } from '../core/graphql/isNotFound';
import { changeOfCache } from '../core/graphql/shownChange';
import type { PurchaseState } from '../products/catalog/purchaseFields';
import { isConsumed } from '../products/purchaseRecord';
import { type AddedPurchase, returnedPurchases } from './addedPurchases';
import {
  cacheIdOf,
  optimisticUpdatePurchases,
  refreshHeldIngredients,
  removeFromCategoryList,
  storedQuantity,
} from './catalog/cachedPurchases';
import {
  UPDATE_PURCHASE_EXPIRATION_DATE_MUTATION,
  UPDATE_PURCHASE_FROZEN_STATUS_MUTATION,
  UPDATE_PURCHASE_QUANTITY_MUTATION,
  UPDATE_PURCHASES,
} from './catalog/purchaseChangesCatalog';
import { changeOfListed } from './changeOfPantry';

type QuantityChange = {
  id: string;
  quantity: number;
  /** What the user saw. If others have changed it since, the difference counts. */
  shownQuantity: number;
};

const PURCHASE_QUANTITY = defineChange<QuantityChange>({
  name: 'purchase quantity',
  recordIds: ({ id }) => [cacheIdOf(id)],
  fields: ({ quantity }) => ({ availableQuantity: quantity }),
  send: async ({ id, quantity, shownQuantity }, post) => {
    const variables = { purchaseId: id, availableQuantityFloat: quantity, shownQuantity };
    await post(UPDATE_PURCHASE_QUANTITY_MUTATION, variables);
    return {};
  },
  join: (earlier, later) =>
    earlier.id === later.id ? { ...later, shownQuantity: earlier.shownQuantity } : undefined,
  pauseMs: () => PAUSE_AFTER_LAST_PRESS_MS,
  onSaved: ({ id }) => refreshHeldIngredients([id]),
});

export const changeQuantity = (id: string, quantity: number, shownQuantity: number) =>
  change(PURCHASE_QUANTITY, { id, quantity, shownQuantity });

/** The list in which the user has selected the purchases. */
type SelectedIn = {
  submittedSearchTerm?: string;
  /** The category whose list it is. */
  purchaseCategoryId?: string;
  sortType?: string | null;
};

type PurchaseChange = {
  ids: readonly string[];
  fields: Partial<PurchaseState>;
  /** The expiration date as the date picker formats it. */
  pickedDate?: string;
  /** The purchases disappear from this list at once. */
  removedFrom?: SelectedIn;
  /** The purchases come back into the pantry, or from a receipt, and are listed at once. */
  returned?: readonly AddedPurchase[];
};

const withoutPurchases = ({ ids, removedFrom }: PurchaseChange) =>
  changeOfCache(cache => {
    const { purchaseCategoryId: categoryId, sortType, submittedSearchTerm } = removedFrom ?? {};
    const searched = { historyFilter: false, searchTerm: submittedSearchTerm };
    optimisticUpdatePurchases(cache, ids, searched);
    if (categoryId) removeFromCategoryList(cache, ids, { categoryId, sortType });
  });

/** Everything about purchases that isn't changed with quick presses. */
export const PURCHASES = defineChange<PurchaseChange>({
  name: 'purchases',
  recordIds: ({ ids }) => ids.map(cacheIdOf),
  fields: ({ fields }) => fields,
  show: changes => [
    ...changes.filter(({ removedFrom }) => removedFrom).map(withoutPurchases),
    ...changeOfListed(changes.flatMap(({ returned = [] }) => returned)),
  ],
  async send({ ids, fields, pickedDate }, post) {
    const [purchaseId] = ids;
    const { frozen } = fields;
    if (pickedDate) {
      const variables = { purchaseId, expirationDate: pickedDate };
      await post(UPDATE_PURCHASE_EXPIRATION_DATE_MUTATION, variables);
    } else if (frozen != null) {
      await post(UPDATE_PURCHASE_FROZEN_STATUS_MUTATION, { purchaseId, frozen });
    } else {
      const status = isConsumed(fields) ? 'Consumed' : 'In Stock';
      await post(UPDATE_PURCHASES, { purchaseList: [...ids], status }).catch(error => {
        // Another member has already used up or deleted the purchase.
        if (!isNotFound(error) || !isConsumed(fields)) throw error;
      });
    }
    return {};
  },
  overtaken: () => 'Another expiration date has been set since, so yours was not saved',
  onSaved: ({ ids }) => refreshHeldIngredients(ids),
});

type Details = Pick<PurchaseChange, 'pickedDate' | 'removedFrom'> & {
  /** Shows this message with an "Undo" button. */
  undo?: string;
  undoButton?: string;
};

/** Resolves to whether the change was saved. If not, the user has been told. */
export async function changePurchases(
  ids: readonly string[],
  fields: Partial<PurchaseState>,
  { undo, undoButton, ...details }: Details = {},
) {
  const returned = fields.status === 'IN_STOCK' ? returnedPurchases(ids) : undefined;
  const made = { ids, fields, returned, ...details };
  return !!(await change(PURCHASES, made, { undo, undoButton }));
}

/** Brings a used-up purchase back, with the quantity that it had. */
export const restorePurchase = ({ id }: { id: string }) =>
  changePurchases([id], { status: 'IN_STOCK', availableQuantity: storedQuantity(id) || 1 });
