import { client } from '../core/graphql/client';
import { refetchQuerySilent } from '../core/graphql/refetchQuerySilent';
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

  async add(variables) {
    const { data } = await client.mutate({ mutation: ADD_CATEGORY_MUTATION, variables });
    return data?.addCategory;
  },

  async edit(categoryId, values) {
    const variables = { categoryId, ...values };
    const { data } = await client.mutate({ mutation: EDIT_CATEGORY_MUTATION, variables });
    return data?.editCategory;
  },

  async remove(categoryId) {
    const variables = { categoryId };
    const { data } = await client.mutate({ mutation: DELETE_CATEGORY_MUTATION, variables });
    return data?.deleteCategory;
  },

  async order(orderedCategoriesIds) {
    const variables = { orderedCategoriesIds };
    const { data } = await client.mutate({ mutation: EDIT_CATEGORIES_MUTATION, variables });
    return data?.editCategories;
  },
});
