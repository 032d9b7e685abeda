import { foodWithName } from '../foods/catalog.ts';
import { categoryOfNoFood } from '../foods/noFood.ts';
import { wantsAnySort } from '../foods/wantedSort.ts';
import { CONTAINERS } from '../products/kitchenUnits.ts';
import type { CoreIngredient } from '../products/tables.ts';
import type { ParsedLine } from '../recipes/parseLine.ts';
import { isBoughtByNumber } from './measureOfOne.ts';

// A number in a typed text is an amount, a size or a part of the name. Nobody says which.

/** "2x yogurt" */
const TIMES_IN_FRONT = /^(\d+) ?[x×] /i;
/** "Bananas x6", "black beans 15 oz x2" */
const TIMES_AT_END = /^(.+?) \(?[x×] ?(\d+)\)?$/i;
/** "Eggs 12", "limes (4)", "1% milk 2" */
const AMOUNT_AT_END = /^((?:\d+ ?%)?\D+?) [(-]* ?(\d+)\)?$/i;
/** "Eggs 2 dozen" */
const DOZENS_AT_END = /^(\D+?) \(?((?:(?:an?|\d+) )?doz(?:en)?)\)?$/i;

/** "Black beans (3 cans)", but "black beans (15 oz)" and "yogurt (2 small)" tell the size of one. */
const IN_BRACKETS =
  /^(\D+?) \((\d[\d./]* ?(?!(?:g|oz|ounces|ml|big|large|medium|small)\))[a-z]+)\)$/i;
/** "18 ct eggs", "eggs 18 count" */
const COUNT = /(?<=\d) ?(ct|count)\b\.?/i;

/** Writes an amount as recipes do: "eggs 12" becomes "12 eggs", and "2x yogurt" "2 yogurt". */
export const withAmountFirst = (text: string) =>
  text
    .replace(IN_BRACKETS, '$1 $2')
    .replace(/(?<=\d) ?dz\b/i, ' dozen')
    .replace(COUNT, '')
    // "Ground beef 2#"
    .replace(/(?<=\d) ?#(?= |$)/, ' lb')
    .replace(TIMES_AT_END, '$2 $1')
    .replace(AMOUNT_AT_END, '$2 $1')
    .replace(DOZENS_AT_END, '$2 $1')
    .replace(TIMES_IN_FRONT, '$1 ');

/** "Milk 2" are two packages, but "black beans 15" are ounces, and "flour 500" grams. */
const MOST_PACKAGES = 6;
/** "Eggs 30" fill a tray, but "tomatoes 400" are grams. */
const MOST_PIECES = 36;
/** "Toothpaste 2" are two tubes, but "paper towels 6" are the rolls of one package. */
const MOST_THINGS = 3;

/** "Yellow onions" and "yellow onion", but not "bean salad" */
const isNameOfPieces = (words: string) =>
  words.endsWith('s') || foodWithName(words)?.name.endsWith(`${words.split(' ').at(-1)}s`);

/** "Milk" and "toothpaste", but not "up" */
const isWholeName = (words: string) =>
  foodWithName(words) ? wantsAnySort(words) : categoryOfNoFood(words) !== undefined;

/** Returns whether people buy this number of a food, if nobody says that it is a number of them. */
function isUsualNumber(quantity: number, text: string, food?: CoreIngredient) {
  const isFirst = /^\d/.test(text);
  if (quantity <= (food || isFirst ? MOST_PACKAGES : MOST_THINGS)) return true;
  return isBoughtByNumber(food?.id ?? null) && (isFirst || quantity <= MOST_PIECES);
}

/** "2% milk", "3 rolls paper towels", "9 volt batteries", "3 in 1 shampoo" */
const BELONGS_TO_NUMBER = /^(%|(rolls?|volts?|ply|packs?|in) )/i;
/** "12 pack cola", "six pack of beer", but "1 pack of bacon" */
const SIZE_OF_PACK = /(?:[3-9]|\d\d|four|six|eight|ten|twelve)[ -]?(?:pack|pk)\b/i;
/** "Diapers 4", "omega 3", "baby formula stage 2" */
const HAS_A_NUMBER =
  /\b(diapers?|napp(y|ies)|pampers|huggies|luvs|pull[- ]?ups|gloves|socks|tights)\b|\b(omega|vitamin \w|size|stage|step|phase|type|number|no\.?)$/i;

/**
 * Returns whether the number in a typed text is an amount. In "12 pack cola", "ground beef 80" and
 * "13 gallon trash bags", it belongs to the name.
 */
export function isAmount(text: string, line: ParsedLine, title: string, food?: CoreIngredient) {
  const { quantity, unit, words } = line;
  if (!quantity || BELONGS_TO_NUMBER.test(title) || HAS_A_NUMBER.test(title)) return false;
  if (COUNT.test(text) && !isBoughtByNumber(food?.id ?? null)) return false;
  if (unit) return CONTAINERS.has(unit) ? !SIZE_OF_PACK.test(text) : food !== undefined;
  if (quantity <= 1 || TIMES_IN_FRONT.test(text) || TIMES_AT_END.test(text)) return true;
  // "2 2% milk" has two numbers, and only one of them can belong to the name.
  const isClear =
    AMOUNT_AT_END.test(text) || /^\d+ \d/.test(text) || isNameOfPieces(words) || isWholeName(words);
  return isClear && isUsualNumber(quantity, text, food);
}
