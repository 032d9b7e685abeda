import { foodIn } from '../../foods/whichFood.ts';
import { middleOf, type Place } from '../letters/places.ts';
import { median } from '../letters/statistics.ts';
import { isAmountOdd, isHardToRead } from './doubts.ts';
import { beginsWithAmount, ingredientsInList, isList } from './lineMeanings.ts';
import type { Line } from './printedLines.ts';
import { joinedText, linesOfTexts, roomFor } from './wrappedLines.ts';

/** "2 cup cream" is half a cup, where others are "3 cups". */
function withLostFractions(lines: string[]) {
  const hasPlurals = lines.some(line => /^\d+ (cups|teaspoons|tablespoons)\b/.test(line));
  return hasPlurals
    ? lines.map(line => line.replace(/^(?=[248] (cup|teaspoon|tablespoon)\b)/, '1/'))
    : lines;
}

/** Corrects what is often misread at the beginning of an ingredient. */
const ingredient = (text: string) =>
  text
    .replace(/^[^\p{L}\p{N}½¼¾(]+/u, '')
    // The sign of a trademark
    .replace(/ ?\?/g, '')
    // "l cup", "Itbsp", "I/2 cup"
    .replace(/^[Il|](?=\s|(cup|tsp|tbsp|teaspoon|tablespoon|lb|k?g|ml|large|small|medium)\b)/i, '1')
    .replace(/(?<=^(\d )?)[Il|](?=\/\d)/, '1')
    .replace(/^[Il|](?=\d\/\d)/, '1 ')
    .replace(/^[Il](?=eggs?\b)/, '1 ')
    // "1 lemon", "1 jalapeño": no word begins like this.
    .replace(/^l(?=[b-df-hj-np-tv-xz])/, '1 ')
    // "V4 cup", "1 y2 cups", and the "4" of a hand
    .replace(/(?<=^(\d )?)[VvYy](?=[24] )/, '1/')
    .replace(/^y(?= )/, '4')
    // "1/ 2 cup", "11/2 cups", "2eggs"
    .replace(/^(\d\/) (?=\d )/, '$1')
    .replace(/^(\d)(?=\d\/\d)/, '$1 ')
    .replace(/^(\d+)(?=\p{L}{3})/u, '$1 ')
    // The letters "fl" are often printed as one.
    .replace(/(?<=\p{L} )(?<!\b(in|into|for) )four\b/u, 'flour')
    // "120z", "128-oz. can", "2 thsp", "2 Ib"
    .replace(/(?<=^\d+)0z\b/, ' oz')
    .replace(/^(\d)(?=(14|15|28)(\.\d)?[- ]?(oz|ounce)\b)/, '$1 ')
    .replace(/\bthsp\b/, 'tbsp')
    .replace(/(?<=^\d+ )Ib\b/, 'lb');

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
      /^\p{Ll}{3}/u.test(line.text) &&
      (line.isMarked || (place > 0 && roomFor(line, column[place - 1], column) > 0)),
  );

/** These need no amount. Other ingredients in small letters rather continue the line above. */
const NEEDS_NO_AMOUNT = /\b(salt|pepper|spray|optional|as needed|to \p{L}+$|for \p{L}+ing)\b/u;

/** Only a line that filled its column is continued in the next one. */
function beginsIngredient(line: Line, above: Line, column: Line[]) {
  if (NEEDS_NOUN.test(above.text) && /^\p{Ll}{3}/u.test(line.text)) return false;
  if (above.block !== line.block) {
    const isFull = roomFor(line, above, column) <= 0 && !isOtherFood(line, above);
    const goesOn = (isFull || UNFINISHED.test(above.text)) && /^\p{Ll}{3}/u.test(line.text);
    return line.top > above.top || line.isMarked || !goesOn;
  }
  if (isList(above)) return false;
  if (line.isMarked) return true;
  if (isHanging(line, above, column)) return false;
  if (areHanging(column)) {
    if (indentIn(column, line.typeSize)(line) < 0.6) return true;
    if (!beginsWithAmount(line)) return false;
  }
  const distance = middleOf(line) - middleOf(above);
  const distances = distancesIn(column);
  const closest = distances.length > 0 ? Math.min(...distances) : 0;
  const isContinued = UNFINISHED.test(above.text) || /^(\(|\p{Ll}{3})/u.test(line.text);
  const most = isContinued ? CLOSE : VERY_CLOSE;
  const isNumbered = beginsWithAmount(line) && !/^\p{Ll}{3}/u.test(line.text);
  if (distance < most * closest && !isNumbered) return false;
  if (roomFor(line, above, column) > 0) return true;
  if (UNFINISHED.test(above.text) || CONTINUES.test(line.text)) return false;
  if (beginsWithAmount(line)) return true;
  if (distance < CLOSE * median(distances)) return false;
  const isUnusual = /^\p{Ll}{3}/u.test(line.text) && !NEEDS_NO_AMOUNT.test(line.text);
  if (isUnusual && !beginInSmallLetters(column)) return false;
  if (/^\p{Lu}/u.test(line.text) && areContinuedClosely(column, median(distances))) return true;
  const areMarked = column.filter(({ isMarked }) => isMarked).length > column.length / 2;
  return !areMarked && isOtherFood(line, above);
}

/** Brackets close within so many lines. */
const LONGEST_BRACKETS = 3;

/** Joins what stands in brackets: "Herbs (2 sprigs", "parsley, 1 bay leaf, 1", "tsp. thyme)". */
function withWholeBrackets(texts: Line[][]) {
  const whole: Line[][] = [];
  texts.forEach((text, place) => {
    const above = whole.at(-1);
    const isOpen = above && /\([^)]*$/.test(joinedText(above));
    const next = texts
      .slice(place, place + LONGEST_BRACKETS)
      .map(joinedText)
      .join(' ');
    if (isOpen && /^[^(]*\)/.test(next)) above.push(...text);
    else whole.push([...text]);
  });
  return whole;
}

/** An ingredient, and whether the page may say something else. */
type ReadIngredient = { text: string; isDoubtful: boolean };

export function ingredientsIn(lines: Line[]): ReadIngredient[] {
  const read = withWholeBrackets(linesOfTexts(lines, beginsIngredient)).flatMap(ofIngredient =>
    ingredientsInList(joinedText(ofIngredient)).map(text => ({
      text: ingredient(text),
      isDoubtful: isHardToRead(ofIngredient),
    })),
  );
  const texts = withLostFractions(read.map(({ text }) => text));
  return read.map(({ text, isDoubtful }, place) => ({
    text: texts[place],
    isDoubtful: isDoubtful || texts[place] !== text || isAmountOdd(text),
  }));
}
