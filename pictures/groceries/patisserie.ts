/*
 * Draws pastries as SVG strings and shows three of a kind in each picture. A piece is stacked from
 * its lowest layer upwards, because later markup covers earlier markup, and three then places the
 * copies.
 */
import { at, blob, type Pictures, points, type Random, scatter, solid, turned } from '../canvas.ts';

// Small things from a pastry shop.

const oval = (rx: number, ry: number, color: string) =>
  `<ellipse rx="${rx}" ry="${ry}" fill="${color}"/>`;

const macaron = (shell: string, cream: string) =>
  at(0, 76, solid('round', oval(205, 92, shell))) +
  solid('small', `<rect x="-186" y="-26" width="372" height="92" rx="40" fill="${cream}"/>`) +
  at(0, -52, solid('big', oval(205, 110, shell)));

const creamPuff = (r: Random) =>
  at(0, 96, solid('round', `<path d="${blob(r, 190, 92, 0.05)}" fill="#C98A45"/>`)) +
  scatter(points('-130 20, 130 20, -66 46, 66 46, 0 54'), () =>
    solid('round', oval(78, 62, '#FFF8E8')),
  ) +
  at(0, -82, solid('big', `<path d="${blob(r, 180, 118, 0.09, 8)}" fill="#D99A4E"/>`));

/**
 * Each layer lies 46 higher than the one before, at 100, 54, 8 and -38. Only the top one, layer 3,
 * gets the big finish, and the nuts come last to lie on it.
 */
const baklava = () =>
  [0, 1, 2, 3]
    .map(layer =>
      at(
        0,
        100 - layer * 46,
        solid(
          layer === 3 ? 'big' : 'small',
          `<path d="M0 -120L250 0L0 120L-250 0Z" fill="${layer % 2 ? '#E0A24A' : '#B5702A'}"/>`,
        ),
      ),
    )
    .join('') +
  scatter(points('-60 -40, 0 -70, 60 -38, 0 -14, -20 -44, 30 -50'), place =>
    solid('small', turned(place * 40, oval(26, 16, '#8FB04A'))),
  );

const meringue = () =>
  [
    [220, 100, 130],
    [170, 84, 40],
    [118, 66, -44],
    [62, 50, -116],
  ]
    .map(([rx, ry, y]) => at(0, y, solid('round', oval(rx, ry, '#FFFBF2'))))
    .join('') +
  at(0, -172, solid('round', '<path d="M-30 20Q-10 -70 26 -84Q30 -20 30 20Z" fill="#FFFBF2"/>'));

/**
 * Passes the index 0 to 2 to the piece; the colour lists of the macarons need an entry for each.
 */
const three = (piece: (place: number) => string) =>
  scatter(points('-190 -170, 190 -110, -30 200'), piece);

export const patisserie: Pictures = {
  macarons: () =>
    three(place =>
      macaron(['#F39AB5', '#A8CF8A', '#F2CF7A'][place], ['#FBE3EA', '#F6F3D6', '#8A5230'][place]),
    ),
  'cream puffs': r => three(() => creamPuff(r)),
  baklava: () => three(baklava),
  meringues: () => three(meringue),
};
