import { userOf } from '../accounts/accounts.ts';
import { changed } from '../core/changes/events.ts';
import { addRow, all, changeRow, one, run } from '../core/database/database.ts';
import { sql } from '../core/database/sql.ts';
import { wholeList } from '../core/graphql/connections.ts';
import { defineResolvers } from '../core/graphql/resolvers.ts';
import { cooking } from './observableRecipes.ts';
import { knownRecipe, readableBy } from './recipeAccess.ts';
import { recipeById } from './recipeNodes.ts';
import type { CookedRecipe } from './tables.ts';

const MEAL_LASTS_S = 12 * 60 * 60;

type Report = {
  confirmed: boolean;
  prompted: boolean;
  timeSpent: number | null;
  recordedAt: string;
};

/** Returns the latest record of the meal to which this time belongs. */
const recordOfMeal = (userId: number, recipeId: number, time: string) =>
  one<CookedRecipe>`
    SELECT * FROM cookedRecipes
    WHERE userId = ${userId} AND recipeId = ${recipeId}
    AND abs(unixepoch(recordedAt) - unixepoch(${time})) < ${MEAL_LASTS_S}
    ORDER BY recordedAt DESC, id DESC`;

/** Returns whether a member of the household has already said that they cooked this meal. */
export const isKnownMeal = (householdId: number, recipeId: number, time: string) =>
  one`
    SELECT 1 FROM cookedRecipes JOIN users ON users.id = userId
    WHERE householdId = ${householdId} AND recipeId = ${recipeId} AND confirmed
      AND abs(unixepoch(recordedAt) - unixepoch(${time})) < ${MEAL_LASTS_S}` !== undefined;

/**
 * Marks the records of a recipe as answered that the user may have cooked, if they weren't asked
 * about it yet. Returns the latest of them.
 */
function answerOpenRecords(userId: number, recipeId: number) {
  const isOpen = sql`
    userId = ${userId} AND recipeId = ${recipeId} AND NOT confirmed AND NOT prompted`;
  const open = one<CookedRecipe>`
    SELECT * FROM cookedRecipes WHERE ${isOpen} ORDER BY recordedAt DESC`;
  run`UPDATE cookedRecipes SET prompted = 1 WHERE ${isOpen}`;
  return open;
}

/**
 * Returns the record to which a report belongs, if there is one. Reports within the time of one
 * meal belong to the same record, even after the user has confirmed the cooking. Otherwise the user
 * would be asked again.
 */
function recordFor(userId: number, recipeId: number, { confirmed, prompted, recordedAt }: Report) {
  if (confirmed || prompted) return answerOpenRecords(userId, recipeId);
  return recordOfMeal(userId, recipeId, recordedAt);
}

function record(userId: number, recipeId: number, report: Report) {
  const known = recordFor(userId, recipeId, report);
  if (!known) {
    return addRow('cookedRecipes', { userId, recipeId, ...report });
  }
  changeRow('cookedRecipes', known.id, {
    confirmed: known.confirmed || report.confirmed,
    timeSpent: (known.timeSpent ?? 0) + (report.timeSpent ?? 0),
  });
  return known.id;
}

export const cookedRecipeResolvers = defineResolvers({
  Query: {
    userCookedRecipes(_, { recipeId, timeSpent, confirmed, prompted, forHousehold }, context) {
      const { id, householdId } = context.requireUser();
      return wholeList(
        all<CookedRecipe>`
          SELECT cookedRecipes.* FROM cookedRecipes
          JOIN recipes ON recipes.id = recipeId
          WHERE userId IN (
              SELECT id FROM users
              WHERE id = ${id} OR (${forHousehold ?? false} AND householdId = ${householdId}))
            AND ${readableBy(householdId)}
            AND recipeId = coalesce(${recipeId && Number(recipeId)}, recipeId)
            AND coalesce(timeSpent, 0) >= ${timeSpent ?? 0}
            AND confirmed = coalesce(${confirmed}, confirmed)
            AND prompted = coalesce(${prompted}, prompted)
          ORDER BY recordedAt DESC, cookedRecipes.id DESC`,
      );
    },
  },
  CookedRecipeNode: {
    recipe: ({ recipeId }, _, context) => recipeById(context.requireUser(), recipeId),
    user: ({ userId }) => userOf(userId),
  },
  Mutation: {
    cookedRecipeMutation(_, { recipeId, planItemId, ...given }, context) {
      const user = context.requireUser();
      const recipe = knownRecipe(user, recipeId);
      const report = {
        confirmed: given.confirmed ?? false,
        prompted: given.prompted ?? false,
        timeSpent: given.timeSpent ?? null,
        // Without a connection, it is reported later.
        recordedAt: context.changeTime.at,
      };
      const save = () => record(user.id, recipe.id, report);
      let id: number;
      if (report.confirmed) {
        const cooked = { user, recipeId: recipe.id, planItemId, cookedAt: report.recordedAt };
        id = cooking.make(cooked, save);
        changed(user.householdId, 'recipes');
      } else id = save();
      return { cookedRecipe: one<CookedRecipe>`SELECT * FROM cookedRecipes WHERE id = ${id}` };
    },
  },
});
