import sharp from 'sharp';
import { eraseAllButText } from './marks.ts';

// Makes a photo of printed paper readable: the paper alone, evenly lit, with level rows. Without this a
// price stands beside the next product's name, and the table's grain becomes words.

/** Brightness by point, row after row: 0 is black, 255 white. */
export type Picture = { points: Uint8Array; width: number; height: number };

const WHITE = 255;
const LARGEST = { width: 1650, height: 2200 };

/** Light is measured, and the paper found, on squares of so many points. */
const SQUARE = 10;

const pictureOf = (width: number, height: number): Picture => ({
  points: new Uint8Array(width * height),
  width,
  height,
});

/** The brightest point of each square: the paper behind its letters. */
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

/** Each point becomes what `combine` makes of it and its neighbours. */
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

/** The brightness that parts a picture best into dark and light. */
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

/** The largest connected part that is lighter than `limit`: the squares' indexes. */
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

/** The outline of the smallest shape without dents around all places. */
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

/** Which squares are paper. A sheet's sides are nearly upright or level: any other is the edge of a shadow. */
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

/** Creases and the paper's own grain become white, too. */
const BRIGHTER = 1.15;

/** Takes shadows off the paper and everything else away. */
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
/** Seen at an angle, the rows at the top of the paper fall otherwise than those at its bottom: by so many steps. */
const MOST_CHANGE = 12;
const BANDS = 8;
const INK = 140;

const slopeOf = (step: number) => step * SLOPE_STEP - STEEPEST;

type Ink = { x: number; y: number };

/** How sharply rows part from the gaps between them when they are levelled by `slope`. */
function sharpness(ink: Ink[], slope: number, height: number) {
  const margin = height;
  const rows = new Float64Array(height + 2 * margin);
  for (const { x, y } of ink) rows[Math.round(y - slope * x) + margin] += 1;
  let sum = 0;
  for (let row = 1; row < rows.length; row++) sum += (rows[row] - rows[row - 1]) ** 2;
  return sum;
}

/** For each band of the picture, from the top: how sharp its rows are at each slope. */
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

/** How much rows fall to the right, at each height of the picture: what makes most of them sharp. */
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

/** Turns the picture until rows are level and columns upright. */
function level(picture: Picture): Picture {
  const { points, width, height } = picture;
  const slopeAt = slopeOfRows(picture);
  // Turned paper leans as much as its rows fall.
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

/** The photo of a receipt or a page, ready to be read once it's turned to the right by so many degrees. */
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
