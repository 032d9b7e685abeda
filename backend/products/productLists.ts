import { all, one, type Value } from '../core/database/database.ts';
import type { Page } from '../core/graphql/connections.ts';
import type { User } from '../core/graphql/context.ts';
import { sortedConnection } from '../core/graphql/sortedConnection.ts';
import { hasWords, type Sql } from './hasWords.ts';
import { listedFor, openProducts } from './productAccess.ts';
import type { Product } from './tables.ts';
import { foodNamed, IS_OF_FOOD, readSearch, wholeWords, wordBeginnings } from './wordSearch.ts';

export const productsById = (ids: readonly number[]) =>
  new Map(
    all<Product>('SELECT * FROM products WHERE id IN ?', ids).map(product => [product.id, product]),
  );

/** Selects products in the categories with these names (as JSON) and in their subcategories. */
export const IN_NAMED_CATEGORIES = `categoryId IN (
  SELECT category.id FROM json_each(?) AS named
  JOIN productCategories AS category
  LEFT JOIN productCategories AS parent ON parent.id = category.parentId
  WHERE named.value IN (category.name, parent.name))`;

export const chosenNames = (names?: readonly (string | null)[] | null) =>
  (names ?? []).filter((name): name is string => Boolean(name));

type Search = {
  searchTerm?: string | null;
  activeProductCategoryFilters?: (string | null)[] | null;
  activeProductSubcategoryFilters?: (string | null)[] | null;
  onlyDefault?: boolean | null;
  userFavorites?: boolean | null;
};

/** Means all categories except the basic ones. A new household is asked about those separately. */
const OTHER_CATEGORIES = 'other_categories';
const BASIC_CATEGORIES = ['Produce', 'Meat & Seafood', 'Dairy', 'Baking Goods'];

/** Lists what most kitchens have first, then what most recipes need. */
const MOST_COOKED_FIRST = `(1 - isCommon) || printf('%07d', 9999999 - ifnull((
  SELECT uses FROM (
    SELECT coreIngredientId AS food, count(*) AS uses
    FROM recipeIngredients JOIN recipes ON recipes.id = recipeId AND publishedById IS NULL GROUP BY 1
  ) WHERE food = products.coreIngredientId
), 0)) || lower(productName)`;

/**
 * Returns how far a product is from a search. The nearest ones are of the food that the search
 * names and are called so, then comes that food itself: "crisps" are potato chips rather than crisp
 * cookies. Of the others, whole words are nearer than beginnings of words; names that begin with
 * the text, than those that contain it; and these, than products with another name like it. Short
 * names are nearer than long ones.
 */
function distanceFrom(text: string, food: string): Sql {
  const [isNamedSo, ...itsName] = hasWords(wholeWords(text), 'productName');
  const [hasBeginnings, ...beginnings] = hasWords(wordBeginnings(text));
  return [
    `length(productName)
     + CASE instr(lower(productName), lower(?)) WHEN 1 THEN 0 WHEN 0 THEN 2000 ELSE 1000 END
     + CASE
         WHEN lower(productName) = lower(?) THEN 0
         WHEN ${IS_OF_FOOD} THEN iif(${isNamedSo}, 0, iif(isDefault, 1000, 4000))
         ELSE 4000 + iif(${isNamedSo}, 0, 4000) + iif(${hasBeginnings}, 0, 8000)
       END`,
    text,
    text,
    food,
    ...itsName,
    ...itsName,
    ...beginnings,
  ];
}

/** No shop sells it, so only those who ask for it find it. */
const IS_BREAST_MILK = `(isDefault AND ${IS_OF_FOOD})`;
const ASKS_FOR_BREAST_MILK = /breast|expressed/i;

export function productSearch(search: Search, page: Page, user: User) {
  const [isListed, ...values]: [string, ...Value[]] = listedFor(user);
  const conditions = [isListed];
  const where = (condition: string, ...its: Value[]) => {
    conditions.push(condition);
    values.push(...its);
  };

  const categories = chosenNames([
    ...(search.activeProductCategoryFilters ?? []),
    ...(search.activeProductSubcategoryFilters ?? []),
  ]);
  if (categories.includes('common')) where('isCommon');
  else if (categories.includes(OTHER_CATEGORIES)) {
    where(`NOT ${IN_NAMED_CATEGORIES}`, BASIC_CATEGORIES);
  } else if (categories.length > 0) where(IN_NAMED_CATEGORIES, categories);
  if (search.onlyDefault) where('isDefault');
  if (search.userFavorites) {
    where('id IN (SELECT productId FROM favoriteProducts WHERE userId = ?)', user.id);
  }

  const text = search.searchTerm?.trim();
  if (!ASKS_FOR_BREAST_MILK.test(text ?? '')) where(`NOT ${IS_BREAST_MILK}`, 'breast milk');
  if (!text) return listed(`(1 - isDefault) || ${MOST_COOKED_FIRST}`, conditions, values, page);
  const isFound = (named: string, ...its: Value[]) =>
    one(
      `SELECT 1 FROM products WHERE ${[...conditions, named].join(' AND ')}`,
      ...values,
      ...its,
    ) !== undefined;
  const { condition, meant } = readSearch(text, isFound);
  const [named, ...its] = condition;
  const food = foodNamed(meant) ?? '';
  // Otherwise "white rice" would only find a flour that is made of it.
  where(`(${named} OR isDefault AND ${IS_OF_FOOD})`, ...its, food);
  const [distance, ...texts] = distanceFrom(meant, food);
  return listed(distance, conditions, [...texts, ...values], page);
}

const listed = (sortKey: string, conditions: string[], values: Value[], page: Page) =>
  sortedConnection<Product>(
    {
      table: 'products',
      sql: `SELECT id, ${sortKey} AS sortKey FROM products WHERE ${conditions.join(' AND ')}`,
      values,
    },
    page,
  );

type Related = { productId?: string | null; sameBrand?: boolean | null };

export function relatedProducts({ productId, sameBrand }: Related, page: Page, user: User) {
  const [product] = openProducts(user, [productId]);
  const [isListed, ...ids] = listedFor(user);
  const conditions = [isListed, 'id <> ?'];
  const values = [...ids, productId];
  if (sameBrand) {
    return listed(
      'lower(productName)',
      [...conditions, 'brand = ?'],
      [...values, product?.brand],
      page,
    );
  }
  return listed(
    // Lists products of the same food first, then those of the same category.
    '(coreIngredientId IS NOT ?) || lower(productName)',
    [...conditions, '(categoryId = ? OR coreIngredientId = ?)'],
    [product?.coreIngredientId, ...values, product?.categoryId, product?.coreIngredientId],
    page,
  );
}

export const spiceProducts = (page: Page, user: User) =>
  productSearch({ activeProductSubcategoryFilters: ['Spices'], onlyDefault: true }, page, user);
