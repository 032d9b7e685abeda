/*
 * Draws fruits as SVG text around the origin, one function for each name, collected in a single
 * exported map. Shapes such as ovals, thorns and pods are wrapped by `solid`, set in place by `at`
 * and joined as strings, so whatever comes later in a string covers what came before. Drawings
 * with irregular parts take the random source that the renderer seeds from their name.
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
  shade,
  solid,
  strewn,
  turned,
} from '../canvas.ts';
import * as food from '../food.ts';
import { emblem } from './containers.ts';

// Fruits from warm countries, most of them with a peel that no other fruit has.

const circle = (radius: number, color: string) => `<circle r="${radius}" fill="${color}"/>`;
const oval = (rx: number, ry: number, color: string) =>
  `<ellipse rx="${rx}" ry="${ry}" fill="${color}"/>`;

/** A fruit that is covered with knobs or scales. */
const knobbly = (r: Random, color: string, { rx = 300, ry = 330, knob = 46, gap = 74 } = {}) =>
  solid('big', oval(rx, ry, color)) +
  strewn(r, 200, Math.min(rx, ry) * 0.93, gap, () =>
    solid('round', circle(knob, shade(color, r.between(-0.12, 0.16)))),
  );

const thorn = (color: string) =>
  solid('small', `<path d="M-40 34Q0 52 40 34L0 -58Z" fill="${color}"/>`);

/** A slice of a star fruit. */
const star = (size: number, turn: number) => {
  const outline = (scale: number) =>
    curve(
      ring(10, 1, 0).map(({ x, y }, place): Point => {
        // Even places make the tips and odd ones the notches: a size of 290 gives 290 and 145 at
        // scale 1, but 243.6 and 121.8 at 0.84. The number of places must stay even, or two tips
        // would meet where the outline closes.
        const reach = size * scale * (place % 2 ? 0.5 : 1);
        return [x * reach, y * reach];
      }),
      true,
    );
  const seeds = ring(5, size * 0.24, 36, 396).map(({ x, y, degrees }) =>
    at(x, y, turned(degrees, oval(size * 0.08, size * 0.04, '#8A5230'))),
  );
  return turned(
    turn,
    solid('round', `<path d="${outline(1)}" fill="#E3B72A"/>`) +
      `<path d="${outline(0.84)}" fill="#F9E27A"/>${seeds.join('')}`,
  );
};

/**
 * The turn lies inside `solid`, so that whatever `solid` wraps around a pod does not turn with it.
 */
const jackfruitPod = (turn: number) =>
  solid(
    'wet',
    turned(
      turn,
      '<path d="M-120 0C-110 -90 80 -110 130 -20C120 60 -90 100 -120 0Z" fill="#F6B92C"/><path d="M-60 -6Q20 -40 96 -14" stroke="#D98F1A" stroke-width="12" fill="none"/>',
    ),
  );

/**
 * The renderer merges the maps of this folder by key, so a key used twice keeps only one drawing.
 * The key also gives the seed and the file name, so renaming a fruit can reshuffle its random
 * parts.
 */
export const tropicalFruits: Pictures = {
  'star fruit': () => at(-120, -110, star(290, -10)) + at(140, 150, star(265, 24)),
  tamarillos: () =>
    at(-130, -90, solid('big', oval(205, 270, '#A82A2F')) + food.leaf(-80, 150, '#5A7A3A', 0.3)) +
    at(
      140,
      110,
      solid('round', oval(200, 262, '#A82A2F') + oval(176, 238, '#F39A3A')) +
        [-78, 78]
          .map(x =>
            at(
              x,
              0,
              solid('wet', oval(58, 150, '#7A1F2E')) +
                scatter(points('-18 -90, 16 -50, -14 -5, 18 36, -10 84'), () =>
                  oval(12, 15, '#2F1A1E'),
                ),
            ),
          )
          .join(''),
    ),
  durian: r =>
    solid('big', oval(320, 350, '#8C8A3A')) +
    strewn(r, 130, 318, 62, () => thorn(r.pick(['#A8A64A', '#9A9840', '#B5B25A']))),
  // Halving y flattens the ring of sepals, as if the crown were seen at a slant. In the cut half,
  // circles of 240 and 206 leave a rind 34 wide.
  mangosteen: () =>
    at(
      -130,
      -90,
      solid('big', circle(245, '#4F2240')) +
        at(
          0,
          -190,
          ring(4, 62, 20, 380)
            .map(({ x, y }) => at(x, y * 0.5, solid('small', oval(72, 44, '#8FA85A'))))
            .join(''),
        ),
    ) +
    at(
      135,
      125,
      solid('round', circle(240, '#4F2240') + circle(206, '#9A3F5E')) +
        ring(6, 84)
          .map(({ x, y, degrees }) =>
            at(x, y, solid('wet', turned(degrees, oval(78, 46, '#FFFDF8')))),
          )
          .join(''),
    ),
  sapote: () =>
    at(-120, -90, solid('big', oval(220, 280, '#8A5A3A'))) +
    at(
      130,
      110,
      solid('round', oval(216, 280, '#8A5A3A') + oval(192, 254, '#EE7F4A')) +
        solid('wet', oval(62, 130, '#3A1F16')),
    ),
  jackfruit: r =>
    at(-60, -60, knobbly(r, '#A9A545', { rx: 300, ry: 340, knob: 26, gap: 50 })) +
    at(170, 190, jackfruitPod(-20)) +
    at(40, 280, jackfruitPod(14)),
  'custard apples': r => knobbly(r, '#9CB968', { rx: 320, ry: 320, knob: 70, gap: 104 }),
  // The stalk comes first because the fruit has to hide its lower end: it spans -390 to -280, and
  // the fruit begins at -345.
  breadfruit: r =>
    at(
      0,
      -350,
      solid('small', '<rect x="-26" y="-40" width="52" height="110" rx="20" fill="#7A8A3A"/>'),
    ) + knobbly(r, '#8DB04A', { rx: 330, ry: 345, knob: 22, gap: 44 }),
  // The upright pod comes last in the list, so that it lies over the two leaning ones.
  ackee: r =>
    [-64, 64, 0]
      .map(lean =>
        turned(
          lean,
          solid(
            'big',
            '<path d="M0 350C-170 200 -190 -120 0 -330C190 -120 170 200 0 350Z" fill="#D9402F"/>',
          ),
        ),
      )
      .join('') +
    scatter(points('-120 20, 120 20, 0 130'), () =>
      solid('wet', `<path d="${blob(r, 96, 112, 0.06)}" fill="#F9E6A0"/>`).concat(
        at(0, -104, solid('wet', circle(54, '#1E1A1E'))),
      ),
    ),
  'mixed fruit': () =>
    at(-170, -170, emblem('1f34e', 470)) +
    at(180, -160, emblem('1f34a', 450)) +
    at(-170, 180, emblem('1f347', 470)) +
    at(180, 190, emblem('1f353', 430)),
};
