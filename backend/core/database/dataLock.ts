import { accessSync, chmodSync, constants, mkdirSync, readdirSync } from 'node:fs';
import { userInfo } from 'node:os';
import { join } from 'node:path';
import { settings } from '../settings.ts';
import { noteServer, openLock } from './runningServers.ts';

/** A server that is being stopped still needs a moment. */
const BUSY_TIMEOUT_MS = 5000;

const ANOTHER_SERVER = `Another server is using the data in ${settings.dataDir}. DATA_DIR chooses another folder.`;

/** The codes of SQLite's errors for what somebody else has locked, and for a disk without space. */
const SQLITE_BUSY = 5;
const SQLITE_FULL = 13;

/** A restored backup may belong to the user who has copied it. */
function checkRights(dataDir: string) {
  for (const name of ['', ...readdirSync(dataDir)]) {
    accessSync(join(dataDir, name), constants.R_OK | constants.W_OK);
  }
}

function notOwned(dataDir: string, cause: unknown) {
  const { username } = userInfo();
  return new Error(
    `The server can’t use the data in ${dataDir}: ${(cause as Error).message}. ` +
      `The folder and all in it must belong to the user "${username}": chown -R ${username} ${dataDir}`,
    { cause },
  );
}

/**
 * Refuses to start a second server with the same data: the people of each would hear
 * nothing of the other's changes. The lock is held by the open file, so it ends with the
 * process, however that ends.
 */
export function lockData() {
  const { dataDir } = settings;
  try {
    mkdirSync(dataDir, { recursive: true });
    const lock = openLock(dataDir, BUSY_TIMEOUT_MS);
    // Without a reference, the lock would be closed as garbage.
    process.once('exit', () => lock.close());
    checkRights(dataDir);
  } catch (cause) {
    const { errcode } = cause as { errcode?: number };
    if (errcode === SQLITE_BUSY) throw new Error(ANOTHER_SERVER, { cause });
    if (errcode === SQLITE_FULL) throw new Error(`The disk with ${dataDir} is full`, { cause });
    throw notOwned(dataDir, cause);
  }
  // Nobody else who uses this machine may read the data, also if an earlier version
  // has made the folder.
  try {
    chmodSync(dataDir, 0o700);
  } catch (error) {
    console.warn(`Others on this machine may read the data: ${(error as Error).message}`);
  }
  noteServer(settings);
}
