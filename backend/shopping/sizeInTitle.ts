import { sizeIn } from '../photos/labels/sizeIn.ts';
import { LARGEST_SIZE } from '../products/productDetails.ts';

/** "12 fl oz cans, 12 pack" */
const NUMBER_IN_PACK = /\b(?:pack of (\d{1,2})|(\d{1,2})[ -]?(?:pack|pk))\b/i;
const SIZES_IN_WORDS: [RegExp, string][] = [
  [/\bhalf[ -]gallon\b/i, '64 fl oz'],
  [/\bgallon\b/i, '128 fl oz'],
  [/\bquart\b/i, '32 fl oz'],
  [/\bpint\b/i, '16 fl oz'],
];
const GRAMS_OF_NUTRIENT = /\b[\d.]+ ?g (of )?(carb|fat|fiber|protein|sugar)/gi;

/** Returns the size of a package as its title tells it, so that carts can replace it by as much. */
export function sizeInTitle(title: string) {
  const inFigures = SIZES_IN_WORDS.reduce((text, size) => text.replace(...size), title);
  const { weight, unit } = sizeIn(inFigures.replace(GRAMS_OF_NUTRIENT, ''));
  const [, ...numbers] = title.match(NUMBER_IN_PACK) ?? [];
  const size = (weight ?? 0) * Number(numbers.find(Boolean) ?? 1);
  return size > 0 && size <= LARGEST_SIZE ? { weight: size, unit } : {};
}
