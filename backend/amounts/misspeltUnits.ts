import { isHarmlessInFront, soundsLikeOneOf, WORDS_OF_FOODS, wordsOf } from '../foods/whichFood.ts';
import { UNITS, unitNamed } from '../products/kitchenUnits.ts';

/** What people count and measure in a shop. */
export const UNITS_OF_SHOPS = [
  'dozen',
  'packs',
  'packets',
  'litres',
  ...(
    [
      ...(['gallon', 'pound', 'ounce', 'liter', 'pint', 'quart', 'gram'] as const),
      ...(['can', 'package', 'jar', 'bottle', 'bag', 'box', 'carton', 'loaf'] as const),
      ...(['stick', 'bunch', 'head'] as const),
    ] as const
  ).flatMap(unit => [unit, UNITS[unit].plural]),
];

export const UNITS_OF_KITCHENS = (
  ['tablespoon', 'teaspoon', 'cup', 'pound', 'ounce', 'gram', 'package', 'clove', 'pinch'] as const
).flatMap(unit => [unit, UNITS[unit].plural]);

/** Finds the word behind a number, and the first one: "milk 2 gallns", "a dozn eggs". */
const MAY_BE_UNIT = /(?<=^|\d ?|\b(?:an?|one|two|three|four|five|six|half) )[a-z]{4,}\b/gi;

const isOfFood = (word: string) =>
  isHarmlessInFront(word) || wordsOf(word).some(one => WORDS_OF_FOODS.has(one));

/** Returns a typed text with these units well spelled. "2 leaf lettuces" aren't two loaves. */
export const withUnitsSpelled = (text: string, units: readonly string[]) =>
  text.replace(MAY_BE_UNIT, word =>
    unitNamed(word) || isOfFood(word.toLowerCase())
      ? word
      : (soundsLikeOneOf(word.toLowerCase(), units) ?? word),
  );
