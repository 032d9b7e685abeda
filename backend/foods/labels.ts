import { memoize } from '../core/memoize.ts';
import { withoutClaims } from './claims.ts';
import { contentsOfProduct } from './contents.ts';
import { foodsNamedIn } from './foodAtPhraseEnd.ts';
import { phrasesOf } from './phrases.ts';
import { toldBy } from './tellingWords.ts';
import { plainText } from './words.ts';

/** Of a list of ingredients that can be read, at least this share is known: the others are additives. */
const LEAST_KNOWN = 0.25;

/** Sugar, water or flour: lists in other languages nearly always contain one of them. */
const IN_OTHER_LANGUAGE =
  /\b(sucre|azucar|acucar|zucker|zucchero|suiker|socker|sukker|eau|agua|acqua|wasser|vatten|vand|farine|harina|\w*mehl|\w*bloem|\w*mjol)\b/;

/**
 * Returns what a package's list of ingredients names. It is complete if it can be read, because
 * allergens must be printed there by law. "See package" and "Weizenmehl, Zucker, Eier" can't be read.
 */
export const readLabel = memoize((ingredients: string) => {
  const parts = phrasesOf(ingredients).map(({ words }) => {
    const telling = withoutClaims(words);
    return { foods: foodsNamedIn(telling), told: toldBy(telling) };
  });
  const known = parts.filter(({ foods, told }) => foods.length > 0 || told.length > 0);
  return {
    contents: parts.flatMap(({ foods, told }) => [
      ...foods.flatMap(({ contains }) => contains),
      ...told,
    ]),
    isComplete:
      known.length > 0 &&
      known.length >= LEAST_KNOWN * parts.length &&
      !IN_OTHER_LANGUAGE.test(plainText(ingredients)),
  };
});

/** Returns what a product may contain by its list of ingredients, or else also by its title. */
export function contentsOfPackage(title: string, foodName: string, ingredients: string | null) {
  const { contents, isComplete } = readLabel(ingredients ?? '');
  return isComplete ? contents : [...contents, ...contentsOfProduct(title, foodName)];
}
