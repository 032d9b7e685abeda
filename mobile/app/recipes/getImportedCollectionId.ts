import { readNow } from '../core/graphql/read';
import { logError } from '../core/logging/log';
import {
  ALL_RECIPE_COLLECTIONS_QUERY,
  RECIPE_COLLECTIONS_META_QUERY,
} from './catalog/recipeCollectionsCatalog';

/**
 * Returns the id of the collection for imported recipes, or undefined if it can't be read. A
 * collection that the household has hidden is only found with `evenHidden`.
 */
export async function getImportedCollectionId({ evenHidden = false } = {}) {
  try {
    const { householdRecipeCollections } = evenHidden
      ? await readNow(ALL_RECIPE_COLLECTIONS_QUERY)
      : await readNow(RECIPE_COLLECTIONS_META_QUERY);
    return householdRecipeCollections?.edges.find(
      ({ node }) => node.isDefault && node.name === 'Imported',
    )?.node.id;
  } catch (error) {
    logError(error);
    return undefined;
  }
}
