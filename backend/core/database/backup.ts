// Copies all data, also while the server is running:
//   npm run backup -w backend -- <new folder>
import { cpSync, existsSync, mkdirSync, readdirSync } from 'node:fs';
import { join, resolve } from 'node:path';
import { backup, DatabaseSync } from 'node:sqlite';
import { settings } from '../settings.ts';

/** The database's files are copied by SQLite, because they change together. */
const isDatabase = (name: string) => /\.sqlite(-\w+)?$/.test(name);

async function backUp(source: string, target: string) {
  if (existsSync(target) && readdirSync(target).length > 0) {
    throw new Error(`${target} has files already. Please choose a new folder.`);
  }
  mkdirSync(target, { recursive: true, mode: 0o700 });
  const copyFiles = () => {
    for (const name of readdirSync(source)) {
      if (isDatabase(name)) continue;
      cpSync(join(source, name), join(target, name), { recursive: true, force: false });
    }
  };
  // Pictures may arrive, or be removed, while the database is copied.
  copyFiles();
  const database = new DatabaseSync(join(source, 'larderix.sqlite'), { readOnly: true });
  await backup(database, join(target, 'larderix.sqlite'));
  database.close();
  copyFiles();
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
