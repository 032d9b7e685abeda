import { foodWithName } from '../foods/catalog.ts';
import { categoryOfNoFood } from '../foods/noFood.ts';
import { wantsAnySort } from '../foods/wantedSort.ts';
import { CONTAINERS } from '../products/kitchenUnits.ts';
import type { CoreIngredient } from '../products/tables.ts';
import type { ParsedLine } from '../recipes/parseLine.ts';
import { isBoughtByNumber } from './measureOfOne.ts';

// A number in a typed text is an amount, a size or a part of the name. Nobody says which.

/** "2x yogurt", "bananas x6" */
const TIMES = /^(\d+) ?[x×] |[ (][x×] ?\d+\)?$/i;
/** "Eggs 12", "bananas x6", "limes (4)" */
const AMOUNT_AT_END = /^(\D+?) [(x×-]* ?(\d+)\)?$/i;

/** Writes an amount as recipes do: "eggs 12" becomes "12 eggs", and "2x yogurt" "2 yogurt". */
export const withAmountFirst = (text: string) =>
  text.replace(AMOUNT_AT_END, '$2 $1').replace(/^(\d+) ?[x×] /i, '$1 ');

/** "Milk 2" are two packages, but "black beans 15" are ounces, and "flour 500" grams. */
const MOST_PACKAGES = 6;
/** "Eggs 30" fill a tray, but "tomatoes 400" are grams. */
const MOST_PIECES = 36;

/** "Yellow onions" and "yellow onion", but not "bean salad" */
const isNameOfPieces = (words: string) =>
  words.endsWith('s') || foodWithName(words)?.name.endsWith(`${words.split(' ').at(-1)}s`);

/** "Milk" and "toothpaste", but not "up" */
const isWholeName = (words: string) =>
  foodWithName(words) ? wantsAnySort(words) : categoryOfNoFood(words) !== undefined;

/** Returns whether people buy this number of a food, if nobody says that it is a number of them. */
function isUsualNumber(quantity: number, text: string, food?: CoreIngredient) {
  if (quantity <= MOST_PACKAGES) return true;
  const isFirst = /^\d/.test(text);
  return isBoughtByNumber(food?.id ?? null) && (isFirst || quantity <= MOST_PIECES);
}

/** "2% milk", "3 rolls paper towels", "9 volt batteries", "3 in 1 shampoo" */
const BELONGS_TO_NUMBER = /^(%|(rolls?|volts?|ply|packs?|in) )/i;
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
  if (unit) return CONTAINERS.has(unit) ? !/\d[ -]pack\b/i.test(text) : food !== undefined;
  if (quantity <= 1 || TIMES.test(text)) return true;
  const isClear = AMOUNT_AT_END.test(text) || isNameOfPieces(words) || isWholeName(words);
  return isClear && isUsualNumber(quantity, text, food);
}
