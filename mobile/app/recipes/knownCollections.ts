import { client } from '../core/data/client';
import type { ResultOf } from '../core/data/graphql';
import {
  ALL_RECIPE_COLLECTIONS_QUERY,
  RECIPE_COLLECTIONS,
} from './catalog/recipeCollectionsCatalog';

/** Returns the collections that the device knows. Those in both lists come twice. */
export const knownCollections = () =>
  [RECIPE_COLLECTIONS, { query: ALL_RECIPE_COLLECTIONS_QUERY }].flatMap(
    list =>
      client.readQuery<ResultOf<typeof ALL_RECIPE_COLLECTIONS_QUERY>>(list, true)
        ?.householdRecipeCollections.edges ?? [],
  );
