/*
 * Composes salads as SVG strings, each returned by a function that draws its variation from the
 * random source r. Two layouts occur: mixed salads scatter several ingredients over the same area,
 * one layer on another, while composed ones give ingredients their own spot. In a bowl, the
 * contents are passed as one nested string and are positioned from the bowl's middle; on a plate,
 * at calls move each layer to canvas coordinates. Leaves or a base surface come early and
 * seasoning comes late, because later markup covers what is already there.
 */
import { at, blob, type Pictures, points, scatter, solid, spread, turned } from '../canvas.ts';
import * as food from '../food.ts';
import { bowl, checked, painted, plate, surface, wooden } from '../table.ts';

/**
 * The feta rect runs from -115 for 230 and from -82 for 164, so it is centred on 0, 0 and tilts
 * about its own middle; its herbs and oil reuse the offset 0, -10 and must move with it. In the
 * Caesar, a chicken slice and its grill marks are turned separately, so both need the same 68 +
 * place, which is 74 at place 6. Niçoise clusters add small offsets to a group centre: an egg at
 * -52, -20 within 620, 550 lands at 568, 530. The quinoa bowl's drizzle follows the toppings so
 * that it runs across them.
 */
export const salads: Pictures = {
  'greek-salad': r =>
    painted('#5FA3C9') +
    at(
      455,
      460,
      bowl(
        345,
        '#FBFAF5',
        surface(305, '#E9DDBE') +
          scatter(spread(r, 18, 262, 100), () =>
            food.citrusWedge(62, r.between(0, 360), '#D92F1D', '#F4694A'),
          ) +
          scatter(spread(r, 20, 262, 92), () => food.cucumberSlice(52, r.between(0, 90))) +
          scatter(spread(r, 9, 240, 125), () => food.pepperRing(54, '#5BA83A', r.between(0, 90))) +
          scatter(spread(r, 12, 255, 100), () => food.onionRing(46)) +
          scatter(spread(r, 14, 260, 88), () => food.olive(25)) +
          at(
            0,
            -10,
            turned(
              -18,
              `<g filter="url(#big)"><rect x="-115" y="-82" width="230" height="164" rx="16" fill="#FFFEF9"/></g>`,
            ),
          ) +
          at(0, -10, food.dust(r, 112, 90, '#5E7A35', 6)) +
          at(0, -10, food.drops(r, 170, 22, '#D9B83A', 12)),
      ),
    ) +
    at(90, 110, food.sprig(30, 110, '#7A9A5A', 3)) +
    at(815, 810, food.olive(44)) +
    at(870, 740, food.olive(38)),

  'caesar-salad': r =>
    wooden(r, '#B98A60') +
    at(455, 455, plate(362, '#FDFBF5', '#7FA36B')) +
    at(
      450,
      450,
      scatter(spread(r, 30, 225, 72), () => food.lettuce(r, r.between(0, 360), 165)),
    ) +
    at(
      430,
      440,
      food.row(7, 45, -25, place =>
        solid(
          'round',
          turned(68 + place, `<path d="${blob(r, 100, 29, 0.05)}" fill="#E3A860"/>`) +
            turned(
              68 + place,
              `<path d="M-74 -10H74M-60 8H60" stroke="#8A4A1B" stroke-width="8" opacity="0.6"/>`,
            ),
        ),
      ),
    ) +
    at(
      450,
      450,
      scatter(spread(r, 13, 235, 105), () => food.cube(28, '#DFA354', r.between(0, 90))),
    ) +
    at(
      450,
      450,
      scatter(spread(r, 13, 225, 80), () => food.shaving(r, 42)),
    ) +
    at(450, 450, food.dust(r, 225, 70, '#2A1A12', 4)) +
    at(820, 110, food.citrusSlice(84)),

  // Parsley is the bulk here rather than a garnish, so it goes down straight after the green
  // surface, with random sizes from 24 to 34 and three greens to break up the mass; any gaps show
  // the surface colour instead of the bowl. Tomato cubes, crumbs and onion rings follow, because
  // the dense leaves would bury them if drawn first. Everything inside the bowl call is placed
  // from the bowl's centre and follows its 455, 455, while the two citrus pieces have canvas
  // positions of their own and must be moved separately.
  tabbouleh: r =>
    checked('#FFF6E6', '#D9A441', 44) +
    at(
      455,
      455,
      bowl(
        332,
        '#3F7F78',
        surface(292, '#6E9A3C') +
          scatter(spread(r, 75, 265, 42), () =>
            food.parsley(
              r.between(0, 360),
              r.between(24, 34),
              r.pick(['#4C9E35', '#3F8B30', '#62B046']),
            ),
          ) +
          scatter(spread(r, 48, 262, 50), () => food.cube(16, '#E8402B', r.between(0, 90))) +
          food.crumbs(r, 265, 110, '#E9C98C', 8) +
          food.greenRings(r, 255, 22, 12),
      ),
    ) +
    at(815, 120, food.citrusWedge(92, 30)) +
    at(95, 800, food.citrusSlice(82)),

  'nicoise-salad': r =>
    painted('#E8C25A') +
    at(455, 455, plate(368, '#F5F8F8', '#4C7FA3')) +
    at(
      455,
      455,
      scatter(spread(r, 22, 235, 82), () => food.lettuce(r, r.between(0, 360), 150, '#8CC653')),
    ) +
    at(
      330,
      340,
      scatter(spread(r, 9, 92, 58), () => food.chunk(r, 42, '#EFC15F')),
    ) +
    at(
      600,
      330,
      food.row(11, 16, 30, () => food.strip(165, 16, -52 + r.between(-6, 6), '#4E9A38', 0.08)),
    ) +
    at(
      620,
      550,
      points('-52 -20, 42 -44, 0 60')
        .map(([x, y]) => at(x, y, food.eggHalf(r.between(0, 360), 58)))
        .join(''),
    ) +
    at(
      440,
      640,
      points('-70 0, 0 26, 76 0')
        .map(([x, y]) => at(x, y, food.citrusWedge(62, r.between(-20, 20), '#D92F1D', '#F4694A')))
        .join(''),
    ) +
    at(
      290,
      530,
      points('-34 -26, 40 0, -20 50')
        .map(([x, y]) =>
          at(
            x,
            y,
            solid(
              'small',
              `<path d="${blob(r, 48, 34, 0.2)}" fill="#E5B49A"/><path d="M-30 -8q30 -12 60 0M-26 10q28 -10 54 0" stroke="#C78A70" stroke-width="5" fill="none"/>`,
            ),
          ),
        )
        .join(''),
    ) +
    at(
      455,
      455,
      scatter(spread(r, 11, 60, 34), () => food.olive(22)),
    ) +
    scatter(points('430 400, 500 480'), () =>
      food.strip(90, 13, r.between(0, 180), '#8A5A3C', 0.3),
    ) +
    at(455, 455, food.dust(r, 240, 60, '#2A1A12', 4)),

  'watermelon-salad': r =>
    painted('#8CCFC0') +
    at(455, 455, plate(360, '#FFFDF8', '#F08A9B')) +
    at(
      455,
      455,
      scatter(spread(r, 30, 235, 76), () =>
        food.cube(43, r.pick(['#F2485A', '#EE3D50', '#F65E6C']), r.between(-30, 60)),
      ),
    ) +
    at(
      455,
      455,
      scatter(spread(r, 17, 225, 82), () => food.cube(22, '#FFFDF6', r.between(0, 90))),
    ) +
    at(
      455,
      455,
      scatter(spread(r, 10, 215, 110), () => food.onionRing(42, '#C2559A')),
    ) +
    at(
      455,
      455,
      scatter(spread(r, 11, 215, 95), () => food.sprig(r.between(0, 360), 54, '#4FA83D', 3)),
    ) +
    at(455, 455, food.dust(r, 225, 60, '#2A1A12', 4)) +
    at(100, 800, food.prop('1f349', 260, -16)) +
    at(815, 110, food.citrusSlice(80, ...food.LIME)),

  'quinoa-bowl': r =>
    painted('#D98A6A') +
    at(
      455,
      455,
      bowl(
        345,
        '#F7F2E8',
        surface(305, '#EADFC4') +
          food.grains(r, 285, '#E9D5A4', 9, 7, 520) +
          at(
            -150,
            -95,
            scatter(spread(r, 17, 105, 50), () => food.cube(31, '#F2802B', r.between(0, 90))),
          ) +
          at(
            140,
            -130,
            scatter(spread(r, 26, 95, 34), () => food.chickpea(r, 23)),
          ) +
          at(
            165,
            90,
            scatter(spread(r, 16, 100, 46), () =>
              food.lettuce(r, r.between(0, 360), 84, '#3F8338'),
            ),
          ) +
          at(-20, 175, food.avocadoFan(-80, 7, 165)) +
          at(
            -185,
            90,
            scatter(spread(r, 9, 62, 38), () => food.tomatoHalf(31, r.between(0, 360))),
          ) +
          food.drizzle(points('-170 -10, -90 -60, 0 20, 90 -50, 180 10'), '#F9E6BE', 15) +
          food.drizzle(points('-130 50, -50 0, 40 70, 130 20'), '#F9E6BE', 11) +
          food.sesame(r, 230, 60),
      ),
    ) +
    at(95, 120, food.citrusSlice(82)),
};
