import { one, run } from '../database/database.ts';
import { named } from '../database/sql.ts';
import { acceptChange, type ChangeTime } from './changeTimes.ts';

/** What users can mark as favorites: the tables, with the column that names the marked thing. */
const COLUMNS = { favoritePlans: 'planId', favoriteProducts: 'productId' } as const;
type Table = keyof typeof COLUMNS;

type Change = {
  /** Without it, the mark is set or removed, whichever changes it. */
  isFavorite?: boolean | null;
  changeTime: ChangeTime;
};

const favoriteIn = (table: Table, userId: number, id: number) =>
  one<{ id: number }>`
    SELECT rowid AS id FROM ${named(table)}
    WHERE userId = ${userId} AND ${named(COLUMNS[table])} = ${id}`;

/**
 * Marks something as a user's favorite, or removes the mark. Returns the mark that is stored now.
 */
export function changeFavorite(
  table: Table,
  userId: number,
  id: number,
  { isFavorite, changeTime }: Change,
) {
  const known = favoriteIn(table, userId, id);
  const isWanted = isFavorite ?? !known;
  const isAccepted = acceptChange(table, [id], `of user ${userId}`, changeTime).length > 0;
  if (isAccepted && isWanted && !known) {
    run`
      INSERT INTO ${named(table)} (userId, ${named(COLUMNS[table])}) VALUES (${userId}, ${id})`;
  }
  if (isAccepted && !isWanted && known) run`DELETE FROM ${named(table)} WHERE rowid = ${known.id}`;
  return favoriteIn(table, userId, id) ?? null;
}
