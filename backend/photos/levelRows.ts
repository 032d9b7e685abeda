import { blackPicture, type Picture, WHITE } from './picture.ts';

/** The slopes that are tried, as the rise of a row divided by its width. */
const STEEPEST = 0.12;
const SLOPE_STEP = 0.005;
const SLOPES = 2 * Math.round(STEEPEST / SLOPE_STEP) + 1;
/**
 * If the paper was photographed at an angle, the slope of its rows changes from the top to the
 * bottom by up to this number of steps.
 */
const MOST_CHANGE = 12;
/** The picture is measured in this many parts, one below the other. */
const BANDS = 8;
/** Points that are darker than this are ink. */
const INK = 140;

const slopeOf = (step: number) => step * SLOPE_STEP - STEEPEST;

type Ink = { x: number; y: number };

/**
 * Returns how clearly the rows are separated from the gaps between them after levelling them by
 * `slope`.
 */
function sharpness(ink: Ink[], slope: number, height: number) {
  const margin = height;
  const rows = new Float64Array(height + 2 * margin);
  for (const { x, y } of ink) rows[Math.round(y - slope * x) + margin] += 1;
  let sum = 0;
  for (let row = 1; row < rows.length; row++) sum += (rows[row] - rows[row - 1]) ** 2;
  return sum;
}

/** Returns, for each band of the picture from the top, how clear its rows are at each slope. */
function sharpnessOfBands({ points, width, height }: Picture) {
  const bandHeight = Math.ceil(height / BANDS);
  const bands = Array.from({ length: BANDS }, (): Ink[] => []);
  for (let y = 0; y < height; y++) {
    for (let x = y % 2; x < width; x += 2) {
      if (points[y * width + x] >= INK) continue;
      bands[Math.floor(y / bandHeight)].push({ x: x - width / 2, y: y % bandHeight });
    }
  }
  return bands.map(ink =>
    Array.from({ length: SLOPES }, (_, step) => sharpness(ink, slopeOf(step), bandHeight)),
  );
}

/**
 * Returns the slope of the rows at each height of the picture, which is the one that makes the rows
 * clearest.
 */
function slopeOfRows(picture: Picture) {
  const bands = sharpnessOfBands(picture);
  let best = { sharpness: -1, top: 0, change: 0 };
  for (let top = 0; top < SLOPES; top++) {
    for (let change = -MOST_CHANGE; change <= MOST_CHANGE; change++) {
      const steps = bands.map((_, band) => Math.round(top + (change * (band + 0.5)) / BANDS));
      const sum = bands.reduce((all, band, index) => all + (band[steps[index]] ?? 0), 0);
      if (sum > best.sharpness) best = { sharpness: sum, top, change };
    }
  }
  return (y: number) => slopeOf(best.top + (best.change * y) / picture.height);
}

/** Corrects the picture so that its rows are horizontal and its columns vertical. */
export function withLevelRows(picture: Picture): Picture {
  const { points, width, height } = picture;
  const slopeAt = slopeOfRows(picture);
  // The columns lean by as much as the rows slope.
  const leans: number[] = [];
  for (let y = 0; y < height; y++) leans.push((leans[y - 1] ?? 0) + slopeAt(y));
  const leftmost = Math.min(...leans);
  const result = blackPicture(Math.ceil(width + Math.max(...leans) - leftmost), height);
  result.points.fill(WHITE);
  for (let y = 0; y < height; y++) {
    const slope = slopeAt(y);
    const shift = Math.round(leans[y] - leftmost);
    for (let column = 0; column < width; column++) {
      const from = y + slope * (column - width / 2);
      const above = Math.floor(from);
      const part = from - above;
      const at = (row: number) => (row >= 0 && row < height ? points[row * width + column] : WHITE);
      result.points[y * result.width + column + shift] =
        at(above) * (1 - part) + at(above + 1) * part;
    }
  }
  return result;
}
