import { client } from '../core/graphql/client';
import { refetchQuerySilent } from '../core/graphql/refetchQuerySilent';
import { shelfChanges } from '../core/shelves/shelfChanges';
import {
  ADD_RECIPE_COLLECTION_MUTATION,
  ALL_RECIPE_COLLECTIONS_QUERY,
  DELETE_RECIPE_COLLECTION_MUTATION,
  EDIT_RECIPE_COLLECTION_MUTATION,
  EDIT_RECIPE_COLLECTIONS_MUTATION,
} from './catalog/recipeCollectionsCatalog';

const query = ALL_RECIPE_COLLECTIONS_QUERY;

export const collectionChanges = shelfChanges({
  typename: 'RecipeCollectionNode',
  readAgain: () => refetchQuerySilent(query),

  async add(variables) {
    const { data } = await client.mutate({ mutation: ADD_RECIPE_COLLECTION_MUTATION, variables });
    return data?.addRecipeCollection;
  },

  async edit(collectionId, values) {
    const variables = { collectionId, ...values };
    const { data } = await client.mutate({ mutation: EDIT_RECIPE_COLLECTION_MUTATION, variables });
    return data?.editRecipeCollection;
  },

  async remove(collectionId) {
    const { data } = await client.mutate({
      mutation: DELETE_RECIPE_COLLECTION_MUTATION,
      variables: { collectionId },
    });
    return data?.deleteRecipeCollection;
  },

  async order(orderedCollectionsIds) {
    const { data } = await client.mutate({
      mutation: EDIT_RECIPE_COLLECTIONS_MUTATION,
      variables: { orderedCollectionsIds },
    });
    return data?.editRecipeCollections;
  },
});
