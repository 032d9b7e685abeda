import type { Place } from './marks.ts';
import { median } from './median.ts';
import type { TextLine } from './textLines.ts';

/** A part of a page whose lines stand in one column. */
export type Block = Place;

type Line = Block & { letterHeight: number };

const FEWEST_LINES = 2;
/** A gap between columns is at least this many letters high. */
const NARROWEST_GAP = 1.4;

/** A white strip between two columns. */
type Gap = Block & {
  /** The number of lines on both sides. */
  lines: number;
};

const middleOf = ({ top, bottom }: Block) => (top + bottom) / 2;

const rangeOf = (lines: Block[]) => ({
  top: Math.min(...lines.map(({ top }) => top)),
  bottom: Math.max(...lines.map(({ bottom }) => bottom)),
});

/** What follows the shorter column after a wider distance belongs to both columns. */
function endOfColumn(lines: Block[], shorterEnd: number) {
  const tops = lines.map(({ top }) => top).sort((a, b) => a - b);
  const distances = tops.slice(1).map((top, index) => top - tops[index]);
  const usual = median(distances);
  const next = distances.findIndex(
    (distance, index) => tops[index + 1] > shorterEnd && distance > usual * 1.4,
  );
  return next < 0 ? rangeOf(lines).bottom : tops[next] + usual / 2;
}

/**
 * Returns the gap that begins at `x`, between two lines that cross it. It has lines beside each other
 * on both sides.
 */
function gapsAt(x: number, lines: Block[], narrowest: number): Gap[] {
  const crossing = lines.filter(line => line.left < x + narrowest && line.right > x);
  const edges = [
    Number.NEGATIVE_INFINITY,
    ...crossing.map(middleOf).sort((a, b) => a - b),
    Number.POSITIVE_INFINITY,
  ];
  return edges.slice(1).flatMap((bottom, index): Gap[] => {
    const top = edges[index];
    const within = lines.filter(line => middleOf(line) > top && middleOf(line) < bottom);
    const before = within.filter(({ right }) => right <= x);
    const behind = within.filter(({ left }) => left > x);
    if (before.length < FEWEST_LINES || behind.length < FEWEST_LINES) return [];
    const [one, other] = [rangeOf(before), rangeOf(behind)];
    // Lines that only stand below each other are one column.
    if (one.bottom < other.top || other.bottom < one.top) return [];
    const end = Math.min(one.bottom, other.bottom);
    return [
      {
        left: x,
        right: Math.min(...behind.map(({ left }) => left)),
        top: Math.min(one.top, other.top),
        bottom: Math.max(endOfColumn(before, end), endOfColumn(behind, end)),
        lines: within.length,
      },
    ];
  });
}

/** A title has a block of its own, because small text beside it isn't recognised otherwise. */
function dividedBySize(lines: Line[], area: Block): Block[] {
  const groups: Line[][] = [];
  for (const line of lines.toSorted((a, b) => a.top - b.top)) {
    const above = groups.at(-1)?.at(-1);
    const difference = above ? above.letterHeight / line.letterHeight : 0;
    if (difference > 0.6 && difference < 1.6) groups.at(-1)?.push(line);
    else groups.push([line]);
  }
  return groups.map(group => ({ ...area, ...rangeOf(group) }));
}

/** Divides lines into blocks, in the order in which they are read. */
function divided(lines: Line[], area: Block, letterHeight: number): Block[] {
  if (lines.length === 0) return [];
  const gaps = lines.flatMap(({ right }) => gapsAt(right, lines, NARROWEST_GAP * letterHeight));
  if (gaps.length === 0) return dividedBySize(lines, area);
  const widthOf = ({ left, right }: Gap) => right - left;
  const [gap] = gaps.sort((a, b) => b.lines - a.lines || widthOf(b) - widthOf(a));
  // What is too small for a line, such as a bullet or a fraction, belongs to the column behind it.
  const parting = gap.left + Math.min(letterHeight / 2, (gap.right - gap.left) / 4);
  const part = (isMeant: (line: Line) => boolean, place: Partial<Block> = {}) =>
    divided(lines.filter(isMeant), { ...area, ...place }, letterHeight);
  const isBeside = (line: Block) => middleOf(line) > gap.top && middleOf(line) < gap.bottom;
  return [
    ...part(line => middleOf(line) <= gap.top),
    ...part(line => isBeside(line) && line.right <= gap.left, { right: parting }),
    ...part(line => isBeside(line) && line.right > gap.left, { left: parting }),
    ...part(line => middleOf(line) >= gap.bottom),
  ];
}

/** Joins the parts of lines that were divided at a full stop or an unusual character. */
function wholeLines(lines: TextLine[], letterHeight: number) {
  const whole: Line[] = [];
  for (const line of lines.toSorted((a, b) => a.left - b.left)) {
    const start = whole.find(
      other =>
        line.left - other.right < NARROWEST_GAP * letterHeight &&
        Math.abs(middleOf(other) - middleOf(line)) < letterHeight / 2,
    );
    if (start) start.right = Math.max(line.right, start.right);
    else whole.push({ ...line });
  }
  return whole;
}

/** Finds the columns of a page. Lines of different columns may have different distances. */
export function blocksOf(lines: TextLine[], width: number) {
  const letterHeight = median(lines.map(line => line.letterHeight));
  const page = { left: 0, right: width, top: 0, bottom: 0 };
  return divided(wholeLines(lines, letterHeight), page, letterHeight);
}
