/*
 * Draws sauces, swirls and sprinkled toppings as SVG strings around 0 0. Lines go through `curve`
 * and `line`, while scattered pieces take their places from `spread` with a gap that grows with
 * the piece. `curry` stacks the others: surface, sauce, the caller's pieces and then drops, so the
 * pieces lie in the sauce but under the drops. Random values are drawn while the string is built,
 * so reordering the calls can change the picture.
 */
import {
  at,
  blob,
  curve,
  type Point,
  type Random,
  scatter,
  shade,
  solid,
  spread,
  turned,
} from '../canvas.ts';
import { surface } from '../table.ts';
import { circle, ellipse, line, path } from './shapes.ts';

export const drizzle = (points: Point[], color: string, width = 14) =>
  solid('wet', line(curve(points), color, width));

/**
 * Returns a bare line without `solid`, because `cream` draws it twice: wide and faint through the
 * `soft` filter, then narrow on top.
 */
export const swirl = (radius: number, turns: number, color: string, width = 14) => {
  const points = Array.from({ length: turns * 10 }, (_, index): Point => {
    const angle = (index / 10) * Math.PI * 2;
    // Adding 3 keeps the first point off the middle and the last one short of the rim: with 3
    // turns and radius 330, the reach grows from 30 to 320.
    const reach = (radius * (index + 3)) / (turns * 10 + 3);
    return [Math.cos(angle) * reach, Math.sin(angle) * reach];
  });
  return line(curve(points), color, width);
};

/** Cream that was stirred into a soup. */
export const cream = (radius: number, turns: number, color = '#FFEBD2') =>
  `<g filter="url(#soft)" opacity="0.35">${swirl(radius * 1.04, turns, color, 26)}</g>${solid('leafy', swirl(radius, turns, color, 11))}`;

/** Pepper, paprika, cocoa, sugar or sesame seeds. */
export const dust = (
  random: Random,
  radius: number,
  count: number,
  color: string,
  size = 2.6,
  inner = 0,
) =>
  spread(random, count, radius, size * 1.5, inner)
    .map(([x, y]) =>
      at(
        x,
        y,
        turned(
          random.between(0, 180),
          ellipse(size * random.between(0.7, 1.4), size * random.between(0.5, 0.9), color),
        ),
      ),
    )
    .join('');

export const sesame = (random: Random, radius: number, count: number, color = '#FFF1CE') =>
  solid('thin', dust(random, radius, count, color, 7));

export const drops = (random: Random, radius: number, count: number, color: string, size = 12) =>
  scatter(spread(random, count, radius, size * 2.4), () =>
    solid(
      'wet',
      `<ellipse rx="${size * random.between(0.5, 1.2)}" ry="${size * random.between(0.4, 1)}" fill="${color}" opacity="0.85"/>`,
    ),
  );

/**
 * The opacity sits on the outer group, so the shape and whatever `solid` adds fade as one.
 */
export const syrup = (random: Random, size: number, color = '#B3560F') =>
  `<g opacity="0.78">${solid('wet', path(blob(random, size, size * 0.85, 0.22, 9), color))}</g>`;

export const tomatoSauce = (random: Random, radius: number, color = '#D23E1C') =>
  solid('leafy', circle(radius, color)) +
  scatter(
    spread(random, 42, radius * 0.9, radius * 0.2),
    () =>
      `<g opacity="0.8">${solid('wet', path(blob(random, radius * random.between(0.06, 0.13), radius * random.between(0.05, 0.1), 0.25), shade(color, random.between(-0.1, 0.12))))}</g>`,
  );

/** White icing that runs over everything. */
export const icing = (random: Random, radius: number, color = '#FFFDF8') =>
  Array.from({ length: 9 }, (_, index) => {
    // Nine strands, 0.24 of the radius apart, run from -0.96 to 0.96 of it.
    const x = (index - 4) * radius * 0.24;
    // Even places go 34 to the left and odd ones 34 to the right, which makes the zigzag. The 34
    // does not grow with the radius.
    const points: Point[] = [-1, -0.5, 0, 0.5, 1].map((part, place) => [
      x + (place % 2 ? 34 : -34) + random.between(-12, 12),
      part * radius,
    ]);
    return drizzle(points, color, random.between(11, 19));
  }).join('');

/** A bowl full of a thick sauce with something in it. */
export const curry = (random: Random, radius: number, color: string, pieces: string) =>
  surface(radius, color) +
  tomatoSauce(random, radius * 0.98, color) +
  pieces +
  drops(random, radius * 0.9, 22, shade(color, -0.2), 9);
