import { userById } from '../accounts/accounts.ts';
import { changed } from '../core/changes/events.ts';
import { one, run, transaction } from '../core/database/database.ts';
import { assembleSchema } from '../core/graphql/schema.ts';
import { deleteRecipe } from '../recipes/recipeChanges.ts';
import type { Recipe } from '../recipes/tables.ts';

// Removes what somebody has written for others, such as an offensive review:
//   npm run remove -w backend -- review 12
// Or keeps a user from publishing anything, until their ban is removed:
//   npm run remove -w backend -- author 7
//   npm run remove -w backend -- ban 7

function removeRecipe(id: number) {
  const recipe = one<Recipe>`SELECT * FROM recipes WHERE id = ${id}`;
  const writer = userById(recipe?.publishedById ?? null);
  // Without a writer, the next start of the server would add it again.
  if (!writer) return 0;
  const removed = deleteRecipe(writer, id);
  changed(writer.householdId, 'recipes');
  return removed;
}

/** Their recipes and plans are left to the household, which may need them. */
function silenceAuthor(id: number) {
  const author = userById(id);
  if (!author) return 0;
  run`INSERT OR IGNORE INTO silencedAuthors (userId) VALUES (${id})`;
  run`UPDATE plans SET isPublic = 0 WHERE userId = ${id}`;
  run`DELETE FROM ratings WHERE userId = ${id}`;
  changed(author.householdId, 'recipes');
  changed(author.householdId, 'reviews');
  changed(author.householdId, 'plans');
  return 1;
}

const REMOVALS = {
  recipe: removeRecipe,
  review: (id: number) => run`DELETE FROM ratings WHERE id = ${id}`,
  plan: (id: number) => run`DELETE FROM plans WHERE id = ${id} AND isPublic AND userId NOT NULL`,
  author: silenceAuthor,
  ban: (id: number) => run`DELETE FROM silencedAuthors WHERE userId = ${id}`,
};

export type Removable = keyof typeof REMOVALS;

/** Returns whether there was such a thing. */
export const removeReported = (kind: string, id: number) =>
  Object.hasOwn(REMOVALS, kind) && transaction(() => REMOVALS[kind as Removable](id)) > 0;

if (import.meta.main) {
  const [kind = '', id = ''] = process.argv.slice(2);
  await assembleSchema();
  if (removeReported(kind, Number(id))) {
    console.log(
      kind === 'author'
        ? `User ${id} can’t publish any more, and their reviews are removed. To allow it again: npm run remove -w backend -- ban ${id}`
        : `The ${kind} is removed.`,
    );
  } else {
    console.error(`There is no ${kind || 'recipe, review or plan'} with the number "${id}".`);
    process.exitCode = 1;
  }
}
