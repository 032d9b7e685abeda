import { client } from '../core/graphql/client';
import { refetchQuerySilent } from '../core/graphql/refetchQuerySilent';
import { send } from '../core/graphql/send';
import { changeOfList } from '../core/graphql/shownChange';
import { type ShelfValues, shelfChanges } from '../core/shelves/shelfChanges';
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

export const categoryChanges = shelfChanges({
  name: 'pantry categories',
  typename: 'PantryCategoryNode',
  called: 'category',
  known: () =>
    (client.readQuery({ query }) ?? client.readQuery(PANTRY_OVERVIEW))?.householdPantryCategories
      .edges ?? [],
  show: changes => [
    changeOfList(query, list => ({ ...list, edges: shelvesAfter(list.edges, changes) })),
    changeOfList(PANTRY_OVERVIEW.query, list => ({
      ...list,
      edges: shelvesAfter(list.edges, changes).filter(({ node }) => node.isActive),
    })),
  ],

  edit: (post, categoryId, changed) => post(EDIT_CATEGORY_MUTATION, { categoryId, ...changed }),
  remove: (post, categoryId) => post(DELETE_CATEGORY_MUTATION, { categoryId }),
  order: (post, orderedCategoriesIds, shownCategoriesIds) =>
    post(EDIT_CATEGORIES_MUTATION, { orderedCategoriesIds, shownCategoriesIds }),
});

/** Resolves to whether the category was added; if not, the user has been told. */
export async function addCategory(values: ShelfValues) {
  const answer = await send(ADD_CATEGORY_MUTATION, values);
  if (answer) await refetchQuerySilent(query);
  return !!answer;
}
