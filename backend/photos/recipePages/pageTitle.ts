import { inSmallLetters } from '../../core/capitals.ts';
import { median } from '../letters/statistics.ts';
import { hasWord, isFact, isHeading, isNameOfPart } from './lineMeanings.ts';
import type { Line } from './printedLines.ts';

// The title is large, and may take several lines. Unlike the name of a website, its words are
// repeated on the page.

const LONGEST_TITLE = 100;

/** "2 cups flour", "Prep time: 20 min", "For the sauce", "Hi Dad!!" */
const NO_TITLE =
  /\S{25}|^\(|!!$|^step \d|^(minutes|hours?)$|^(hi|hello|dear) |[.,:]$|^for the\b|^from the kitchen of\b|\b(prep|cook|total) time\b|^[\d½¼¾/ ]+(cups?|tbsp|tsp|(tea|table)spoons?|ozs?|ounces?|lbs?|pounds?)\b/i;
/** "Home > Recipes > Baking Powder Biscuits" ends with the title. */
const PATH_TO_PAGE = /^home\b.*> ?/i;
/** "Recipe for: Scones" */
const IN_FRONT = /^recipe( for)?: /i;
/** "SCONES  Makes 4 servings" */
const FACT_BEHIND =
  / (makes|serves|yields?|servings):? \d.*$| \d+(-\d+)? (servings|portions|pieces)$/i;

const isBetween = (ratio: number, least: number) => ratio > least && ratio < 1 / least;

const isMostlyInCapitals = ({ text }: Line) =>
  (text.match(/\p{Lu}/gu)?.length ?? 0) > (text.match(/\p{Ll}/gu)?.length ?? 0);

/** Letters of a logo may be as wide as those of the title, but higher, or in capitals. */
const areAlike = (one: Line, other: Line) =>
  isBetween(one.typeSize / other.typeSize, 0.8) &&
  isBetween(one.letterHeight / other.letterHeight, 0.6) &&
  isMostlyInCapitals(one) === isMostlyInCapitals(other);

/**
 * Parts lines that may belong to the title. Those of one title are below each other, and of one
 * size.
 */
function titlesAmong(lines: Line[]) {
  const titles: Line[][] = [];
  lines.forEach((line, place) => {
    if (NO_TITLE.test(line.text) || PATH_TO_PAGE.test(line.text) || isFact(line)) return;
    // "4.9 from 20 votes" may stand beside it, and its last line above a column.
    const isAbove = (other: Line) =>
      other.left < line.right &&
      other.right > line.left &&
      (other.block === line.block || line.top - other.bottom < other.letterHeight);
    const above = lines.slice(0, place).findLast(isAbove);
    const title = titles.find(lines => lines.at(-1) === above);
    if (title && above && areAlike(line, above)) title.push(line);
    else titles.push([line]);
  });
  return titles;
}

/**
 * "Jollof Rice - NYT Cooking" and "Berry Crisp | epicurious.com" repeat the name of the website,
 * too.
 */
const NAME_OF_WEBSITE = /\s[|–-]\s.*|\S+\.(com|org|net)\b\S*/g;

const longWordsIn = ({ text }: Line) =>
  text
    .replace(NAME_OF_WEBSITE, '')
    .toLowerCase()
    .match(/\p{L}{4,}/gu) ?? [];

function prominenceOf(title: Line[], lines: Line[]) {
  // A logo can be larger than the title, and its words are everywhere, too.
  const path = lines.find(({ text }) => PATH_TO_PAGE.test(text))?.text.replace(PATH_TO_PAGE, '');
  if (path && path === title.map(({ text }) => text).join(' ')) return Number.POSITIVE_INFINITY;
  const elsewhere = new Set(lines.filter(line => !title.includes(line)).flatMap(longWordsIn));
  const words = title.flatMap(longWordsIn);
  const repeated = words.filter(word => elsewhere.has(word)).length / Math.max(words.length, 1);
  return median(title.map(({ typeSize }) => typeSize)) * (1 + 2 * repeated);
}

/**
 * Returns the title of a page, or an empty text. `recipe` contains the lines of its
 * ingredients and steps.
 */
export function titleOf(lines: Line[], recipe: Line[]) {
  const topOf = (below: Line[]) => Math.min(...below.map(line => line.top));
  /** The steps may stand beside a title of several lines. */
  const isAbove = (line: Line) => {
    const below = recipe.filter(other => other.left < line.right && other.right > line.left);
    return line.top < topOf(below.length > 0 ? below : recipe) + line.letterHeight;
  };
  const named = lines.filter(
    line => hasWord(line) && isAbove(line) && !isHeading(line) && !recipe.includes(line),
  );
  const found = titlesAmong(named);
  // "Vegan Ranch", "Dressing"
  const ofDish = found.filter(title => !title.every(isNameOfPart));
  const titles = ofDish.length > 0 ? ofDish : found;
  const prominences = titles.map(title => prominenceOf(title, lines));
  const title = titles[prominences.indexOf(Math.max(...prominences))] ?? [];
  const text = title
    .map(line => line.text.replace(IN_FRONT, '').replace(FACT_BEHIND, ''))
    .join(' ');
  // Where all text has one size, the title is right above the recipe.
  return inSmallLetters(text.length > LONGEST_TITLE ? (title.at(-1)?.text ?? '') : text);
}
