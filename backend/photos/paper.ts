import sharp from 'sharp';
import { eraseAllButText } from './marks.ts';

// Makes a photo of printed paper readable: it shows only the paper, evenly lit and with level rows.
// Otherwise a price could be read as part of another row, and the grain of the table as words.

/** The brightness of each point, row after row: 0 is black, 255 white. */
export type Picture = { points: Uint8Array; width: number; height: number };

const WHITE = 255;
const LARGEST = { width: 1650, height: 2200 };

/**
 * The picture is divided into squares of this width, in order to measure the light and to find the
 * paper.
 */
const SQUARE = 10;

const pictureOf = (width: number, height: number): Picture => ({
  points: new Uint8Array(width * height),
  width,
  height,
});

/**
 * Returns the brightness of the lightest point in each square, which belongs to the paper behind
 * the letters.
 */
function brightestPoints({ points, width, height }: Picture): Picture {
  const squares = pictureOf(Math.ceil(width / SQUARE), Math.ceil(height / SQUARE));
  for (let y = 0; y < height; y++) {
    const row = Math.floor(y / SQUARE) * squares.width;
    for (let x = 0; x < width; x++) {
      const square = row + Math.floor(x / SQUARE);
      const brightness = points[y * width + x];
      if (brightness > squares.points[square]) squares.points[square] = brightness;
    }
  }
  return squares;
}

type Combine = (values: number[]) => number;

/** Replaces each point by what `combine` returns for it and its neighbours. */
function withNeighbours({ points, width, height }: Picture, radius: number, combine: Combine) {
  const pass = (from: Uint8Array, step: number, length: number, place: (at: number) => number) => {
    const result = new Uint8Array(from.length);
    for (let index = 0; index < from.length; index++) {
      const at = place(index);
      const values: number[] = [];
      for (let away = -radius; away <= radius; away++) {
        if (at + away >= 0 && at + away < length) values.push(from[index + away * step]);
      }
      result[index] = combine(values);
    }
    return result;
  };
  const across = pass(points, 1, width, index => index % width);
  return {
    points: pass(across, width, height, index => Math.floor(index / width)),
    width,
    height,
  };
}

const largest: Combine = values => Math.max(...values);
const mean: Combine = values => values.reduce((sum, value) => sum + value, 0) / values.length;

/** Returns the brightness that best divides a picture into dark and light points. */
function parting({ points }: Picture) {
  const counts = new Array<number>(256).fill(0);
  let sum = 0;
  for (const brightness of points) {
    counts[brightness] += 1;
    sum += brightness;
  }
  let best = { distance: -1, brightness: 128 };
  let darker = 0;
  let darkerSum = 0;
  for (let brightness = 0; brightness < 256; brightness++) {
    darker += counts[brightness];
    darkerSum += counts[brightness] * brightness;
    const lighter = points.length - darker;
    if (!darker || !lighter) continue;
    const gap = darkerSum / darker - (sum - darkerSum) / lighter;
    const distance = darker * lighter * gap * gap;
    if (distance > best.distance) best = { distance, brightness };
  }
  return best.brightness;
}

/** Returns the indexes of the largest connected group of squares that are lighter than `limit`. */
function largestLightPart({ points, width }: Picture, limit: number) {
  const seen = new Uint8Array(points.length);
  let part: number[] = [];
  for (let start = 0; start < points.length; start++) {
    if (seen[start] || points[start] <= limit) continue;
    const found = [start];
    seen[start] = 1;
    for (let next = 0; next < found.length; next++) {
      const square = found[next];
      const column = square % width;
      const neighbours = [square - width, square + width];
      if (column > 0) neighbours.push(square - 1);
      if (column < width - 1) neighbours.push(square + 1);
      for (const neighbour of neighbours) {
        if (seen[neighbour] || !(points[neighbour] > limit)) continue;
        seen[neighbour] = 1;
        found.push(neighbour);
      }
    }
    if (found.length > part.length) part = found;
  }
  return part;
}

type Place = [x: number, y: number];

/** Returns the corners of the smallest convex shape that contains all places. */
function outline(places: Place[]) {
  const sorted = places.toSorted((a, b) => a[0] - b[0] || a[1] - b[1]);
  const turnsLeft = ([ax, ay]: Place, [bx, by]: Place, [cx, cy]: Place) =>
    (bx - ax) * (cy - ay) - (by - ay) * (cx - ax) > 0;
  const side = (ordered: Place[]) => {
    const kept: Place[] = [];
    for (const place of ordered) {
      while (kept.length > 1 && !turnsLeft(kept[kept.length - 2], kept[kept.length - 1], place)) {
        kept.pop();
      }
      kept.push(place);
    }
    return kept.slice(0, -1);
  };
  return [...side(sorted), ...side(sorted.toReversed())];
}

const MOST_SLANTED = 0.3;

/**
 * Returns which squares show the paper. Its sides are nearly vertical or horizontal, and any other
 * edge belongs to a shadow.
 */
function paperSquares(light: Picture) {
  const part = largestLightPart(light, parting(light));
  const corners = outline(
    part.map((square): Place => [square % light.width, Math.floor(square / light.width)]),
  );
  const sides = corners.flatMap(([x, y], index) => {
    const [nextX, nextY] = corners[(index + 1) % corners.length];
    const [across, down] = [nextX - x, nextY - y];
    const slant = Math.min(Math.abs(across), Math.abs(down)) / Math.hypot(across, down);
    return slant < MOST_SLANTED ? [{ x, y, across, down, length: Math.hypot(across, down) }] : [];
  });
  return light.points.map((_, square) => {
    const [column, row] = [square % light.width, Math.floor(square / light.width)];
    const isInside = sides.every(
      ({ x, y, across, down, length }) => across * (row - y) - down * (column - x) >= 2 * length,
    );
    return Number(isInside);
  });
}

/** Makes the paper a little brighter, so that its creases and grain become white. */
const BRIGHTER = 1.15;

/** Removes the shadows on the paper and everything around it. */
function onlyPaper(photo: Picture): Picture {
  const brightest = brightestPoints(photo);
  const light = withNeighbours(withNeighbours(brightest, 2, largest), 2, mean);
  const isPaper = paperSquares(withNeighbours(brightest, 1, mean));
  const result = pictureOf(photo.width, photo.height);
  for (let y = 0; y < photo.height; y++) {
    const row = Math.floor(y / SQUARE) * light.width;
    for (let x = 0; x < photo.width; x++) {
      const square = row + Math.floor(x / SQUARE);
      const index = y * photo.width + x;
      const brightness = photo.points[index] / light.points[square];
      result.points[index] = isPaper[square]
        ? Math.min(WHITE, brightness * BRIGHTER * WHITE)
        : WHITE;
    }
  }
  return result;
}

const STEEPEST = 0.12;
const SLOPE_STEP = 0.005;
const SLOPES = 2 * Math.round(STEEPEST / SLOPE_STEP) + 1;
/**
 * If the paper was photographed at an angle, the slope of its rows changes from the top to the
 * bottom by up to this number of steps.
 */
const MOST_CHANGE = 12;
const BANDS = 8;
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
function level(picture: Picture): Picture {
  const { points, width, height } = picture;
  const slopeAt = slopeOfRows(picture);
  // The columns lean by as much as the rows slope.
  const leans: number[] = [];
  for (let y = 0; y < height; y++) leans.push((leans[y - 1] ?? 0) + slopeAt(y));
  const leftmost = Math.min(...leans);
  const result = pictureOf(Math.ceil(width + Math.max(...leans) - leftmost), height);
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

/**
 * Returns the photo of a receipt or a page in a readable form, after turning it clockwise by `turn`
 * degrees.
 */
export async function readablePaper(photo: Uint8Array, turn = 0): Promise<Picture> {
  const { data, info } = await sharp(photo, { limitInputPixels: 60_000_000 })
    .autoOrient()
    .rotate(turn)
    .resize({ ...LARGEST, fit: 'inside' })
    .greyscale()
    .raw()
    .toBuffer({ resolveWithObject: true });
  const picture = { points: new Uint8Array(data), width: info.width, height: info.height };
  const paper = onlyPaper(picture);
  eraseAllButText(paper);
  return level(paper);
}
