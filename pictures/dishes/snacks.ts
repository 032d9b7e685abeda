/*
 * Draws snack pictures as SVG strings, with three small helpers for shapes that occur several
 * times: a slice of apple, a leaf and a popped kernel. The helpers draw around the origin and
 * leave the placing to their caller, which is how the same leaf can serve both inside the bowl and
 * beside it. They take the picture's own r and draw fresh values on each call, so call them once
 * per piece; reusing one result would repeat the same shape. As elsewhere, the order of addition
 * is the order of painting.
 */
import {
  at,
  blob,
  curve,
  type Pictures,
  type Point,
  points,
  type Random,
  ring,
  scatter,
  solid,
  strewn,
  turned,
} from '../canvas.ts';
import * as food from '../food.ts';
import { board, bowl, checked, painted, plate, sheet, surface, wooden } from '../table.ts';

/**
 * Each layer puts two closed outlines into one path, and the evenodd rule turns the inner one into
 * a hole whichever way it runs. The layers shrink so that the lower ones show at the edge: red
 * reaches about 122, the pale flesh 110 and the brown spread 92, which leaves a rim of roughly 12
 * and then 18. The holes grow from 26 to 28 to 40 for the same reason, and the plate stays visible
 * through the middle. The outlines are drawn separately at random, so these margins vary around
 * the ring.
 */
const appleRing = (r: Random) =>
  `<g filter="url(#round)"><path fill-rule="evenodd" d="${blob(r, 122, 118, 0.03, 12)}${blob(r, 26, 26, 0.03)}" fill="#C9322B"/></g>` +
  `<path fill-rule="evenodd" d="${blob(r, 110, 107, 0.03, 12)}${blob(r, 28, 28, 0.03)}" fill="#FBEBC0"/>` +
  `<g filter="url(#small)"><path fill-rule="evenodd" d="${blob(r, 92, 88, 0.06, 12)}${blob(r, 40, 40, 0.06)}" fill="#C98A45"/></g>`;

/** A leaf that curled in the oven. */
const kaleChip = (r: Random) => {
  // Drawn once per leaf, because the outline and the main vein must scale by the same number.
  const size = r.between(62, 88);
  // A ring of radius 1 gives bare directions, which are then stretched one by one. With 17 points,
  // places 0 and 16 are both even, so two long points meet where the outline closes and break the
  // regular zigzag.
  const edge = ring(17, 1).map(({ x, y }, place): Point => {
    // Odd places are pulled in and even ones pushed out, which makes the frilled edge. At size 80
    // an odd point lies 49.6 to 62.4 from the centre and an even one 72 to 88.
    const reach = size * (place % 2 ? r.between(0.62, 0.78) : r.between(0.9, 1.1));
    // Height is cut to 0.74 to make the leaf oval: with a reach of 80, a point straight below the
    // centre ends at 59.2. This happens before the random turn, so the long axis may point
    // anywhere.
    return [x * reach, y * reach * 0.74];
  });
  const color = r.pick(['#3F7A33', '#4C8A3B', '#356B2C']);
  // The turn wraps both paths, so the veins stay on their leaf, and it sits inside solid, so the
  // effect of solid is not turned along with the leaf. The main vein follows the size, from -64 to
  // 48 at size 80, but the side veins keep a fixed length.
  return solid(
    'round',
    turned(
      r.between(0, 360),
      `<path d="${curve(edge, true)}" fill="${color}"/><path d="M${-size * 0.8} 0H${size * 0.6}M-10 0l24 -26M-10 0l24 26" stroke="#9CC47A" stroke-width="5" fill="none"/>`,
    ),
  );
};

const popcorn = (r: Random) => {
  // Both angles are drawn separately, so the span between them differs from kernel to kernel: 90
  // and 360 give 270 degrees, 0 and 450 give 450. This leaves gaps in some kernels and crowds the
  // puffs of others.
  const puffs = ring(5, 19, r.between(0, 90), r.between(360, 450));
  // The puffs measure about 21 by 19 and sit 19 from the centre, so they meet in the middle. The
  // yellow heart therefore has to be added after them to be seen.
  return (
    puffs
      .map(({ x, y }) =>
        at(
          x,
          y,
          solid(
            'small',
            `<path d="${blob(r, 21, 19, 0.14)}" fill="${r.pick(['#FFFDF4', '#FFF7DE', '#FFF2CC'])}"/>`,
          ),
        ),
      )
      .join('') + solid('small', '<circle r="13" fill="#F6D58A"/>')
  );
};

/**
 * On the apple rings, (index + place) % 3 picks the topping, so the sequence starts one step later
 * on each ring: place 1 with index 2 gives 0, a dark lump. The choices are functions so that only
 * the chosen one runs and draws from r. In the deviled eggs, the inner turn by -degrees cancels
 * the outer one: the yolk moves 9 along the tilted egg, yet its three tiers still rise straight up
 * the canvas, the last shifted by -4 and -14. The yogurt pieces are nudged by index, so place 3
 * moves 12 right and 9 down.
 */
export const snacks: Pictures = {
  'apple-rings': r =>
    painted('#8CC7B5') +
    at(450, 455, plate(365, '#FFFDF8', '#E0564A')) +
    scatter(
      points('320 330, 580 330, 320 580, 580 580'),
      place =>
        appleRing(r) +
        ring(9, 66)
          .map(({ x, y }, index) =>
            at(
              x,
              y,
              [
                () => food.lump(r, 'wet', 15, 11, 0.16, '#5A2A1A'),
                () => food.shaving(r, 15, '#FFFFFF'),
                () =>
                  solid(
                    'wet',
                    '<path d="M-13 9L0 -15L13 9Z" fill="#4A2413" stroke="#4A2413" stroke-width="6" stroke-linejoin="round"/>',
                  ),
              ][(index + place) % 3](),
            ),
          )
          .join(''),
    ) +
    at(820, 110, food.prop('1f34e', 200, 12)),

  'kale-chips': r =>
    wooden(r, '#C79A6A') +
    at(
      450,
      455,
      bowl(
        330,
        '#F2EBDD',
        surface(290, '#D9CDB0') +
          strewn(r, 46, 235, 60, () => kaleChip(r)) +
          food.dust(r, 240, 90, '#FFFFFF', 5),
      ),
    ) +
    at(830, 800, kaleChip(r)) +
    at(95, 110, kaleChip(r)),

  'trail-mix': r =>
    checked('#EAF1EC', '#5F8F7A', 46) +
    at(
      450,
      455,
      bowl(
        330,
        '#B5713F',
        surface(290, '#8A5A34') +
          strewn(r, 50, 250, 48, () =>
            food.nut(r.between(0, 360), 36, r.pick(['#B9793D', '#A8672F'])),
          ) +
          strewn(r, 46, 250, 48, () => food.bean(r.between(0, 360), '#F3D69C', 28)) +
          strewn(r, 36, 250, 54, () =>
            food.lump(r, 'wet', 21, 15, 0.18, r.pick(['#4A1F2E', '#5E2A3A'])),
          ) +
          strewn(r, 30, 250, 54, () => food.nut(r.between(0, 360), 21, '#7D9A4A', 0.6)) +
          strewn(r, 24, 250, 64, () =>
            solid(
              'wet',
              '<path d="M-17 11L0 -19L17 11Z" fill="#3A1C10" stroke="#3A1C10" stroke-width="8" stroke-linejoin="round"/>',
            ),
          ),
      ),
    ) +
    at(820, 110, food.nut(30, 50)) +
    at(95, 800, food.bean(20, '#F3D69C', 42)),

  'yogurt-bark': r =>
    painted('#B9C7E8') +
    at(450, 455, sheet(800, 720, 5)) +
    [
      'M-300 -250L-20 -270L-60 -40L-310 -20Z',
      'M10 -270L300 -250L310 -90L-30 -40Z',
      'M-310 10L-70 -10L-20 250L-300 260Z',
      'M-40 -8L310 -60L290 120L0 130Z',
      'M4 160L292 150L300 262L14 262Z',
    ]
      .map((shape, place) =>
        at(
          450 + (place % 2) * 12,
          455 + place * 3,
          solid(
            'round',
            `<path d="${shape}" fill="#FFFDF8" stroke="#FFFDF8" stroke-width="18" stroke-linejoin="round"/>`,
          ),
        ),
      )
      .join('') +
    at(
      450,
      460,
      strewn(r, 22, 290, 104, () => food.strawberrySlice(r.between(0, 360), 44)) +
        strewn(r, 26, 290, 92, () => food.berry(25)) +
        food.crumbs(r, 290, 90, '#8DAA4A', 10),
    ),

  'cucumber-bites': r =>
    painted('#F5E3C8') +
    at(450, 455, board(780, 640, '#55636B', -3)) +
    [-225, 0, 225]
      .flatMap(x =>
        [-190, 0, 190].map(y =>
          at(
            450 + x,
            455 + y,
            food.cucumberSlice(88) +
              food.dollop(r, 52) +
              solid(
                'small',
                `<path d="${blob(r, 46, 34, 0.2)}" fill="#F4845C"/><path d="M-26 -10q26 14 50 -4M-22 12q24 10 42 -4" stroke="#FBC1A4" stroke-width="5" fill="none"/>`,
              ) +
              at(-12, -4, food.twig(r.between(-60, 30), 52, '#4C9E35', 14, 6)),
          ),
        ),
      )
      .join('') +
    at(835, 100, food.citrusWedge(70, 30)),

  'parmesan-popcorn': r =>
    painted('#C4352E') +
    at(
      450,
      455,
      bowl(
        335,
        '#FDF8EC',
        surface(295, '#F3DFA8') +
          strewn(r, 120, 265, 42, () => popcorn(r)) +
          strewn(r, 24, 240, 70, () => food.shaving(r, 22, '#F8E3A0')) +
          strewn(r, 12, 235, 100, () => food.twig(r.between(0, 360), 50, '#4F7F3B', 14, 8)),
      ),
    ) +
    scatter(points('815 790, 860 730, 90 110, 820 95'), () => popcorn(r)) +
    at(110, 790, food.twig(-50, 190, '#5E8C4A', 25, 11)),

  'deviled-eggs': r =>
    checked('#FDF3DC', '#9DBF7A', 44) +
    at(450, 455, plate(370, '#7FB3C8', '#FFFDF8')) +
    [...ring(8, 208), { x: 0, y: 0, degrees: 20 }]
      .map(({ x, y, degrees }) =>
        at(
          450 + x,
          455 + y,
          food.eggHalf(degrees, 74) +
            turned(
              degrees,
              at(
                9,
                0,
                turned(
                  -degrees,
                  [44, 31, 18]
                    .map((size, place) =>
                      at(
                        -place * 2,
                        -place * 7,
                        solid(
                          'small',
                          `<path d="${blob(r, size, size * 0.92, 0.07)}" fill="#FBC23A"/>`,
                        ),
                      ),
                    )
                    .join(''),
                ),
              ),
            ) +
            food.dust(r, 46, 20, '#B5381C', 4) +
            food.greenRings(r, 38, 4, 7),
        ),
      )
      .join(''),
};
