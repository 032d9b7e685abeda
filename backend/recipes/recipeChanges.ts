import { addRow, all, column, run } from '../core/database/database.ts';
import type { User } from '../core/graphql/context.ts';
import { defineResolvers } from '../core/graphql/resolvers.ts';
import { refuse } from '../core/refusals/errors.ts';
import { collectImport } from './collections.ts';
import { recipeEdit } from './observableRecipes.ts';
import { knownRecipe, OF_HOUSEHOLD } from './recipeAccess.ts';
import { recipeChanged } from './recipeFacts.ts';
import type { Recipe, RecipeDirection, RecipeIngredient } from './tables.ts';

/** Copies rows that belong to a recipe. Returns a map from the old ids to the new ones. */
function copyRows<Row extends { id: number; recipeId: number }>(
  table: 'recipeIngredients' | 'recipeDirections' | 'recipeImages' | 'cookingTips',
  from: number,
  to: number,
) {
  const rows = all<Row>(`SELECT * FROM ${table} WHERE recipeId = ?`, from);
  return new Map(rows.map(({ id, ...row }) => [id, addRow(table, { ...row, recipeId: to })]));
}

function copyOf(user: User, recipe: Recipe) {
  const { id: from, ...details } = recipe;
  const to = addRow('recipes', {
    ...details,
    publishedById: user.id,
    // The copy will be edited, and then differs from what the publisher has written.
    publisher: null,
    publisherUrl: null,
    published: false,
    publishedAt: null,
    importType: null,
    loading: false,
    copiedFromId: from,
  });
  const lines = copyRows<RecipeIngredient>('recipeIngredients', from, to);
  // This household doesn't know what is in the lines that others have typed.
  run(
    `UPDATE recipeIngredients SET isTyped = 0
     WHERE recipeId = ? AND ? NOT IN (SELECT id FROM recipes WHERE ${OF_HOUSEHOLD})`,
    to,
    from,
    user.householdId,
  );
  const steps = copyRows<RecipeDirection>('recipeDirections', from, to);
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
  recipeChanged(to);
  return to;
}

/** Plans and shopping lists of the writer's household follow. */
export const deleteRecipe = (writer: User, recipeId: number) =>
  recipeEdit.make({ user: writer, recipeId, isDeletion: true }, () =>
    run('DELETE FROM recipes WHERE id = ?', recipeId),
  );

export const recipeChangeResolvers = defineResolvers({
  Mutation: {
    copyRecipe(_, { recipeId }, context) {
      const user = context.requireUser();
      const id = copyOf(user, knownRecipe(user, recipeId));
      // If the user is interrupted while editing, they find the copy among the imported recipes.
      collectImport(user, id);
      return { recipe: knownRecipe(user, id) };
    },
    deleteRecipe(_, { recipeId }, context) {
      const user = context.requireUser();
      const recipe = knownRecipe(user, recipeId);
      if (recipe.publishedById !== user.id)
        refuse('Only the person who wrote this recipe can delete it');
      deleteRecipe(user, recipe.id);
    },
  },
});
