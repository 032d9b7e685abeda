import {
  change,
  changeOfCache,
  changeOfList,
  defineChange,
  isSaved,
  lastSeenTime,
  secondsSince,
} from '../core/data/change';
import { sendChangesNow } from '../core/data/connection';
import { cacheIdOf, optimisticUpdatePurchases, shownPurchases } from './catalog/cachedPurchases';
import { HOUSEHOLD_PURCHASES_FOR_PANTRY_CATEGORY_QUERY } from './catalog/pantryCategoriesCatalog';
import {
  DELETE_ALL_PURCHASES_MUTATION,
  DELETE_PURCHASE_MUTATION,
} from './catalog/purchaseChangesCatalog';
import { PANTRY_OVERVIEW, type PantryCategoryEdge } from './catalog/purchasesCatalog';
import { changeOfHeldFood } from './changeOfHeldFood';
import { foodChangedSince, unsentUseUps } from './changePurchases';
import { changeOfRemoved } from './listsOfPurchases';

type Deletion = {
  ids: readonly string[];
  /** What housemates have put back into the pantry stays. */
  fromHistory?: boolean;
  /** The text that was searched for in the history from which the purchases are deleted. */
  searchTerm?: string;
};

/** Deletes purchases, also from the history. */
export const DELETED_PURCHASES = defineChange<Deletion>({
  name: 'deleted purchases',
  recordIds: ({ ids }) => ids.map(cacheIdOf),
  show: deletions =>
    deletions.flatMap(({ ids, searchTerm }) => [
      changeOfHeldFood(ids),
      changeOfCache(cache =>
        optimisticUpdatePurchases(cache, ids, { historyFilter: true, searchTerm }),
      ),
    ]),
  send: ({ ids, fromHistory }, post) =>
    post(DELETE_PURCHASE_MUTATION, { purchaseList: [...ids], fromHistory }),
  overtaken: foodChangedSince,
});

type Emptying = {
  /** Without it, the whole pantry is emptied. */
  categoryId?: string;
  /** The purchases that the device knows. There may be more on pages that it hasn't read. */
  ids: readonly string[];
  /** What others have added or changed after this time stays. */
  seenAt: number;
  /** Used up before. This is sent first, because it stays in the history. */
  usedUpIds?: readonly string[];
};

const emptied = ({ node: category }: PantryCategoryEdge) => ({
  node: { ...category, totalCount: 0, purchases: { ...category.purchases, edges: [] } },
});

export const EMPTIED_PANTRY = defineChange<Emptying>({
  name: 'emptied pantry',
  recordIds: ({ ids, usedUpIds = [] }) => [...ids, ...usedUpIds].map(cacheIdOf),
  show: emptyings =>
    emptyings.flatMap(({ categoryId, ids }) => {
      const isEmptied = (id?: string) => !categoryId || id === categoryId;
      return [
        ...changeOfRemoved(ids),
        // The device may not know all that was in them.
        changeOfList(PANTRY_OVERVIEW.query, ({ edges, ...list }) => ({
          ...list,
          edges: edges.map(edge => (isEmptied(edge.node.id) ? emptied(edge) : edge)),
        })),
        changeOfList(HOUSEHOLD_PURCHASES_FOR_PANTRY_CATEGORY_QUERY, (list, category) => {
          if (!isEmptied(category.categoryId)) return list;
          return { edges: [], totalCount: 0, pageInfo: { ...list.pageInfo, hasNextPage: false } };
        }),
      ];
    }),
  send: ({ categoryId, seenAt }, post) =>
    post(DELETE_ALL_PURCHASES_MUTATION, { categoryId, seenSecondsAgo: secondsSince(seenAt) }),
  overtaken: foodChangedSince,
});

/** Deletes all purchases of a category, or of the whole pantry. Resolves as `change` does. */
export function emptyPantry(categoryId?: string) {
  // Nobody could undo a removal from what was emptied since.
  sendChangesNow();
  const ids = shownPurchases(categoryId).map(({ id }) => id);
  // The back end would keep purchases that reach it later, as if somebody else had added them.
  const unsavedIds = ids.filter(id => !isSaved(id));
  if (unsavedIds.length > 0) change(DELETED_PURCHASES, { ids: unsavedIds });
  const usedUpIds = unsentUseUps().flatMap(({ ids: usedUp }) => usedUp);
  return change(EMPTIED_PANTRY, { categoryId, ids, seenAt: lastSeenTime(), usedUpIds });
}
