import { refetchQuerySilent } from '../core/graphql/refetchQuerySilent';
import { request } from '../core/graphql/send';
import { shelfChanges } from '../core/shelves/shelfChanges';
import {
  ADD_CATEGORY_MUTATION,
  DELETE_CATEGORY_MUTATION,
  EDIT_CATEGORIES_MUTATION,
  EDIT_CATEGORY_MUTATION,
  HOUSEHOLD_PANTRY_ALL_CATEGORIES_QUERY,
} from './catalog/pantryCategoriesCatalog';

const query = HOUSEHOLD_PANTRY_ALL_CATEGORIES_QUERY;

export const categoryChanges = shelfChanges({
  typename: 'PantryCategoryNode',
  readAgain: () => refetchQuerySilent(query),

  add: variables => request(ADD_CATEGORY_MUTATION, variables),
  edit: (categoryId, values) => request(EDIT_CATEGORY_MUTATION, { categoryId, ...values }),
  remove: categoryId => request(DELETE_CATEGORY_MUTATION, { categoryId }),
  order: (orderedCategoriesIds, shownCategoriesIds) =>
    request(EDIT_CATEGORIES_MUTATION, { orderedCategoriesIds, shownCategoriesIds }),
});
