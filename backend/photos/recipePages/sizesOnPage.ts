import { leastSquares, mean } from '../letters/statistics.ts';
import type { Line } from './printedLines.ts';

/** Letters of one size differ by less than this. A short text tells its size less exactly. */
const SAME_SIZE = 1.25;
const SAME_SIZE_IN_SHORT_TEXT = 1.4;
const SHORT_TEXT = 24;
const SAME_SIZE_IN_WORD = 2;
const SHORT_WORD = 6;

export function isOfSize({ text }: Line, size: number, usualSize: number) {
  const mostInShortText = text.length < SHORT_WORD ? SAME_SIZE_IN_WORD : SAME_SIZE_IN_SHORT_TEXT;
  const most = text.length < SHORT_TEXT ? mostInShortText : SAME_SIZE;
  return size < usualSize * most && size > usualSize / most;
}

/** Keeps the growth small if it is seen on a small part of the page. */
const DAMPING = 0.2;
const PAGE = 1000;

/**
 * Returns how large a line is printed. On a photo taken at a slant, letters grow from line to line.
 * How much is seen in lists and steps, each of which is printed in one size.
 */
export function sizesOnPage(runs: Line[][]) {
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
export type SizeOf = ReturnType<typeof sizesOnPage>;
