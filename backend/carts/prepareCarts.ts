import { setTimeout as wait } from 'node:timers/promises';
import { column } from '../core/database/database.ts';
import { isPlainSort } from '../foods/replacements.ts';
import { makeWordTables } from '../foods/whichFood.ts';
import { branchesNear } from '../stores/findLocations.ts';
import { placeOf } from '../stores/zipCodes.ts';
import { SOLD } from './offers.ts';

/** The first screens come first. */
const PAUSE_AFTER_START_MS = 3000;
const PAUSE_MS = 50;
const TITLES_OF_PART = 20;

/** Reads what is remembered for all carts. Later, this takes no time. */
export function* readForAllCarts() {
  // The ZIP codes
  yield placeOf('10001');
  yield branchesNear('10001');
  yield* makeWordTables();
  const titles = column<string>(`SELECT DISTINCT productName FROM products WHERE ${SOLD}`);
  for (let first = 0; first < titles.length; first += TITLES_OF_PART) {
    yield titles.slice(first, first + TITLES_OF_PART).forEach(isPlainSort);
  }
}

/** Otherwise, whoever asks for the first cart would wait for it. */
export async function prepareCarts() {
  await wait(PAUSE_AFTER_START_MS, undefined, { ref: false });
  for (const _ of readForAllCarts()) await wait(PAUSE_MS, undefined, { ref: false });
}
