// Copies all data, also while the server is running:
//   npm run backup -w backend -- <new folder>
import { copyFileSync, existsSync, mkdirSync, readdirSync } from 'node:fs';
import { resolve } from 'node:path';
import { settings } from '../settings.ts';
import { copyDatabase, copyNewFiles, databaseIn } from './copyData.ts';

async function backUp(source: string, target: string) {
  if (existsSync(target) && readdirSync(target).length > 0) {
    throw new Error(`${target} has files already. Please choose a new folder.`);
  }
  mkdirSync(target, { recursive: true, mode: 0o700 });
  copyNewFiles(source, target, copyFileSync);
  await copyDatabase(databaseIn(source), databaseIn(target));
  // Pictures that have arrived since
  copyNewFiles(source, target, copyFileSync);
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
