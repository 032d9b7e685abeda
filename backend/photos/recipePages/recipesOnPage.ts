import { foodIn } from '../../foods/whichFood.ts';
import { median } from '../letters/statistics.ts';
import { beginsWithAmount, hasWord, isHeading, isInCapitals } from './lineMeanings.ts';
import type { Part } from './pageParts.ts';
import { columnOf, isApart, type Line } from './printedLines.ts';

// A page may show the end of one recipe and the beginning of the next.

/** So many ingredients make a list. */
const FEWEST_INGREDIENTS = 3;
/** Between the title and the ingredients, there may be an introduction. */
const LONGEST_INTRODUCTION = 8;
/** Titles are at least so much larger than other text, unless they are in capitals. */
const LARGER = 1.2;
/** The titles of recipes differ less than this in size. */
const SAME_SIZE = 0.8;

/** Returns whether a line has the form of a title. */
function isTitle(line: Line, place: number, lines: Line[]) {
  const usual = median(lines.map(({ typeSize }) => typeSize));
  return (
    hasWord(line) &&
    !isHeading(line) &&
    !beginsWithAmount(line) &&
    (line.typeSize > LARGER * usual || isInCapitals(line)) &&
    isApart(line, lines[place - 1], columnOf(line, lines))
  );
}

/** Returns the places at which another recipe begins below the steps of the one above it. */
function beginningsOf(lines: Line[], parts: Part[]) {
  const foods = lines.map(
    (line, place) => parts[place] === 'ingredient' && beginsWithAmount(line) && !!foodIn(line.text),
  );
  const countFoods = (start: number, end?: number) =>
    foods.slice(start, end).filter(isFood => isFood).length;
  const first = parts.indexOf('ingredient');
  const title = Math.max(...lines.slice(0, first).map(({ typeSize }) => typeSize));
  return lines.flatMap((line, place) => {
    const above = parts.slice(0, place).findLast(part => part !== 'other');
    const list = parts.indexOf('ingredient', place + 1);
    const isAboveList =
      list >= 0 &&
      list - place <= LONGEST_INTRODUCTION &&
      !parts.slice(place, list).includes('step');
    // "Mom's Pot Roast" looks like a part of the steps above it.
    const isInSteps = parts[place] === 'step' && /[.,;:!?]$/.test(line.text);
    if (isInSteps || above !== 'step' || !isAboveList) return [];
    const isTitleOfList =
      isTitle(line, place, lines) &&
      line.typeSize > SAME_SIZE * title &&
      countFoods(list) >= FEWEST_INGREDIENTS;
    // Of the recipe above it, the page may only show the end.
    const isEndAbove =
      place <= first && parts.includes('step', list) && /[.!?]$/.test(lines[place - 1].text);
    return isTitleOfList && (isEndAbove || countFoods(0, place) >= FEWEST_INGREDIENTS) ? place : [];
  });
}

/** A photo shows the first recipe, unless so much more of another one is on it. */
const MORE = 1.3;

/** Returns the lines of the recipe that the photo is about. */
export function mainRecipeOn(lines: Line[], parts: Part[]): Line[] {
  const beginnings = [0, ...beginningsOf(lines, parts)];
  const recipes = beginnings.map((start, place) => {
    const end = beginnings[place + 1] ?? lines.length;
    const ofRecipe = parts.slice(start, end).filter(part => part !== 'other');
    const length = ofRecipe.includes('ingredient') ? ofRecipe.length : 0;
    return { lines: lines.slice(start, end), length };
  });
  return recipes.reduce((main, other) => (other.length > MORE * main.length ? other : main)).lines;
}
