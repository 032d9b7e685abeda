import { bestEffortWrite, column, one, run } from '../core/database/database.ts';
import { type Sql, sql } from '../core/database/sql.ts';
import type { User } from '../core/graphql/context.ts';
import { notFound, refuse } from '../core/refusals/errors.ts';
import type { Recipe } from './tables.ts';

/** Selects recipes that members of the household have written or imported. */
export const ofHousehold = (householdId: number | Sql) =>
  sql`publishedById IN (SELECT id FROM users WHERE householdId = ${householdId})`;

/**
 * Selects recipes that everybody may read. Those of a silenced author are left to the household.
 */
export const PUBLIC = sql`
  (published AND ifnull(publishedById, 0) NOT IN (SELECT userId FROM silencedAuthors))`;

/**
 * Selects recipes that the members of a household may read: public ones, their own drafts and
 * imports, and those that a former member has left them.
 */
export const readableBy = (householdId: number | Sql) => sql`(
  ${PUBLIC} OR ${ofHousehold(householdId)}
  OR recipes.id IN (SELECT recipeId FROM keptRecipes WHERE householdId = ${householdId}))`;

export const readableRecipe = ({ householdId }: User, id: unknown) =>
  one<Recipe>`SELECT * FROM recipes WHERE id = ${Number(id)} AND ${readableBy(householdId)}`;

export const readableRecipeIds = (
  { householdId }: Pick<User, 'householdId'>,
  ids: (number | null)[],
) =>
  new Set(column<number>`SELECT id FROM recipes WHERE ${readableBy(householdId)} AND id IN ${ids}`);

export const knownRecipe = (user: User, id: unknown): Recipe =>
  readableRecipe(user, id) ?? notFound('Recipe');

/** Returns the recipe if the user's household may change it. */
export function householdsRecipe(user: User, id: unknown): Recipe {
  const recipe = knownRecipe(user, id);
  const isOwn = one`
    SELECT 1 FROM users WHERE id = ${recipe.publishedById} AND householdId = ${user.householdId}`;
  return isOwn ? recipe : refuse('Only the person who wrote this recipe can change it');
}

export const rememberView = (user: User, recipe: Recipe) =>
  bestEffortWrite(
    () =>
      run`
      REPLACE INTO viewedRecipes (userId, recipeId, viewedAt)
      VALUES (${user.id}, ${recipe.id}, ${new Date().toISOString()})`,
  );
