import { existsSync, mkdirSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { join, resolve } from 'node:path';
import { DatabaseSync } from 'node:sqlite';
import { fileURLToPath } from 'node:url';

// Each running server leaves a note of its data folder and its public address, so that the commands
// beside it work on the same data and print the same links. This module is loaded before the
// settings, because it decides about one of them.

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

function readNote(name: string) {
  const [dataDir = '', publicUrl] = readFileSync(join(notes, name), 'utf8').split('\n');
  return { name, dataDir, publicUrl };
}

const allNotes = () =>
  existsSync(notes)
    ? readdirSync(notes)
        .filter(name => name.endsWith('.txt'))
        .map(readNote)
    : [];

/**
 * Leaves the note of this server, which has the lock. A server that may not write here runs without
 * one.
 */
export function noteServer({ dataDir, publicUrl }: { dataDir: string; publicUrl?: string }) {
  const folder = resolve(dataDir);
  const note = join(notes, `${process.pid}.txt`);
  try {
    mkdirSync(notes, { recursive: true });
    // Those of servers that were killed
    for (const { name, dataDir } of allNotes()) if (dataDir === folder) rmSync(join(notes, name));
    writeFileSync(note, [folder, publicUrl].join('\n'));
  } catch (error) {
    console.warn(`Commands need DATA_DIR=${folder}: ${(error as Error).message}`);
    return;
  }
  process.once('exit', () => rmSync(note, { force: true }));
}

/** Returns the servers that are running, with their data folders and public addresses. */
export const runningServers = () =>
  allNotes()
    // The note of a server that was killed stays, also if somebody has deleted its data since.
    .filter(({ dataDir }) => existsSync(dataDir) && isInUse(dataDir))
    .map(({ name, ...server }) => ({ ...server, processId: Number.parseInt(name, 10) }));

/** Returns the server that an update concerns, or only its data folder if it isn't running. */
export function serverToUpdate(usualDataDir: string): { dataDir: string; processId?: number } {
  const servers = runningServers();
  const usual = { dataDir: resolve(usualDataDir) };
  return servers.find(({ dataDir }) => dataDir === usual.dataDir) ?? servers[0] ?? usual;
}
