import { memoize } from '../../core/memoize.ts';
import { type Content, type Food, NAMES_TO_JOIN } from './catalog.ts';
import { withoutClaims } from './claims.ts';
import { contentsOfProduct } from './contentsOfProduct.ts';
import { foodsNamedIn, nameEndingAt } from './foodAtPhraseEnd.ts';
import { shareKnown, withWholeWords } from './legibleLabels.ts';
import { contentsInForeignWords, contentsInOtherLanguage } from './otherLanguages.ts';
import { phrasesOf } from './phrases.ts';
import { plainLabel } from './plainLabels.ts';
import { contentsToldBy, TELLING_ON_LABELS } from './tellingWords.ts';

/**
 * Returns what the names of foods tell of them, though not every food with another of their names
 * contains it: "chocolate-covered peanuts" are candy. Flour, rolls and cakes can be of any grain.
 */
function contentsInNames(words: readonly string[]) {
  const told: Content[] = [];
  let end = words.length;
  while (end > 0) {
    const { food, start } = nameEndingAt(words, end) ?? { start: end - 1 };
    const written = words.slice(start, end);
    const possible = ({ contains }: Food) =>
      contains.filter(content => food?.mayContain.includes(content));
    const named = [written.slice(0, -1), written.slice(-1)].flatMap(foodsNamedIn);
    // "Chicken and rice" is one name.
    const joined = written.flatMap(word => NAMES_TO_JOIN.get(word) ?? []);
    told.push(
      ...named.flatMap(possible).filter(content => content !== 'Wheat'),
      ...joined.flatMap(word => foodsNamedIn([word])).flatMap(possible),
    );
    end = start;
  }
  return told;
}

/** Of the words in a list that was read whole, at least this share is known. */
const LEAST_KNOWN = 0.9;
/** With fewer known words, a list is in another language. */
const LEAST_ENGLISH = 0.6;

/** "牛乳", "молоко", but not the letter in "β-carotene" */
const OTHER_SCRIPT = /[^\P{L}\p{Script=Latin}]{2}/u;

/**
 * Returns what a package's list of ingredients names. It is complete if nearly all its words are
 * known, because allergens must be printed there by law. "See package" and "Weizenmehl, Zucker,
 * Eier" aren't read whole.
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
