import { recordRecipeFilterSearch, recordSearch } from '../accounts/searches.ts';
import type { Page } from '../core/connections.ts';
import type { Household, User } from '../core/context.ts';
import { all, count } from '../core/database.ts';
import { sortedConnection } from '../core/sortedConnection.ts';
import { allergensOf, avoidedIngredientIds } from '../foods/avoided.ts';
import { ingredientsToCookWith, toleratedLevel } from '../pantry/matching.ts';
import { chosenNames } from '../products/productLists.ts';
import type { CoreIngredient } from '../products/tables.ts';
import { wholeWords, wordBeginnings } from '../products/wordSearch.ts';
import {
  type Condition,
  filtersOf,
  placeOf,
  type RecipeSearch,
  suggestedFilters,
} from './recipeFilters.ts';
import type { Recipe } from './tables.ts';

/** The application writes "250+" for this many. */
const MOST_COUNTED = 250;

const foodsNamed = (names: string) =>
  `coalesce(coreIngredientId IN (SELECT id FROM coreIngredients WHERE name IN (${names})), 0)`;

// Nobody buys it, so it is never missing.
export const FROM_THE_TAP = foodsNamed("'water'");

/** "2 sprigs rosemary", "a pinch of saffron" */
const ONLY_SEASONS = `unit IN ('sprig', 'handful', 'leaf', 'pinch', 'dash') AND coreIngredientId IN (
  SELECT coreIngredients.id FROM coreIngredients
  JOIN productCategories ON productCategories.id = defaultCategoryId
  WHERE productCategories.name IN ('Fresh Herbs', 'Spices'))`;

/** Without these a dish is cooked all the same: a lime to serve keeps nobody from a curry. */
const STANDS_IN_NOBODYS_WAY = `(
  isOptional OR ${foodsNamed("'salt', 'black pepper'")} OR coalesce(${ONLY_SEASONS}, 0)
  OR (rawIngredientString LIKE '%to serve%' OR rawIngredientString LIKE '%for serving%'
    OR rawIngredientString LIKE '%garnish%')
  -- "2 cups flour, plus more for serving"
  AND rawIngredientString NOT LIKE '%plus%' AND rawIngredientString NOT LIKE '%more%'
  AND rawIngredientString NOT LIKE '%extra%')`;

/** How much of every recipe the pantry has. */
const COVERAGE = `
  coverage AS MATERIALIZED (
    SELECT recipeId, avg(isHeld) AS share, sum(NOT isHeld AND NOT standsAside) AS missing
    FROM (SELECT recipeId, ${STANDS_IN_NOBODYS_WAY} AS standsAside,
            coalesce(coreIngredientId IN toCookWith, 0) OR ${FROM_THE_TAP} AS isHeld
          FROM recipeIngredients)
    GROUP BY recipeId
  )`;

/** Recipes that are equal otherwise stand in an order that looks mixed. */
const MIXED = '(recipes.id * 7919 % 997) / 1e6';

const ORDERS: Record<string, string> = {
  'Top Rated': `-(
    SELECT avg(ratingScore) FROM ratings WHERE subjectType = 'RECIPE' AND subjectId = recipes.id)`,
  Newest: '-unixepoch(publishedAt)',
  'Most Popular': `
    -(SELECT count(*) FROM collectedRecipes WHERE recipeId = recipes.id)
    -(SELECT count(*) FROM cookedRecipes WHERE confirmed AND recipeId = recipes.id)
    -(SELECT count(*) FROM ratings WHERE subjectType = 'RECIPE' AND subjectId = recipes.id)`,
};

const SHARED_INGREDIENTS = `(
  SELECT count(*) FROM recipeIngredients WHERE recipeId = recipes.id
  AND coreIngredientId IN (SELECT coreIngredientId FROM recipeIngredients WHERE recipeId = ?))`;

const WITHOUT_WORDS =
  '(recipes.id NOT IN (SELECT rowid FROM recipeWords WHERE recipeWords MATCH ?))';

/**
 * The best matches first: whole words in the title, then words in it that begin so, then whole words elsewhere.
 * Among equals counts what the pantry has of it.
 */
function orderOf({ sortBy, relatedRecipeId, searchTerm }: RecipeSearch): Condition {
  const order = Object.hasOwn(ORDERS, sortBy ?? '') && ORDERS[sortBy ?? ''];
  if (order) return [`coalesce(${order}, 0)`];
  if (relatedRecipeId) {
    return [`-coalesce(${SHARED_INGREDIENTS} * 1.0 / ingredientCount, 0)`, Number(relatedRecipeId)];
  }
  const text = searchTerm ?? '';
  const words = wordBeginnings(text);
  if (!words) return ['-coalesce(share, 0)'];
  return [
    `8 * ${WITHOUT_WORDS} + 4 * ${WITHOUT_WORDS} + 2 * ${WITHOUT_WORDS} - coalesce(share, 0)`,
    `title : (${words})`,
    `title : (${wholeWords(text)})`,
    wholeWords(text),
  ];
}

const OF_THE_SAME_KIND = `recipes.id <> ? AND EXISTS (
  SELECT 1 FROM recipes AS shown
  WHERE shown.id = ? AND (shown.courseId = recipes.courseId OR shown.cuisineId = recipes.cuisineId))`;

/** What the results must not contain, neither by themselves nor by a substitute. */
const avoidedIn = (search: RecipeSearch, user: User) => ({
  // Whoever looks through what they made themselves sees all of it, unless they filter it.
  allergens: chosenNames([
    ...(search.allergyFilters ?? []),
    ...(search.createdImportedFilter ? [] : allergensOf(user)),
  ]),
  diets: chosenNames(search.dietFilters),
  foods: chosenNames(search.dislikedIngredientsFilters),
});

/** Selects `id` and `sortKey` of what a search finds. */
export function foundBy(search: RecipeSearch, user: User, household: Household) {
  const words = wordBeginnings(search.searchTerm ?? '');
  const avoided = avoidedIn(search, user);
  const conditions = [
    ...placeOf(search, household.id),
    ...filtersOf({ ...search, allergyFilters: avoided.allergens }),
  ];
  if (words) {
    conditions.push([
      'recipes.id IN (SELECT rowid FROM recipeWords WHERE recipeWords MATCH ?)',
      words,
    ]);
  }
  if (search.cookNowFilter) conditions.push(['missing = 0']);
  if (search.relatedRecipeId) {
    const id = Number(search.relatedRecipeId);
    conditions.push([OF_THE_SAME_KIND, id, id]);
  }

  const [sortKey, ...sortValues] = orderOf(search);
  const level = search.disableSubstitutes ? 1 : toleratedLevel(household, user);
  const [toCookWith, ...cookingValues] = ingredientsToCookWith(household.id, level, avoided);
  const sql = `WITH ${toCookWith}, ${COVERAGE}
    SELECT recipes.id, ${sortKey} + ${MIXED} AS sortKey
    FROM recipes LEFT JOIN coverage ON recipeId = recipes.id
    WHERE ${conditions.map(([condition]) => condition).join(' AND ')}`;
  const values = [...cookingValues, ...sortValues, ...conditions.flatMap(([, ...its]) => its)];
  return { sql, values };
}

export function searchRecipes(search: RecipeSearch, page: Page, user: User, household: Household) {
  const { sql, values } = foundBy(search, user, household);
  return {
    ...sortedConnection<Recipe>({ table: 'recipes', sql, values }, page),
    totalCount: () => count(`FROM (SELECT 1 FROM (${sql}) LIMIT ${MOST_COUNTED})`, ...values),
  };
}

export function rememberSearch(search: RecipeSearch, user: User) {
  recordSearch(user, search.searchType === 'PLAN' ? 'PLAN' : 'RECIPE', search.searchTerm);
  recordRecipeFilterSearch(user, suggestedFilters(search));
}

/** So many fit the card that offers to add them. */
const MOST_SUGGESTED = 20;

/** What the pantry lacks for most recipes. */
export function mostCommonMissingIngredients(user: User, household: Household) {
  const allergens = allergensOf(user);
  const [toCookWith, ...values] = ingredientsToCookWith(
    household.id,
    toleratedLevel(household, user),
    { allergens },
  );
  return all<CoreIngredient>(
    `WITH ${toCookWith}
     SELECT coreIngredients.* FROM recipeIngredients
     JOIN recipes ON recipes.id = recipeId
     JOIN coreIngredients ON coreIngredients.id = coreIngredientId
     WHERE publishedById IS NULL AND coreIngredientId NOT IN toCookWith
       AND coreIngredientId NOT IN (SELECT value FROM json_each(?)) AND NOT ${FROM_THE_TAP}
     GROUP BY coreIngredientId ORDER BY count(DISTINCT recipeId) DESC, coreIngredientId LIMIT ?`,
    ...values,
    avoidedIngredientIds({ allergens }),
    MOST_SUGGESTED,
  );
}
