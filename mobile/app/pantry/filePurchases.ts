import { change, changeOfRecords, defineChange, isSaved } from '../core/data/change';
import { client } from '../core/data/client';
import type { CategoryEdge } from '../products/purchaseRecord';
import { cacheIdOf, shownPurchases } from './catalog/cachedPurchases';
import { SET_PURCHASE_CATEGORIES_MUTATION } from './catalog/pantryCategoriesCatalog';
import { PANTRY_OVERVIEW } from './catalog/purchasesCatalog';
import { changeOfCategories, type Move } from './changeOfPantry';

type Filing = {
  ids: readonly string[];
  categories: readonly CategoryEdge[];
  /**
   * The categories that a single purchase was in. The back end only changes what differs from them,
   * because a housemate may have chosen others. Several purchases also stay where they are.
   */
  shownCategoryIds?: readonly string[];
  moves: readonly Move[];
};

const idsOf = (categories: readonly CategoryEdge[]) => categories.map(({ node }) => node.id);

const FILED_PURCHASES = defineChange<Filing>({
  name: 'purchases in categories',
  recordIds: ({ ids, categories }) => [
    ...ids.map(cacheIdOf),
    // A new category is saved first.
    ...idsOf(categories)
      .filter(id => !isSaved(id))
      .map(id => `PantryCategoryNode:${id}`),
  ],
  show: filings =>
    filings.flatMap(({ ids, categories, shownCategoryIds, moves }) => [
      changeOfRecords(shownCategoryIds ? ids.map(cacheIdOf) : [], {
        pantrycategorySet: { edges: categories },
      }),
      ...changeOfCategories(moves),
    ]),
  send({ ids, categories, shownCategoryIds }, post) {
    const named = shownCategoryIds
      ? { purchaseId: ids[0], shownCategoryIds: [...shownCategoryIds] }
      : { purchaseList: [...ids] };
    return post(SET_PURCHASE_CATEGORIES_MUTATION, { ...named, categoryIds: idsOf(categories) });
  },
});

/** Returns the id of the category for purchases that are in no other. */
const uncategorizedId = () =>
  client
    .readQuery(PANTRY_OVERVIEW)
    ?.householdPantryCategories.edges.find(
      ({ node }) => node.isDefault && node.name === 'Uncategorized',
    )?.node.id ?? '';

/**
 * Files one purchase under exactly these categories, or several also under these. Resolves as
 * `change` does.
 */
export function filePurchases(
  ids: readonly string[],
  chosen: readonly CategoryEdge[],
  shownCategoryIds?: readonly string[],
) {
  const categories = chosen.map(({ node: { id, name } }) => ({
    node: { __typename: 'PantryCategoryNode', id, name },
  }));
  const into = idsOf(categories);
  const outOf = (shownCategoryIds ?? []).filter(id => !into.includes(id));
  const uncategorized = uncategorizedId();
  (into.length > 0 ? outOf : into).push(uncategorized);
  const moves = shownPurchases()
    .filter(({ id }) => ids.includes(id))
    .map(purchase => ({ purchase, into, outOf }));
  return change(FILED_PURCHASES, { ids, categories, shownCategoryIds, moves });
}
