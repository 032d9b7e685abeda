import { addRow, all, changeRow, run, transaction } from '../core/database.ts';
import { notFound, refuse } from '../core/errors.ts';
import { CATEGORY_BY_PRODUCT_CATEGORY, DEFAULT_CATEGORIES } from './defaultCategories.ts';
import type { PantryCategory } from './tables.ts';

const MOST_LETTERS = 40;

const now = () => new Date().toISOString();

/** The shown ones in their order, then the hidden ones. */
export function categoriesOf(householdId: number) {
  const read = () =>
    all<PantryCategory>(
      `SELECT * FROM pantryCategories WHERE householdId = ?
       ORDER BY isActive DESC, position, id`,
      householdId,
    );
  const categories = read();
  if (categories.length > 0) return categories;
  transaction(() => {
    for (const [position, name] of DEFAULT_CATEGORIES.entries()) {
      addRow('pantryCategories', { householdId, name, isDefault: 1, position, updatedAt: now() });
    }
  });
  return read();
}

export const categoryOf = (householdId: number, id: unknown) =>
  categoriesOf(householdId).find(category => category.id === Number(id)) ?? notFound('Category');

const shownIds = (householdId: number) =>
  categoriesOf(householdId)
    .filter(({ isActive }) => isActive)
    .map(({ id }) => id);

function arrange(shown: number[]) {
  for (const [position, id] of shown.entries()) {
    run(
      'UPDATE pantryCategories SET position = ?, updatedAt = ? WHERE id = ? AND position IS NOT ?',
      position,
      now(),
      id,
      position,
    );
  }
}

function checkedName(householdId: number, text: string, itself?: number) {
  const name = text.trim();
  if (!name || name.length > MOST_LETTERS) refuse(`A name has 1 to ${MOST_LETTERS} letters`);
  const taken = categoriesOf(householdId).some(
    category => category.id !== itself && category.name.toLowerCase() === name.toLowerCase(),
  );
  return taken ? refuse(`There is a category "${name}" already`) : name;
}

export type CategoryChange = {
  name?: string | null;
  position?: number | null;
  isActive?: boolean | null;
};

/** The others make room. */
function place(householdId: number, id: number, position?: number | null) {
  const others = shownIds(householdId).filter(other => other !== id);
  arrange(others.toSpliced(Math.max(position ?? 0, 0), 0, id));
}

export function addCategory(householdId: number, { name, position, isActive }: CategoryChange) {
  const id = addRow('pantryCategories', {
    householdId,
    name: checkedName(householdId, name ?? ''),
    isActive: isActive ?? true,
    updatedAt: now(),
  });
  if (isActive !== false) place(householdId, id, position);
}

export function editCategory(householdId: number, categoryId: string, change: CategoryChange) {
  const { id, isDefault, name, ...known } = categoryOf(householdId, categoryId);
  const isActive = change.isActive ?? Boolean(known.isActive);
  changeRow('pantryCategories', id, {
    // The application knows default categories by their names, so those stay.
    name: !isDefault && change.name ? checkedName(householdId, change.name, id) : name,
    isActive,
    position: null,
    updatedAt: now(),
  });
  if (isActive) place(householdId, id, change.position ?? known.position);
  else arrange(shownIds(householdId));
}

export function deleteCategory(householdId: number, categoryId: string) {
  const { id, isDefault } = categoryOf(householdId, categoryId);
  if (isDefault) refuse('This category belongs to every pantry; it can be hidden');
  run('DELETE FROM pantryCategories WHERE id = ?', id);
  arrange(shownIds(householdId));
}

/** Puts the named categories first, in this order; shown ones that aren't named follow. */
export function orderCategories(householdId: number, orderedIds: (string | null)[]) {
  const shown = shownIds(householdId);
  const named = orderedIds.map(Number).filter(id => shown.includes(id));
  arrange([...new Set([...named, ...shown])]);
}

const fileUnder = (purchaseIds: number[], categoryIds: number[]) =>
  run(
    `INSERT OR IGNORE INTO filedPurchases (purchaseId, categoryId)
     SELECT purchase.value, category.value FROM json_each(?) AS purchase, json_each(?) AS category`,
    JSON.stringify(purchaseIds),
    JSON.stringify(categoryIds),
  );

/** One purchase stands in exactly these categories afterwards. */
export function fileOnlyUnder(purchaseId: number, categoryIds: number[]) {
  transaction(() => {
    run('DELETE FROM filedPurchases WHERE purchaseId = ?', purchaseId);
    fileUnder([purchaseId], categoryIds);
  });
}

/** Several purchases stand in these categories as well as in those they were in. */
export const fileAlsoUnder = fileUnder;

/** Where the kind of the product says, in place of where an earlier kind said. */
export function fileByProduct(householdId: number, purchaseIds: number[]) {
  categoriesOf(householdId);
  const filing = JSON.stringify(CATEGORY_BY_PRODUCT_CATEGORY);
  const purchases = JSON.stringify(purchaseIds);
  run(
    `DELETE FROM filedPurchases WHERE purchaseId IN (SELECT value FROM json_each(?))
     AND categoryId IN (
       SELECT id FROM pantryCategories
       WHERE householdId = ? AND isDefault AND name IN (SELECT value FROM json_each(?)))`,
    purchases,
    householdId,
    filing,
  );
  run(
    `INSERT OR IGNORE INTO filedPurchases (purchaseId, categoryId)
     SELECT purchases.id, pantryCategories.id
     FROM purchases
     JOIN products ON products.id = productId
     JOIN productCategories AS own ON own.id = categoryId
     LEFT JOIN productCategories AS top ON top.id = own.parentId
     JOIN json_each(?) AS filing ON filing.key = coalesce(top.name, own.name)
     JOIN pantryCategories ON pantryCategories.name = filing.value
       AND pantryCategories.householdId = purchases.householdId AND pantryCategories.isDefault
     WHERE purchases.householdId = ? AND purchases.id IN (SELECT value FROM json_each(?))`,
    filing,
    householdId,
    purchases,
  );
}
