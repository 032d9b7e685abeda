import { boundsOf } from '../letters/places.ts';
import { median } from '../letters/statistics.ts';
import {
  beginsWithAmount,
  beginsWithInstruction,
  cookingWordsIn,
  isFact,
  isHeading,
  isIngredientsHeading,
  isList,
  isStepsHeading,
} from './lineMeanings.ts';
import { columnOf, isApart, type Line } from './printedLines.ts';
import { hasNumber, hasSureNumber } from './stepNumbers.ts';

// Decides for each line on the page of a cookbook whether it is an ingredient or belongs to a step.
// Headings tell it on some pages only, and columns can stand in any order.

export type Part = 'ingredient' | 'step' | 'other';

const SHORTEST_SENTENCE = 20;

/**
 * Returns how well a line on its own fits each part. `isLarge` tells that it is larger than other
 * text, and `isFull` that it fills its column.
 */
function scoresAlone(line: Line, isLarge: boolean, isFull: boolean): Record<Part, number> {
  const { text } = line;
  // What can't be read tells nothing.
  if (!/\p{L}{2}/u.test(text)) return { other: 0, ingredient: 0, step: 0 };
  // Some print their ingredients larger than the steps.
  const isTitle = isLarge && !(line.isMarked && beginsWithAmount(line));
  if (isTitle || isFact(line)) return { other: 4, ingredient: 0, step: 0 };
  if (isList(line)) return { other: 0, ingredient: 4, step: 0 };
  const isInstruction = beginsWithInstruction(line);
  const isNumbered = hasSureNumber(line) || (isInstruction && hasNumber(line));
  const isAmount = beginsWithAmount(line) && !isNumbered;
  // "NESTLE®" is read as "NESTLE?".
  const isSentence =
    /[.!]$|[.!] \p{Lu}/u.test(text) &&
    (text.length > SHORTEST_SENTENCE || (isInstruction && /^\p{Lu}/u.test(text)));
  const cooking = Math.min(cookingWordsIn(line), 3);
  return {
    other: 1,
    ingredient:
      (isAmount ? 3 : 0) +
      (text.length < 45 || (isAmount && line.isMarked) ? 1 : -1) -
      (isSentence ? 2 : 0),
    step:
      (isNumbered ? 3 : 0) +
      (isInstruction ? 1 : 0) +
      (isSentence ? 1 : 0) +
      (isFull ? 1 : 0) +
      cooking -
      (isAmount ? 1 : 0),
  };
}

const AFTER_HEADING = 6;
const LARGE = 1.6;
/** The lines of a text fill at least this part of their column. */
const FULL = 0.8;

/** Returns a function that tells how well a line fits each part where it stands. */
function scoresOn(lines: Line[]) {
  const usualHeight = median(lines.map(({ letterHeight }) => letterHeight));
  const usualSize = median(lines.map(({ typeSize }) => typeSize));
  return (line: Line, above?: Line) => {
    const { left, right } = boundsOf(columnOf(line, lines));
    const isFull = line.right - left > FULL * (right - left);
    // A picture behind a line makes it seem higher, and wide letters make it seem larger.
    const isLarge = line.letterHeight > LARGE * usualHeight && line.typeSize > LARGE * usualSize;
    const scores = scoresAlone(line, isLarge, isFull);
    if (isHeading(line)) scores.other += 2 * AFTER_HEADING;
    if (above && isIngredientsHeading(above)) scores.ingredient += AFTER_HEADING;
    if (above && isStepsHeading(above)) scores.step += AFTER_HEADING;
    return scores;
  };
}

const PARTS: Part[] = ['other', 'ingredient', 'step'];

/** What it costs to change from one part to another, which pages do only a few times. */
const CHANGES: Record<Part, Record<Part, number>> = {
  other: { other: 0, ingredient: 1, step: 2 },
  ingredient: { other: 4, ingredient: 0, step: 2 },
  step: { other: 3, ingredient: 4, step: 0 },
};
const CHANGE_WHERE_APART = 0.5;
const CHANGE_IN_SENTENCE = 2;

/**
 * Returns a function that tells what it costs if a part ends above a line, and another one begins.
 */
function costsAbove(line: Line, above: Line | undefined, lines: Line[]) {
  if (isHeading(line)) return () => 0;
  const isNextPart = above && isApart(line, above, columnOf(line, lines));
  const isInSentence = /^\p{Ll}/u.test(line.text) && !/[.!?:]$/.test(above?.text ?? '.');
  return (from: Part, to: Part) =>
    CHANGES[from][to] * (isNextPart ? CHANGE_WHERE_APART : 1) +
    (isInSentence && from !== to ? CHANGE_IN_SENTENCE : 0);
}

type Way = { score: number; parts: Part[] };

/** Returns the part of each line. Facts may stand in the middle of a sentence. */
export function partsOf(lines: Line[]): Part[] {
  const parts = partsOfTexts(lines.filter(line => !isFact(line)));
  return lines.map(line => (isFact(line) ? 'other' : (parts.shift() ?? 'other')));
}

/** Returns the part of each line, so that all of them together fit best. */
function partsOfTexts(lines: Line[]): Part[] {
  const scoresOf = scoresOn(lines);
  let ways: Record<Part, Way> = {
    other: { score: 0, parts: [] },
    ingredient: { score: -1, parts: [] },
    step: { score: -2, parts: [] },
  };
  lines.forEach((line, place) => {
    const scores = scoresOf(line, lines[place - 1]);
    const costOf = costsAbove(line, lines[place - 1], lines);
    const wayTo = (part: Part): Way => {
      const scoreFrom = (from: Part) => ways[from].score - costOf(from, part);
      const from = PARTS.reduce((best, other) =>
        scoreFrom(other) > scoreFrom(best) ? other : best,
      );
      return { score: scoreFrom(from) + scores[part], parts: [...ways[from].parts, part] };
    };
    ways = { other: wayTo('other'), ingredient: wayTo('ingredient'), step: wayTo('step') };
  });
  return Object.values(ways).reduce((best, way) => (way.score > best.score ? way : best)).parts;
}
