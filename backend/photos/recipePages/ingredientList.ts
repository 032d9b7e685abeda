import { foodIn } from '../../foods/whichFood.ts';
import { boundsOf, middleOf } from '../letters/places.ts';
import { median } from '../letters/statistics.ts';
import { isHandwritten } from './doubts.ts';
import { beginsWithAmount, isList } from './lineMeanings.ts';
import type { Line } from './printedLines.ts';
import { isBelow, isBeside } from './runsOfLines.ts';
import { isOfSize, type SizeOf } from './sizesOnPage.ts';

// Finds the list of ingredients among all that looks like ingredients: "24 kcal", "3 comments".

const isAmount = (line: Line) => beginsWithAmount(line) || isList(line);

const amountsIn = (run: Line[]) => run.filter(isAmount).length;

/** "Sea salt and freshly ground black pepper" */
const namesFood = ({ text }: Line) => text.length < LONGEST_FOOD && !!foodIn(text);
const LONGEST_FOOD = 45;

/** "Use kale in place of spinach." */
const isSentence = ({ text }: Line) => /\p{L}{3}[.!]$/u.test(text);

/** Returns whether most lines of a run are those of a list of ingredients. */
const isListOfFoods = (run: Line[]) =>
  2 * run.filter(line => isAmount(line) || namesFood(line)).length >= run.length &&
  2 * run.filter(isSentence).length <= amountsIn(run);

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

/** The name of a group stands so much closer to the ingredients below it than to those above. */
const CLOSER = 1.25;
const CLOSER_WITHOUT_BULLET = 1.08;

/** "Dumplings" */
function isNameOfGroup(line: Line, place: number, list: Line[]) {
  const [above, below] = [list[place - 1], list[place + 1]];
  const areMarked = above?.isMarked && below?.isMarked;
  return (
    above?.block === line.block &&
    below?.block === line.block &&
    !isAmount(line) &&
    !line.isMarked &&
    /^\p{Lu}[^\s,]*( [^\s,]+){0,2}$/u.test(line.text) &&
    isAmount(below) &&
    middleOf(line) - middleOf(above) >
      (areMarked ? CLOSER_WITHOUT_BULLET : CLOSER) * (middleOf(below) - middleOf(line))
  );
}

/**
 * Leaves out the names of groups, which stand apart, or farther left than the ingredients with their
 * bullets.
 */
function withoutNames(lines: Line[]) {
  const list = lines.filter((line, place) => !isNameOfGroup(line, place, lines));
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

/** Elsewhere on the page, so many amounts make a list. */
const FEWEST_AMOUNTS = 3;
const FEWEST_AMOUNTS_NEAR = 2;

const usualDistanceIn = (runs: Line[][]) =>
  median(
    runs.flatMap(run => run.slice(1).map((line, place) => middleOf(line) - middleOf(run[place]))),
  );

const usualLeft = (run: Line[]) => median(run.filter(isAmount).map(({ left }) => left));

const centreOf = ({ left, right }: Line) => (left + right) / 2;

/** Returns whether a line is centred in the same column as most amounts of a list. */
const isCentredIn = (run: Line[], line: Line) =>
  Math.abs(centreOf(line) - median(run.filter(isAmount).map(centreOf))) < 2 * line.typeSize;

/**
 * Returns whether a list goes on in another run, for example below a line that crosses
 * both columns of a page.
 */
function isGoingOn(main: Line[], run: Line[], usualDistance: number) {
  const [one, other] = [boundsOf(run), boundsOf(main)];
  const distance = Math.max(one.top - other.bottom, other.top - one.bottom);
  const isAligned = Math.abs(usualLeft(run) - usualLeft(main)) < 2 * run[0].typeSize;
  return isAligned && distance < FARTHEST * usualDistance;
}

/** Returns the runs that belong to the list. */
function listAmong(runs: Line[][], steps: Line[][], heading?: Line) {
  const main =
    runs.find(run => isBelow(run, heading)) ??
    runs.reduce((best, run) => (amountsIn(run) > amountsIn(best) ? run : best));
  const [{ block, top: start }] = main;
  const isBehindSteps = ([{ top: end }]: Line[]) =>
    steps.some(([step]) => step.block === block && step.top > start && step.top < end);
  const hasEnoughAmounts = (run: Line[]) => {
    const isNear = (run[0].block === block && !isBehindSteps(run)) || isBeside(run, main);
    return amountsIn(run) >= (isNear ? FEWEST_AMOUNTS_NEAR : FEWEST_AMOUNTS);
  };
  const usualDistance = usualDistanceIn(runs);
  /** The last ingredients may stand at the top of the next column. */
  const isNextColumn = ([first]: Line[]) =>
    first.block === (block ?? 0) + 1 &&
    first.top < (start + boundsOf(main).bottom) / 2 &&
    !steps.some(([step]) =>
      step.block === block ? step.top > start : step.block === first.block && step.top < first.top,
    );
  return runs.filter(run => {
    if (run === main || (isBelow(run, heading) && !isBehindSteps(run))) return true;
    if (isNextColumn(run) && isListOfFoods(run) && !isHandwritten(run)) return true;
    if (heading && boundsOf(run).bottom < heading.top) return false;
    return isListOfFoods(run) && (isGoingOn(main, run, usualDistance) || hasEnoughAmounts(run));
  });
}

/**
 * Returns how far left of the amounts a line of the list may begin. What continues one may begin
 * below a box to tick.
 */
const outdentOf = ({ text, typeSize }: Line) => (/^\p{Ll}/u.test(text) ? 4 : 2) * typeSize;

/**
 * Returns the ingredients among runs of lines that look like some. `heading` is the
 * list's, if there is one.
 */
export function ingredientsAmong(runs: Line[][], steps: Line[][], sizeOf: SizeOf, heading?: Line) {
  const amounts = runs.flat().filter(isAmount);
  if (amounts.length < 2) return runs.flat();
  const usualSize = median(amounts.map(sizeOf));
  const usualDistance = usualDistanceIn(runs);
  const firstAmount = Math.min(...amounts.map(({ top }) => top));
  const list = listAmong(runs, steps, heading).flatMap(run => {
    const left = usualLeft(run);
    const isInColumn = (line: Line) =>
      isAmount(line) ||
      line.isMarked ||
      ((left - line.left < outdentOf(line) || isCentredIn(run, line)) &&
        (heading !== undefined || middleOf(line) > firstAmount || !run.some(isAmount)));
    return withoutSurroundings(
      run.filter(line => isOfSize(line, sizeOf(line), usualSize) && isInColumn(line)),
      usualDistance,
    );
  });
  return withoutNames(list);
}
