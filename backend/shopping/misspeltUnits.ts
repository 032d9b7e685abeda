import { isHarmlessInFront, soundsLikeOneOf, WORDS_OF_FOODS, wordsOf } from '../foods/whichFood.ts';
import { UNITS } from '../products/kitchenUnits.ts';

/** What people count and measure in a shop. */
const SPELLINGS = [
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

/** Finds the word behind a number, and the first one: "milk 2 gallns", "a dozn eggs". */
const MAY_BE_UNIT = /(?<=^|\d ?|\b(?:an?|one|two|three|four|five|six|half) )[a-z]{4,}\b/gi;

const isOfFood = (word: string) =>
  isHarmlessInFront(word) || wordsOf(word).some(one => WORDS_OF_FOODS.has(one));

/** Returns a typed text with its units well spelled. "2 leaf lettuces" aren't two loaves. */
export const withUnitsSpelled = (text: string) =>
  text.replace(MAY_BE_UNIT, word =>
    isOfFood(word.toLowerCase()) ? word : (soundsLikeOneOf(word.toLowerCase(), SPELLINGS) ?? word),
  );
