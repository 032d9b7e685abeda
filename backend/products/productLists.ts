import { all, one, type Value } from '../core/database/database.ts';
import type { Page } from '../core/graphql/connections.ts';
import type { User } from '../core/graphql/context.ts';
import { sortedConnection } from '../core/graphql/sortedConnection.ts';
import { listedFor, openProducts } from './productAccess.ts';
import type { Product } from './tables.ts';
import { conditionForSearch, foodNamed, wholeWords, wordBeginnings } from './wordSearch.ts';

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

const IS_OF_FOOD = 'coreIngredientId = (SELECT id FROM coreIngredients WHERE name = ?)';
const HAS_WORDS = '(id IN (SELECT rowid FROM productWords WHERE productWords MATCH ?))';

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
  if (!text) return listed(`(1 - isDefault) || ${MOST_COOKED_FIRST}`, conditions, values, page);
  const isFound = (named: string, ...its: Value[]) =>
    one(
      `SELECT 1 FROM products WHERE ${[...conditions, named].join(' AND ')}`,
      ...values,
      ...its,
    ) !== undefined;
  const [named, ...its] = conditionForSearch(text, isFound);
  const food = foodNamed(text) ?? '';
  const inName = `productName : (${wholeWords(text)})`;
  // Otherwise "white rice" would only find a flour that is made of it.
  where(`(${named} OR isDefault AND ${IS_OF_FOOD})`, ...its, food);
  return listed(
    // First come products of the food that is named if they are called like the text, then that food itself: "crisps"
    // are potato chips rather than crisp cookies. The others are sorted by whole words before beginnings of words, names
    // that begin with the text, names that contain it, and products with another name like it. The shortest names are
    // first.
    `length(productName)
     + CASE instr(lower(productName), lower(?)) WHEN 1 THEN 0 WHEN 0 THEN 2000 ELSE 1000 END
     + CASE
         WHEN lower(productName) = lower(?) THEN 0
         WHEN ${IS_OF_FOOD} THEN iif(${HAS_WORDS}, 0, iif(isDefault, 1000, 4000))
         ELSE 4000 + iif(${HAS_WORDS}, 0, 4000)
           + 8000 * (id NOT IN (SELECT rowid FROM productWords WHERE productWords MATCH ?))
       END`,
    conditions,
    [text, text, food, inName, inName, wordBeginnings(text), ...values],
    page,
  );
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
