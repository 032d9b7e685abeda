import { userById } from '../accounts/accounts.ts';
import { connection, type Page } from '../core/connections.ts';
import type { Context, User } from '../core/context.ts';
import type { Arguments } from '../core/contract.d.ts';
import { all, noteInPassing, one, run, type Value } from '../core/database.ts';
import { defineResolvers } from '../core/resolvers.ts';
import { sortedConnection } from '../core/sortedConnection.ts';
import { allergensOf } from '../foods/avoided.ts';
import { chosenNames } from '../products/productLists.ts';
import { READABLE } from './recipeAccess.ts';
import { FREE_OF_ALLERGENS, type RecipeSearch } from './recipeFilters.ts';
import { foundBy, searchRecipes } from './recipeSearch.ts';
import type { Recipe } from './tables.ts';

type RecipeSet = { id: number; title: string; search: string };

declare module '../core/resolvers.ts' {
  interface Rows {
    FilteredRecipeSetNode: RecipeSet;
  }
}

type NewSet = { title: string; search: RecipeSearch };

/** Stores sets of recipes, each of which is a search. The same search always has the same id. */
export function stored(sets: NewSet[]) {
  const wanted = JSON.stringify(sets.map(({ title, search }) => [title, JSON.stringify(search)]));
  noteInPassing(() =>
    run(
      `INSERT OR IGNORE INTO recipeSets (title, search)
       SELECT value ->> 0, value ->> 1 FROM json_each(?)`,
      wanted,
    ),
  );
  return all<RecipeSet>(
    `SELECT recipeSets.* FROM json_each(?) AS wanted
     JOIN recipeSets ON title = wanted.value ->> 0 AND search = wanted.value ->> 1
     ORDER BY wanted.key`,
    wanted,
  );
}

const inCapitals = (name: string) => name.replace(/(^|\s)\p{L}/gu, letter => letter.toUpperCase());

/**
 * The groups of which the sets consist: where their names are stored, and the filter that finds the
 * recipes of one.
 */
const KINDS = {
  COURSE: { names: 'JOIN courses AS kind ON kind.id = courseId', filter: 'courseFilters' },
  CUISINE: { names: 'JOIN cuisines AS kind ON kind.id = cuisineId', filter: 'cuisineFilters' },
  DIET: {
    names: "JOIN recipeTags AS kind ON kind.recipeId = recipes.id AND kind = 'DIET'",
    filter: 'dietFilters',
  },
} as const;

/** Groups with fewer recipes aren't shown. */
const FEWEST_IN_SET = 2;

function recipeSets(given: Arguments['Query.filteredRecipeSet'], context: Context) {
  const user = context.requireUser();
  const { coreIngredientName, cookNowFilter, searchTerm } = given;
  const search: RecipeSearch = {
    ...(coreIngredientName && { ingredientFilters: [coreIngredientName] }),
    ...(cookNowFilter && { cookNowFilter }),
    ...(searchTerm && { searchTerm }),
  };
  const withIngredient = coreIngredientName ? ` with ${inCapitals(coreIngredientName)}` : '';
  if (given.singleCookNowSet) {
    return stored([
      { title: `Cook Now${withIngredient}`, search: { ...search, cookNowFilter: true } },
    ]);
  }
  const { sql, values } = foundBy(search, user, context.requireHousehold());
  const kinds = chosenNames(given.filterTypes);
  const found = Object.entries(KINDS)
    .filter(([kind]) => kinds.length === 0 || kinds.includes(kind))
    .flatMap(([, { names, filter }]) =>
      all<{ name: string; recipes: number }>(
        `SELECT kind.name, count(*) AS recipes
         FROM (${sql}) AS found JOIN recipes ON recipes.id = found.id ${names}
         GROUP BY kind.name HAVING recipes >= ${FEWEST_IN_SET}`,
        ...values,
      ).map(found => ({ ...found, filter })),
    )
    .sort((one, other) => other.recipes - one.recipes);
  return stored(
    found.map(({ name, filter }) => ({
      title: name + withIngredient,
      search: { ...search, [filter]: [name] },
    })),
  );
}

const recipesOfSet = (id: string, more: RecipeSearch, page: Page, context: Context) => {
  const set = one<RecipeSet>('SELECT * FROM recipeSets WHERE id = ?', Number(id));
  if (!set) return connection<Recipe>([]);
  const search = { ...JSON.parse(set.search), ...more };
  return searchRecipes(search, page, context.requireUser(), context.requireHousehold());
};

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
const listed = (sql: string, values: Value[], viewer: User, page: Page) =>
  sortedConnection<Recipe>(
    {
      table: 'recipes',
      sql: `SELECT recipes.id, max(recency) AS sortKey FROM (${sql}) JOIN recipes ON recipes.id = recipeId
            WHERE ${READABLE} AND (publishedById IS ? OR ${FREE_OF_ALLERGENS}) GROUP BY recipes.id`,
      values: [...values, viewer.householdId, viewer.id, JSON.stringify(allergensOf(viewer))],
      descending: true,
    },
    page,
  );

function recipesOfUser(setType: string, ownerId: string | null, viewer: User, page: Page) {
  const owner = ownerId ? userById(Number(ownerId)) : viewer;
  // Only members of the same household can see what somebody collects and cooks.
  const isOpen = setType === 'created' || owner?.householdId === viewer.householdId;
  if (!owner || !isOpen || !Object.hasOwn(SETS_OF_USER, setType)) return connection<Recipe>([]);
  const [sql, by] = SETS_OF_USER[setType];
  return listed(sql, [owner[by]], viewer, page);
}

export const recipeSetResolvers = defineResolvers({
  Query: {
    filteredRecipeSet: (_, { first, after, ...given }, context) =>
      connection(recipeSets(given, context), { first, after }),
    recipesForFilteredRecipeSet(_, { filteredSetId, setType, viewingUserId, ...page }, context) {
      const user = context.requireUser();
      return filteredSetId
        ? recipesOfSet(filteredSetId, {}, page, context)
        : recipesOfUser(setType ?? '', viewingUserId ?? null, user, page);
    },
    /** Begins with the cooked recipes, because their recency is a time, which is higher than any id. */
    combinedUserRecipeSet(_, { planCategoryId, ...page }, context) {
      const user = context.requireUser();
      return listed(
        `SELECT recipeId, recency FROM (
           ${KEPT_BY_HOUSEHOLD} UNION ALL ${COOKED_BY} UNION ALL ${WRITTEN_BY}
         ) JOIN recipes ON recipes.id = recipeId JOIN courses ON courses.id = courseId
         WHERE defaultPlanCategoryId = coalesce(?, defaultPlanCategoryId)`,
        [user.householdId, user.id, user.id, planCategoryId && Number(planCategoryId)],
        user,
        page,
      );
    },
    publisherRecipes(_, { publisher, publisherUrl, ...page }, context) {
      return listed(
        `SELECT id AS recipeId, unixepoch(publishedAt) AS recency FROM recipes
         WHERE published AND (publisherUrl = ? OR publisher = ?)`,
        [publisherUrl, publisher],
        context.requireUser(),
        page,
      );
    },
    collectionItems(_, { collectionId, cookNow, first, after }, context) {
      context.requireUser();
      const found = recipesOfSet(
        collectionId ?? '',
        cookNow ? { cookNowFilter: true } : {},
        { first, after },
        context,
      );
      return {
        ...found,
        edges: found.edges.map(({ node, cursor }) => ({
          cursor,
          node: { id: node.id, recipe: node },
        })),
      };
    },
  },
});
