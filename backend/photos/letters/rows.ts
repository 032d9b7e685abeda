import type { ReadLine } from './letters.ts';
import type { Picture } from './picture.ts';
import { leastSquares, mean, median } from './statistics.ts';
import { lengthOf, type TextLine, yAt } from './textLines.ts';
import type { Level } from './words.ts';

// Finds the lines that stand beside each other, such as a name and its price, on a paper
// that is bent and tilted.

/** Returns the terms of a surface, each of which bends or tilts the rows in another way. */
const termsAt = (x: number, y: number, { width, height }: Picture) => {
  const [u, v] = [(2 * x) / width - 1, (2 * y) / height - 1];
  return [u, u * v, u * u, u * u * v, u * v * v, u ** 3];
};

/** Short lines hardly tell how a row runs. */
const isTelling = (line: TextLine, row: TextLine[]) =>
  row.length > 1 || lengthOf(line) > 2.5 * line.height;

/** Returns how far most lines fall for each point to the right. Short ones hardly tell it. */
export const tiltOf = (lines: TextLine[]) =>
  median(lines.filter(line => lengthOf(line) > 5 * line.height).map(({ curve }) => curve[1]));

/** Finds out how the paper is tilted and bent, since all points of a row are equally high on it. */
export function levelOf(rows: TextLine[][], picture: Picture): Level {
  // The surface is damped, so that it can't explain how the whole paper is tilted.
  const tilt = tiltOf(rows.flat());
  const untilted: Level = (x, y) => y - tilt * (x - picture.width / 2);
  const samples = rows.flatMap(row => {
    const points = row
      .filter(line => isTelling(line, row))
      .flatMap(line =>
        [0.1, 0.5, 0.9].map(share => {
          const x = line.left + share * lengthOf(line);
          const y = yAt(line, x);
          return { value: untilted(x, y), terms: termsAt(x, y, picture) };
        }),
      );
    const height = mean(points.map(({ value }) => value));
    const usual = points[0]?.terms.map((_, i) => mean(points.map(({ terms }) => terms[i])));
    return points.map(({ value, terms }) => ({
      value: value - height,
      terms: terms.map((term, i) => term - usual[i]),
    }));
  });
  const factors = leastSquares(samples, 0.05);
  return (x, y) =>
    factors.reduce(
      (level, factor, i) => level - factor * termsAt(x, y, picture)[i],
      untilted(x, y),
    );
}

const middleOf = (line: TextLine, level: Level) => {
  const x = (line.left + line.right) / 2;
  return level(x, yAt(line, x));
};

/** Returns the rows from top to bottom, and the lines of each from left to right. */
export function rowsOf<Line extends TextLine>(lines: Line[], level: Level): Line[][] {
  const rows: { lines: Line[]; middle: number }[] = [];
  for (const line of lines.toSorted((a, b) => lengthOf(b) - lengthOf(a))) {
    const middle = middleOf(line, level);
    const isBeside = (other: Line) =>
      Math.min(other.right, line.right) - Math.max(other.left, line.left) < line.height;
    const distanceTo = (row: { middle: number }) => Math.abs(row.middle - middle);
    const [row] = rows
      .filter(
        other =>
          distanceTo(other) < 0.45 * Math.max(other.lines[0].height, line.height) &&
          other.lines.every(isBeside),
      )
      .sort((a, b) => distanceTo(a) - distanceTo(b));
    if (row) {
      row.lines.push(line);
      row.middle = mean(row.lines.map(other => middleOf(other, level)));
    } else rows.push({ lines: [line], middle });
  }
  return rows
    .sort((a, b) => a.middle - b.middle)
    .map(row => row.lines.sort((a, b) => a.left - b.left));
}

/** Returns the rows of the whole paper with their levels. */
export function levelRows(lines: ReadLine[], picture: Picture) {
  let rows = lines.map(line => [line]);
  let level = levelOf(rows, picture);
  // Found rows tell more than single lines.
  for (let times = 0; times < 3; times++) {
    rows = rowsOf(lines, level);
    level = levelOf(rows, picture);
  }
  return { rows, level };
}

/** Returns a place beside a line in its row, which runs as the paper does. */
export function placeInRow(known: TextLine, left: number, right: number, level: Level): TextLine {
  const height = level(known.middle, yAt(known, known.middle));
  const middle = (left + right) / 2;
  const samples = [left, middle, right].map(x => {
    let y = yAt(known, known.middle);
    // The level rises nearly as much as the place.
    for (let times = 0; times < 4; times++) y += height - level(x, y);
    return { terms: [1, x - middle, (x - middle) ** 2], value: y };
  });
  const [a, b, c] = leastSquares(samples, 1e-6);
  return { left, right, middle, height: known.height, curve: [a, b, c] };
}
