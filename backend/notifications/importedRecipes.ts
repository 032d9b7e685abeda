import { one } from '../core/database/database.ts';
import type { Kind } from './kind.ts';

export const importedRecipes = {
  RECIPE_IMPORT_COMPLETE: {
    mayBeAtNight: true,
    writePush({ id }, recipeId) {
      const recipe = one<{ title: string }>`
        SELECT title FROM recipes WHERE id = ${Number(recipeId)} AND publishedById = ${id}`;
      return (
        recipe && {
          title: 'Your recipe is here',
          body: recipe.title,
          data: { type: 'RECIPE_IMPORT_COMPLETE' },
        }
      );
    },
  },
} satisfies Record<string, Kind>;
