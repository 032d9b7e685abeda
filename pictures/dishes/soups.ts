/*
 * Draws soups from above as SVG strings, each a background with a bowl or pot and a few
 * ingredients around it. The vessel receives its whole content as one string that starts with the
 * coloured surface, on which vegetables, noodles, herbs and dust are piled in painting order.
 * Positions within that string count from the centre of the vessel, and those outside it from the
 * corner of the canvas. The spread radii are kept below the radius of the surface, so a smaller
 * vessel needs smaller spreads too.
 */
import { at, type Pictures, points, ring, scatter, solid, spread, turned } from '../canvas.ts';
import * as food from '../food.ts';
import { bowl, checked, napkin, painted, pot, surface, wooden } from '../table.ts';

/**
 * A ring's degrees can both place and turn a piece: the five leaves of the tomato soup sit 14 from
 * the centre and each takes the angle of its own place, so they fan outwards. In the ramen, the
 * corn is scattered around its own centre at -175, -70 to form a heap, and the mushrooms take only
 * the arc from -28 to 42 degrees, on the right, clear of the eggs. Its chopsticks follow the bowl
 * and use canvas coordinates, so they lie across the rim and do not move with it. Cheese on the
 * onion soup shares the position of its bread.
 */
export const soups: Pictures = {
  'tomato-soup': r =>
    checked('#FBEBD3', '#EBA05C', 55) +
    at(100, 130, food.tomato(105)) +
    at(235, 60, food.tomato(70)) +
    at(815, 800, food.prop('1f9c4', 190, 12)) +
    at(
      460,
      460,
      bowl(
        330,
        '#F6F0E6',
        surface(290, '#DE4A22') +
          food.cream(150, 3) +
          food.drops(r, 235, 20, '#A9A33A', 9) +
          ring(5, 14, 20, 380)
            .map(({ x, y, degrees }) => at(x, y, food.leaf(degrees, 105, '#3E9636', 0.66)))
            .join('') +
          food.dust(r, 230, 70, '#3a1d10', 3),
      ),
    ),

  'chicken-noodle-soup': r =>
    wooden(r, '#C58A54') +
    napkin(140, 690, -24, '#FDF4E3', '#D9603B') +
    at(820, 110, food.prop('1f955', 210, 40)) +
    at(
      460,
      440,
      bowl(
        335,
        '#5C8FA8',
        surface(295, '#F0BE55') +
          food.noodles(r, 215, '#FBE29A', 12, 26) +
          scatter(spread(r, 9, 225, 100), () => food.chunk(r, 42, '#EBCB9D')) +
          scatter(spread(r, 16, 240, 70), () => food.carrotSlice(25)) +
          scatter(spread(r, 12, 240, 70), () =>
            food.strip(42, 15, r.between(0, 180), '#A6CC6A', 0.4),
          ) +
          food.drops(r, 250, 26, '#FFE9A0', 8) +
          scatter(spread(r, 9, 200, 80), () => food.twig(r.between(0, 360), 46, '#5E9E43', 12, 6)),
      ),
    ),

  'squash-soup': r =>
    painted('#3F6F6B') +
    at(95, 800, food.squash(210, -35)) +
    at(825, 120, food.citrusSlice(78, ...food.LIME)) +
    at(
      455,
      440,
      bowl(
        335,
        '#F6EFE2',
        surface(295, '#F39A25') +
          food.cream(205, 4, '#FFF6E4') +
          scatter(spread(r, 24, 130, 40), () => food.nut(r.between(0, 360), 20, '#7D9A4A', 0.6)) +
          food.dust(r, 210, 60, '#C2331B', 5) +
          at(10, -15, food.parsley(-60, 34) + food.parsley(30, 34) + food.parsley(150, 34)),
      ),
    ),

  'miso-ramen': r =>
    wooden(r, '#6E4630') +
    at(
      455,
      455,
      bowl(
        345,
        '#232A38',
        surface(305, '#D9A460') +
          at(0, 40, food.noodles(r, 205, '#FBDE93', 12, 50)) +
          at(
            -175,
            -70,
            scatter(spread(r, 40, 75, 17), () => food.kernel(r.between(0, 360), 13)),
          ) +
          at(-40, -190, food.bokChoy(165, 160)) +
          at(75, -200, food.bokChoy(195, 160)) +
          ring(4, 215, -28, 42)
            .map(({ x, y }) => at(x, y, food.mushroomSlice(46, r.between(-30, 60))))
            .join('') +
          at(-105, 115, food.eggHalf(-18, 72)) +
          at(45, 140, food.eggHalf(14, 72)) +
          at(90, -20, food.greenRings(r, 90, 20, 12)) +
          food.drops(r, 270, 26, '#E9702B', 7) +
          food.sesame(r, 200, 60),
      ),
    ) +
    food.chopsticks('M640 20L905 640M700 -5L930 560', '#C43B2E'),

  // The layers go from many and large to few and small: 30 tubes are asked for first, then 24
  // beans, 15 carrot slices, 12 green strips and 10 cubes. In the reverse order the pasta would
  // bury most of the rest. The pale crumbs centre on 10, -10 and the sprig and leaf on 10, -5, so
  // the herbs rise from the heap of crumbs and must be added after it.
  minestrone: r =>
    checked('#F5F1E4', '#7FA36B', 50) +
    at(
      455,
      450,
      pot(
        325,
        '#C93A2B',
        surface(285, '#C9421F') +
          scatter(spread(r, 30, 250, 70), () => food.tube(r.between(0, 360), 62, 28)) +
          scatter(spread(r, 24, 245, 65), () => food.bean(r.between(0, 360), '#F3E2C0', 27)) +
          scatter(spread(r, 15, 245, 75), () => food.carrotSlice(30)) +
          scatter(spread(r, 12, 245, 80), () =>
            food.strip(52, 14, r.between(0, 180), '#5FA23B', 0.1),
          ) +
          scatter(spread(r, 10, 240, 80), () => food.cube(15, '#C9DF97', r.between(0, 90))) +
          at(10, -10, food.crumbs(r, 120, 60, '#FBEDC0', 8)) +
          at(10, -5, food.sprig(-70, 95) + food.leaf(70, 80)),
      ),
    ) +
    at(95, 815, food.prop('1f9c0', 210, -8)),

  'onion-soup': r =>
    wooden(r, '#8B5A38') +
    at(110, 130, food.prop('1f9c5', 230, -18)) +
    at(820, 770, food.prop('1f9c5', 190, 24)) +
    at(
      455,
      460,
      bowl(
        325,
        '#7A3D22',
        surface(285, '#9A5620') +
          scatter(spread(r, 46, 262, 44), () =>
            food.strip(
              r.between(60, 100),
              13,
              r.between(0, 360),
              r.pick(['#E8B25A', '#D9963F', '#F0C67A']),
              0.4,
            ),
          ) +
          food.drops(r, 250, 40, '#C9802F', 12) +
          scatter(
            points('-95 -95, 110 -60, -10 115'),
            place =>
              food.roundBread(r, 128, 0.86, place * 40) +
              at(4, -4, food.melted(r, 104, '#F6C65A', 0.84)),
          ) +
          at(-30, -20, food.twig(-40, 120, '#6A8B45', 13, 8)) +
          food.dust(r, 200, 40, '#3b2112', 3),
      ),
    ),

  // Dividing by 57.3 turns degrees into radians closely enough for a drawing. The cube at 40
  // degrees lands about 146 right and 122 down, since y grows downwards, which puts it at the
  // lower right. The three angles are 125, 120 and 115 degrees apart, so the cubes are nearly even
  // around the bowl. At 190 from the centre they stay outside the diced vegetables, whose spread
  // is 120, and the same angle also goes to the cube itself.
  gazpacho: r =>
    painted('#F2B63D') +
    at(100, 790, food.prop('1f952', 240, 20)) +
    at(810, 110, food.tomato(95)) +
    at(
      460,
      455,
      bowl(
        320,
        '#EAF2F2',
        surface(280, '#E8532F') +
          scatter(spread(r, 26, 120, 32), () =>
            food.cube(14, r.pick(['#CFE79F', '#5FAE41', '#E9382A', '#FBF3E0']), r.between(0, 90)),
          ) +
          food.drops(r, 240, 34, '#C2A62F', 11) +
          at(0, 0, food.sprig(-90, 70, '#4FA83D', 3)) +
          [40, 165, 285]
            .map(degrees =>
              at(
                Math.cos(degrees / 57.3) * 190,
                Math.sin(degrees / 57.3) * 190,
                food.iceCube(34, degrees),
              ),
            )
            .join(''),
      ),
    ),

  // The 330 large specks go into solid as one group, so its effect is applied to them together and
  // not speck by speck. They are added right after the surface to give it grain beneath the oil
  // and nuts. The flatbread is turned before it is placed, and so spins around its own middle;
  // with the two calls swapped, it would swing around the corner of the canvas and end up
  // elsewhere.
  dal: r =>
    checked('#F7E3C2', '#D9783B', 40, false) +
    at(820, 140, food.citrusWedge(105, 24)) +
    at(
      450,
      460,
      bowl(
        325,
        '#B4652E',
        surface(285, '#EDAA2C') +
          solid('thin', food.dust(r, 275, 330, '#F9C95C', 9)) +
          food.drops(r, 230, 30, '#D9601B', 15) +
          scatter(spread(r, 16, 140, 48), () => food.nut(r.between(0, 360), 23, '#D99A3F', 0.5)) +
          scatter(spread(r, 8, 170, 70), () => food.chiliRing(15)) +
          food.dust(r, 170, 70, '#5A3216', 5) +
          scatter(spread(r, 7, 120, 62), () => food.parsley(r.between(0, 360), 32)),
      ),
    ) +
    at(90, 800, turned(20, food.flatbread(r, 190))),
};
