import { addRow, all, column, one, run } from '../core/database/database.ts';
import type { Tables } from '../core/database/tables.d.ts';
import type { Member } from '../core/graphql/context.ts';
import { OF_HOUSEHOLD } from './recipeAccess.ts';
import { copyFacts, recipeChanged } from './recipeFacts.ts';
import type { Recipe } from './tables.ts';

/** Copies rows that belong to a recipe. Returns a map from the old ids to the new ones. */
function copyRows(
  table: 'recipeIngredients' | 'recipeDirections' | 'recipeImages' | 'cookingTips',
  from: number,
  to: number,
) {
  const rows = all<Tables[typeof table] & { id: number }>(
    `SELECT * FROM ${table} WHERE recipeId = ?`,
    from,
  );
  return new Map(rows.map(({ id, ...row }) => [id, addRow(table, { ...row, recipeId: to })]));
}

/**
 * Gives the user a copy of a recipe, with these details. Returns its id, and a map from the
 * original's lines to the copied ones.
 */
export function copyRecipe(user: Member, { id: from, ...details }: Recipe) {
  const to = addRow('recipes', {
    ...details,
    publishedById: user.id,
    loading: false,
  });
  const lines = copyRows('recipeIngredients', from, to);
  const isOfHousehold = one(
    `SELECT 1 FROM recipes WHERE id = ? AND ${OF_HOUSEHOLD}`,
    from,
    user.householdId,
  );
  // This household doesn't know what is in the lines that others have typed.
  if (!isOfHousehold) run('UPDATE recipeIngredients SET isTyped = 0 WHERE recipeId = ?', to);
  const steps = copyRows('recipeDirections', from, to);
  for (const [step, copiedStep] of steps) {
    for (const line of column<number>(
      'SELECT recipeIngredientId FROM directionIngredients WHERE directionId = ?',
      step,
    )) {
      run('INSERT INTO directionIngredients VALUES (?, ?)', copiedStep, lines.get(line));
    }
  }
  copyRows('recipeImages', from, to);
  copyRows('cookingTips', from, to);
  run(
    'INSERT INTO recipeTags (recipeId, kind, name) SELECT ?, kind, name FROM recipeTags WHERE recipeId = ?',
    to,
    from,
  );
  if (isOfHousehold) copyFacts(from, to);
  else recipeChanged(to);
  return { id: to, lines };
}
