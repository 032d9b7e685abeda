import { refetchQuerySilent } from '../core/graphql/refetchQuerySilent';
import { request } from '../core/graphql/send';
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

  add: variables => request(ADD_RECIPE_COLLECTION_MUTATION, variables),
  edit: (collectionId, values) =>
    request(EDIT_RECIPE_COLLECTION_MUTATION, { collectionId, ...values }),
  remove: collectionId => request(DELETE_RECIPE_COLLECTION_MUTATION, { collectionId }),
  order: (orderedCollectionsIds, shownCollectionsIds) =>
    request(EDIT_RECIPE_COLLECTIONS_MUTATION, { orderedCollectionsIds, shownCollectionsIds }),
});
