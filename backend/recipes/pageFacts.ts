import { MOST_SECONDS } from './longestRecipe.ts';
import { fieldOf, listOf } from './pageText.ts';

// What the data of a page tell in a few words: how long a recipe takes, and for how many it is.

const MOST_SERVINGS = 1000;

/** Durations and servings take a few words. Others may be there to keep the reader busy. */
const LONGEST_FACT = 200;
const factOf = (value: unknown, ...names: string[]) =>
  (fieldOf(value, ...names) ?? '').slice(0, LONGEST_FACT);

const SECONDS: Record<string, number> = { d: 86_400, h: 3600, m: 60, s: 1 };

/**
 * Reads a duration such as "PT1H30M", and other forms that sites use: "P1H", "PT0D1H0M", "1 hour 30
 * mins", "1½ hours".
 */
export function secondsOf(value: unknown) {
  const text = factOf(value, 'maxValue', 'value', 'minValue')
    .replace(/^\d+$/, minutes => `${minutes} m`)
    .replace(/[½¼¾]/g, sign => String({ '½': '.5', '¼': '.25', '¾': '.75' }[sign]))
    .replace(/(\d) (?=\.)/g, '$1')
    // The text before the "T" may contain years and months, of which only the days are used.
    .replace(/^P.*?(?:\d+D)?T/i, date => date.match(/\d+D/i)?.[0] ?? '');
  const seconds = [...text.matchAll(/(\d+(?:\.\d+)?|\.\d+)\s*(d|h|m|s)/gi)].reduce(
    (sum, [, number, unit]) => sum + Number(number) * SECONDS[unit.toLowerCase()],
    0,
  );
  return seconds > 0 && seconds <= MOST_SECONDS ? Math.round(seconds) : null;
}

/**
 * Finds a number of pieces, such as "12 muffins". "2 cups" and "1 loaf" don't tell how many people
 * can eat.
 */
const PIECES =
  /(?<!\d)(?:[2-9]|\d{2,})(?!\d|[- ]?(?:cups?|ml|k?g|oz|ounces?|lbs?|pounds?|pints?|quarts?|l|lit(?:er|re)s?|inch(?:es)?|cm)\b|["”″])|^1$/i;

/** Returns the number of servings, which is 8 in "1 pie (8 servings)". */
export function servingsOf(value: unknown) {
  // Of "1" and "1 loaf", only the longer text tells what is meant.
  const [text = ''] = listOf(value)
    .map(entry => factOf(entry, 'value', 'name'))
    .toSorted((one, other) => other.length - one.length);
  const inPieces = text.replace(/(\d[\d.]*)(?: ?(?:-|–|to) ?\d+)? dozen/gi, (_, dozens) =>
    String(dozens * 12),
  );
  const [said] = [
    /\d+(?!\d)(?=[-–\d ]*(?:serving|portion|people|person))/i,
    /(?<=\bserves\D{0,10})\d{1,9}/i,
    PIECES,
  ].flatMap(way => inPieces.match(way) ?? []);
  const count = Number(said);
  return count > 0 && count <= MOST_SERVINGS ? count : null;
}
