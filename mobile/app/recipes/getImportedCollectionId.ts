import { readNow } from '../core/graphql/read';
import { logError } from '../core/logging/log';
import { RECIPE_COLLECTIONS_META_QUERY } from './catalog/recipeCollectionsCatalog';

/** Returns the id of the collection for imported recipes, or undefined if it can't be read. */
export async function getImportedCollectionId() {
  try {
    const { householdRecipeCollections } = await readNow(RECIPE_COLLECTIONS_META_QUERY);
    return householdRecipeCollections?.edges.find(
      ({ node }) => node.isDefault && node.isActive && node.name === 'Imported',
    )?.node.id;
  } catch (error) {
    logError(error);
    return undefined;
  }
}
