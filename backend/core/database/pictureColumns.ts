const kept: string[] = [];
const selects: string[] = [];
const selectsOfRead: string[] = [];

/**
 * Say beside a table's definition which of its columns hold pictures that people have sent. All
 * others are deleted after some days.
 */
export function keepPicturesIn(table: string, ...columns: string[]) {
  for (const column of columns) {
    kept.push(`${table}.${column}`);
    selects.push(`SELECT ${column} FROM ${table} WHERE ${column} NOT NULL`);
  }
}

/** The same for a column with a list of pictures, in JSON, that wait to be read. */
export function keepPicturesListedIn(table: string, column: string) {
  kept.push(`${table}.${column}`);
  selectsOfRead.push(`SELECT value FROM ${table}, json_each(${column})`);
}

/** Selects the pictures that something shows. */
export const picturesShown = () => selects.join(' UNION ALL ');

/** Selects these, and those that wait to be read. */
export const picturesInUse = () => [...selects, ...selectsOfRead].join(' UNION ALL ');

export const columnsWithPictures = (): readonly string[] => kept;
