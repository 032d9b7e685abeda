import { all, count, one } from '../database/database.ts';
import { columnsWithPictures } from '../database/pictureColumns.ts';

/** Whoever sends a change again gets its first answer, even if a picture in it is deleted since. */
const NOT_KEPT = ['answeredChanges.answer'];

/**
 * Returns the columns in which a test has stored pictures, although nobody has said
 * that these are kept.
 */
export function columnsThatLosePictures() {
  if (count('FROM uploads') === 0) return [];
  const texts = all<{ table: string; column: string }>(
    `SELECT tables.name AS "table", columns.name AS column
     FROM sqlite_schema AS tables JOIN pragma_table_info(tables.name) AS columns
     WHERE tables.type = 'table' AND columns.type = 'TEXT'`,
  );
  return texts
    .filter(
      ({ table, column }) =>
        ![...columnsWithPictures(), ...NOT_KEPT].includes(`${table}.${column}`) &&
        one(`SELECT 1 FROM ${table} WHERE ${column} GLOB '*/files/*'`),
    )
    .map(({ table, column }) => `${table}.${column}`);
}
