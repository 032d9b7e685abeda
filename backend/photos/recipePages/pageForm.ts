import { boundsOf } from '../letters/places.ts';
import { median } from '../letters/statistics.ts';
import { ingredientsAmong } from './ingredientList.ts';
import { beginsWithInstruction, isIngredientsHeading, isStepsHeading } from './lineMeanings.ts';
import type { Part } from './pageParts.ts';
import { columnOf, isApart, type Line } from './printedLines.ts';
import { isAbove, isBelow, runsOf } from './runsOfLines.ts';
import { isOfSize, type SizeOf, sizesOnPage } from './sizesOnPage.ts';
import { hasNumber, hasSureNumber } from './stepNumbers.ts';

// Printed websites surround a recipe with navigation, advertisements and introductions. The list of
// ingredients and the steps differ from them by their form: each is printed in letters of one size,
// in lines that begin below each other, at equal distances.

/** Of the page or the article beside, a photo only shows the edge. */
const LONGEST_CUT = 16;
const FEWEST_CUT = 5;
const isCutOff = (run: Line[]) =>
  run.length >= FEWEST_CUT && run.every(({ text }) => text.length < LONGEST_CUT);

const hasEndOfSentence = ({ text }: Line) => /[.!?]($| \p{Lu})/u.test(text);

function stepsAmong(runs: Line[][], ingredients: Line[], sizeOf: SizeOf, heading?: Line) {
  const instructions = runs.filter(run => run.some(beginsWithInstruction));
  const usualSize = median(
    (instructions.length > 0 ? instructions : runs)
      .flat()
      .flatMap(line => Array.from(line.text, () => sizeOf(line))),
  );
  const list = boundsOf(ingredients);
  const isIntroduction = (run: Line[]) => {
    const { bottom, left, right } = boundsOf(run);
    const isAboveList = bottom < list.top && left < list.right && right > list.left;
    const areSteps = beginsWithInstruction(run[0]) || run.some(hasSureNumber);
    return isAboveList && !areSteps && !isBelow(run, heading);
  };
  const [longest] = runs.toSorted((one, other) => other.length - one.length);
  /** "Keep screen awake", "Save 20 % on / knives", but not what goes on in the next column */
  const isLabel = (run: Line[], place: number) =>
    !/^\p{Ll}/u.test(runs[place + 1]?.[0].text ?? '') &&
    (run.length === 1 || (run[0].block !== longest[0].block && longest.some(hasEndOfSentence))) &&
    /^\p{Lu}/u.test(run[0].text) &&
    !run.some(hasEndOfSentence) &&
    !isBelow(run, heading);
  return runs
    .filter((run, place) => !isAbove(run, heading) && !isIntroduction(run) && !isLabel(run, place))
    .filter(run => !isCutOff(run))
    .flatMap(run => {
      const { left, right } = boundsOf(run);
      return run.filter(
        line => isOfSize(line, sizeOf(line), usualSize) && line.left < (left + right) / 2,
      );
    });
}

/**
 * A list ends where lines stand apart, even if its last ones say what to do: "Lemon wedges, to
 * serve".
 */
function withEndsOfLists(lines: Line[], parts: Part[]) {
  const result = [...parts];
  lines.forEach((line, place) => {
    if (result[place - 1] !== 'ingredient' || parts[place] !== 'step') return;
    const column = columnOf(line, lines);
    const isEnd = (other: number) => isApart(lines[other], lines[other - 1], column);
    const end = lines.findIndex((_, other) => other >= place && isEnd(other));
    const rest = lines.slice(place, end < 0 ? undefined : end);
    // "Parmesan, grated, to", "serve"
    const isInstruction = (other: Line) =>
      /^\P{Ll}/u.test(other.text) && beginsWithInstruction(other);
    if (!rest.some(other => isInstruction(other) || /[.!?]$/.test(other.text))) {
      result.fill('ingredient', place, place + rest.length);
    }
  });
  return result;
}

/** The numbered name of a step looks like an ingredient: "2 Roast vegetables". */
const withNamesOfSteps = (lines: Line[], parts: Part[]) =>
  parts.map((part, place) => {
    const isIn = (other: Part, at: number) =>
      lines[at]?.block === lines[place].block && parts[at] === other;
    const isName =
      hasNumber(lines[place]) && isIn('step', place + 1) && !isIn('ingredient', place - 1);
    return isName ? 'step' : part;
  });

/** Leaves out of both parts what only surrounds them. */
export function partsByForm(lines: Line[], partsByContents: Part[]) {
  const parts = withNamesOfSteps(lines, withEndsOfLists(lines, partsByContents));
  const runsIn = (part: Part) => runsOf(lines, (_, place) => parts[place] === part);
  const [lists, texts] = [runsIn('ingredient'), runsIn('step')];
  const sizeOf = sizesOnPage([...lists, ...texts]);
  const ingredients = ingredientsAmong(lists, texts, sizeOf, lines.find(isIngredientsHeading));
  const steps = stepsAmong(texts, ingredients, sizeOf, lines.find(isStepsHeading));
  return { ingredients, steps };
}
