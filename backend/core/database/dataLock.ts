import { chmodSync, mkdirSync } from 'node:fs';
import { settings } from '../settings.ts';
import { noteServer, openLock } from './runningServers.ts';

/** A server that is being stopped still needs a moment. */
const BUSY_TIMEOUT_MS = 5000;

const ANOTHER_SERVER = `Another server is using the data in ${settings.dataDir}. DATA_DIR chooses another folder.`;

/**
 * Refuses to start a second server with the same data: the people of each would hear nothing of the
 * other's changes. The lock is held by the open file, so it ends with the process, however that ends.
 */
export function lockData() {
  const { dataDir } = settings;
  // Nobody else who uses this machine may read the data, also if an earlier version has made the folder.
  mkdirSync(dataDir, { recursive: true });
  try {
    chmodSync(dataDir, 0o700);
  } catch (error) {
    console.warn(`Others on this machine may read the data: ${(error as Error).message}`);
  }
  try {
    const lock = openLock(dataDir, BUSY_TIMEOUT_MS);
    // Without a reference, the lock would be closed as garbage.
    process.once('exit', () => lock.close());
  } catch (cause) {
    throw new Error(ANOTHER_SERVER, { cause });
  }
  noteServer(dataDir);
}
