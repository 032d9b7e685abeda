// Copies all data, also while the server is running:
//   npm run backup -w backend -- <new folder>
import { copyFileSync, existsSync, globSync, mkdirSync, readdirSync } from 'node:fs';
import { dirname, join, relative, resolve } from 'node:path';
import { backup, DatabaseSync } from 'node:sqlite';
import { RESERVE } from '../diskSpace.ts';
import { settings } from '../settings.ts';

/**
 * The database's files are copied by SQLite, because they change together. Files that still arrive end
 * in ".part".
 */
const isLeftOut = (name: string) => name === RESERVE || /\.(sqlite(-\w+)?|part)$/.test(name);

/** Files are never changed once they are complete, but others come and go while the server runs. */
function copyNewFiles(source: string, target: string) {
  for (const entry of globSync('**', { cwd: source, withFileTypes: true })) {
    if (!entry.isFile() || isLeftOut(entry.name)) continue;
    const file = join(entry.parentPath, entry.name);
    const copy = join(target, relative(source, file));
    if (existsSync(copy)) continue;
    mkdirSync(dirname(copy), { recursive: true });
    try {
      copyFileSync(file, copy);
    } catch (error) {
      if ((error as NodeJS.ErrnoException).code !== 'ENOENT') throw error;
    }
  }
}

/** The first start with the copy then skips the numbers that are given out from now on. */
function markCopy(file: string, copiedAt: number) {
  const copy = new DatabaseSync(file);
  copy.exec(`PRAGMA user_version = ${Math.floor(copiedAt / 1000)}`);
  copy.close();
}

async function backUp(source: string, target: string) {
  if (existsSync(target) && readdirSync(target).length > 0) {
    throw new Error(`${target} has files already. Please choose a new folder.`);
  }
  mkdirSync(target, { recursive: true, mode: 0o700 });
  copyNewFiles(source, target);
  const copiedAt = Date.now();
  const database = new DatabaseSync(join(source, 'larderix.sqlite'), { readOnly: true });
  await backup(database, join(target, 'larderix.sqlite'));
  database.close();
  markCopy(join(target, 'larderix.sqlite'), copiedAt);
  // Pictures that have arrived since
  copyNewFiles(source, target);
}

if (import.meta.main) {
  const [target] = process.argv.slice(2);
  try {
    if (!target) throw new Error('Please name a new folder for the copy');
    const folder = resolve(process.env.INIT_CWD ?? '.', target);
    await backUp(settings.dataDir, folder);
    console.log(`  Everything is in ${folder}`);
    console.log(
      `  To restore it, stop the server and put this folder in place of ${settings.dataDir}\n`,
    );
  } catch (error) {
    console.error((error as Error).message);
    process.exitCode = 1;
  }
}
