import { memoize } from '../../core/memoize.ts';
import { withoutClaims } from './claims.ts';
import { contentsOfProduct } from './contentsOfProduct.ts';
import { contentsInNames, foodsNamedIn } from './foodAtPhraseEnd.ts';
import { contentsInForeignWords, contentsInOtherLanguage } from './otherLanguages.ts';
import { phrasesOf } from './phrases.ts';
import { plainLabel } from './plainLabels.ts';
import { isForeign, wordsMeantBy } from './spelling.ts';
import { contentsToldBy, TELLING_ON_LABELS } from './tellingWords.ts';
import { linesOf } from './textFiles.ts';
import { wordsOf, writtenWordsOf } from './words.ts';

/** Additives and other words that only labels use. */
const LABEL_WORDS: ReadonlySet<string> = new Set(wordsOf(linesOf('labelWords.txt').join(' ')));

/** Returns whether neither a label nor a kitchen uses a word, as it is written. */
const isUnknown = memoize((written: string) =>
  wordsOf(written).some(word => isForeign(word) && !LABEL_WORDS.has(word)),
);

/** Of the words in a list that was read whole, at least this share is known. */
const LEAST_KNOWN = 0.9;
/** With fewer known words, a list is in another language. */
const LEAST_ENGLISH = 0.6;

/** What labels write in one or two letters, such as "vitamin B12", "E322", "FD&C Yellow No. 5" and "2%". */
const SHORT =
  /^(?:[a-z]?\d+[a-z]{0,2}|a|an|as|at|b|by|c|d|e|eu|fd|g|in|is|it|k|kg|lb|mg|ml|no|of|on|or|oz|ph|to|uk|us|we)$/;

/** "牛乳", "молоко", but not the letter in "β-carotene" */
const OTHER_SCRIPT = /[^\P{L}\p{Script=Latin}]{2}/u;

/** Other short words, and those with a digit in them, are what a photo has left of longer ones: "m lk". */
function shareKnown(ingredients: string) {
  const words = writtenWordsOf(ingredients).filter(word => !SHORT.test(word));
  const known = words.filter(word => /^\p{L}{3,}$/u.test(word) && !isUnknown(word));
  return words.length === 0 ? 0 : known.length / words.length;
}

const isKnownFood = memoize((written: string) => !wordsMeantBy(written).some(isForeign));

/** Joins words that a photo has split, because a letter between them couldn't be read: "hazeln ts". */
const withWholeWords = (ingredients: string) =>
  ingredients.replace(
    /(?<!\p{L})(\p{L}{2,20}) (\p{L}{2,20})(?!\p{L})/gu,
    (written, first: string, second: string) => {
      const isSplit = [first, second].every(word => word.length < 3 || isUnknown(word));
      return isSplit && isKnownFood(first + second) ? first + second : written;
    },
  );

/**
 * Returns what a package's list of ingredients names. It is complete if nearly all its words are known,
 * because allergens must be printed there by law. "See package" and "Weizenmehl, Zucker, Eier" aren't
 * read whole.
 */
export const readLabel = memoize((label: string) => {
  const ingredients = plainLabel(label);
  const known = shareKnown(ingredients);
  const text = known < LEAST_KNOWN ? withWholeWords(ingredients) : ingredients;
  const parts = phrasesOf(text).map(({ words }) => {
    const telling = withoutClaims(words);
    return {
      foods: foodsNamedIn(telling),
      told: [
        ...contentsInNames(telling),
        ...contentsToldBy(telling),
        ...contentsToldBy(telling, TELLING_ON_LABELS),
      ],
    };
  });
  return {
    contents: [
      ...parts.flatMap(({ foods, told }) => [
        ...foods.flatMap(({ contains }) => contains),
        ...told,
      ]),
      ...(known >= LEAST_ENGLISH
        ? contentsInForeignWords(ingredients)
        : contentsInOtherLanguage(ingredients)),
    ],
    isComplete:
      known >= LEAST_KNOWN &&
      !OTHER_SCRIPT.test(label) &&
      parts.some(({ foods, told }) => foods.length + told.length > 0),
  };
});

/** Returns what a product may contain by its list of ingredients, or else also by its title. */
export function contentsOfPackage(title: string, foodName: string, ingredients: string | null) {
  const { contents, isComplete } = readLabel(ingredients ?? '');
  return isComplete ? contents : [...contents, ...contentsOfProduct(title, foodName)];
}
