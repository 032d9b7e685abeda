import { foodIn } from '../../foods/whichFood.ts';
import { middleOf, type Place } from '../letters/places.ts';
import { median } from '../letters/statistics.ts';
import { beginsWithAmount, beginsWithMisreadOne, isList } from './lineMeanings.ts';
import type { Line } from './printedLines.ts';
import { roomFor } from './wrappedLines.ts';

// Finds out which lines of a list begin an ingredient, and which ones continue it.

/**
 * Returns whether a line names another food than the one above it: "black pepper" below "300 ml
 * milk", but not "milk" below "1 can coconut".
 */
function isOtherFood(line: Line, above: Line) {
  const [food, foodAbove] = [foodIn(line.text), foodIn(above.text)];
  const together = foodIn(`${above.text} ${line.text}`);
  // "Sliced green onions" below "2 cups cooked rice"
  const isNoFoodTogether =
    !together || together === food || together === foodAbove || /^\p{Lu}\p{Ll}/u.test(line.text);
  if (!food || !foodAbove || food === foodAbove) return false;
  // "1 cup grated Gruyère", "cheese"
  const areRelated =
    food.countsAs.includes(foodAbove.name) || foodAbove.countsAs.includes(food.name);
  return isNoFoodTogether && !areRelated;
}

const beginsSmall = (line: Line) => /^\p{Ll}{3}/u.test(line.text) && !beginsWithMisreadOne(line);

const CONTINUES = /^(\(|(and|or|plus|for|in|with|to|of|from|the)\b)/;
const UNFINISHED = /[,(-]$|\([^)]*$|\b(and|or|plus|for|in|into|with|to|of|from|the)$/;
/** "1 heaping", "teaspoon salt" */
const NEEDS_NOUN = /\b(heaping|level|scant|rounded|freshly|ground|ground black|extra[- ]virgin)$/i;

/**
 * Lines of one ingredient are closer to each other than this part of the distance to the next one.
 */
const CLOSE = 0.85;
const VERY_CLOSE = 0.6;

/** Returns how far ingredients that take a single line are from each other. */
const distancesIn = (column: Line[]) =>
  column.flatMap((line, place) => {
    const above = column[place - 1];
    return above && beginsWithAmount(above) && beginsWithAmount(line)
      ? middleOf(line) - middleOf(above)
      : [];
  });

const UNIT = /^(cups?|(tea|table)spoons?|tsp|tbsp|ounces?|oz|pounds?|lbs?|pinch|cloves?|cans?)\b/i;

/** Returns how far right of the amounts a place is, in letters. */
function indentIn(column: Line[], typeSize: number) {
  const left = median(column.filter(beginsWithAmount).map(line => line.left));
  return (place: Place) => (place.left - left) / typeSize;
}

/**
 * Returns whether a line is indented below one that isn't, as books print what continues it. In a
 * table, names without an amount stand below the other names.
 */
function isHanging(line: Line, above: Line, column: Line[]) {
  const indentOf = indentIn(column, line.typeSize);
  const isBelowName = above.words.some(
    word => Math.abs(indentOf(word) - indentOf(line)) < 0.5 && !UNIT.test(word.text),
  );
  return (
    Math.abs(indentOf(above)) < 1 &&
    indentOf(line) > 1 &&
    /^\p{Ll}/u.test(line.text) &&
    !beginsWithAmount(line) &&
    !isBelowName
  );
}

const FEWEST_CONTINUED = 3;
/** What continues an ingredient is at least so many letters farther right. */
const INDENTED = 0.6;

/** Returns whether all that continues an ingredient is indented. */
const areHanging = (column: Line[]) =>
  column.filter((line, place) => place > 0 && isHanging(line, column[place - 1], column)).length >=
  FEWEST_CONTINUED;

/** Returns whether the lines of one ingredient are closer to each other than different ones. */
function areContinuedClosely(column: Line[], usualDistance: number) {
  const close = column.filter((line, place) => {
    const distance = place > 0 ? middleOf(line) - middleOf(column[place - 1]) : usualDistance;
    return distance > 0 && distance < CLOSE * usualDistance && !beginsWithAmount(line);
  });
  return close.length >= FEWEST_CONTINUED;
}

/** Returns whether some ingredients surely begin with a small letter: "salt" below a short line. */
const beginInSmallLetters = (column: Line[]) =>
  column.some(
    (line, place) =>
      beginsSmall(line) &&
      (line.isMarked || (place > 0 && roomFor(line, column[place - 1], column) > 0)),
  );

/** These need no amount. Other ingredients in small letters rather continue the line above. */
const NEEDS_NO_AMOUNT = /\b(salt|pepper|spray|optional|as needed|to \p{L}+$|for \p{L}+ing)\b/u;

/**
 * Tells whether a line begins an ingredient, given the line above it and their column, or returns
 * nothing if this sign doesn't show it.
 */
type Sign = (line: Line, above: Line, column: Line[]) => boolean | undefined;

const byMissingNoun: Sign = (line, above) =>
  NEEDS_NOUN.test(above.text) && beginsSmall(line) ? false : undefined;

/** Only a line that filled its column is continued in the next one. */
const inNextColumn: Sign = (line, above, column) => {
  if (above.block === line.block) return undefined;
  const isFull = roomFor(line, above, column) <= 0 && !isOtherFood(line, above);
  const goesOn = (isFull || UNFINISHED.test(above.text)) && beginsSmall(line);
  return line.top > above.top || line.isMarked || !goesOn;
};

const byMark: Sign = (line, above) => {
  if (isList(above)) return false;
  return line.isMarked || undefined;
};

const byIndent: Sign = (line, above, column) => {
  if (isHanging(line, above, column)) return false;
  if (!areHanging(column)) return undefined;
  if (indentIn(column, line.typeSize)(line) < INDENTED) return true;
  return beginsWithAmount(line) ? undefined : false;
};

const byDistance: Sign = (line, above, column) => {
  const isContinued = UNFINISHED.test(above.text) || /^(\(|\p{Ll}{3})/u.test(line.text);
  const closest = Math.min(...distancesIn(column));
  const isClose =
    Number.isFinite(closest) &&
    middleOf(line) - middleOf(above) < (isContinued ? CLOSE : VERY_CLOSE) * closest;
  return isClose && (!beginsWithAmount(line) || beginsSmall(line)) ? false : undefined;
};

const byRoom: Sign = (line, above, column) => {
  if (roomFor(line, above, column) > 0) return true;
  if (UNFINISHED.test(above.text) || CONTINUES.test(line.text)) return false;
  return beginsWithAmount(line) || undefined;
};

/** Below a full line without an amount, what stands there decides. */
const byContents: Sign = (line, above, column) => {
  const usualDistance = median(distancesIn(column));
  if (middleOf(line) - middleOf(above) < CLOSE * usualDistance) return false;
  const isUnusual = beginsSmall(line) && !NEEDS_NO_AMOUNT.test(line.text);
  if (isUnusual && !beginInSmallLetters(column)) return false;
  if (/^\p{Lu}/u.test(line.text) && areContinuedClosely(column, usualDistance)) return true;
  const areMarked = column.filter(({ isMarked }) => isMarked).length > column.length / 2;
  return !areMarked && isOtherFood(line, above);
};

/** The surest first. */
const SIGNS = [byMissingNoun, inNextColumn, byMark, byIndent, byDistance, byRoom, byContents];

export function beginsIngredient(line: Line, above: Line, column: Line[]) {
  for (const sign of SIGNS) {
    const begins = sign(line, above, column);
    if (begins !== undefined) return begins;
  }
  return true;
}
