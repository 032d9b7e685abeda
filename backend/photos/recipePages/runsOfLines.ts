import { boundsOf } from '../letters/places.ts';
import type { Line } from './printedLines.ts';

// A run is a number of lines below each other that belong to the same part of a page.

/** Parts lines where others stand between them. */
export function runsOf(lines: Line[], isIn: (line: Line, place: number) => boolean) {
  const runs: Line[][] = [];
  lines.forEach((line, place) => {
    if (!isIn(line, place)) return;
    const isNext = place > 0 && isIn(lines[place - 1], place - 1);
    if (!isNext || lines[place - 1].block !== line.block) runs.push([]);
    runs[runs.length - 1].push(line);
  });
  return runs;
}

export const isBeside = (one: Line[], other: Line[]) => {
  const [a, b] = [boundsOf(one), boundsOf(other)];
  return a.top < b.bottom && b.top < a.bottom;
};

export const isBelow = ([{ block, top }]: Line[], heading?: Line) =>
  heading !== undefined && heading.block === block && heading.top < top;
export const isAbove = ([{ block, top }]: Line[], heading?: Line) =>
  heading !== undefined && heading.block === block && heading.top > top;
