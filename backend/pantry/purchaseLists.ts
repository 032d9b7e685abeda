import type { Page } from '../core/connections.ts';
import type { Household } from '../core/context.ts';
import { all, db, type Value } from '../core/database.ts';
import { sortedConnection } from '../core/sortedConnection.ts';
import { given, IN_NAMED_CATEGORIES, wordBeginnings } from '../products/productLists.ts';
import { ownSorting, SORTINGS, type Sorting, TAKES_IN } from './defaultCategories.ts';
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

  const categories = given(filter.activeProductCategoryFilters);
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
  const sorting = SORTINGS[String(sortType)] ?? ownSorting(category.name);
  return sorted('stock', conditions, values, sorting, page);
}

export const purchaseIdsOfCategory = (category: PantryCategory) => {
  const { conditions, values } = purchasesIn(category);
  return all<{ id: number }>(
    `SELECT id FROM stock WHERE ${conditions.join(' AND ')}`,
    ...values,
  ).map(({ id }) => id);
};

type StockRow = { id: number } & Record<string, number>;

/**
 * What stands in each category, by category id. The whole stock is read once, and only as ids: asking
 * for one category after the other takes several times as long.
 */
export function categoryContents(householdId: number, categories: PantryCategory[]) {
  const rules = Object.entries(TAKES_IN).map(([name, rule]) => `${rule} AS "${name}"`);
  const stock = all<StockRow>(
    `SELECT id, ${rules.join(', ')} FROM stock WHERE householdId = ?
     ORDER BY ${SORTINGS.EXPIRATION_WINDOW.sortKey}, id`,
    householdId,
  );
  const filed = all<{ purchaseId: number; categoryId: number }>(
    `SELECT purchaseId, categoryId FROM filedPurchases JOIN purchases ON purchases.id = purchaseId
     WHERE householdId = ? AND status = 'IN_STOCK'`,
    householdId,
  );
  const filedIn = Map.groupBy(filed, ({ categoryId }) => categoryId);
  const contents = categories.map(({ id, name, isDefault }): [number, number[]] => {
    const byHand = new Set(filedIn.get(id)?.map(({ purchaseId }) => purchaseId));
    const ids = stock
      .filter(row => byHand.has(row.id) || (isDefault && row[name]))
      .map(row => row.id);
    return [id, ownSorting(name).descending ? ids.sort((a, b) => b - a) : ids];
  });
  return new Map(contents);
}
