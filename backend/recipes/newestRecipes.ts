import { userById } from '../accounts/accounts.ts';
import { type Sql, sql } from '../core/database/sql.ts';
import { connection, type Page } from '../core/graphql/connections.ts';
import type { User } from '../core/graphql/context.ts';
import { sortedConnection } from '../core/graphql/sortedConnection.ts';
import { allergensOf } from '../foods/aboutFood.ts';
import { ofHousehold, readableBy } from './recipeAccess.ts';
import { freeOfAllergens } from './recipeFilters.ts';
import type { Recipe } from './tables.ts';

// The recency of a recipe is higher the later it was added. It is an id where no time is stored.

const keptByHousehold = ({ householdId }: User) => sql`
  SELECT recipeId, collectedRecipes.id AS recency
  FROM collectedRecipes JOIN recipeCollections ON recipeCollections.id = collectionId
  WHERE householdId = ${householdId}`;

const cookedBy = ({ id }: User) => sql`
  SELECT recipeId, max(unixepoch(recordedAt)) AS recency
  FROM cookedRecipes WHERE confirmed AND userId = ${id} GROUP BY recipeId`;

const writtenBy = ({ id }: User) =>
  sql`SELECT id AS recipeId, id AS recency FROM recipes WHERE publishedById = ${id}`;

/** Selects the recipes of a user and their recency. */
const SETS_OF_USER: Record<string, (user: User) => Sql> = {
  created: user => sql`${writtenBy(user)} AND importType IS NULL`,
  imported: user => sql`${writtenBy(user)} AND importType NOT NULL`,
  favorites: keptByHousehold,
  cooked: cookedBy,
  viewed: ({ id }) => sql`
    SELECT recipeId, unixepoch(viewedAt) AS recency FROM viewedRecipes WHERE userId = ${id}`,
};

/**
 * Returns the newest recipes first. It leaves out those that the viewer may not read, and those
 * with the viewer's allergens unless they wrote the recipe.
 */
function listed(recipes: Sql, viewer: User, page: Page) {
  const isHarmless = freeOfAllergens(allergensOf(viewer), viewer.householdId);
  const found = sql`
    SELECT recipes.id, max(recency) AS sortKey
    FROM (${recipes}) JOIN recipes ON recipes.id = recipeId
    WHERE ${readableBy(viewer.householdId)} AND (publishedById IS ${viewer.id} OR ${isHarmless})
    GROUP BY recipes.id`;
  return sortedConnection<Recipe>({ table: 'recipes', sql: found, descending: true }, page);
}

export function recipesOfUser(setType: string, ownerId: string | null, viewer: User, page: Page) {
  const owner = ownerId ? userById(Number(ownerId)) : viewer;
  // Only members of the same household can see what somebody collects and cooks.
  const isOpen = setType === 'created' || owner?.householdId === viewer.householdId;
  if (!owner || !isOpen || !Object.hasOwn(SETS_OF_USER, setType)) return connection<Recipe>([]);
  return listed(SETS_OF_USER[setType](owner), viewer, page);
}

/**
 * Returns what the user's household has collected, and what the user has cooked or written. Begins
 * with the cooked recipes, because their recency is a time, which is higher than any id.
 */
export const ownRecipes = (user: User, planCategoryId: number | null, page: Page) =>
  listed(
    sql`
      SELECT recipeId, recency FROM (
        ${keptByHousehold(user)} UNION ALL ${cookedBy(user)} UNION ALL ${writtenBy(user)}
      ) JOIN recipes ON recipes.id = recipeId JOIN courses ON courses.id = courseId
      WHERE defaultPlanCategoryId = coalesce(${planCategoryId}, defaultPlanCategoryId)`,
    user,
    page,
  );

type Publisher = { publisher?: string | null; publisherUrl?: string | null };

/**
 * Returns the publisher's own recipes, and those that the viewer's household has
 * imported from there.
 */
export const recipesOfPublisher = (
  { publisher, publisherUrl }: Publisher,
  viewer: User,
  page: Page,
) =>
  listed(
    sql`
      SELECT id AS recipeId, unixepoch(publishedAt) AS recency FROM recipes
      WHERE published AND (publisherUrl = ${publisherUrl} OR publisher = ${publisher})
        AND (publishedById IS NULL OR ${ofHousehold(viewer.householdId)})`,
    viewer,
    page,
  );
