import { userById } from '../accounts/accounts.ts';
import { wholeList } from '../core/connections.ts';
import type { User } from '../core/context.ts';
import { addRow, all, changeRow, one, run, transaction } from '../core/database.ts';
import { changed } from '../core/events.ts';
import { defineResolvers } from '../core/resolvers.ts';
import { knownRecipe, READABLE } from './recipeAccess.ts';
import { recipeById } from './recipeNodes.ts';
import type { CookedRecipe } from './tables.ts';

const HOURS_OF_ONE_MEAL = 12;

/** That the user may have cooked the recipe, and wasn't asked yet. */
const OPEN = 'userId = ? AND recipeId = ? AND NOT confirmed AND NOT prompted';

type Report = { confirmed: boolean; prompted: boolean; timeSpent: number | null };

function record(userId: number, recipeId: number, { confirmed, prompted, timeSpent }: Report) {
  const recordedAt = new Date().toISOString();
  const open = one<CookedRecipe>(
    `SELECT * FROM cookedRecipes WHERE ${OPEN} ORDER BY recordedAt DESC`,
    userId,
    recipeId,
  );
  const isAnswer = confirmed || prompted;
  if (isAnswer) run(`UPDATE cookedRecipes SET prompted = 1 WHERE ${OPEN}`, userId, recipeId);

  const hoursSince = open && (Date.now() - Date.parse(open.recordedAt)) / (60 * 60 * 1000);
  if (!open || !(isAnswer || Number(hoursSince) < HOURS_OF_ONE_MEAL)) {
    return addRow('cookedRecipes', {
      userId,
      recipeId,
      confirmed,
      prompted,
      timeSpent,
      recordedAt,
    });
  }
  changeRow('cookedRecipes', open.id, {
    confirmed,
    timeSpent: (open.timeSpent ?? 0) + (timeSpent ?? 0),
  });
  return open.id;
}

export const cookedRecipeResolvers = defineResolvers({
  Query: {
    userCookedRecipes(_, { recipeId, timeSpent, confirmed, prompted, forHousehold }, context) {
      const { id, householdId } = context.requireUser();
      return wholeList(
        all<CookedRecipe>(
          `SELECT cookedRecipes.* FROM cookedRecipes
           JOIN recipes ON recipes.id = recipeId JOIN users ON users.id = userId
           WHERE (userId = ? OR (? AND householdId = ?)) AND ${READABLE}
             AND recipeId = coalesce(?, recipeId) AND coalesce(timeSpent, 0) >= ?
             AND confirmed = coalesce(?, confirmed) AND prompted = coalesce(?, prompted)
           ORDER BY recordedAt DESC, cookedRecipes.id DESC`,
          id,
          forHousehold ?? false,
          householdId,
          householdId,
          recipeId && Number(recipeId),
          timeSpent ?? 0,
          confirmed,
          prompted,
        ),
      );
    },
  },
  CookedRecipeNode: {
    recipe: ({ recipeId }) => recipeById(recipeId),
    user: ({ userId }) => userById(userId) as User,
  },
  Mutation: {
    cookedRecipeMutation(_, { recipeId, confirmed, prompted, timeSpent }, context) {
      const user = context.requireUser();
      const recipe = knownRecipe(user, recipeId);
      const report = {
        confirmed: confirmed ?? false,
        prompted: prompted ?? false,
        timeSpent: timeSpent ?? null,
      };
      const id = transaction(() => record(user.id, recipe.id, report));
      changed(user.householdId, 'recipes');
      return { cookedRecipe: one<CookedRecipe>('SELECT * FROM cookedRecipes WHERE id = ?', id) };
    },
  },
});
