import { NUMBER, numberOf, withPlainNumbers } from '../amounts/numbers.ts';
import { memoize } from '../core/memoize.ts';
import type { RecipeIngredient } from './tables.ts';

/** Finds an amount that leaves the cook a choice. In "3 carrots, cut in 2 or 3", it comes too late. */
const RANGE = new RegExp(`^\\D*(${NUMBER})(?: ?[-–—] ?| to | or )(${NUMBER})`, 'i');

const rangeIn = memoize((line: string): readonly number[] => {
  const [, least, most] = withPlainNumbers(line).match(RANGE) ?? [];
  return least ? [numberOf(least), numberOf(most)] : [];
});

/**
 * Returns the part of a line's amount that is enough, such as a half for "1 to 2 tablespoons", or
 * null if it has only one amount. The larger one is stored, so that people buy enough.
 */
export function smallestShare({ rawIngredientString, quantity }: RecipeIngredient) {
  const [least, most] = rangeIn(rawIngredientString);
  return most === quantity && least < most ? least / most : null;
}
