import { client } from '../core/graphql/client';
import { logError } from '../core/logging/log';
import { RECIPE_COLLECTIONS_META_QUERY } from './catalog/recipeCollectionsCatalog';

/** Returns the id of the collection for imported recipes, or undefined if it can't be read. */
export async function getImportedCollectionId() {
  try {
    const { data } = await client.query({
      query: RECIPE_COLLECTIONS_META_QUERY,
      fetchPolicy: 'network-only',
    });
    return data?.householdRecipeCollections?.edges.find(
      ({ node }) => node.isDefault && node.isActive && node.name === 'Imported',
    )?.node.id;
  } catch (error) {
    logError(error);
    return undefined;
  }
}
