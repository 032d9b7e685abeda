import { all, one } from '../core/database/database.ts';
import { joined, type Sql, sql } from '../core/database/sql.ts';
import type { Page } from '../core/graphql/connections.ts';
import type { User } from '../core/graphql/context.ts';
import { sortedConnection } from '../core/graphql/sortedConnection.ts';
import { hasWords } from './hasWords.ts';
import { listedFor, openProducts } from './productAccess.ts';
import type { Product } from './tables.ts';
import { foodNamed, isOfFood, readSearch, wholeWords, wordBeginnings } from './wordSearch.ts';

export const productsById = (ids: readonly number[]) =>
  new Map(
    all<Product>`SELECT * FROM products WHERE id IN ${ids}`.map(product => [product.id, product]),
  );

/** Selects products in the categories with these names and in their subcategories. */
export const inNamedCategories = (names: readonly (string | null)[]) => sql`categoryId IN (
  SELECT category.id FROM json_each(${names}) AS named
  JOIN productCategories AS category
  LEFT JOIN productCategories AS parent ON parent.id = category.parentId
  WHERE named.value IN (category.name, parent.name))`;

/** Each name comes once: every recipe is compared with all of them. */
export const chosenNames = (names?: readonly (string | null)[] | null) => [
  ...new Set((names ?? []).filter((name): name is string => Boolean(name))),
];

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
const MOST_COOKED_FIRST = sql`(1 - isCommon) || printf('%07d', 9999999 - ifnull((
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
function distanceFrom(text: string, food: string) {
  const isNamedSo = hasWords(wholeWords(text), 'productName');
  return sql`
    length(productName)
    + CASE instr(lower(productName), lower(${text})) WHEN 1 THEN 0 WHEN 0 THEN 2000 ELSE 1000 END
    + CASE
        WHEN lower(productName) = lower(${text}) THEN 0
        WHEN ${isOfFood(food)} THEN iif(${isNamedSo}, 0, iif(isDefault, 1000, 4000))
        ELSE 4000 + iif(${isNamedSo}, 0, 4000) + iif(${hasWords(wordBeginnings(text))}, 0, 8000)
      END`;
}

/** No shop sells it, so only those who ask for it find it. */
const IS_BREAST_MILK = sql`(isDefault AND ${isOfFood('breast milk')})`;
const ASKS_FOR_BREAST_MILK = /breast|expressed/i;

export function productSearch(search: Search, page: Page, user: User) {
  const conditions = [listedFor(user)];
  const categories = chosenNames([
    ...(search.activeProductCategoryFilters ?? []),
    ...(search.activeProductSubcategoryFilters ?? []),
  ]);
  if (categories.includes('common')) conditions.push(sql`isCommon`);
  else if (categories.includes(OTHER_CATEGORIES)) {
    conditions.push(sql`NOT ${inNamedCategories(BASIC_CATEGORIES)}`);
  } else if (categories.length > 0) conditions.push(inNamedCategories(categories));
  if (search.onlyDefault) conditions.push(sql`isDefault`);
  if (search.userFavorites) {
    conditions.push(sql`id IN (SELECT productId FROM favoriteProducts WHERE userId = ${user.id})`);
  }

  const text = search.searchTerm?.trim();
  if (!ASKS_FOR_BREAST_MILK.test(text ?? '')) conditions.push(sql`NOT ${IS_BREAST_MILK}`);
  if (!text) return listed(sql`(1 - isDefault) || ${MOST_COOKED_FIRST}`, conditions, page);
  const isFound = (isNamedSo: Sql) =>
    one`SELECT 1 FROM products WHERE ${joined([...conditions, isNamedSo], ' AND ')}` !== undefined;
  const { condition, meant } = readSearch(text, isFound);
  const food = foodNamed(meant) ?? '';
  // Otherwise "white rice" would only find a flour that is made of it.
  conditions.push(sql`(${condition} OR isDefault AND ${isOfFood(food)})`);
  return listed(distanceFrom(meant, food), conditions, page);
}

function listed(sortKey: Sql, conditions: Sql[], page: Page) {
  const found = sql`
    SELECT id, ${sortKey} AS sortKey FROM products WHERE ${joined(conditions, ' AND ')}`;
  return sortedConnection<Product>({ table: 'products', sql: found }, page);
}

type Related = { productId?: string | null; sameBrand?: boolean | null };

export function relatedProducts({ productId, sameBrand }: Related, page: Page, user: User) {
  const [product] = openProducts(user, [productId]);
  const { brand, coreIngredientId, categoryId } = product ?? {};
  const conditions = [listedFor(user), sql`id <> ${productId}`];
  if (sameBrand) {
    return listed(sql`lower(productName)`, [...conditions, sql`brand = ${brand}`], page);
  }
  const isLikeIt = sql`(categoryId = ${categoryId} OR coreIngredientId = ${coreIngredientId})`;
  return listed(
    // Lists products of the same food first, then those of the same category.
    sql`(coreIngredientId IS NOT ${coreIngredientId}) || lower(productName)`,
    [...conditions, isLikeIt],
    page,
  );
}

export const spiceProducts = (page: Page, user: User) =>
  productSearch({ activeProductSubcategoryFilters: ['Spices'], onlyDefault: true }, page, user);
