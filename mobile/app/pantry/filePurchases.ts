import { change, changeOfRecordFields, defineChange, isSaved } from '../core/data/change';
import { recordsNow } from '../core/data/read';
import { purchaseCategoriesGQL } from '../products/catalog/purchaseFields';
import type { CategoryEdge } from '../products/purchaseRecord';
import { cacheIdOf } from './catalog/cachedPurchases';
import { SET_PURCHASE_CATEGORIES_MUTATION } from './catalog/pantryCategoriesCatalog';
import './listsOfPurchases';

type Filing = {
  ids: readonly string[];
  categories: readonly CategoryEdge[];
  /**
   * The categories that a single purchase was in. The back end only changes what differs from them,
   * because a housemate may have chosen others. Several purchases also stay where they are.
   */
  shownCategoryIds?: readonly string[];
  /** The categories that each purchase will be in. Versions before 2027 didn't store them. */
  filed?: readonly { id: string; under: readonly CategoryEdge[] }[];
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
    filings.map(({ filed = [] }) =>
      changeOfRecordFields(
        new Map(
          filed.map(({ id, under }) => [cacheIdOf(id), { pantrycategorySet: { edges: under } }]),
        ),
      ),
    ),
  send({ ids, categories, shownCategoryIds }, post) {
    const named = shownCategoryIds
      ? { purchaseId: ids[0], shownCategoryIds: [...shownCategoryIds] }
      : { purchaseList: [...ids] };
    return post(SET_PURCHASE_CATEGORIES_MUTATION, { ...named, categoryIds: idsOf(categories) });
  },
});

const without = (categories: readonly CategoryEdge[], ids: readonly string[]) =>
  categories.filter(({ node }) => !ids.includes(node.id));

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
  const known = recordsNow(purchaseCategoriesGQL, ids);
  const filed = ids.map((id, index) => {
    const others = shownCategoryIds ? [] : (known[index].pantrycategorySet?.edges ?? []);
    return { id, under: [...without(others, idsOf(categories)), ...categories] };
  });
  return change(FILED_PURCHASES, { ids, categories, shownCategoryIds, filed });
}
