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
/** "1 cup plus 3", "tablespoons sugar" */
const UNFINISHED =
  /[,(-]$|\b(and|or|plus) \d+$|\([^)]*$|\b(and|or|plus|for|in|into|with|to|of|from|the)$/;
/** "1 heaping", "teaspoon salt" */
const NEEDS_NOUN = /\b(heaping|level|scant|rounded|freshly|ground|ground black|extra[- ]virgin)$/i;

/**
 * Lines of one ingredient are closer to each other than this part of the distance to the next one.
 */
const CLOSE = 0.85;
const VERY_CLOSE = 0.6;

const UNIT = /^(cups?|(tea|table)spoons?|tsp|tbsp|ounces?|oz|pounds?|lbs?|pinch|cloves?|cans?)\b/i;

const FEWEST_CONTINUED = 3;
/** What continues an ingredient is at least so many letters farther right. */
const INDENTED = 0.6;

/** What the lines in a column of a list have in common. */
function formOf(column: Line[]) {
  const amounts = column.filter(beginsWithAmount);
  const left = median(amounts.map(line => line.left));
  const indentOf = (place: Place, { typeSize }: Line) => (place.left - left) / typeSize;
  const pairs = column.slice(1).map((line, place) => ({ line, above: column[place] }));
  const distanceIn = ({ line, above }: (typeof pairs)[number]) => middleOf(line) - middleOf(above);
  /** How far ingredients that take a single line are from each other */
  const distances = pairs
    .filter(({ line, above }) => beginsWithAmount(above) && beginsWithAmount(line))
    .map(distanceIn);
  const usualDistance = median(distances);

  /**
   * Returns whether a line is indented below one that isn't, as books print what continues it. In a
   * table, names without an amount stand below the other names.
   */
  const isHanging = (line: Line, above: Line) => {
    const isBelowName = () =>
      above.words.some(
        word =>
          Math.abs(indentOf(word, line) - indentOf(line, line)) < 0.5 && !UNIT.test(word.text),
      );
    return (
      Math.abs(indentOf(above, line)) < 1 &&
      indentOf(line, line) > 1 &&
      /^\p{Ll}/u.test(line.text) &&
      !beginsWithAmount(line) &&
      !isBelowName()
    );
  };
  const closeOnes = pairs.filter(
    pair =>
      distanceIn(pair) > 0 &&
      distanceIn(pair) < CLOSE * usualDistance &&
      !beginsWithAmount(pair.line),
  );
  return {
    column,
    indentOf,
    isHanging,
    usualDistance,
    closest: distances.length > 0 ? Math.min(...distances) : 0,
    /** All that continues an ingredient is indented. */
    areHanging:
      pairs.filter(({ line, above }) => isHanging(line, above)).length >= FEWEST_CONTINUED,
    /** The lines of one ingredient are closer to each other than different ones. */
    areContinuedClosely: closeOnes.length >= FEWEST_CONTINUED,
    areMarked: column.filter(({ isMarked }) => isMarked).length > column.length / 2,
    /** Some ingredients surely begin with a small letter: "salt" below a short line. */
    beginSmall: pairs.some(
      ({ line, above }) => beginsSmall(line) && (line.isMarked || roomFor(line, above, column) > 0),
    ),
  };
}
type Form = ReturnType<typeof formOf>;

/** These need no amount. Other ingredients in small letters rather continue the line above. */
const NEEDS_NO_AMOUNT = /\b(salt|pepper|spray|optional|as needed|to \p{L}+$|for \p{L}+ing)\b/u;

/**
 * Tells whether a line begins an ingredient, given the line above it and the form of their column, or
 * returns nothing if this sign doesn't show it.
 */
type Sign = (line: Line, above: Line, form: Form) => boolean | undefined;

const byMissingNoun: Sign = (line, above) =>
  NEEDS_NOUN.test(above.text) && beginsSmall(line) ? false : undefined;

/** Only a line that filled its column is continued in the next one. */
const inNextColumn: Sign = (line, above, { column }) => {
  if (above.block === line.block) return undefined;
  const isFull = roomFor(line, above, column) <= 0 && !isOtherFood(line, above);
  const goesOn = (isFull || UNFINISHED.test(above.text)) && beginsSmall(line);
  return line.top > above.top || line.isMarked || !goesOn;
};

const byMark: Sign = (line, above) => {
  if (isList(above)) return false;
  return line.isMarked || undefined;
};

const byIndent: Sign = (line, above, { isHanging, areHanging, indentOf }) => {
  if (isHanging(line, above)) return false;
  if (!areHanging) return undefined;
  if (indentOf(line, line) < INDENTED) return true;
  return beginsWithAmount(line) ? undefined : false;
};

const byDistance: Sign = (line, above, { closest }) => {
  const isContinued = UNFINISHED.test(above.text) || /^(\(|\p{Ll}{3})/u.test(line.text);
  const most = isContinued ? CLOSE : VERY_CLOSE;
  const isClose = middleOf(line) - middleOf(above) < most * closest;
  return isClose && (!beginsWithAmount(line) || beginsSmall(line)) ? false : undefined;
};

const byRoom: Sign = (line, above, { column }) => {
  if (roomFor(line, above, column) > 0) return true;
  if (UNFINISHED.test(above.text) || CONTINUES.test(line.text)) return false;
  return beginsWithAmount(line) || undefined;
};

/** Below a full line without an amount, what stands there decides. */
const byContents: Sign = (line, above, form) => {
  if (middleOf(line) - middleOf(above) < CLOSE * form.usualDistance) return false;
  if (beginsSmall(line) && !NEEDS_NO_AMOUNT.test(line.text) && !form.beginSmall) return false;
  if (/^\p{Lu}/u.test(line.text) && form.areContinuedClosely) return true;
  return !form.areMarked && isOtherFood(line, above);
};

/** The surest first. */
const SIGNS = [byMissingNoun, inNextColumn, byMark, byIndent, byDistance, byRoom, byContents];

/** Returns a function that tells which lines of a list begin an ingredient, given the one above. */
export function ingredientBeginnings(lines: Line[]) {
  const forms = new Map(
    [...Map.groupBy(lines, ({ block }) => block)].map(([block, column]) => [block, formOf(column)]),
  );
  return (line: Line, above: Line) => {
    const form = forms.get(above.block) as Form;
    for (const sign of SIGNS) {
      const begins = sign(line, above, form);
      if (begins !== undefined) return begins;
    }
    return true;
  };
}
