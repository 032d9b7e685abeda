import { memoize } from '../../core/memoize.ts';
import { isForeign, wordsMeantBy } from './spelling.ts';
import { linesOf } from './textFiles.ts';
import { wordsOf, writtenWordsOf } from './words.ts';

// Tells how well a list of ingredients was read, which often comes from a photo.

/** Additives and other words that only labels use. */
const LABEL_WORDS: ReadonlySet<string> = new Set(wordsOf(linesOf('labelWords.txt').join(' ')));

/** Returns whether neither a label nor a kitchen uses a word, as it is written. */
const isUnknown = memoize((written: string) =>
  wordsOf(written).some(word => isForeign(word) && !LABEL_WORDS.has(word)),
);

/**
 * What labels write in one or two letters, such as "vitamin B12", "E322", "FD&C Yellow No. 5" and
 * "2%".
 */
const SHORT =
  /^(?:[a-z]?\d+[a-z]{0,2}|a|an|as|at|b|by|c|d|e|eu|fd|g|in|is|it|k|kg|lb|mg|ml|no|of|on|or|oz|ph|to|uk|us|we)$/;

/**
 * Returns which share of the words is known. Other short words, and those with a digit in them, are
 * what a photo has left of longer ones: "m lk".
 */
export function shareKnown(ingredients: string) {
  const words = writtenWordsOf(ingredients).filter(word => !SHORT.test(word));
  const known = words.filter(word => /^\p{L}{3,}$/u.test(word) && !isUnknown(word));
  return words.length === 0 ? 0 : known.length / words.length;
}

const isKnownFood = memoize((written: string) => !wordsMeantBy(written).some(isForeign));

/**
 * Joins words that a photo has split, because a letter between them couldn't be read: "hazeln ts".
 */
export const withWholeWords = (ingredients: string) =>
  ingredients.replace(
    /(?<!\p{L})(\p{L}{2,20}) (\p{L}{2,20})(?!\p{L})/gu,
    (written, first: string, second: string) => {
      const isSplit = [first, second].every(word => word.length < 3 || isUnknown(word));
      return isSplit && isKnownFood(first + second) ? first + second : written;
    },
  );
