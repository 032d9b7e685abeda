import type { Page } from '../core/connections.ts';
import type { Household } from '../core/context.ts';
import { all, db, one, type Value } from '../core/database.ts';
import { sortedConnection } from '../core/sortedConnection.ts';
import { chosenNames, IN_NAMED_CATEGORIES, wordBeginnings } from '../products/productLists.ts';
import { KEEPS_OWN_SORTING, type Sorting, sortingOf, TAKES_IN } from './defaultCategories.ts';
import { ingredientsThatServe } from './matching.ts';
import type { PantryCategory, Purchase } from './tables.ts';

// Not stored with the database, so that it always fits the code that reads it.
db.exec(`
  CREATE TEMP VIEW stock AS
    SELECT purchases.*, productName, coreIngredientId, canExpire
    FROM purchases
    JOIN products ON products.id = productId
    LEFT JOIN productCategories ON productCategories.id = categoryId
    WHERE status = 'IN_STOCK'
`);

const sorted = (
  from: string,
  conditions: string[],
  values: Value[],
  { sortKey, descending }: Sorting,
  page: Page,
) =>
  sortedConnection<Purchase>(
    {
      table: 'purchases',
      sql: `SELECT id, ${sortKey} AS sortKey FROM ${from} WHERE ${conditions.join(' AND ')}`,
      values,
      descending,
    },
    page,
  );

type PurchaseFilter = {
  status?: string | null;
  product_Id?: string | null;
  historyFilter?: boolean | null;
  pastPurchases?: boolean | null;
  searchTerm?: string | null;
  activeProductCategoryFilters?: (string | null)[] | null;
  coreIngredientIds?: (string | null)[] | null;
  substitutes?: boolean | null;
  parents?: boolean | null;
};

/** The application writes a status as it shows it, and reads it as it is stored. */
export const storedStatus = (status: string) => status.toUpperCase().replaceAll(' ', '_');

const NEWEST_FIRST: Sorting = { sortKey: 'recordedAt', descending: true };
const LAST_USED_FIRST: Sorting = { sortKey: 'consumedAt', descending: true };

/** The filters of the pantry's search name product categories or categories of the pantry. */
export const inCategories = (names: (string | null)[]): [condition: string, ...values: Value[]] => [
  `(productId IN (SELECT id FROM products WHERE ${IN_NAMED_CATEGORIES})
    OR purchases.id IN (
      SELECT purchaseId FROM filedPurchases JOIN pantryCategories ON pantryCategories.id = categoryId
      WHERE name IN (SELECT value FROM json_each(?))))`,
  JSON.stringify(names),
  JSON.stringify(names),
];

export function householdPurchases(household: Household, filter: PurchaseFilter, page: Page) {
  const conditions = ['householdId = ?'];
  const values: Value[] = [household.id];
  const where = (condition: string, ...its: Value[]) => {
    conditions.push(condition);
    values.push(...its);
  };

  const { status, historyFilter, pastPurchases, coreIngredientIds } = filter;
  if (historyFilter) where("status = 'CONSUMED'");
  else if (status) where('status = ?', storedStatus(status));
  else if (pastPurchases) where("status <> 'PENDING'");
  else if (!filter.product_Id) where("status = 'IN_STOCK'");
  if (filter.product_Id) where('productId = ?', filter.product_Id);

  const words = wordBeginnings(filter.searchTerm ?? '');
  if (words)
    where('productId IN (SELECT rowid FROM productWords WHERE productWords MATCH ?)', words);

  const categories = chosenNames(filter.activeProductCategoryFilters);
  if (categories.length > 0) where(...inCategories(categories));
  if (coreIngredientIds) {
    where(
      'productId IN (SELECT id FROM products WHERE coreIngredientId IN (SELECT value FROM json_each(?)))',
      JSON.stringify(ingredientsThatServe(household, coreIngredientIds, filter)),
    );
  }
  return sorted(
    'purchases',
    conditions,
    values,
    historyFilter ? LAST_USED_FIRST : NEWEST_FIRST,
    page,
  );
}

const purchasesIn = (category: PantryCategory) => ({
  conditions: [
    'householdId = ?',
    `(${(category.isDefault && TAKES_IN[category.name]) || 'FALSE'}
      OR id IN (SELECT purchaseId FROM filedPurchases WHERE categoryId = ?))`,
  ],
  values: [category.householdId, category.id],
});

export function purchasesOfCategory(category: PantryCategory, sortType: unknown, page: Page) {
  const { conditions, values } = purchasesIn(category);
  return sorted('stock', conditions, values, sortingOf(category.name, sortType), page);
}

export const purchaseIdsOfCategory = (category: PantryCategory) => {
  const { conditions, values } = purchasesIn(category);
  return all<{ id: number }>(
    `SELECT id FROM stock WHERE ${conditions.join(' AND ')}`,
    ...values,
  ).map(({ id }) => id);
};

const idsInOrder = ({ sortKey, descending }: Sorting) => {
  const direction = descending ? 'DESC' : 'ASC';
  return `json_group_array(id ORDER BY ${sortKey} ${direction}, id ${direction})`;
};

/**
 * The ids of what stands in each category, by category id. The stock is read once for all of them:
 * asking for one category after the other takes several times as long.
 */
export function categoryContents(
  householdId: number,
  categories: PantryCategory[],
  sortType?: string | null,
) {
  const chosenSorting = ({ isDefault, name }: PantryCategory) =>
    sortingOf(name, isDefault && KEEPS_OWN_SORTING.includes(name) ? null : sortType);
  const sortings = [...new Set(categories.map(chosenSorting))];
  const lists = Object.entries(TAKES_IN).map(
    ([name, rule]) => `json_group_array(id) FILTER (WHERE ${rule}) AS "${name}"`,
  );
  const orders = sortings.map((sorting, index) => `${idsInOrder(sorting)} AS "order ${index}"`);
  const read = one<Record<string, string>>(
    `SELECT ${[...lists, ...orders].join(', ')} FROM stock WHERE householdId = ?`,
    householdId,
  );
  const filed = all<{ categoryId: number; ids: string }>(
    `SELECT categoryId, json_group_array(id) AS ids
     FROM purchases JOIN filedPurchases ON purchaseId = id
     WHERE householdId = ? AND status = 'IN_STOCK' GROUP BY categoryId`,
    householdId,
  );
  const idsIn = (list?: string): number[] => (list ? JSON.parse(list) : []);
  const byHand = new Map(filed.map(({ categoryId, ids }) => [categoryId, idsIn(ids)]));
  const places = new Map(
    sortings.map((sorting, index) => [
      sorting,
      new Map(idsIn(read?.[`order ${index}`]).map((id, place) => [id, place])),
    ]),
  );

  const contents = categories.map((category): [number, number[]] => {
    const { id, name, isDefault } = category;
    const ids = new Set([...(isDefault ? idsIn(read?.[name]) : []), ...(byHand.get(id) ?? [])]);
    const placeOf = (purchase: number) => places.get(chosenSorting(category))?.get(purchase) ?? 0;
    return [id, [...ids].sort((a, b) => placeOf(a) - placeOf(b))];
  });
  return new Map(contents);
}
