import { median } from './median.ts';
import { type Picture, WHITE, whitePicture } from './picture.ts';
import type { TextLine } from './textLines.ts';

// Makes the lines of text straight and level. Paper is bent, and photographed at an angle, so each
// place of a picture has a slope of its own.

/** The rise of a line of text at a place, divided by its width. */
type Slope = { x: number; y: number; slope: number; weight: number };

/** Slopes are measured over this number of letters. */
const LETTERS = 12;

/** Returns the slope that most pairs of letters agree on, because some letters reach below the line. */
function slopeOf(letters: TextLine['letters'], letterHeight: number): Slope | undefined {
  const slopes: number[] = [];
  letters.forEach((one, place) => {
    for (const other of letters.slice(place + 1)) {
      const width = other.left - one.left;
      if (width > 3 * letterHeight) slopes.push((other.bottom - one.bottom) / width);
    }
  });
  const [first, last] = [letters[0], letters[letters.length - 1]];
  const width = last.right - first.left;
  return slopes.length < 3
    ? undefined
    : {
        x: (first.left + last.right) / 2,
        y: median(letters.map(({ bottom }) => bottom)),
        slope: median(slopes),
        weight: width / letterHeight,
      };
}

const slopesOf = ({ letters, letterHeight }: TextLine) => {
  const parts = Math.max(1, Math.round(letters.length / LETTERS));
  return Array.from({ length: parts }, (_, part) =>
    letters.slice((part * letters.length) / parts, ((part + 1) * letters.length) / parts),
  ).flatMap(some => slopeOf(some, letterHeight) ?? []);
};

/** The terms of a polynomial that describes slopes across a picture: x and y go from -1 to 1. */
const termsAt = (x: number, y: number) => [1, x, y, x * y, x * x, y * y, x * x * y, x ** 3];
/** Keeps higher terms small where few lines tell them. */
const RIDGE = [0, 1, 1, 2, 2, 2, 4, 4].map(part => part / 300);

/** Solves linear equations by elimination. Each row ends with the value of its equation. */
function solved(equations: number[][]) {
  const rows = equations.map(row => [...row]);
  rows.forEach((_, column) => {
    const pivot = rows
      .slice(column)
      .reduce((best, row) => (Math.abs(row[column]) > Math.abs(best[column]) ? row : best));
    rows.splice(rows.indexOf(pivot), 1);
    rows.splice(column, 0, pivot);
    rows.forEach((row, index) => {
      if (index === column) return;
      const factor = row[column] / pivot[column];
      for (let place = column; place < row.length; place++) row[place] -= factor * pivot[place];
    });
  });
  return rows.map((row, index) => row[row.length - 1] / row[index]);
}

/** Slopes that differ more than this from the others belong to something else than the text. */
const TOLERANCE = 0.02;

type SlopeAt = (x: number, y: number) => number;

/** Finds the smooth change of slopes that fits most of the measured ones. */
function smoothSlopes(slopes: Slope[], { width, height }: Picture): SlopeAt {
  const usual = median(slopes.map(({ slope }) => slope));
  const termsOf = (x: number, y: number) => termsAt((2 * x) / width - 1, (2 * y) / height - 1);
  const total = slopes.reduce((sum, { weight }) => sum + weight, 0);
  let factors = [usual, 0, 0, 0, 0, 0, 0, 0];
  const slopeAt: SlopeAt = (x, y) =>
    termsOf(x, y).reduce((sum, term, index) => sum + term * factors[index], 0);
  for (const tolerance of [8, 4, 2, 1, 1].map(times => times * TOLERANCE)) {
    const equations = RIDGE.map((ridge, row) =>
      RIDGE.map((_, column) => (row === column ? ridge * total : 0)),
    );
    const values = factors.map(() => 0);
    for (const { x, y, slope, weight } of slopes) {
      const trust = weight / (1 + ((slope - slopeAt(x, y)) / tolerance) ** 2) ** 2;
      const terms = termsOf(x, y);
      terms.forEach((term, row) => {
        values[row] += trust * term * slope;
        terms.forEach((other, column) => {
          equations[row][column] += trust * term * other;
        });
      });
    }
    factors = solved(equations.map((row, index) => [...row, values[index]]));
  }
  return slopeAt;
}

const STEP = 8;

/**
 * Returns the height of the line at each `STEP` from left to right, if it has the height `y` in the
 * middle.
 */
function lineThrough(y: number, slopeAt: SlopeAt, width: number) {
  const middle = Math.round(width / 2 / STEP);
  const heights = [];
  heights[middle] = y;
  for (let place = middle; place * STEP < width; place++) {
    heights[place + 1] = heights[place] + STEP * slopeAt((place + 0.5) * STEP, heights[place]);
  }
  for (let place = middle; place > 0; place--) {
    heights[place - 1] = heights[place] - STEP * slopeAt((place - 0.5) * STEP, heights[place]);
  }
  return heights;
}

/** Returns the brightness between four points. Everything around the picture is white. */
function brightnessAt({ points, width, height }: Picture, x: number, y: number) {
  const [left, top] = [Math.floor(x), Math.floor(y)];
  if (left < 0 || top < 0 || left >= width - 1 || top >= height - 1) return WHITE;
  const [across, down] = [x - left, y - top];
  const at = top * width + left;
  return (
    (points[at] * (1 - across) + points[at + 1] * across) * (1 - down) +
    (points[at + width] * (1 - across) + points[at + width + 1] * across) * down
  );
}

/**
 * Corrects the picture so that its lines of text are straight and level, and its columns vertical.
 * The result is `scale` times as large.
 */
export function dewarped(picture: Picture, lines: TextLine[], scale: number): Picture {
  const { width, height } = picture;
  const slopes = lines.flatMap(slopesOf);
  const slopeAt = slopes.length > 0 ? smoothSlopes(slopes, picture) : () => 0;
  // The columns lean by as much as the lines slope.
  const leans: number[] = [];
  for (let y = 0; y < height; y++) {
    const slope =
      (slopeAt(width * 0.25, y) + slopeAt(width * 0.5, y) + slopeAt(width * 0.75, y)) / 3;
    leans.push((leans[y - 1] ?? 0) + slope);
  }
  const leftmost = Math.min(...leans);
  const result = whitePicture(
    Math.ceil((width + Math.max(...leans) - leftmost) * scale),
    Math.floor(height * scale),
  );
  for (let row = 0; row < result.height; row++) {
    const y = row / scale;
    const line = lineThrough(y, slopeAt, width);
    const shift = leans[Math.floor(y)] - leftmost;
    for (let column = 0; column < result.width; column++) {
      const x = column / scale - shift;
      if (x < 0 || x >= width) continue;
      const place = Math.floor(x / STEP);
      const across = x / STEP - place;
      const from = line[place] * (1 - across) + line[place + 1] * across;
      result.points[row * result.width + column] = brightnessAt(picture, x, from);
    }
  }
  return result;
}
