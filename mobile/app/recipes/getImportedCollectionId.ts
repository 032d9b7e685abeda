import { readNow } from '../core/data/read';
import { logError } from '../core/logging/log';
import { ALL_RECIPE_COLLECTIONS_QUERY } from './catalog/recipeCollectionsCatalog';
import { knownCollections } from './knownCollections';

type Collection = { id: string; name: string; isDefault: boolean };

const idAmong = (collections: readonly { node: Collection }[]) =>
  collections.find(({ node }) => node.isDefault && node.name === 'Imported')?.node.id;

/**
 * Returns the id of the collection for imported recipes, or undefined if it can't be read. The
 * household may have hidden it from its list of collections, but it still gets every import.
 */
export async function getImportedCollectionId() {
  const known = idAmong(knownCollections());
  if (known) return known;
  try {
    const { householdRecipeCollections } = await readNow(ALL_RECIPE_COLLECTIONS_QUERY);
    return idAmong(householdRecipeCollections.edges);
  } catch (error) {
    logError(error);
    return undefined;
  }
}
