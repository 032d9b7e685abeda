import type { ApolloCache } from '@apollo/client';
import { changeOfCache, changeOfRecords, defineConsequences } from '../core/data/change';
import { client } from '../core/data/client';
import { RECIPE_COLLECTIONS, SAVED_RECIPE_COUNT_QUERY } from './catalog/recipeCollectionsCatalog';
import { collectionChanges } from './changeCollections';
import { RECIPE_IN_COLLECTION, recipesIn } from './recipeInCollection';

// A recipe is saved as long as any collection contains it. Each is counted once.

const recipesInAll = (cache: ApolloCache, collectionIds: Iterable<string>) =>
  Array.from(collectionIds).flatMap(collectionId => recipesIn(cache, collectionId) ?? []);

defineConsequences(changesOf => {
  const memberships = changesOf(RECIPE_IN_COLLECTION);
  const deleted = changesOf(collectionChanges.kind).flatMap(made =>
    made.type === 'removal' ? made.id : [],
  );
  if (memberships.length + deleted.length === 0) return [];

  const lists = client.cache.readQuery(RECIPE_COLLECTIONS);
  const known = lists?.householdRecipeCollections.edges;
  if (!known) {
    const added = memberships.filter(({ isIn }) => isIn);
    const ids = added.map(({ recipeId }) => `RecipeNode:${recipeId}`);
    return [changeOfRecords(ids, { isUserFavorite: true })];
  }
  const collectionIds = new Set([
    ...known.map(({ node }) => node.id),
    ...memberships.map(({ collectionId }) => collectionId),
  ]);
  // The device knows no more of hidden collections than the recipes in them.
  const hidden = lists.hiddenSavedRecipeIds;
  const before = new Set([...recipesInAll(client.cache, collectionIds), ...hidden]);
  for (const id of deleted) collectionIds.delete(id);
  return [
    changeOfCache(cache => {
      const saved = new Set([...recipesInAll(cache, collectionIds), ...hidden]);
      for (const recipeId of new Set([...before, ...saved])) {
        if (before.has(recipeId) === saved.has(recipeId)) continue;
        const isUserFavorite = () => saved.has(recipeId);
        cache.modify({ id: `RecipeNode:${recipeId}`, fields: { isUserFavorite } });
      }
      cache.updateQuery(
        { query: SAVED_RECIPE_COUNT_QUERY },
        count => count && { savedRecipeCount: count.savedRecipeCount + saved.size - before.size },
      );
    }),
  ];
});
