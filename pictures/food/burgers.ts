/*
 * Builds two burgers in side view as SVG strings, by joining layers shifted to their heights. SVG
 * paints later markup over earlier markup, so the order of the joins is the order of stacking.
 * Plain layers are strings made once on loading and reused; the irregular ones are functions that
 * draw from the random source passed in.
 */
import { at, curve, type Point, type Random, scatter, solid, spread, turned } from '../canvas.ts';
import { row } from './arrange.ts';
import { ellipse, path } from './shapes.ts';
import { strip } from './vegetables.ts';

// From the side, the lowest layer first.

const lowerBun = solid(
  'big',
  '<rect x="-200" y="-30" width="400" height="76" rx="36" fill="#E5A450"/>',
);

const upperBun = (random: Random) =>
  solid(
    'big',
    path(
      'M-212 6C-214 -130 -110 -190 0 -190S214 -130 212 6Q200 24 170 24H-170Q-200 24 -212 6Z',
      '#E8A046',
    ),
  ) +
  scatter(
    spread(random, 34, 150, 34).map(([x, y]): Point => [x, y * 0.5 - 106]),
    () => solid('thin', turned(random.between(-60, 60), ellipse(9, 5.5, '#FFF1CE'))),
  );

const patty = solid(
  'round',
  '<g filter="url(#crumb)"><rect x="-192" y="-22" width="384" height="46" rx="22" fill="#7A4023"/></g>',
);

/**
 * Its drips reach 44 below its own zero. Placed at 142 it hangs to 186, over a patty at 166 that
 * ends at 190.
 */
const cheese = solid(
  'small',
  path('M-190 -10H190L168 6L120 34L84 8L20 12L-24 44L-70 10L-140 10L-172 22Z', '#FBB829'),
);

const slices = (count: number, width: number, height: number, color: string) =>
  row(count, width * 0.86, 0, () =>
    solid(
      'small',
      `<rect x="${-width / 2}" y="${-height / 2}" width="${width}" height="${height}" rx="${height / 2}" fill="${color}"/>`,
    ),
  );

function lettuceEdge(random: Random) {
  const edge = Array.from({ length: 15 }, (_, place): Point => {
    // Odd places hang low and even ones stay high; 15 points make both ends high.
    const low = place % 2 ? random.between(29, 46) : random.between(4, 17);
    return [(place / 14 - 0.5) * 440, low];
  });
  // The edge runs left to right, so the path can go on from x 220 up to -21 and back across the
  // flat top.
  return solid('leafy', path(`${curve(edge)}L220 -21H-220Z`, '#7CC04A'));
}

export const cheeseburger = (random: Random) =>
  at(0, 214, lowerBun) +
  at(0, 166, patty) +
  at(0, 142, cheese) +
  at(0, 104, patty) +
  at(0, 80, cheese) +
  at(0, 56, slices(4, 92, 18, '#7FA63A')) +
  at(0, 36, slices(3, 132, 26, '#E23B24')) +
  at(0, 2, lettuceEdge(random)) +
  at(0, -22, upperBun(random));

/** Shreds of meat or cabbage in a flat heap. */
const tangle = (random: Random, count: number, flatness: number, width: number, colors: string[]) =>
  scatter(
    spread(random, count, 215, 20).map(([x, y]): Point => [x, y * flatness]),
    () =>
      strip(
        random.between(48, 82),
        width * random.between(0.8, 1.2),
        random.between(-45, 45),
        random.pick(colors),
        random.between(-0.4, 0.4),
      ),
  );

export const pulledPorkBurger = (random: Random) =>
  at(0, 204, lowerBun) +
  at(0, 124, tangle(random, 130, 0.34, 13, ['#A4562B', '#8C4420', '#BD6E3C', '#7A3618'])) +
  at(0, 40, tangle(random, 110, 0.19, 9, ['#EFF5D6', '#CFE7A4', '#F58A3A', '#FFFDF2'])) +
  at(0, -18, upperBun(random));
