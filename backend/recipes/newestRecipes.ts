import { userById } from '../accounts/accounts.ts';
import type { Value } from '../core/database/database.ts';
import { connection, type Page } from '../core/graphql/connections.ts';
import type { User } from '../core/graphql/context.ts';
import { sortedConnection } from '../core/graphql/sortedConnection.ts';
import { allergensOf } from '../foods/aboutFood.ts';
import { OF_HOUSEHOLD, READABLE } from './recipeAccess.ts';
import { freeOfAllergens } from './recipeFilters.ts';
import type { Recipe } from './tables.ts';

// The recency of a recipe is higher the later it was added. It is an id where no time is stored.

const KEPT_BY_HOUSEHOLD = `SELECT recipeId, collectedRecipes.id AS recency
  FROM collectedRecipes JOIN recipeCollections ON recipeCollections.id = collectionId
  WHERE householdId = ?`;
const COOKED_BY = `SELECT recipeId, max(unixepoch(recordedAt)) AS recency
  FROM cookedRecipes WHERE confirmed AND userId = ? GROUP BY recipeId`;

const WRITTEN_BY = 'SELECT id AS recipeId, id AS recency FROM recipes WHERE publishedById = ?';

/** Selects the recipes of a user and their recency, by the user's id or their household's. */
const SETS_OF_USER: Record<string, [sql: string, by: 'id' | 'householdId']> = {
  created: [`${WRITTEN_BY} AND importType IS NULL`, 'id'],
  imported: [`${WRITTEN_BY} AND importType NOT NULL`, 'id'],
  favorites: [KEPT_BY_HOUSEHOLD, 'householdId'],
  cooked: [COOKED_BY, 'id'],
  viewed: [
    'SELECT recipeId, unixepoch(viewedAt) AS recency FROM viewedRecipes WHERE userId = ?',
    'id',
  ],
};

/**
 * Returns the newest recipes first. It leaves out those that the viewer may not read, and those
 * with the viewer's allergens unless they wrote the recipe.
 */
function listed(sql: string, values: Value[], viewer: User, page: Page) {
  const [harmless, ...allergens] = freeOfAllergens(allergensOf(viewer), viewer.householdId);
  return sortedConnection<Recipe>(
    {
      table: 'recipes',
      sql: `SELECT recipes.id, max(recency) AS sortKey FROM (${sql}) JOIN recipes ON recipes.id = recipeId
            WHERE ${READABLE} AND (publishedById IS ? OR ${harmless}) GROUP BY recipes.id`,
      values: [...values, viewer.householdId, viewer.id, ...allergens],
      descending: true,
    },
    page,
  );
}

export function recipesOfUser(setType: string, ownerId: string | null, viewer: User, page: Page) {
  const owner = ownerId ? userById(Number(ownerId)) : viewer;
  // Only members of the same household can see what somebody collects and cooks.
  const isOpen = setType === 'created' || owner?.householdId === viewer.householdId;
  if (!owner || !isOpen || !Object.hasOwn(SETS_OF_USER, setType)) return connection<Recipe>([]);
  const [sql, by] = SETS_OF_USER[setType];
  return listed(sql, [owner[by]], viewer, page);
}

/**
 * Returns what the user's household has collected, and what the user has cooked or written. Begins
 * with the cooked recipes, because their recency is a time, which is higher than any id.
 */
export const ownRecipes = (user: User, planCategoryId: number | null, page: Page) =>
  listed(
    `SELECT recipeId, recency FROM (
       ${KEPT_BY_HOUSEHOLD} UNION ALL ${COOKED_BY} UNION ALL ${WRITTEN_BY}
     ) JOIN recipes ON recipes.id = recipeId JOIN courses ON courses.id = courseId
     WHERE defaultPlanCategoryId = coalesce(?, defaultPlanCategoryId)`,
    [user.householdId, user.id, user.id, planCategoryId],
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
    `SELECT id AS recipeId, unixepoch(publishedAt) AS recency FROM recipes
     WHERE published AND (publisherUrl = ? OR publisher = ?)
       AND (publishedById IS NULL OR ${OF_HOUSEHOLD})`,
    [publisherUrl, publisher, viewer.householdId],
    viewer,
    page,
  );
