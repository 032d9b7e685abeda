import type { ApolloCache } from '@apollo/client';
import { changeOfCache, changeOfRecords, defineConsequences } from '../core/data/change';
import { client } from '../core/data/client';
import { graphql } from '../core/data/graphql';
import { RECIPE_COLLECTIONS, SAVED_RECIPE_COUNT_QUERY } from './catalog/recipeCollectionsCatalog';
import { collectionChanges } from './changeCollections';
import { collectionCacheId, RECIPE_IN_COLLECTION } from './recipeInCollection';

// A recipe is saved as long as any collection contains it. Each is counted once.

const recipesOfCollectionGQL = graphql(`
  fragment recipesOfCollection on RecipeCollectionNode {
    recipeIds
  }
`);

const recipesIn = (cache: ApolloCache, collectionIds: Iterable<string>) =>
  Array.from(collectionIds).flatMap(collectionId => {
    const id = collectionCacheId(collectionId);
    return cache.readFragment({ id, fragment: recipesOfCollectionGQL })?.recipeIds ?? [];
  });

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
  const before = new Set([...recipesIn(client.cache, collectionIds), ...hidden]);
  for (const id of deleted) collectionIds.delete(id);
  return [
    changeOfCache(cache => {
      const saved = new Set([...recipesIn(cache, collectionIds), ...hidden]);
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
