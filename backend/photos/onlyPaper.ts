import { blackPicture, type Picture, WHITE } from './picture.ts';

/**
 * The picture is divided into squares of this width, in order to measure the light and to find the
 * paper.
 */
const SQUARE = 10;

/**
 * Returns the brightness of the lightest point in each square, which belongs to the paper behind
 * the letters.
 */
function brightestPoints({ points, width, height }: Picture): Picture {
  const squares = blackPicture(Math.ceil(width / SQUARE), Math.ceil(height / SQUARE));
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
const smallest: Combine = values => Math.min(...values);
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
  // Without its edge, the paper is no longer joined to light stripes on the table.
  const part = largestLightPart(withNeighbours(light, 2, smallest), parting(light));
  const corners = outline(
    part.map((square): Place => [square % light.width, Math.floor(square / light.width)]),
  );
  const sides = corners.flatMap(([x, y], index) => {
    const [nextX, nextY] = corners[(index + 1) % corners.length];
    const [across, down] = [nextX - x, nextY - y];
    const slant = Math.min(Math.abs(across), Math.abs(down)) / Math.hypot(across, down);
    return slant < MOST_SLANTED ? [{ x, y, across, down }] : [];
  });
  return light.points.map((_, square) => {
    const [column, row] = [square % light.width, Math.floor(square / light.width)];
    const isInside = sides.every(
      ({ x, y, across, down }) => across * (row - y) - down * (column - x) >= 0,
    );
    return Number(isInside);
  });
}

/** Makes the paper a little brighter, so that its creases and grain become white. */
const BRIGHTER = 1.15;

/** Removes the shadows on the paper and everything around it. */
export function onlyPaper(photo: Picture): Picture {
  const brightest = brightestPoints(photo);
  const light = withNeighbours(withNeighbours(brightest, 2, largest), 2, mean);
  const isPaper = paperSquares(withNeighbours(brightest, 1, mean));
  const result = blackPicture(photo.width, photo.height);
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
