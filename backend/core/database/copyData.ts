import { existsSync, globSync, mkdirSync } from 'node:fs';
import { dirname, join, relative } from 'node:path';
import { backup, DatabaseSync } from 'node:sqlite';
import { RESERVE } from '../diskSpace.ts';

export const databaseIn = (dataDir: string) => join(dataDir, 'larderix.sqlite');

/** Where an update tries the new version on a copy of the data. */
export const TRIAL = 'trial';

/**
 * The database's files are copied by SQLite, because they change together. Files that still
 * arrive end in ".part".
 */
const isLeftOut = (name: string) => name === RESERVE || /\.(sqlite(-\w+)?|part)$/.test(name);

/**
 * Copies all files that the target doesn't have, except for the database. Files are never
 * changed once they are complete, so `copyFile` may also link them, but they come and go
 * while the server runs.
 */
export function copyNewFiles(
  source: string,
  target: string,
  copyFile: (file: string, copy: string) => void,
) {
  for (const entry of globSync('**', { cwd: source, withFileTypes: true, exclude: [TRIAL] })) {
    if (!entry.isFile() || isLeftOut(entry.name)) continue;
    const file = join(entry.parentPath, entry.name);
    const copy = join(target, relative(source, file));
    if (existsSync(copy)) continue;
    mkdirSync(dirname(copy), { recursive: true });
    try {
      copyFile(file, copy);
    } catch (error) {
      if ((error as NodeJS.ErrnoException).code !== 'ENOENT') throw error;
    }
  }
}

/**
 * If the server writes between two parts of a copy, SQLite begins anew. So there is only one part.
 */
const PAGES_OF_PART = 2 ** 31 - 1;

/** Copies the database, also while the server is running. */
export async function copyDatabase(file: string, copy: string) {
  const copiedAt = Date.now();
  const database = new DatabaseSync(file, { readOnly: true });
  await backup(database, copy, { rate: PAGES_OF_PART });
  database.close();
  // The first start with the copy then skips the numbers that are given out from now on.
  const copied = new DatabaseSync(copy);
  copied.exec(`PRAGMA user_version = ${Math.floor(copiedAt / 1000)}`);
  copied.close();
}
