import { type Picture, WHITE, whitePicture } from './picture.ts';

/** The light is measured in squares of this width. */
const SQUARE = 5;
/** Whatever is darker and narrower than this number of squares on both sides is ink. */
const INK_RADIUS = 3;

/** Returns the brightness of the lightest point in each square. */
function brightestPoints({ points, width, height }: Picture): Picture {
  const squares = whitePicture(Math.ceil(width / SQUARE), Math.ceil(height / SQUARE));
  squares.points.fill(0);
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

type Combine = (one: number, other: number) => number;

/** Replaces each point by what `combine` makes of it and its neighbours. */
function withNeighbours({ points, width, height }: Picture, radius: number, combine: Combine) {
  const pass = (from: Uint8Array, step: number, length: number, placeOf: (at: number) => number) =>
    from.map((value, index) => {
      const place = placeOf(index);
      let result = value;
      for (let away = -radius; away <= radius; away++) {
        const at = place + away;
        if (at >= 0 && at < length) result = combine(result, from[index + away * step]);
      }
      return result;
    });
  const across = pass(points, 1, width, index => index % width);
  return {
    points: pass(across, width, height, index => Math.floor(index / width)),
    width,
    height,
  };
}

/** Returns the brightness between the middles of the squares, so that they leave no edges. */
function between({ points, width, height }: Picture, x: number, y: number) {
  const column = Math.min(Math.max(x / SQUARE - 0.5, 0), width - 1.001);
  const row = Math.min(Math.max(y / SQUARE - 0.5, 0), height - 1.001);
  const [left, top] = [Math.floor(column), Math.floor(row)];
  const [across, down] = [column - left, row - top];
  const at = top * width + left;
  return (
    (points[at] * (1 - across) + points[at + 1] * across) * (1 - down) +
    (points[at + width] * (1 - across) + points[at + width + 1] * across) * down
  );
}

/** Makes paper a little brighter, so that its creases and grain become white. */
const BRIGHTER = 1.1;

/**
 * Not even a shadow makes paper darker than this share of the lightest paper. The grain of a dark table
 * would otherwise become as dark as ink.
 */
const DARKEST_PAPER = 0.35;

/**
 * Removes shadows, however sharp their edges are: each point is compared with the light around it,
 * which is measured without the ink. The edge of the result is white.
 */
export function withEvenLight(photo: Picture): Picture {
  const brighter = withNeighbours(brightestPoints(photo), INK_RADIUS, Math.max);
  // One square more makes sure that nothing in a shadow is compared with the light beside it.
  const light = withNeighbours(brighter, INK_RADIUS + 1, Math.min);
  const darkestPaper =
    DARKEST_PAPER * light.points.toSorted()[Math.floor(light.points.length * 0.95)];
  const result = whitePicture(photo.width, photo.height);
  for (let y = 1; y < photo.height - 1; y++) {
    for (let x = 1; x < photo.width - 1; x++) {
      const index = y * photo.width + x;
      const around = between(light, x, y);
      const darkness = (around - photo.points[index]) / Math.max(1, around, darkestPaper);
      result.points[index] = Math.min(WHITE, (1 - darkness) * BRIGHTER * WHITE);
    }
  }
  return result;
}
