import {
  beginsWithAmount,
  beginsWithInstruction,
  isIngredientsHeading,
  isList,
  isStepsHeading,
  type Line,
  type Part,
} from './pageParts.ts';
import { median } from './statistics.ts';
import { middleOf } from './wrappedLines.ts';

// Printed websites surround a recipe with navigation, advertisements and introductions. The list of
// ingredients and the steps differ from them by their form: each is printed in letters of one size, in
// lines that begin below each other, at equal distances.

/** Letters of one size differ by less than this, and less exactly in a short text. */
const SAME_SIZE = 1.25;
const SAME_SIZE_IN_SHORT_TEXT = 1.4;
const SHORT_TEXT = 10;

function isOfSize({ typeSize, text }: Line, usualSize: number) {
  const most = text.length < SHORT_TEXT ? SAME_SIZE_IN_SHORT_TEXT : SAME_SIZE;
  return typeSize < usualSize * most && typeSize > usualSize / most;
}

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

const isAmount = (line: Line) => beginsWithAmount(line) || isList(line);
const amountsIn = (run: Line[]) => run.filter(isAmount).length;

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

const FEWEST_AMOUNTS = 3;

function ingredientsAmong(runs: Line[][], heading?: Line) {
  const amounts = runs.flat().filter(isAmount);
  if (amounts.length < 2) return runs.flat();
  const main =
    runs.find(run => isBelow(run, heading)) ??
    runs.reduce((best, run) => (amountsIn(run) > amountsIn(best) ? run : best));
  const usualSize = median(amounts.map(({ typeSize }) => typeSize));
  const usualDistance = median(
    runs.flatMap(run => run.slice(1).map((line, place) => middleOf(line) - middleOf(run[place]))),
  );
  const usualLeft = (run: Line[]) => median(run.filter(isAmount).map(({ left }) => left));
  const firstAmount = Math.min(...amounts.map(({ top }) => top));
  return runs.flatMap(run => {
    const isPart =
      run === main ||
      isBelow(run, heading) ||
      (!isAbove(run, heading) &&
        2 * amountsIn(run) >= run.length &&
        (isBeside(run, main) ||
          run[0].block === main[0].block ||
          amountsIn(run) >= FEWEST_AMOUNTS));
    if (!isPart) return [];
    const left = usualLeft(run) - 2 * usualSize;
    const list = run.filter(
      line =>
        isOfSize(line, usualSize) &&
        (isAmount(line) ||
          line.isMarked ||
          (line.left > left && (heading || line.top > firstAmount))),
    );
    return withoutSurroundings(list, usualDistance);
  });
}

function stepsAmong(runs: Line[][], ingredients: Line[], heading?: Line) {
  const usualSize = median(
    runs.flat().flatMap(({ text, typeSize }) => Array.from(text, () => typeSize)),
  );
  const list = rangeOf(ingredients);
  const isIntroduction = (run: Line[]) => {
    const { bottom, left, right } = rangeOf(run);
    const isAboveList = bottom < list.top && left < list.right && right > list.left;
    return isAboveList && !beginsWithInstruction(run[0]);
  };
  return runs
    .filter(run => !isAbove(run, heading) && !isIntroduction(run))
    .flatMap(run => {
      const { left, right } = rangeOf(run);
      return run.filter(line => isOfSize(line, usualSize) && line.left < (left + right) / 2);
    });
}

/** Leaves out of both parts what only surrounds them. */
export function partsByForm(lines: Line[], parts: Part[]) {
  const runsIn = (part: Part) => runsOf(lines, (_, place) => parts[place] === part);
  const ingredients = ingredientsAmong(runsIn('ingredient'), lines.find(isIngredientsHeading));
  const steps = stepsAmong(runsIn('step'), ingredients, lines.find(isStepsHeading));
  return { ingredients, steps };
}
