import { all, changeRow, one, run, transaction } from '../core/database.ts';
import { refuse } from '../core/errors.ts';
import { changed } from '../core/events.ts';
import { madeOf, NOT_CHANGED_SINCE } from '../core/timeOfChange.ts';
import type { Unit } from '../products/tables.ts';
import { isTitleTooLong, listItems, TITLE_TOO_LONG } from './listItems.ts';
import { removeRecipesFromList } from './listRecipes.ts';
import type { ListItem } from './tables.ts';
import { meaningOf, measureOfOne } from './typedItem.ts';
import { wantedByPeople } from './wishes.ts';

const LARGEST_QUANTITY = 99_999;
/** The application sends this text for a unit or a category that was removed. */
const NONE = 'Null';

const IN_LIST = 'householdId = ? AND id IN (SELECT value FROM json_each(?))';

/** Ticks or unticks the items, or the whole list if there are no ids. */
export function tickItems(
  householdId: number,
  ids: number[] | undefined,
  isTicked: boolean,
  made = madeOf(),
) {
  const ticked = run(
    `UPDATE shoppingListItems SET completed = ?, tickedAt = ?, changedAt = ?, changedOn = ?
     WHERE ${NOT_CHANGED_SINCE} AND householdId = ? AND onTheList AND completed <> ?
       AND (? IS NULL OR id IN (SELECT value FROM json_each(?)))`,
    isTicked,
    isTicked ? made.at : null,
    made.at,
    made.on,
    made.at,
    made.on,
    householdId,
    isTicked,
    ids && 'some',
    JSON.stringify(ids ?? []),
  );
  if (ticked) changed(householdId, 'list');
}

function unitNamed(name: string) {
  if (name === NONE) return null;
  const unit = one<Unit>('SELECT * FROM units WHERE name = ? OR pluralName = ?', name, name);
  return unit?.id ?? refuse(`There is no unit "${name.slice(0, 50)}"`);
}

/**
 * The list's sections have the names of parent categories, so the first category below the parent
 * is used.
 */
function categoryNamed(name: string) {
  if (name === NONE) return null;
  const category = one<{ id: number }>(
    `SELECT coalesce(children.id, categories.id) AS id FROM productCategories AS categories
     LEFT JOIN productCategories AS children ON children.parentId = categories.id
     WHERE categories.name = ? ORDER BY categories.parentId NOT NULL, children.id`,
    name,
  );
  return category?.id ?? refuse(`There is no category "${name.slice(0, 50)}"`);
}

type Edit = {
  title?: string | null;
  quantity?: number | null;
  unit?: string | null;
  category?: string | null;
};

/** Refuses values that can't be stored, and returns the others as they are stored. */
function checked({ quantity, unit, category, ...edit }: Edit) {
  const title = edit.title?.trim();
  if (title === '') refuse('An item needs a name');
  if (isTitleTooLong(title)) refuse(TITLE_TOO_LONG);
  if (quantity != null && !(quantity >= 0 && quantity <= LARGEST_QUANTITY)) {
    refuse(`A quantity lies between 0 and ${LARGEST_QUANTITY}`);
  }
  return {
    title,
    quantity,
    unitId: unit == null ? undefined : unitNamed(unit),
    categoryId: category == null ? undefined : categoryNamed(category),
  };
}

/** Returns the unit after an edit, with the weight or volume of one of it. */
function measureAfter(
  unitId: number | null | undefined,
  { ingredientId, gramsOrMlOfOne, ...item }: ListItem,
) {
  const isSameUnit = unitId === undefined || unitId === item.unitId;
  if (isSameUnit && gramsOrMlOfOne) return {};
  const newUnitId = isSameUnit ? item.unitId : unitId;
  return { unitId: newUnitId, gramsOrMlOfOne: measureOfOne(ingredientId, newUnitId) };
}

/**
 * Returns whether any of the items still exists, because an edit that arrives late must not restore
 * a deleted item.
 */
export function editItems(householdId: number, ids: number[], edit: Edit, made = madeOf()) {
  const { title, quantity, unitId, categoryId } = checked(edit);
  const items = listItems(
    householdId,
    'id IN (SELECT value FROM json_each(?))',
    JSON.stringify(ids),
  );
  const isUnchanged = ({ changedAt, changedOn }: ListItem) =>
    !changedAt || changedAt <= made.at || changedOn === made.on;
  if (items.length > 0 && !items.some(isUnchanged)) refuse('Somebody has changed this item since');
  transaction(() => {
    for (const item of items.filter(isUnchanged)) {
      const isText = item.itemType === 'MANUAL_STRING';
      changeRow('shoppingListItems', item.id, {
        ...(title && { title, ...(isText && meaningOf(title)) }),
        // The application sends 0 for no amount. Products always have an amount, which is at least
        // one.
        quantity: quantity === 0 ? (item.productId ? 1 : null) : (quantity ?? undefined),
        ...measureAfter(unitId, item),
        ...(categoryId !== undefined && { categoryId, categoryIsChosen: true }),
        changedAt: made.at,
        changedOn: made.on,
      });
    }
    if (quantity != null) wantedByPeople(items.map(({ id }) => id));
  });
  if (items.length > 0) changed(householdId, 'list');
  return items.length > 0;
}

/**
 * Deletes the items. Those that are deleted already are ignored, and so are those that somebody has
 * added again since.
 */
export function deleteItems(householdId: number, ids: number[], made = madeOf()) {
  const wanted = [made.at, made.on, householdId, JSON.stringify(ids)];
  const isMeant = `${NOT_CHANGED_SINCE} AND ${IN_LIST}`;
  transaction(() => {
    run(`DELETE FROM shoppingListItems WHERE recipeId IS NULL AND ${isMeant}`, ...wanted);
    run(`UPDATE shoppingListItems SET deleted = 1 WHERE ${isMeant}`, ...wanted);
    const emptied = all<{ recipeId: number }>(
      `SELECT recipeId FROM shoppingListItems WHERE householdId = ? AND recipeId NOT NULL
       GROUP BY recipeId HAVING min(deleted)`,
      householdId,
    );
    removeRecipesFromList(
      householdId,
      emptied.map(({ recipeId }) => recipeId),
    );
  });
  changed(householdId, 'list');
}
