import { changed } from '../core/changes/events.ts';
import type { Member } from '../core/graphql/context.ts';

/** Tells the household's devices that a recipe is being imported, or complete. */
export const announceImport = ({ householdId }: Member, recipeId: number, loading: boolean) =>
  changed(householdId, 'recipes', {
    payload_type: 'import_recipe',
    recipe_id: String(recipeId),
    loading,
  });
