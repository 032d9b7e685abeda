import { column, one, type Value } from '../core/database/database.ts';
import { storedToday } from '../core/dates/localDate.ts';
import type { Page } from '../core/graphql/connections.ts';
import type { Household, User } from '../core/graphql/context.ts';
import { sortedConnection } from '../core/graphql/sortedConnection.ts';
import { hasWords, type Sql } from '../products/hasWords.ts';
import { chosenNames, IN_NAMED_CATEGORIES } from '../products/productLists.ts';
import { readSearch, wordBeginnings } from '../products/wordSearch.ts';
import { type Sorting, STOCK_TODAY, sortingOf, TAKES_IN } from './defaultCategories.ts';
import { ingredientsThatServe } from './matching.ts';
import { BOUGHT, BOUGHT_AT, OPEN_TO_USER, viewer } from './purchaseAccess.ts';
import type { PantryCategory, Purchase } from './tables.ts';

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

/** Converts a status from the form that the application sends to the stored one. */
export const storedStatus = (status: string) => status.toUpperCase().replaceAll(' ', '_');

const NEWEST_FIRST: Sorting = { sortKey: 'recordedAt', descending: true };
const LAST_BOUGHT_FIRST: Sorting = { sortKey: BOUGHT_AT, descending: true };
const LAST_USED_FIRST: Sorting = { sortKey: 'consumedAt', descending: true };
/**
 * A product's screen only reads the first purchases, and must know whether one is in the pantry.
 */
const IN_STOCK_FIRST: Sorting = {
  sortKey: "(status = 'IN_STOCK') || recordedAt",
  descending: true,
};

/**
 * Returns what comes before the rest of a sort key. "Garlic" also finds green onions, since some
 * call them wild garlic, but garlic itself comes first.
 */
function isNamedSo(text: string): Sql {
  const [named, ...words] = hasWords(wordBeginnings(text), 'productName');
  return [`(SELECT ${named} FROM products WHERE id = productId)`, ...words];
}

function sortingFor({ historyFilter, pastPurchases, product_Id }: PurchaseFilter) {
  if (historyFilter) return LAST_USED_FIRST;
  if (pastPurchases) return LAST_BOUGHT_FIRST;
  return product_Id ? IN_STOCK_FIRST : NEWEST_FIRST;
}

/**
 * Selects purchases by the names that the pantry's search filters send: those of product categories
 * or pantry categories.
 */
export const inCategories = (names: (string | null)[]): [condition: string, ...values: Value[]] => [
  `(productId IN (SELECT id FROM products WHERE ${IN_NAMED_CATEGORIES})
    OR EXISTS (
      SELECT 1 FROM filedPurchases JOIN pantryCategories ON pantryCategories.id = categoryId
      WHERE purchaseId = purchases.id AND name IN ?))`,
  names,
  names,
];

export function householdPurchases(
  household: Household,
  user: User,
  filter: PurchaseFilter,
  page: Page,
) {
  const conditions = [OPEN_TO_USER];
  const values: Value[] = viewer(user);
  const where = (condition: string, ...its: Value[]) => {
    conditions.push(condition);
    values.push(...its);
  };

  const { status, historyFilter, pastPurchases, coreIngredientIds } = filter;
  if (historyFilter) where("status = 'CONSUMED'");
  else if (status) where('status = ?', storedStatus(status));
  else if (pastPurchases) where(BOUGHT);
  else if (!filter.product_Id) where("status = 'IN_STOCK'");
  if (filter.product_Id) where('productId = ?', filter.product_Id);

  let searched = '';
  if (filter.searchTerm?.trim()) {
    const ofProducts = (named: string) =>
      `EXISTS (SELECT 1 FROM products WHERE products.id = productId AND ${named})`;
    const isFound = (named: string, ...its: Value[]) =>
      one(
        `SELECT 1 FROM purchases WHERE ${[...conditions, ofProducts(named)].join(' AND ')}`,
        ...values,
        ...its,
      ) !== undefined;
    const { condition, meant } = readSearch(filter.searchTerm, isFound);
    const [named, ...words] = condition;
    where(ofProducts(named), ...words);
    searched = meant;
  }

  const categories = chosenNames(filter.activeProductCategoryFilters);
  if (categories.length > 0) where(...inCategories(categories));
  if (coreIngredientIds) {
    where(
      'productId IN (SELECT id FROM products WHERE coreIngredientId IN ?)',
      ingredientsThatServe(household, coreIngredientIds, filter),
    );
  }
  const sorting = sortingFor(filter);
  if (!searched) return sorted('purchases', conditions, values, sorting, page);
  const [named, ...words] = isNamedSo(searched);
  return sorted(
    'purchases',
    conditions,
    [...words, ...values],
    { ...sorting, sortKey: `${named} || ${sorting.sortKey}` },
    page,
  );
}

const purchasesIn = (category: PantryCategory, user: User) => ({
  conditions: [
    'householdId = ?',
    `(${(category.isDefault && TAKES_IN[category.name]) || 'FALSE'}
      OR id IN (SELECT purchaseId FROM filedPurchases WHERE categoryId = ?))`,
  ],
  values: [storedToday(user), category.householdId, category.id],
});

export function purchasesOfCategory(
  category: PantryCategory,
  user: User,
  sortType: string | null | undefined,
  page: Page,
) {
  const { conditions, values } = purchasesIn(category, user);
  return sorted(STOCK_TODAY, conditions, values, sortingOf(category.name, sortType), page);
}

export const purchaseIdsOfCategory = (category: PantryCategory, user: User) => {
  const { conditions, values } = purchasesIn(category, user);
  return column<number>(
    `SELECT id FROM ${STOCK_TODAY} WHERE ${conditions.join(' AND ')}`,
    ...values,
  );
};
