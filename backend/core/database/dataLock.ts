import { mkdirSync } from 'node:fs';
import { join } from 'node:path';
import { DatabaseSync } from 'node:sqlite';
import { settings } from '../settings.ts';

/** A server that is being stopped still needs a moment. */
const BUSY_TIMEOUT_MS = 5000;

const ANOTHER_SERVER = `Another server is using the data in ${settings.dataDir}. DATA_DIR chooses another folder.`;

/**
 * Refuses to start a second server with the same data: the people of each would hear nothing of the
 * other's changes. The lock is held by the open file, so it ends with the process, however that ends.
 */
export function lockData() {
  // Nobody else who uses this machine may read the data.
  mkdirSync(settings.dataDir, { recursive: true, mode: 0o700 });
  const lock = new DatabaseSync(join(settings.dataDir, 'lock.sqlite'), {
    timeout: BUSY_TIMEOUT_MS,
  });
  try {
    lock.exec('BEGIN EXCLUSIVE');
  } catch (cause) {
    throw new Error(ANOTHER_SERVER, { cause });
  }
  // Without a reference, the lock would be closed as garbage.
  process.once('exit', () => lock.close());
}
