import { isKnownOnReceipts } from './receipts.ts';
import { foodOfNote } from './typedTexts.ts';

/** Each one needs a table more than those before it. */
const NOTES = ['sugar', 'oat milk', 'brocolli', 'caster sug'];

/**
 * Makes the tables of words that people write, misspell and shorten, one with each step. Otherwise,
 * the first text that needs them would keep others waiting. Later, the steps take no time.
 */
export function* makeWordTables() {
  yield isKnownOnReceipts(NOTES[0]);
  for (const note of NOTES) yield foodOfNote(note);
}
