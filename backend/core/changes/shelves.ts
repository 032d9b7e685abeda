import { addRow, all, changeRow, run, transaction } from '../database/database.ts';
import { named } from '../database/sql.ts';
import type { Stored } from '../database/tables.d.ts';
import { notFound, refuse } from '../refusals/errors.ts';
import { acceptChange, acceptedFields, type ChangeTime, unchangedSince } from './changeTimes.ts';
import { sortedIds } from './editedList.ts';

const MOST_LETTERS = 40;

/** The categories of the pantry have the same columns. */
export type Shelf = Stored['recipeCollections'];

type ShelfChange = {
  name?: string | null;
  position?: number | null;
  isActive?: boolean | null;
};

type Ids = (string | null)[] | null;

const isSameName = (one: string, other: string) =>
  one.trim().toLowerCase() === other.trim().toLowerCase();

const now = () => new Date().toISOString();

type Shelves = {
  table: 'pantryCategories' | 'recipeCollections';
  /** The word for one shelf in messages to the user, such as "category". */
  called: string;
  /** The names of those that every household has. */
  defaults: string[];
};

/** Reads the shelves of a household, and keeps their order. */
function shelfOrder<Row extends Shelf>({ table, defaults }: Shelves) {
  /** A hidden shelf has no position, but it returns to the one that it had. */
  const read = (householdId: number) =>
    all<Row>(
      `SELECT * FROM ${table} WHERE householdId = ?
       ORDER BY isActive DESC, iif(isActive, position, NULL), id`,
      householdId,
    ).map(shelf => ({
      ...shelf,
      position: shelf.isActive ? shelf.position : null,
      returnsTo: shelf.position,
    }));

  /** Returns the visible shelves in their order, then the hidden ones. */
  function shelvesOf(householdId: number) {
    const known = read(householdId);
    if (known.length > 0) return known;
    transaction(() => {
      for (const [position, name] of defaults.entries()) {
        addRow(table, { householdId, name, isDefault: 1, position, updatedAt: now() });
      }
    });
    return read(householdId);
  }

  const shownIds = (householdId: number) =>
    shelvesOf(householdId)
      .filter(({ isActive }) => isActive)
      .map(({ id }) => id);

  function arrange(shown: number[]) {
    for (const [position, id] of shown.entries()) {
      run`
        UPDATE ${named(table)} SET position = ${position}, updatedAt = ${now()} WHERE id = ${id}
        AND position IS NOT ${position}`;
    }
  }

  /** Moves a shelf to a position, and shifts the others. */
  function place(householdId: number, id: number, position?: number | null) {
    const others = shownIds(householdId).filter(other => other !== id);
    arrange(others.toSpliced(Math.max(position ?? 0, 0), 0, id));
  }

  return { shelvesOf, shownIds, arrange, place };
}

/**
 * Manages what a household sorts its things into: categories of the pantry, or collections of
 * recipes, with names and an order of its own.
 */
export function shelvesIn<Row extends Shelf>(kind: Shelves) {
  const { table, called } = kind;
  const { shelvesOf, shownIds, arrange, place } = shelfOrder<Row>(kind);

  const shelfOf = (householdId: number, id: unknown) =>
    shelvesOf(householdId).find(shelf => shelf.id === Number(id)) ??
    notFound(called[0].toUpperCase() + called.slice(1));

  function checkedName(householdId: number, text: string, itself?: number) {
    const name = text.trim();
    if (!name || name.length > MOST_LETTERS)
      refuse(`A name must have 1 to ${MOST_LETTERS} letters`);
    const taken = shelvesOf(householdId).some(
      shelf => shelf.id !== itself && isSameName(shelf.name, name),
    );
    return taken ? refuse(`There is already a ${called} "${name}"`) : name;
  }

  return {
    shelvesOf,
    shelfOf,

    /**
     * Adds a shelf. Two members who add the same one while one of them is offline share it: `seen`
     * is when that device last heard of changes. A hidden one of this name is shown again.
     */
    add(householdId: number, { name, position, isActive }: ShelfChange, seen?: ChangeTime) {
      const known = shelvesOf(householdId).find(shelf => isSameName(shelf.name, name ?? ''));
      if (known && !known.isDefault && seen && known.updatedAt > seen.at) return known;
      const isShownAgain = known && !known.isActive && isActive !== false;
      if (isShownAgain) changeRow(table, known.id, { isActive: true, updatedAt: now() });
      const id = isShownAgain
        ? known.id
        : addRow(table, {
            householdId,
            name: checkedName(householdId, name ?? ''),
            isActive: isActive ?? true,
            updatedAt: now(),
          });
      if (isActive !== false) place(householdId, id, position);
      return shelfOf(householdId, id);
    },

    /**
     * Returns the household's ids for shelves of another one: each name has a single shelf. New ones
     * come first, in their order.
     */
    addFrom(householdId: number, others: Row[]) {
      const known = shelvesOf(householdId);
      const ids = others.map(
        ({ name, isActive }) =>
          known.find(shelf => isSameName(shelf.name, name))?.id ??
          addRow(table, { householdId, name, isActive, updatedAt: now() }),
      );
      arrange(shownIds(householdId));
      return ids;
    },

    /** What somebody has decided later on another device stays. */
    edit(householdId: number, shelfId: string, given: ShelfChange, changeTime: ChangeTime) {
      const { id, isDefault, name, returnsTo, ...known } = shelfOf(householdId, shelfId);
      const change = acceptedFields(table, id, given, changeTime);
      const isActive = change.isActive ?? Boolean(known.isActive);
      changeRow(table, id, {
        // The application recognises the default ones by their names, so they can't be renamed.
        name: !isDefault && change.name ? checkedName(householdId, change.name, id) : name,
        isActive,
        updatedAt: now(),
      });
      if (isActive) place(householdId, id, change.position ?? returnsTo);
      else arrange(shownIds(householdId));
    },

    /** `filled` names the field that changes when something is put there, if that would be lost. */
    remove(
      householdId: number,
      shelfId: string,
      changeTime: ChangeTime,
      filled?: { field: string; seen: ChangeTime },
    ) {
      const { id, isDefault, name } = shelfOf(householdId, shelfId);
      if (isDefault) refuse(`This ${called} can’t be deleted, but you can hide it`);
      const isAsSeen =
        unchangedSince(table, [id], changeTime).length > 0 &&
        (!filled || unchangedSince(table, [id], filled.seen, filled.field).length > 0);
      if (!isAsSeen) {
        refuse(`Somebody has changed the ${called} "${name}" meanwhile, so it was kept`);
      }
      run(`DELETE FROM ${table} WHERE id = ?`, id);
      arrange(shownIds(householdId));
    },

    /**
     * Sorts the visible shelves. `shown` is their order before. Those that somebody has moved later
     * stay there.
     */
    order(householdId: number, order: { ordered?: Ids; shown?: Ids }, changeTime: ChangeTime) {
      const isAccepted = (id: number) =>
        acceptChange(table, [id], 'position', changeTime).length > 0;
      arrange(sortedIds(shownIds(householdId), order, isAccepted));
    },
  };
}
