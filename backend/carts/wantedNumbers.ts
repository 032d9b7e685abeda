import { withPlainNumbers } from '../amounts/numbers.ts';
import { besidesClaims } from '../foods/replacements.ts';
import { UNITS } from '../products/kitchenUnits.ts';
import type { Product } from '../products/tables.ts';

/** In grams or millilitres, as labels tell sizes. */
const ON_LABELS = [UNITS.gram, UNITS.ounce, UNITS.pound, UNITS['fluid ounce']].map(
  ({ gramsOrMl }) => gramsOrMl,
);

/** A can of 400 g does for one of 15 oz, and a pound of pasta for 500 g. */
const isAbout = (one: number, other: number) => Math.abs(one - other) < 0.12 * other;

/** Finds numbers with what shows that they aren't sizes: "12 pack cola", "85% lean ground beef". */
const NUMBERS = /(\d+(?:\.\d+)?)( ?%|[ -]?(?:ct|count|packs?|pk|rolls?)\b)?/g;

/**
 * Returns whether a product has the numbers that a text contains, as its size or in its title:
 * "black beans 15" are ounces, and "ground beef 80" is a sort.
 */
export function hasWantedNumbers(text: string, product: Product) {
  const { productName, quantityInGramsOrMl } = product;
  const isSize = (number: string) =>
    ON_LABELS.some(unit => isAbout(Number(number) * unit, quantityInGramsOrMl ?? 0));
  return [
    ...besidesClaims(withPlainNumbers(text))
      .replace(/\b100 ?%/, '')
      .matchAll(NUMBERS),
  ].every(([, number, isOther]) => productName.includes(number) || (!isOther && isSize(number)));
}
