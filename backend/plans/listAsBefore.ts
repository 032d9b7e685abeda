import { changed } from '../core/changes/events.ts';
import {
  addRow,
  all,
  changeRow,
  column,
  count,
  one,
  run,
  transaction,
} from '../core/database/database.ts';
import { HOUR_MS } from '../core/dates/durations.ts';
import type { PlanItem } from './tables.ts';

// Planned food that comes into the pantry leaves the list, and what is used up returns to it. If
// somebody undoes that, the list is as before: with the amounts and categories that people had
// chosen, and with food for yesterday's dinner, which nobody would put there any more. Only what
// others have changed since stays as it is.

/** Whoever changes their mind later gets what the plans need by then. */
const longAgo = () => new Date(Date.now() - HOUR_MS).toISOString();

/** Nobody undoes more with one press. */
const MOST_UNDONE = 500;

/**
 * To compare a list that is much longer than a family's would keep others waiting. It follows the
 * pantry as after any other change.
 */
const MOST_COMPARED = 1000;

// An update may have changed the tables whose rows are stored here.
run('DELETE FROM stockChanges');

/** What a change of the pantry can mean for the list. */
export type Stock = {
  /** Whoever eats what they have added undoes nothing. */
  isEaten: boolean;
  /** The quantities in the pantry, by the purchases' ids. */
  quantities: ReadonlyMap<number, number>;
  /** The foods that the household can cook with, and those for which it needs no substitute. */
  foods: ReadonlySet<number>;
  themselves: ReadonlySet<number>;
};

export const quantitiesIn = (householdId: number) =>
  new Map(
    all<{ id: number; quantity: number }>(
      `SELECT id, availableQuantity AS quantity FROM purchases
       WHERE householdId = ? AND status = 'IN_STOCK'`,
      householdId,
    ).map(({ id, quantity }) => [id, quantity]),
  );

/**
 * Returns how the stock has changed, as text. With `from` and `to` swapped, it is the text of the
 * change that undoes this one.
 */
function changeOf(from: Stock, to: Stock) {
  const ids = new Set([...from.quantities.keys(), ...to.quantities.keys()]);
  const quantities = [...ids]
    .toSorted((one, other) => one - other)
    .map(id => [id, from.quantities.get(id) ?? 0, to.quantities.get(id) ?? 0])
    .filter(([, before, after]) => before !== after);
  if (quantities.length === 0 || quantities.length > MOST_UNDONE) return undefined;
  const gone = (foods: 'foods' | 'themselves') => [
    [...from[foods].difference(to[foods])].toSorted(),
    [...to[foods].difference(from[foods])].toSorted(),
  ];
  return JSON.stringify([to.isEaten, quantities, gone('foods'), gone('themselves')]);
}

type Row = Record<string, string | number | null>;
/** The rows of one item, recipe or dish, by table. */
type Rows = Record<string, Row[]>;

/** The tables with what the list has about an item, a recipe and a planned dish. */
const TABLES: Record<string, [table: string, column: string][]> = {
  item: [
    ['shoppingListItems', 'id'],
    ['listWishes', 'listItemId'],
    ['sentItems', 'itemId'],
    ['cartLines', 'itemId'],
  ],
  recipe: [['listRecipes', 'id']],
  dish: [
    ['leftOutLines', 'planItemId'],
    ['leftOutProducts', 'planItemId'],
  ],
};

/** Each item that a cart shows has a line there, also if nobody has decided anything about it. */
const isUndecided = ({ manuallyRemoved, productId, quantity }: Row) =>
  manuallyRemoved === 0 && productId === null && quantity === null;

/** Returns the rows of each item, recipe or dish as text, by its kind and id. */
function rowsOf(kind: string, ids: readonly number[]) {
  const found = new Map<string, Rows>();
  for (const [table, column] of TABLES[kind]) {
    for (const row of all<Row>(`SELECT * FROM ${table} WHERE ${column} IN ?`, ids)) {
      if (isUndecided(row)) continue;
      const key = `${kind} ${row[column]}`;
      const rows = found.get(key) ?? {};
      rows[table] = [...(rows[table] ?? []), row];
      found.set(key, rows);
    }
  }
  return [...found].map(([key, rows]): [string, string] => [key, JSON.stringify(rows)]);
}

/** Returns what the list has for these plan items. */
function listFor(householdId: number, items: readonly PlanItem[]) {
  const recipeIds = items.flatMap(({ recipeId }) => recipeId ?? []);
  const idsOn = (table: string, condition: string) =>
    column<number>(
      `SELECT id FROM ${table} WHERE householdId = ?1 AND (recipeId IN ?2 ${condition})`,
      householdId,
      recipeIds,
      items.flatMap(({ productId }) => productId ?? []),
    );
  return new Map([
    ...rowsOf('item', idsOn('shoppingListItems', 'OR productId IN ?3')),
    ...rowsOf('recipe', idsOn('listRecipes', 'AND ?3 NOT NULL')),
    ...rowsOf(
      'dish',
      items.map(({ id }) => id),
    ),
  ]);
}

type Effect = { key: string; before?: string; after?: string };

/** Somebody has put the same on the list since. */
const isListedAnew = ({ id, householdId, recipeIngredientId, productId }: Row) =>
  one(
    `SELECT 1 FROM shoppingListItems WHERE householdId = ? AND id <> ?
     AND (recipeIngredientId = ? OR productId = ? AND NOT completed)`,
    householdId,
    id,
    recipeIngredientId,
    productId,
  ) !== undefined;

/**
 * Makes the rows of an item, a recipe or a dish what they were. Returns false if they have changed
 * since.
 */
function bringBack({ key, before, after }: Effect, items: readonly PlanItem[]) {
  const [kind, id] = key.split(' ');
  const [now] = rowsOf(kind, [Number(id)]);
  if (now?.[1] !== after) return false;
  const rows: Rows = before ? JSON.parse(before) : {};
  const planned = new Set(items.map(item => item.id));
  const isNeeded = ({ planItemId }: Row) => planItemId == null || planned.has(Number(planItemId));
  const [item] = rows.shoppingListItems ?? [];
  if (item && isListedAnew(item)) return false;
  if (!Object.values(rows).flat().every(isNeeded)) return false;
  for (const [table, column] of TABLES[kind].toReversed()) {
    if (table === 'shoppingListItems' && now && item) changeRow(table, Number(id), item as never);
    else run(`DELETE FROM ${table} WHERE ${column} = ?`, Number(id));
  }
  for (const [table] of TABLES[kind]) {
    if (table === 'shoppingListItems' && now) continue;
    for (const row of rows[table] ?? []) addRow(table as never, row as never);
  }
  return true;
}

/** SQLite's code for a row that refers to another one which doesn't exist. */
const MISSING_REFERENCE = 787;

/** Like `bringBack`, but returns false also if something is gone, such as the account of a housemate. */
function bringBackIfPossible(effect: Effect, items: readonly PlanItem[]) {
  try {
    return transaction(() => bringBack(effect, items));
  } catch (error) {
    if ((error as { errcode?: number }).errcode === MISSING_REFERENCE) return false;
    throw error;
  }
}

/** Returns the ids of the planned dishes and products that an effect is about. */
const plannedIn = ({ before = '{}', after = '{}' }: Effect) =>
  [before, after].flatMap(text =>
    Object.values(JSON.parse(text) as Rows).flatMap(rows =>
      rows.flatMap(({ planItemId }) => planItemId ?? []),
    ),
  );

/**
 * Call this before a change of the pantry. After it, `bringBack` takes back what an earlier change
 * did to the list, if this one undoes that. `remember` has to come last.
 */
export function watchList(householdId: number, items: readonly PlanItem[], stock: Stock) {
  if (count('FROM shoppingListItems WHERE householdId = ?', householdId) > MOST_COMPARED) {
    return { bringBack: () => items, remember: () => {} };
  }
  const before = listFor(householdId, items);
  let isUndone = false;
  return {
    /** Returns the items for which the list has yet to follow the pantry. */
    bringBack(now: Stock): readonly PlanItem[] {
      const undone = one<{ id: number; madeAt: string; effects: string }>(
        `SELECT * FROM stockChanges
         WHERE householdId = ? AND change = ? AND madeAt > ? ORDER BY id DESC`,
        householdId,
        changeOf(now, stock),
        longAgo(),
      );
      if (!undone) return items;
      isUndone = true;
      run('DELETE FROM stockChanges WHERE id = ?', undone.id);
      const effects: Effect[] = JSON.parse(undone.effects);
      const open = new Set(
        effects.filter(each => !bringBackIfPossible(each, items)).flatMap(plannedIn),
      );
      changed(householdId, 'list');
      return items.filter(({ id, updatedAt }) => open.has(id) || updatedAt > undone.madeAt);
    },
    remember(now: Stock) {
      const change = changeOf(stock, now);
      if (isUndone || !change) return;
      const after = listFor(householdId, items);
      const effects = [...new Set([...before.keys(), ...after.keys()])]
        .map((key): Effect => ({ key, before: before.get(key), after: after.get(key) }))
        .filter(effect => effect.before !== effect.after);
      if (effects.length === 0) return;
      const madeAt = new Date().toISOString();
      addRow('stockChanges', { householdId, madeAt, change, effects: JSON.stringify(effects) });
    },
  };
}
