import { existsSync, mkdirSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { join, resolve } from 'node:path';
import { DatabaseSync } from 'node:sqlite';
import { fileURLToPath } from 'node:url';

// Each running server leaves a note of its data folder and its public address, so that the commands beside it work
// on the same data and print the same links. This module is loaded before the settings, because it decides about one of them.

const notes = process.env.RUN_DIR ?? fileURLToPath(new URL('../../run/', import.meta.url));

/** The lock is held as long as the server runs, however it ends. */
export function openLock(dataDir: string, timeout: number) {
  const lock = new DatabaseSync(join(dataDir, 'lock.sqlite'), { timeout });
  try {
    lock.exec('BEGIN EXCLUSIVE');
    return lock;
  } catch (error) {
    lock.close();
    throw error;
  }
}

function isInUse(dataDir: string) {
  try {
    openLock(dataDir, 0).close();
    return false;
  } catch {
    return true;
  }
}

type RunningServer = { dataDir: string; publicUrl?: string };

/** Leaves the note of this server. A server that may not write here runs without one. */
export function noteServer({ dataDir, publicUrl }: RunningServer) {
  const note = join(notes, `${process.pid}.txt`);
  try {
    mkdirSync(notes, { recursive: true });
    writeFileSync(note, [resolve(dataDir), publicUrl].join('\n'));
  } catch (error) {
    console.warn(`Commands need DATA_DIR=${resolve(dataDir)}: ${(error as Error).message}`);
    return;
  }
  process.once('exit', () => rmSync(note, { force: true }));
}

/** Returns the data folders of the servers that are running, and their public addresses. */
export function runningServers(): Map<string, string | undefined> {
  let names: string[] = [];
  try {
    names = readdirSync(notes).filter(name => name.endsWith('.txt'));
  } catch {
    // No server has run here yet.
  }
  return new Map(
    names
      .map(name => readFileSync(join(notes, name), 'utf8').split('\n'))
      // The note of a server that was killed stays, also if somebody has deleted its data since.
      .filter(([folder = '']) => existsSync(folder) && isInUse(folder))
      .map(([folder = '', publicUrl]) => [folder, publicUrl]),
  );
}
