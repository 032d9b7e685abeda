import { userById } from '../accounts/accounts.ts';
import { one, run, transaction } from '../core/database/database.ts';
import { changed } from '../core/events.ts';
import { assembleSchema } from '../core/graphql/schema.ts';
import { deleteRecipe } from '../recipes/recipeChanges.ts';
import type { Recipe } from '../recipes/tables.ts';

// Removes what somebody has written for others, such as an offensive review:
//   npm run remove -w backend -- review 12

function removeRecipe(id: number) {
  const recipe = one<Recipe>('SELECT * FROM recipes WHERE id = ?', id);
  const writer = userById(recipe?.publishedById ?? null);
  // Without a writer, the next start of the server would add it again.
  if (!writer) return 0;
  const removed = deleteRecipe(writer, id);
  changed(writer.householdId, 'recipes');
  return removed;
}

const REMOVALS = {
  recipe: removeRecipe,
  review: (id: number) => run('DELETE FROM ratings WHERE id = ?', id),
  plan: (id: number) => run('DELETE FROM plans WHERE id = ? AND isPublic AND userId NOT NULL', id),
};

export type Removable = keyof typeof REMOVALS;

/** Returns whether there was such a thing. */
export const removeReported = (kind: string, id: number) =>
  Object.hasOwn(REMOVALS, kind) && transaction(() => REMOVALS[kind as Removable](id)) > 0;

if (import.meta.main) {
  const [kind = '', id = ''] = process.argv.slice(2);
  await assembleSchema();
  if (removeReported(kind, Number(id))) console.log(`The ${kind} is removed.`);
  else {
    console.error(
      `Nobody has written a ${kind || 'recipe, review or plan'} with the number "${id}".`,
    );
    process.exitCode = 1;
  }
}
