import { shelvesIn } from '../core/changes/shelves.ts';
import { run, transaction } from '../core/database/database.ts';
import { sql } from '../core/database/sql.ts';
import { notFound } from '../core/refusals/errors.ts';
import { PANTRY_CATEGORIES } from '../schema/words.ts';
import { DEFAULT_CATEGORIES } from './defaultCategories.ts';
import type { PantryCategory } from './tables.ts';

export const {
  shelvesOf: categoriesOf,
  shelfOf: categoryOf,
  add: addCategory,
  edit: editCategory,
  remove: deleteCategory,
  order: orderCategories,
} = shelvesIn<PantryCategory>({
  table: 'pantryCategories',
  called: 'category',
  defaults: DEFAULT_CATEGORIES,
});

/** Food is in this category while it is frozen, and can't be filed there otherwise. */
export const isFreezer = ({ isDefault, name }: PantryCategory) =>
  Boolean(isDefault) && name === 'Frozen';

/** Leaves out categories that somebody has deleted since the user has chosen them. */
export function namedCategoryIds(householdId: number, named: (string | null)[]) {
  const ids = categoriesOf(householdId).map(({ id }) => id);
  const existing = ids.filter(id => named.includes(String(id)));
  return existing.length > 0 || named.length === 0 ? existing : notFound('Category');
}

const fileUnder = (purchaseIds: number[], categoryIds: number[]) =>
  run`
    INSERT OR IGNORE INTO filedPurchases (purchaseId, categoryId)
    SELECT purchase.value, category.value
    FROM json_each(${purchaseIds}) AS purchase, json_each(${[...new Set(categoryIds)]}) AS category`;

/**
 * Moves a purchase to exactly these categories. With `shownIds`, the user has only changed what
 * differs from them: what somebody else has chosen meanwhile stays.
 */
export function fileOnlyUnder(purchaseId: number, categoryIds: number[], shownIds?: number[]) {
  transaction(() => {
    const left = shownIds?.filter(id => !categoryIds.includes(id));
    run`
      DELETE FROM filedPurchases WHERE purchaseId = ${purchaseId}
      AND ${left ? sql`categoryId IN ${left}` : sql`TRUE`}`;
    fileUnder(
      [purchaseId],
      categoryIds.filter(id => !shownIds?.includes(id)),
    );
  });
}

/** Adds several purchases to these categories. They also stay in their present ones. */
export const fileAlsoUnder = fileUnder;

/**
 * Moves purchases to the categories of their products, and out of the ones that an earlier product
 * had.
 */
export function fileByProduct(householdId: number, purchaseIds: number[]) {
  categoriesOf(householdId);
  const filing = JSON.stringify(PANTRY_CATEGORIES);
  run`
    DELETE FROM filedPurchases WHERE purchaseId IN ${purchaseIds}
    AND categoryId IN (
      SELECT id FROM pantryCategories
      WHERE householdId = ${householdId} AND isDefault AND name IN ${filing})`;
  run`
    WITH shelves AS MATERIALIZED (
      SELECT filing.key AS aisle, pantryCategories.id
      FROM json_each(${filing}) AS filing
      CROSS JOIN pantryCategories ON name = filing.value AND householdId = ${householdId}
      AND isDefault
    )
    INSERT OR IGNORE INTO filedPurchases (purchaseId, categoryId)
    SELECT purchases.id, shelves.id
    -- CROSS JOIN keeps SQLite from reading all purchases of the household.
    FROM json_each(${purchaseIds}) AS filed
    CROSS JOIN purchases ON purchases.id = filed.value
    CROSS JOIN products ON products.id = productId
    CROSS JOIN productCategories AS own ON own.id = categoryId
    LEFT JOIN productCategories AS top ON top.id = own.parentId
    JOIN shelves ON aisle = coalesce(top.name, own.name)
    WHERE purchases.householdId = ${householdId}`;
}
