import { mean, median } from '../letters/statistics.ts';
import type { Word } from '../letters/words.ts';
import type { Line } from './printedLines.ts';

// Most lines are read rightly. People are asked to check only those that may say something else.

/** What was read with less confidence, in percent, is often something else. */
const SURE_FIGURE = 70;
const SURE_LINE = 85;
/** An amount stands in the first words of a line. */
const WORDS_OF_AMOUNT = 3;

const confidenceOf = ({ confidence = 100 }: Word) => confidence;

const wordsOf = (lines: Line[]) => lines.flatMap(({ words }) => words);

/**
 * Half of the words on a printed page are read with 94 % or more, and of handwriting
 * with less than 84 %.
 */
export const isHandwritten = (page: Line[]) => median(wordsOf(page).map(confidenceOf)) < 90;

export function isHardToRead(lines: Line[]) {
  const words = wordsOf(lines);
  const isFigureUnsure = words
    .slice(0, WORDS_OF_AMOUNT)
    .some(word => /\d/.test(word.text) && confidenceOf(word) < SURE_FIGURE);
  return isFigureUnsure || mean(words.map(confidenceOf)) < SURE_LINE;
}

/** "cup sugar", "s cup sugar", "envelope soup mix", "large onion, chopped" */
const LOST =
  /^(\D{1,2} )?(cups?|teaspoons?|tablespoons?|tbsp|tsp|pounds?|lbs?|ounces?|oz|k?g|ml|envelopes?|packages?|pkgs?|(large|medium|small) \p{L}+,?( \p{L}+)?$)(?!\p{L})/iu;

/**
 * "1 cups sugar" was "1 1/2 cups sugar", "14 cup" and "7 cup" were "1/4 cup" and "1 cup", "1y/2 cup"
 * was "1/2 cup", and "314 4 teaspoon" was "3/4 teaspoon".
 */
const MISREAD =
  /^(1 (cups|teaspoons|tablespoons|pounds|ounces)|(1\d|[2-9]) (cup|teaspoon|tablespoon|pound)|\d{3} \d+ (cup|teaspoon|tablespoon)s?)\b|^\d\p{L}/iu;
/** "100g", "2x" */
const FIGURE_WITH_UNIT = /^\d+(g|kg|mg|m?l|[cd]l|cm|oz|lbs?|x|tbsp|tsp|cups?|c|t|\p{L}{3,})\b/iu;

/**
 * Eighths are nearly always of a teaspoon or a cup, and thirds of a cup, not of a spoon. "2/3 peaches"
 * were 8 peaches.
 */
const RARE_FRACTION =
  /^(\d )?([57]\/8\b|[13]\/8 (?!t|c|inch)|\d\/3 t(ea|able|b?sp))|^\d [13]\/8|^\d\/\d (?!(cups|pounds|lbs|ounces|sticks|teaspoons)\b)\p{L}{3,}[^s\P{L}]s\b/iu;

/** Returns whether the amount of an ingredient is missing, or written as nobody writes it. */
export const isAmountOdd = (text: string) =>
  LOST.test(text) ||
  RARE_FRACTION.test(text) ||
  (MISREAD.test(text) && !FIGURE_WITH_UNIT.test(text));
