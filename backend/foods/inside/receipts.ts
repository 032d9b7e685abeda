import { memoize } from '../../core/memoize.ts';
import { brandIn } from './brands.ts';
import { WORDS_OF_FOODS, WORDS_OF_NAMES } from './catalog.ts';
import { meaningsOf, vocabulary } from './receiptWords.ts';
import { fullFormsOf } from './shortForms.ts';
import { isEveryday } from './spelling.ts';
import { wordsOf } from './words.ts';

// Writes out the texts on receipts: "GRND TRKY" is ground turkey. `receiptWords.ts` knows what each
// word can stand for. The words next to it decide.

/**
 * Recognises texts from receipts, because most are printed in capitals. Titles can be, too, but
 * receipts have no room for commas.
 */
export const isPrinted = (text: string) => text === text.toUpperCase() && !text.includes(', ');

/** "Grnd" and "yog", but not "oz", "BBQ" and the maker "Cheer" */
const isShortened = (word: string) =>
  word.length > 2 &&
  (!/[aeiouy]/i.test(word) || (word.length < 5 && fullFormsOf(word.toLowerCase()).length > 0)) &&
  !vocabulary().known.has(wordsOf(word)[0]);

/** Returns whether a text comes from a receipt. Some print "Chkn Brst Bnls". */
export const isFromReceipt = (text: string) =>
  isPrinted(text) || (!text.includes(', ') && (text.match(/[a-z]+/gi) ?? []).some(isShortened));

/** Returns whether a word belongs to the name of anything that shops sell, or is short for one. */
export const isKnownOnReceipts = (printed: string) =>
  vocabulary().known.has(wordsOf(printed)[0]) || fullFormsOf(printed.toLowerCase()).length > 0;

/** Returns the first meaning that stands in the name of a food with one of the words next to it. */
function meantBetween(before: string, meanings: readonly string[], next: readonly string[] = []) {
  const [last] = wordsOf(before).slice(-1);
  const { neighbours } = vocabulary();
  return meanings.find(
    full =>
      neighbours.has(`${last} ${full}`) ||
      next.some(word => neighbours.has(`${full} ${wordsOf(word)[0]}`)),
  );
}

/** Leaves out sizes such as "12PK", but not "V8" and "7UP". */
const PRINTED_WORD = /(?<!\w)([a-z]+|[av]\d|7up)(?!\w)/g;

/** Returns the words of a text, and whether each one belongs to a brand's name. */
function printedWords(text: string) {
  const { rest } = brandIn(text);
  return [...text.matchAll(PRINTED_WORD)].map(({ 0: word, index }) => ({
    word,
    isBrand: rest[index] === ' ' && fullFormsOf(word).length === 0,
  }));
}

/**
 * Returns the food whose name a British till has shortened to its first letter and its end:
 * "S/BERRIES" are strawberries.
 */
function foodWithEnds(printed: string) {
  const [, first, end = ''] = printed.match(/^([a-z])\/([a-z]{3,})$/) ?? [];
  const [ending] = wordsOf(end);
  const [best, next] = [...WORDS_OF_FOODS]
    .filter(word => ending && word[0] === first && word.length > ending.length + 1)
    .filter(word => word.endsWith(ending))
    .map(word => ({ word, times: WORDS_OF_NAMES.get(word) ?? 0 }))
    .toSorted((a, b) => b.times - a.times);
  return best && best.times > 2 * (next?.times ?? 0) ? best.word : undefined;
}

/**
 * Returns the full words of a text. What stands beside no word that it belongs to is decided last.
 */
function inFull(text: string, otherwise: (word: string, likely?: string) => string) {
  const printed = printedWords(
    text
      .toLowerCase()
      // "HBO W/ALMNDS" isn't only almonds.
      .replace(/\bw\/(?!w\b) ?/g, 'with ')
      .replace(/\S+[&/]\S+/g, word => fullFormsOf(word)[0] ?? foodWithEnds(word) ?? word)
      // "GRD" is ground otherwise.
      .replace(/\bgrd? (?=aa?\b)/g, 'grade ')
      .replaceAll('&', ' and '),
  );
  const written = printed.map(({ word }) => word);
  // "Hy-Vee" isn't short for anything.
  const meanings = printed.map(({ word, isBrand }) =>
    isBrand ? { likely: word, possible: [word] } : meaningsOf(word),
  );
  const words: string[] = [];
  for (const [place, word] of written.entries()) {
    const meant =
      meantBetween(words.at(-1) ?? '', meanings[place].possible, meanings[place + 1]?.possible) ??
      otherwise(word, meanings[place].likely);
    if (meant) words.push(meant);
  }
  return words.join(' ');
}

/**
 * Returns the full words of a text on a receipt, without marks of the maker or the till such as
 * "KF".
 */
export const writtenOut = memoize((printed: string) => inFull(printed, (_, likely = '') => likely));

/** "mushrms" */
const lacksVowels = (word: string) =>
  word.length > 4 && !/[aeiou].*[aeiou]/.test(word) && !wordsOf(word).some(isEveryday);

/**
 * Completes the words in a note that lack their vowels, or belong to the next one: "caster sug",
 * but not "dinner tues".
 */
export const completed = (note: string) =>
  inFull(note, (word, likely = word) => (lacksVowels(word) ? likely : word));
