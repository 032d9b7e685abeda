import { one, run } from '../database/database.ts';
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
  one<{ id: number }>(
    `SELECT rowid AS id FROM ${table} WHERE userId = ? AND ${COLUMNS[table]} = ?`,
    userId,
    id,
  );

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
    run(`INSERT INTO ${table} (userId, ${COLUMNS[table]}) VALUES (?, ?)`, userId, id);
  }
  if (isAccepted && !isWanted && known) run(`DELETE FROM ${table} WHERE rowid = ?`, known.id);
  return favoriteIn(table, userId, id) ?? null;
}
