import {
  change,
  changeOfCache,
  changeOfList,
  defineChange,
  isSaved,
  lastSeenTime,
  secondsSince,
} from '../core/data/change';
import type { ResultOf } from '../core/data/graphql';
import { cacheIdOf, optimisticUpdatePurchases, shownPurchases } from './catalog/cachedPurchases';
import { HOUSEHOLD_PURCHASES_FOR_PANTRY_CATEGORY_QUERY } from './catalog/pantryCategoriesCatalog';
import {
  DELETE_ALL_PURCHASES_MUTATION,
  DELETE_PURCHASE_MUTATION,
} from './catalog/purchaseChangesCatalog';
import { PANTRY_OVERVIEW, type PantryCategoryEdge } from './catalog/purchasesCatalog';
import { changeOfHeldFood } from './listsOfPurchases';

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
});

type Emptying = {
  /** Without it, the whole pantry is emptied. */
  categoryId?: string;
  /** The purchases that the device knows. There may be more on pages that it hasn't read. */
  ids: readonly string[];
  /** What others have added or changed after this time stays. */
  seenAt: number;
};

const withoutIds = <Edge extends { node: { id: string } }>(
  edges: readonly Edge[],
  ids: readonly string[],
) => {
  const removed = new Set(ids);
  return edges.filter(({ node }) => !removed.has(node.id));
};

function afterEmptying({ node: category }: PantryCategoryEdge, { categoryId, ids }: Emptying) {
  const { edges } = category.purchases;
  const isEmptied = !categoryId || category.id === categoryId;
  const left = isEmptied ? [] : withoutIds(edges, ids);
  const totalCount = isEmptied ? 0 : category.totalCount - (edges.length - left.length);
  return { node: { ...category, totalCount, purchases: { ...category.purchases, edges: left } } };
}

type CategoryList = ResultOf<
  typeof HOUSEHOLD_PURCHASES_FOR_PANTRY_CATEGORY_QUERY
>['householdPurchasesForPantryCategory'];

function listAfterEmptying(list: CategoryList, { categoryId, ids }: Emptying): CategoryList {
  const edges = categoryId ? withoutIds(list.edges, ids) : [];
  if (edges.length === list.edges.length) return list;
  if (edges.length > 0) {
    return { ...list, edges, totalCount: list.totalCount - (list.edges.length - edges.length) };
  }
  return { edges, totalCount: 0, pageInfo: { ...list.pageInfo, hasNextPage: false } };
}

export const EMPTIED_PANTRY = defineChange<Emptying>({
  name: 'emptied pantry',
  recordIds: ({ ids }) => ids.map(cacheIdOf),
  show: emptyings =>
    emptyings.flatMap(made => [
      changeOfHeldFood(made.ids),
      changeOfList(PANTRY_OVERVIEW.query, ({ edges, ...list }) => ({
        ...list,
        edges: edges.map(category => afterEmptying(category, made)),
      })),
      changeOfList(HOUSEHOLD_PURCHASES_FOR_PANTRY_CATEGORY_QUERY, list =>
        listAfterEmptying(list, made),
      ),
    ]),
  send: ({ categoryId, seenAt }, post) =>
    post(DELETE_ALL_PURCHASES_MUTATION, { categoryId, seenSecondsAgo: secondsSince(seenAt) }),
});

/** Deletes all purchases of a category, or of the whole pantry. Resolves as `change` does. */
export function emptyPantry(categoryId?: string) {
  const ids = shownPurchases(categoryId).map(({ id }) => id);
  // The back end would keep purchases that reach it later, as if somebody else had added them.
  const unsavedIds = ids.filter(id => !isSaved(id));
  if (unsavedIds.length > 0) change(DELETED_PURCHASES, { ids: unsavedIds });
  return change(EMPTIED_PANTRY, { categoryId, ids, seenAt: lastSeenTime() });
}
