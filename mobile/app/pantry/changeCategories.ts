import { changeOfList } from '../core/data/change';
import { client } from '../core/data/client';
import { type NewShelf, type Shelf, shelfChanges } from '../core/shelves/shelfChanges';
import { shelvesAfter } from '../core/shelves/shelvesAfter';
import {
  ADD_CATEGORY_MUTATION,
  DELETE_CATEGORY_MUTATION,
  EDIT_CATEGORIES_MUTATION,
  EDIT_CATEGORY_MUTATION,
  HOUSEHOLD_PANTRY_ALL_CATEGORIES_QUERY,
} from './catalog/pantryCategoriesCatalog';
import { PANTRY_OVERVIEW } from './catalog/purchasesCatalog';

const query = HOUSEHOLD_PANTRY_ALL_CATEGORIES_QUERY;

/** Returns a list with new categories, each at its position. `contents` are their other fields. */
function withNew<Edge extends { node: Shelf }>(
  known: readonly Edge[],
  categories: readonly NewShelf[],
  contents: Omit<Edge['node'], keyof Shelf>,
) {
  // The list may have been read again before the answer to an addition has arrived.
  const added = categories.filter(({ name }) => !known.some(({ node }) => node.name === name));
  const edges = added.map(({ seenAt: _, ...category }) => ({
    node: { __typename: 'PantryCategoryNode', ...category, isDefault: false, ...contents },
  }));
  return shelvesAfter(
    [...known, ...(edges as unknown as Edge[])],
    added.map(({ id, position }) => ({ type: 'edit', id, changed: { position } })),
  );
}

export const categoryChanges = shelfChanges({
  name: 'pantry categories',
  typename: 'PantryCategoryNode',
  called: 'category',
  known: () =>
    (client.readQuery({ query }) ?? client.readQuery(PANTRY_OVERVIEW))?.householdPantryCategories
      .edges ?? [],
  showNew: categories => [
    changeOfList(query, list => ({ ...list, edges: withNew(list.edges, categories, {}) })),
    changeOfList(PANTRY_OVERVIEW.query, list => ({
      ...list,
      edges: withNew(
        list.edges,
        categories.filter(({ isActive }) => isActive),
        { totalCount: 0, purchases: { edges: [] } },
      ),
    })),
  ],
  show: changes => [
    changeOfList(query, list => ({ ...list, edges: shelvesAfter(list.edges, changes) })),
    changeOfList(PANTRY_OVERVIEW.query, list => ({
      ...list,
      edges: shelvesAfter(list.edges, changes).filter(({ node }) => node.isActive),
    })),
  ],

  async add(post, values) {
    const { categoryId: savedId, ...answer } = await post(ADD_CATEGORY_MUTATION, values);
    return { ...answer, savedId };
  },
  edit: (post, categoryId, changed) => post(EDIT_CATEGORY_MUTATION, { categoryId, ...changed }),
  remove: (post, categoryId) => post(DELETE_CATEGORY_MUTATION, { categoryId }),
  order: (post, orderedCategoriesIds, shownCategoriesIds) =>
    post(EDIT_CATEGORIES_MUTATION, { orderedCategoriesIds, shownCategoriesIds }),
});
