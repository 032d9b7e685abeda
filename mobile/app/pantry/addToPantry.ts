import { useMemo } from 'react';
import { answerOrWait, change, changeOrWait, createdBy, defineChange } from '../core/data/change';
import { serverTime } from '../core/data/connection';
import { unsentChanges, useUnsentChanges } from '../core/data/unsent';
import { ToastService } from '../core/toast/toastService';
import {
  type AddedPurchase,
  newCategoryIn,
  newPurchases,
  type ProductToAdd,
} from './addedPurchases';
import { cacheIdOf } from './catalog/cachedPurchases';
import { CREATE_PURCHASES_MUTATION } from './catalog/purchaseChangesCatalog';
import { changeOfPantry } from './changeOfPantry';
import { unsentUseUps } from './changePurchases';
import { DELETED_PURCHASES, EMPTIED_PANTRY } from './deletePurchases';

type Addition = {
  purchases: readonly AddedPurchase[];
  /** Also adds what the pantry contains already. */
  boughtAgain?: boolean;
  /** The pantry category into which the user puts them. */
  categoryId?: string;
  /**
   * Purchases whose removal isn't saved yet. It is sent first, because the back end adds only what
   * the pantry doesn't contain.
   */
  removedBefore: readonly string[];
};

type Removal = { ids: readonly string[] };

const idsIn = (removals: readonly Removal[]) => new Set(removals.flatMap(({ ids }) => ids));

const unsentDeletions = (): readonly Removal[] => [
  ...unsentChanges(DELETED_PURCHASES),
  ...unsentChanges(EMPTIED_PANTRY),
];

const unsentRemovals = (): readonly Removal[] => [...unsentUseUps(), ...unsentDeletions()];

/** Lists purchases that aren't stored yet, except for those that the user has deleted since. */
export function showAdded(added: readonly AddedPurchase[]) {
  const deleted = idsIn(unsentDeletions());
  return changeOfPantry(
    // The device may know no more of a product than its id.
    added.filter(({ id, product }) => product.productName && !deleted.has(id)),
    idsIn(unsentRemovals()),
  );
}

export const NEW_PURCHASES = defineChange({
  name: 'products for the pantry',
  recordIds: ({ purchases, categoryId, removedBefore }: Addition) => [
    ...[...purchases.map(({ id }) => id), ...removedBefore].map(cacheIdOf),
    ...newCategoryIn(categoryId),
  ],
  addedTo: () => 'pantry',
  show: additions => showAdded(additions.flatMap(({ purchases }) => purchases)),
  async send({ purchases, boughtAgain, categoryId }, post) {
    const productIds = purchases.map(({ product }) => product.id);
    const added = { productIds, boughtAgain, categoryId };
    const answer = await post(CREATE_PURCHASES_MUTATION, added);
    // If a housemate has added a product meanwhile, what the user did to the new purchase since
    // holds for the one in the pantry.
    const savedIds = purchases.flatMap(({ id, product }) => {
      const stored = answer.purchases.find(purchase => purchase.product?.id === product.id);
      return stored ? [[id, stored.id]] : [];
    });
    return {
      ...answer,
      success: answer.purchases.length > 0,
      savedIds: Object.fromEntries(savedIds),
      createdIds: answer.purchaseIds,
    };
  },
  refused: () => 'Could not add the products. Please, try again later.',
  onSaved(_, { added, message }) {
    if (!added && message) ToastService.showToastInModal(message);
  },
});

/** Waiting for one purchase of a removal is enough: they are all sent together. */
const firstOf = ({ ids }: Removal) => ids.slice(0, 1);

type How = Pick<Addition, 'boughtAgain' | 'categoryId'>;

const additionOf = (products: readonly ProductToAdd[], how: How = {}): Addition => ({
  purchases: newPurchases(products, how.categoryId).map(purchase => ({
    ...purchase,
    boughtAgain: how.boughtAgain,
  })),
  ...how,
  removedBefore: unsentRemovals().flatMap(firstOf),
});

/**
 * Adds products to the pantry, except for those that it contains. Resolves as `change` does. If
 * nothing was `added`, the user has been told.
 */
export const addToPantry = (products: readonly ProductToAdd[], categoryId?: string) =>
  change(NEW_PURCHASES, additionOf(products, { categoryId }));

/** Like `addToPantry`, for actions that go on afterwards. Resolves as `changeOrWait` does. */
export const addToPantryOrWait = (products: readonly ProductToAdd[]) =>
  changeOrWait(NEW_PURCHASES, additionOf(products));

/**
 * Adds products, also those that the pantry contains. Resolves to the answer, or to "waits" without
 * a connection. `takeBack` deletes the new purchases again, also before they are saved.
 */
export async function buyAgain(products: readonly ProductToAdd[]) {
  const madeAt = serverTime();
  const addition = additionOf(products, { boughtAgain: true });
  const saving = change(NEW_PURCHASES, addition);
  const created = createdBy(
    saving,
    addition.purchases.map(({ id }) => id),
  );
  const answer = await answerOrWait(saving);
  const takeBack = async () =>
    !!(await changeOrWait(DELETED_PURCHASES, { ids: created() }, { madeAt }));
  return { answer, takeBack };
}

// Earlier versions have stored only the ids of the products.
for (const name of ['new purchase', 'new purchases', 'purchase again', 'purchases again']) {
  defineChange<string | readonly string[]>({
    name,
    recordIds: () => [],
    async send(products, post) {
      const answer = await post(CREATE_PURCHASES_MUTATION, {
        productIds: [products].flat(),
        boughtAgain: name.endsWith('again'),
      });
      return { ...answer, success: answer.added };
    },
  });
}

/** Returns the purchases that aren't stored yet, by the ids of their products. */
export function useNewPurchases(): Readonly<Record<string, AddedPurchase | undefined>> {
  const additions = useUnsentChanges(NEW_PURCHASES);
  return useMemo(
    () =>
      Object.fromEntries(
        additions
          .flatMap(({ purchases, boughtAgain }) => (boughtAgain ? [] : purchases))
          .map(purchase => [purchase.product.id, purchase]),
      ),
    [additions],
  );
}
