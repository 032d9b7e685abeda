/*
 * Makes egg and cheese pieces, crumbs and creamy lumps as SVG strings drawn around 0 0, for a
 * caller to move into place. Sizes scale the outlines, and the irregular shapes take their wobble
 * from the random source they are given. Where a piece has parts, the lower one is joined first
 * and the upper one covers it.
 */
import { at, blob, type Random, scatter, shade, solid, spread, turned } from '../canvas.ts';
import { dust } from './sauces.ts';
import { circle, path } from './shapes.ts';

/**
 * The yolk is joined after the white and outside its group, so it gets its own finish. It has 0.4
 * of the size, 38 for the default 95, and strays at most 8 sideways and 6 up or down, which keeps
 * it well within the white.
 */
export const friedEgg = (random: Random, size = 95) =>
  solid(
    'small',
    path(blob(random, size, size * 0.92, 0.1, 10), '#FFFDF6', 'stroke="#E9C995" stroke-width="4"'),
  ) + at(random.between(-8, 8), random.between(-6, 6), solid('wet', circle(size * 0.4, '#FFB21C')));

/**
 * The outer turn swings the yolk's offset round with the egg, and the inner opposite turn sets the
 * yolk itself upright again, so what is applied to its circles does not rotate with the egg. At
 * size 48 the offset is 5.76 toward the wide end.
 */
export const eggHalf = (turn = 0, size = 48) =>
  solid(
    'small',
    turned(
      turn,
      path(
        `M${-size * 1.2} 0C${-size * 1.2} ${-size * 0.75} ${size * 0.1} ${-size} ${size * 0.6} ${-size * 0.75}C${size * 1.2} ${-size * 0.45} ${size * 1.2} ${size * 0.45} ${size * 0.6} ${size * 0.75}C${size * 0.1} ${size} ${-size * 1.2} ${size * 0.75} ${-size * 1.2} 0Z`,
        '#FFFCF3',
      ),
    ),
  ) +
  turned(
    turn,
    at(
      size * 0.12,
      0,
      turned(-turn, solid('small', circle(size * 0.48, '#FBA81B') + circle(size * 0.3, '#FFBE3D'))),
    ),
  );

/** Feta, tofu, butter, watermelon, bread: a cube with three faces. */
export const cube = (size: number, color: string, turn = 0) =>
  solid(
    'thin',
    turned(
      turn,
      `<rect x="${-size * 0.82}" y="${-size * 0.82}" width="${size * 2}" height="${size * 2}" rx="${size * 0.2}" fill="${shade(color, -0.2)}"/><rect x="${-size}" y="${-size}" width="${size * 1.85}" height="${size * 1.85}" rx="${size * 0.2}" fill="${color}"/>`,
    ),
  );

/**
 * Spacing grows with the crumb size, 12.8 for the default 8, while the radii vary from 4.8 to 9.6
 * by 4 to 8. The inner value goes straight to the spread.
 */
export const crumbs = (
  random: Random,
  radius: number,
  count: number,
  color: string,
  size = 8,
  inner = 0,
) =>
  scatter(spread(random, count, radius, size * 1.6, inner), () =>
    solid(
      'thin',
      path(
        blob(random, size * random.between(0.6, 1.2), size * random.between(0.5, 1), 0.25, 6),
        random.pick([color, shade(color, 0.18), shade(color, -0.06)]),
      ),
    ),
  );

export const shaving = (random: Random, size = 36, color = '#F8E3A0') =>
  solid(
    'thin',
    turned(
      random.between(0, 360),
      path(
        `M${-size} ${-size * 0.3}Q0 ${-size * random.between(0.5, 0.9)} ${size} ${-size * 0.2}L${size * 0.8} ${size * 0.3}Q0 ${-size * 0.05} ${-size * 0.85} ${size * 0.35}Z`,
        color,
      ),
    ),
  );

/**
 * The paler lump sits up and to the left, by 2.76 and 4.6 at size 46, and is little more than half
 * as wide, so a rim of the base colour stays visible.
 */
export const dollop = (random: Random, size = 46, color = '#FFFCF4') =>
  solid('round', path(blob(random, size, size * 0.9, 0.08), color)) +
  at(
    -size * 0.06,
    -size * 0.1,
    solid('small', path(blob(random, size * 0.55, size * 0.46, 0.1), shade(color, 0.3))),
  );

/** Cheese under a broiler: it flows, blisters and browns. */
export const melted = (
  random: Random,
  radius: number,
  color = '#F7C552',
  squeeze = 1,
  outline = blob(random, radius, radius * squeeze, 0.08, 17),
) =>
  `<g filter="url(#round)">${path(outline, color)}</g>
   ${scatter(
     spread(random, 15, radius * 0.75, radius * 0.25).map(([x, y]) => [x, y * squeeze]),
     () =>
       `<g filter="url(#round)" opacity="0.55">${path(blob(random, radius * 0.14, radius * 0.11, 0.2), shade(color, 0.12))}</g>`,
   )}
   <g filter="url(#soft)" opacity="0.75">${spread(random, 26, radius * 0.86, radius * 0.2)
     .map(([x, y]) =>
       at(
         x,
         y * squeeze,
         path(
           blob(
             random,
             random.between(radius * 0.04, radius * 0.13),
             random.between(radius * 0.03, radius * 0.1),
             0.3,
           ),
           random.pick(['#C9711F', '#A9530F', '#DB8D2C']),
         ),
       ),
     )
     .join('')}</g>`;

/**
 * The melted pool comes first and sits lower: its edge lies near 1.18 of the size below the middle
 * against 0.95 for the ball, so it shows mostly underneath.
 */
export const scoop = (random: Random, size: number) =>
  at(
    0,
    size * 0.1,
    solid('wet', path(blob(random, size * 1.18, size * 1.08, 0.12, 11), '#FFF3D6')),
  ) +
  solid('big', path(blob(random, size, size * 0.95, 0.05), '#FFF6E0')) +
  dust(random, size * 0.8, 26, '#5A3A20', 2.6);
