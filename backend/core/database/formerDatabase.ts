// Lets an update be taken back. While the server is stopped, `update.sh` has the database copied
// before a new version changes it, or exchanged for that copy:
//   npm run former -w backend -- keep | return
// Before that, `loss` says what returning would cost.
import { existsSync, linkSync, renameSync, rmSync, statSync } from 'node:fs';
import { join } from 'node:path';
import { DatabaseSync } from 'node:sqlite';
import { DAY_MS } from '../dates/durations.ts';
import { freeBytes } from '../diskSpace.ts';
import { settings } from '../settings.ts';
import { copyDatabase, databaseIn } from './copyData.ts';
import { openLock, serverToUpdate } from './runningServers.ts';

const STOPPING_MS = 5000;

/** What people delete shouldn't stay in a copy for ever. */
const DAYS_KEPT = 14;

const filesIn = (dataDir: string) => ({
  present: databaseIn(dataDir),
  former: join(dataDir, 'former.sqlite'),
  unfinished: join(dataDir, 'unfinished.sqlite'),
});

/**
 * Returns a text that changes with the tables, and with the steps that have changed their contents.
 */
function formOf(file: string) {
  const database = new DatabaseSync(file);
  const parts = database.prepare('SELECT name, sql FROM sqlite_schema ORDER BY name').all();
  const steps = database.prepare('SELECT name FROM databaseSteps ORDER BY name').all();
  database.close();
  return JSON.stringify([parts, steps]);
}

/** Copies the database as the present version has left it. */
async function keep(dataDir: string) {
  const { present, former, unfinished } = filesIn(dataDir);
  if (!existsSync(present)) return;
  for (const file of [former, unfinished]) rmSync(file, { force: true });
  if (freeBytes(dataDir) < 2 * statSync(present).size) {
    console.warn(
      'The disk has too little space for a copy of the data, so this update can’t be taken back.',
    );
    return;
  }
  await copyDatabase(present, unfinished);
  renameSync(unfinished, former);
}

/**
 * Returns since when changes are lost if the former version comes back, or nothing if it can
 * read the present data.
 */
function lostSince(dataDir: string) {
  const { present, former } = filesIn(dataDir);
  if (!existsSync(former))
    throw new Error(
      'There is no copy of the data from before the last update. Only a backup can be restored.',
    );
  return formOf(present) === formOf(former) ? undefined : statSync(former).mtime;
}

/** Exchanges the database for the copy, unless the former version can read the present one. */
function returnToFormer(dataDir: string) {
  const { present, former, unfinished } = filesIn(dataDir);
  if (!lostSince(dataDir)) return;
  // Closing it writes everything into the main file.
  const database = new DatabaseSync(present);
  database.exec('PRAGMA wal_checkpoint(TRUNCATE)');
  database.close();
  // At each moment, there is a whole database.
  rmSync(unfinished, { force: true });
  linkSync(present, unfinished);
  renameSync(former, present);
  renameSync(unfinished, former);
}

export function forgetFormerDatabase() {
  const { former } = filesIn(settings.dataDir);
  const keptSince = statSync(former, { throwIfNoEntry: false })?.mtimeMs ?? Date.now();
  if (keptSince < Date.now() - DAYS_KEPT * DAY_MS) rmSync(former);
}

function tellLoss(dataDir: string) {
  const since = lostSince(dataDir);
  console.log(
    since
      ? `The former version can’t read the present data. It gets those of ${since.toLocaleString()}: what people have stored since then will be missing.`
      : 'The former version can read the present data. Nothing will be missing.',
  );
}

const COMMANDS: Record<string, ((dataDir: string) => void | Promise<void>) | undefined> = {
  keep,
  return: returnToFormer,
};

if (import.meta.main) {
  const command = COMMANDS[process.argv[2] ?? ''];
  try {
    if (!command) tellLoss(serverToUpdate(settings.dataDir).dataDir);
    else if (existsSync(settings.dataDir)) {
      const lock = openLock(settings.dataDir, STOPPING_MS);
      await command(settings.dataDir);
      lock.close();
    }
  } catch (error) {
    console.error((error as Error).message);
    process.exitCode = 1;
  }
}
