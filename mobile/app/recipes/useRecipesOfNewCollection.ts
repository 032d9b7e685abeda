import { useMemo } from 'react';
import { isSaved } from '../core/data/change';
import { knownRecords } from '../core/data/read';
import { useUnsentChanges } from '../core/data/unsent';
import { type UserRecipes, userRecipeGQL } from './catalog/recipeListsCatalog';
import { RECIPE_IN_COLLECTION } from './recipeInCollection';

const ONLY_PAGE = {
  startCursor: null,
  endCursor: null,
  hasNextPage: false,
  hasPreviousPage: false,
};

/**
 * Returns the recipes of a collection that isn't saved yet, and undefined for all others: only the
 * device knows them.
 */
export function useRecipesOfNewCollection(collectionId?: string | null): UserRecipes | undefined {
  const changes = useUnsentChanges(RECIPE_IN_COLLECTION);
  return useMemo(() => {
    if (!collectionId || isSaved(collectionId)) return undefined;
    const recipeIds = new Set<string>();
    for (const change of changes) {
      if (change.collectionId !== collectionId) continue;
      if (change.isIn) recipeIds.add(change.recipeId);
      else recipeIds.delete(change.recipeId);
    }
    const edges = knownRecords(userRecipeGQL, [...recipeIds]).map(node => ({ node }));
    return { edges, pageInfo: ONLY_PAGE, totalCount: edges.length };
  }, [collectionId, changes]);
}
