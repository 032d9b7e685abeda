import { readNow } from '../core/data/read';
import { logError } from '../core/logging/log';
import {
  ALL_RECIPE_COLLECTIONS_QUERY,
  RECIPE_COLLECTIONS_META_QUERY,
} from './catalog/recipeCollectionsCatalog';
import { knownCollections } from './knownCollections';

type Collection = { id: string; name: string; isDefault: boolean; isActive: boolean };

const idAmong = (collections: readonly { node: Collection }[]) =>
  collections.find(({ node }) => node.isDefault && node.name === 'Imported')?.node.id;

/**
 * Returns the id of the collection for imported recipes, or undefined if it can't be read. A
 * collection that the household has hidden is only found with `evenHidden`.
 */
export async function getImportedCollectionId({ evenHidden = false } = {}) {
  const read = async () => {
    try {
      const { householdRecipeCollections } = evenHidden
        ? await readNow(ALL_RECIPE_COLLECTIONS_QUERY)
        : await readNow(RECIPE_COLLECTIONS_META_QUERY);
      return idAmong(householdRecipeCollections.edges);
    } catch (error) {
      logError(error);
      return undefined;
    }
  };
  const known = knownCollections().filter(({ node }) => evenHidden || node.isActive);
  // A known collection is read as well, because its number of recipes may have changed.
  const answer = read();
  return idAmong(known) ?? answer;
}
