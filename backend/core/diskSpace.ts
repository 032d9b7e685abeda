import { randomBytes } from 'node:crypto';
import { existsSync, rmSync, statfsSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { settings } from './settings.ts';

export const MEGABYTE = 1024 * 1024;

export function freeBytes(folder = settings.dataDir) {
  const { bavail, bsize } = statfsSync(folder);
  return bavail * bsize;
}

/**
 * A file without contents. On a full disk, nothing else could be deleted before the server has
 * started.
 */
export const RESERVE = 'reserve';
const RESERVE_BYTES = 32 * MEGABYTE;

const reserve = () => join(settings.dataDir, RESERVE);

/** Call this before the database is opened, which has to write at each start. */
export function releaseReserve() {
  if (!existsSync(reserve()) || freeBytes() > RESERVE_BYTES) return;
  rmSync(reserve());
  console.warn('The disk is nearly full. The server has deleted its reserve to be able to start.');
}

/** Keeps some of the disk for a later start, as soon as there is enough space. */
export function keepReserve() {
  if (existsSync(reserve()) || freeBytes() < 4 * RESERVE_BYTES) return;
  // Some disks don't store zeros.
  writeFileSync(reserve(), randomBytes(RESERVE_BYTES));
}
