import { foodIn } from '../foods/whichFood.ts';
import {
  beginsWithAmount,
  beginsWithInstruction,
  isApart,
  isIngredientsHeading,
  isList,
  isStepsHeading,
  type Line,
  type Part,
} from './pageParts.ts';
import { leastSquares, mean, median } from './statistics.ts';
import { hasNumber } from './stepNumbers.ts';
import { middleOf } from './wrappedLines.ts';

// Printed websites surround a recipe with navigation, advertisements and introductions. The list of
// ingredients and the steps differ from them by their form: each is printed in letters of one size, in
// lines that begin below each other, at equal distances.

const isAmount = (line: Line) => beginsWithAmount(line) || isList(line);

/** Letters of one size differ by less than this. A short text tells its size less exactly. */
const SAME_SIZE = 1.2;
const SAME_SIZE_IN_SHORT_TEXT = 1.4;
const SHORT_TEXT = 16;

function isOfSize({ text }: Line, size: number, usualSize: number) {
  const most = text.length < SHORT_TEXT ? SAME_SIZE_IN_SHORT_TEXT : SAME_SIZE;
  return size < usualSize * most && size > usualSize / most;
}

/** Keeps the growth small if it is seen on a small part of the page. */
const DAMPING = 0.2;
const PAGE = 1000;

/**
 * Returns how large a line is printed. On a photo taken at a slant, letters grow from line to line. How
 * much is seen in lists and steps, each of which is printed in one size.
 */
function sizesOnPage(runs: Line[][]) {
  const samples = runs.flatMap(run => {
    const top = mean(run.map(line => line.top));
    const size = mean(run.map(({ typeSize }) => Math.log(typeSize)));
    return run.map(line => ({
      terms: [(line.top - top) / PAGE],
      value: Math.log(line.typeSize) - size,
    }));
  });
  const [growth = 0] = leastSquares(samples, DAMPING);
  return ({ typeSize, top }: Line) => typeSize * Math.exp((-growth * top) / PAGE);
}
type SizeOf = ReturnType<typeof sizesOnPage>;

/** Parts lines where others stand between them. */
function runsOf(lines: Line[], isIn: (line: Line, place: number) => boolean) {
  const runs: Line[][] = [];
  lines.forEach((line, place) => {
    if (!isIn(line, place)) return;
    const isNext = place > 0 && isIn(lines[place - 1], place - 1);
    if (!isNext || lines[place - 1].block !== line.block) runs.push([]);
    runs[runs.length - 1].push(line);
  });
  return runs;
}

const amountsIn = (run: Line[]) => run.filter(isAmount).length;

/** "Sea salt and freshly ground black pepper" */
const namesFood = ({ text }: Line) => text.length < LONGEST_FOOD && !!foodIn(text);
const LONGEST_FOOD = 45;

/** Returns whether most lines of a run are those of a list of ingredients. */
const isListOfFoods = (run: Line[]) =>
  2 * run.filter(line => isAmount(line) || namesFood(line)).length >= run.length;

/** What is farther from a list than this many of its lines doesn't belong to it. */
const FARTHEST = 1.6;

/** Leaves out what stands apart above the first amount of a list, and below the last one. */
function withoutSurroundings(list: Line[], usualDistance: number) {
  const isFar = (place: number) =>
    middleOf(list[place]) - middleOf(list[place - 1]) > FARTHEST * usualDistance;
  const [first, last] = [list.findIndex(isAmount), list.findLastIndex(isAmount)];
  if (first < 0) return list;
  const start = list.findLastIndex((_, place) => place > 0 && place <= first && isFar(place));
  const end = list.findIndex((_, place) => place > last && isFar(place));
  return list.slice(Math.max(start, 0), end < 0 ? undefined : end);
}

/** Leaves out the names of groups, which stand farther left than the ingredients with their bullets. */
function withoutNames(list: Line[]) {
  const marked = list.filter(({ isMarked }) => isMarked);
  if (marked.length < list.length / 2) return list;
  const left = median(marked.map(line => line.left));
  const isName = (line: Line) =>
    !line.isMarked &&
    !isAmount(line) &&
    /^\p{Lu}/u.test(line.text) &&
    line.left < left - line.typeSize;
  return list.filter(line => !isName(line));
}

const rangeOf = (run: Line[]) => ({
  top: Math.min(...run.map(({ top }) => top)),
  bottom: Math.max(...run.map(({ bottom }) => bottom)),
  left: Math.min(...run.map(({ left }) => left)),
  right: Math.max(...run.map(({ right }) => right)),
});

const isBeside = (one: Line[], other: Line[]) => {
  const [a, b] = [rangeOf(one), rangeOf(other)];
  return a.top < b.bottom && b.top < a.bottom;
};

const isBelow = ([{ block, top }]: Line[], heading?: Line) =>
  heading !== undefined && heading.block === block && heading.top < top;
const isAbove = ([{ block, top }]: Line[], heading?: Line) =>
  heading !== undefined && heading.block === block && heading.top > top;

/** Elsewhere on the page, so many amounts make a list. */
const FEWEST_AMOUNTS = 3;
const FEWEST_AMOUNTS_NEAR = 2;

function ingredientsAmong(runs: Line[][], steps: Line[][], sizeOf: SizeOf, heading?: Line) {
  const amounts = runs.flat().filter(isAmount);
  if (amounts.length < 2) return runs.flat();
  const main =
    runs.find(run => isBelow(run, heading)) ??
    runs.reduce((best, run) => (amountsIn(run) > amountsIn(best) ? run : best));
  const usualSize = median(amounts.map(sizeOf));
  const usualDistance = median(
    runs.flatMap(run => run.slice(1).map((line, place) => middleOf(line) - middleOf(run[place]))),
  );
  const usualLeft = (run: Line[]) => median(run.filter(isAmount).map(({ left }) => left));
  const firstAmount = Math.min(...amounts.map(({ top }) => top));
  /** A list goes on below a line that crosses both columns of a page. */
  const isGoingOn = (run: Line[]) => {
    const [one, other] = [rangeOf(run), rangeOf(main)];
    const distance = Math.max(one.top - other.bottom, other.top - one.bottom);
    const isAligned = Math.abs(usualLeft(run) - usualLeft(main)) < 2 * run[0].typeSize;
    return isAligned && distance < FARTHEST * usualDistance;
  };
  const isBehindSteps = (run: Line[]) => {
    const [from, to] = [main[0].top, run[0].top];
    return steps.some(([{ block, top }]) => block === main[0].block && top > from && top < to);
  };
  const isNear = (run: Line[]) =>
    (run[0].block === main[0].block && !isBehindSteps(run)) || isBeside(run, main);
  const list = runs.flatMap(run => {
    const isPart =
      run === main ||
      (isBelow(run, heading) && !isBehindSteps(run)) ||
      (!(heading && rangeOf(run).bottom < heading.top) &&
        isListOfFoods(run) &&
        (isGoingOn(run) || amountsIn(run) >= (isNear(run) ? FEWEST_AMOUNTS_NEAR : FEWEST_AMOUNTS)));
    if (!isPart) return [];
    const left = usualLeft(run) - 2 * run[0].typeSize;
    const inColumn = run.filter(
      line =>
        isOfSize(line, sizeOf(line), usualSize) &&
        (isAmount(line) ||
          line.isMarked ||
          (line.left > left && (heading || line.top > firstAmount))),
    );
    return withoutSurroundings(inColumn, usualDistance);
  });
  return withoutNames(list);
}

function stepsAmong(runs: Line[][], ingredients: Line[], sizeOf: SizeOf, heading?: Line) {
  const instructions = runs.filter(run => run.some(beginsWithInstruction));
  const usualSize = median(
    (instructions.length > 0 ? instructions : runs)
      .flat()
      .flatMap(line => Array.from(line.text, () => sizeOf(line))),
  );
  const list = rangeOf(ingredients);
  const isIntroduction = (run: Line[]) => {
    const { bottom, left, right } = rangeOf(run);
    const isAboveList = bottom < list.top && left < list.right && right > list.left;
    return isAboveList && !beginsWithInstruction(run[0]);
  };
  /** "Keep screen awake" */
  const isLabel = (run: Line[]) =>
    run.length === 1 && /^\p{Lu}.*[^.!?]$/u.test(run[0].text) && !isBelow(run, heading);
  return runs
    .filter(run => !isAbove(run, heading) && !isIntroduction(run) && !isLabel(run))
    .flatMap(run => {
      const { left, right } = rangeOf(run);
      return run.filter(
        line => isOfSize(line, sizeOf(line), usualSize) && line.left < (left + right) / 2,
      );
    });
}

/** A list ends where lines stand apart, even if its last ones say what to do: "Lemon wedges, to serve". */
function withEndsOfLists(lines: Line[], parts: Part[]) {
  const result = [...parts];
  lines.forEach((line, place) => {
    if (result[place - 1] !== 'ingredient' || parts[place] !== 'step') return;
    const column = lines.filter(({ block }) => block === line.block);
    const isEnd = (other: number) => isApart(lines[other], lines[other - 1], column);
    const end = lines.findIndex((_, other) => other >= place && isEnd(other));
    const rest = lines.slice(place, end < 0 ? undefined : end);
    if (!rest.some(other => beginsWithInstruction(other) || /[.!?]$/.test(other.text))) {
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
