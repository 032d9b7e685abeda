import { all, bestEffortWrite, one, run } from '../core/database/database.ts';
import { sql } from '../core/database/sql.ts';
import type { Stored } from '../core/database/tables.d.ts';
import { connection, type Page } from '../core/graphql/connections.ts';
import type { Context } from '../core/graphql/context.ts';
import type { Arguments } from '../core/graphql/contract.d.ts';
import { defineResolvers } from '../core/graphql/resolvers.ts';
import { chosenNames } from '../products/productLists.ts';
import { capitalized } from '../products/storedFoods.ts';
import { ownRecipes, recipesOfPublisher, recipesOfUser } from './newestRecipes.ts';
import type { RecipeSearch } from './recipeFilters.ts';
import { foundBy, searchRecipes } from './recipeSearch.ts';
import type { Recipe } from './tables.ts';

type RecipeSet = Stored['recipeSets'];

declare module '../core/graphql/resolvers.ts' {
  interface Rows {
    FilteredRecipeSetNode: RecipeSet;
  }
}

type NewSet = { title: string; search: RecipeSearch };

/** Stores sets of recipes, each of which is a search. The same search always has the same id. */
export function stored(sets: NewSet[]) {
  const wanted = JSON.stringify(sets.map(({ title, search }) => [title, JSON.stringify(search)]));
  bestEffortWrite(
    () =>
      run`
      INSERT OR IGNORE INTO recipeSets (title, search)
      SELECT value ->> 0, value ->> 1 FROM json_each(${wanted})`,
  );
  return all<RecipeSet>`
    SELECT recipeSets.* FROM json_each(${wanted}) AS wanted
    JOIN recipeSets ON title = wanted.value ->> 0 AND search = wanted.value ->> 1
    ORDER BY wanted.key`;
}

/**
 * The groups of which the sets consist: where their names are stored, and the filter that finds the
 * recipes of one.
 */
const KINDS = {
  COURSE: { names: sql`JOIN courses AS kind ON kind.id = courseId`, filter: 'courseFilters' },
  CUISINE: { names: sql`JOIN cuisines AS kind ON kind.id = cuisineId`, filter: 'cuisineFilters' },
  DIET: {
    names: sql`JOIN recipeTags AS kind ON kind.recipeId = recipes.id AND kind = 'DIET'`,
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
  const withIngredient = coreIngredientName ? ` with ${capitalized(coreIngredientName)}` : '';
  if (given.singleCookNowSet) {
    return stored([
      { title: `Cook Now${withIngredient}`, search: { ...search, cookNowFilter: true } },
    ]);
  }
  context.follows.add('recipes');
  if (cookNowFilter) context.follows.add('pantry');
  const recipes = foundBy(search, user, context.requireHousehold());
  const kinds = chosenNames(given.filterTypes);
  const found = Object.entries(KINDS)
    .filter(([kind]) => kinds.length === 0 || kinds.includes(kind))
    .flatMap(([, { names, filter }]) =>
      all<{ name: string; recipes: number }>`
        SELECT kind.name, count(*) AS recipes
        FROM (${recipes}) AS found JOIN recipes ON recipes.id = found.id ${names}
        GROUP BY kind.name HAVING recipes >= ${FEWEST_IN_SET}`.map(found => ({ ...found, filter })),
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
  const set = one<RecipeSet>`SELECT * FROM recipeSets WHERE id = ${Number(id)}`;
  if (!set) return connection<Recipe>([]);
  const search: RecipeSearch = { ...JSON.parse(set.search), ...more };
  // Other sets also begin with what the pantry has, but they needn't move while people look.
  if (search.cookNowFilter) context.follows.add('pantry');
  return searchRecipes(search, page, context.requireUser(), context.requireHousehold());
};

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
    combinedUserRecipeSet: (_, { planCategoryId, ...page }, context) =>
      ownRecipes(context.requireUser(), planCategoryId ? Number(planCategoryId) : null, page),
    publisherRecipes: (_, { publisher, publisherUrl, ...page }, context) =>
      recipesOfPublisher({ publisher, publisherUrl }, context.requireUser(), page),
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
