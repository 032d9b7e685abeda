/*
 * Builds the pictures of side dishes and snacks as SVG markup: an entry is a function that takes
 * the random source r and returns one string. The string is a stack of layers joined with +, and
 * since SVG paints in document order, what is added later covers what came before. That is why a
 * background comes first, then the sheet, plate, board or vessel, then the food, and loose items
 * near the corners. Food in a bowl or pan is handed over as an argument and measured from the
 * centre of that vessel, while layers on plates and sheets get their own position on the canvas.
 */
import { at, type Pictures, points, ring, scatter, solid, spread, turned } from '../canvas.ts';
import * as food from '../food.ts';
import { board, bowl, checked, painted, pan, plate, sheet, surface, wooden } from '../table.ts';

export const sidesAndSnacks: Pictures = {
  'smashed-potatoes': r =>
    painted('#6F8FA6') +
    at(455, 455, sheet(780, 700, 6)) +
    [-235, 0, 235]
      .flatMap((x, column) =>
        [-205, 0, 205].map((y, line) =>
          at(455 + x + (line - 1) * 14, 455 + y - (column - 1) * 14, food.smashedPotato(r, 106)),
        ),
      )
      .join('') +
    at(
      455,
      455,
      scatter(spread(r, 11, 300, 130), () => food.twig(r.between(0, 360), 62, '#5E8C4A', 16, 9)),
    ) +
    at(455, 455, food.crumbs(r, 300, 80, '#FBEDC0', 7)) +
    at(455, 455, food.dust(r, 320, 60, '#2A1A12', 4)),

  'green-beans': r =>
    painted('#F3DFA9') +
    at(455, 455, plate(360, '#FFFDF9', '#E5C06A')) +
    at(
      455,
      455,
      scatter(spread(r, 62, 195, 30), () =>
        food.strip(
          r.between(190, 240),
          20,
          r.between(-50, 10),
          r.pick(['#4E9A38', '#5CAA43', '#448C33']),
          r.between(-0.1, 0.12),
        ),
      ),
    ) +
    at(
      455,
      455,
      scatter(spread(r, 26, 205, 55), () =>
        solid(
          'thin',
          turned(
            r.between(0, 180),
            `<path d="M-26 0Q0 -17 26 0Q0 17 -26 0Z" fill="#F6DDB0" stroke="#B97A40" stroke-width="3"/>`,
          ),
        ),
      ),
    ) +
    at(
      455,
      455,
      scatter(spread(r, 18, 205, 55), () => food.strip(36, 5, r.between(0, 180), '#F9D03A', 0.3)),
    ) +
    at(640, 610, food.citrusWedge(80, -30)) +
    at(95, 110, food.citrusSlice(88)),

  'glazed-carrots': r =>
    checked('#EDF3F0', '#8FB3A6', 50) +
    at(455, 455, plate(368, '#FBF4E8', '#D98A3A')) +
    at(
      455,
      450,
      food.row(7, 68, 8, place => food.carrot(r, 96 + place * 2, 400)),
    ) +
    at(455, 450, food.drops(r, 225, 34, '#D9701A', 12)) +
    at(
      455,
      450,
      scatter(spread(r, 8, 200, 110), () => food.twig(r.between(0, 360), 74, '#6A8B45', 13, 8)),
    ) +
    at(455, 450, food.crumbs(r, 215, 60, '#9DBB5A', 10)),

  // The browned rim has to stay on the bread: a stroke 44 wide on radius 262 covers 240 to 284,
  // just inside the bread's 286. The cut lines run from -284 to 284 for the same reason, so change
  // these numbers together. The ring has radius 0 because only its degrees are used, to turn a
  // line that already passes through the centre. In the nested groups the inner crumb filter works
  // first and the big filter then works on its result. Syrup comes before the butter-coloured cube
  // so that the cube lies on it.
  cornbread: r =>
    checked('#FBF1DF', '#C9483A', 52) +
    at(
      450,
      455,
      pan(
        338,
        '#2B2E33',
        `<g filter="url(#big)"><g filter="url(#crumb)"><circle r="286" fill="#F3BC4B"/></g></g><g filter="url(#hazy)" opacity="0.6"><circle r="262" fill="none" stroke="#B5681C" stroke-width="44"/></g>` +
          ring(4, 0, 0, 360)
            .map(({ degrees }) =>
              turned(
                degrees + 22,
                '<path d="M-284 0H284" stroke="#8E5013" stroke-width="5" opacity="0.55"/>',
              ),
            )
            .join('') +
          at(-20, -24, food.syrup(r, 92, '#F2AE22')) +
          at(-20, -34, food.cube(46, '#FFE583', 18)),
        -48,
      ),
    ) +
    at(95, 800, food.prop('1f33d', 240, 14)) +
    at(85, 100, food.prop('1f36f', 170, -6)),

  'street-corn': r =>
    painted('#E5533F') +
    at(455, 455, plate(368, '#FBF6EA', '#46A39B')) +
    [-190, -64, 62, 188]
      .map((y, place) => at(455, 455 + y, food.cornCob(r, -12 + place * 2, 410)))
      .join('') +
    at(455, 455, food.dust(r, 260, 170, '#B3260F', 5)) +
    at(
      455,
      455,
      scatter(spread(r, 13, 240, 100), () => food.parsley(r.between(0, 360), 27)),
    ) +
    at(700, 690, food.citrusWedge(80, -30, ...food.LIME)) +
    at(90, 105, food.citrusSlice(84, ...food.LIME)),

  // The groove is made by two swirls of three turns: a darker one of 215 behind, then a lighter
  // one of 205 on top, so the dark one shows beside it as shade. Both must come after the pale
  // disc or it would hide them. The slightly transparent pool is laid before the chickpeas, which
  // therefore sit in it, and the parsley goes on last so that the red dust does not cover it.
  hummus: r =>
    painted('#4C8C9B') +
    at(
      455,
      455,
      bowl(
        338,
        '#E8D6B8',
        surface(298, '#E9C98F') +
          `<g filter="url(#round)"><circle r="285" fill="#EFD09A"/></g>` +
          `<g filter="url(#soft)">${food.swirl(215, 3, '#CFA565', 22)}</g>` +
          solid('small', food.swirl(205, 3, '#F6DDB0', 24)) +
          at(10, 0, `<g opacity="0.85">${food.lump(r, 'wet', 98, 80, 0.18, '#CFA92B')}</g>`) +
          scatter(spread(r, 13, 74, 34), () => food.chickpea(r, 25)) +
          food.dust(r, 225, 230, '#C2441B', 5) +
          scatter(spread(r, 8, 170, 90), () => food.parsley(r.between(0, 360), 30)),
      ),
    ) +
    at(100, 790, food.flatbread(r, 190)) +
    at(800, 830, food.flatbread(r, 150)) +
    at(820, 105, food.citrusWedge(86, 30)),

  // The rough surface comes from asking for 90 overlapping lumps, each with its own size and one
  // of four greens, over a flat green base that fills the gaps between them. The red cubes, white
  // cubes, parsley and chili ring follow in that order, so the small white cubes are not buried
  // under the larger red ones. The five chips outside the bowl use canvas coordinates, three at
  // the lower right and two at the upper left. Their index times 67 turns neighbours in the list
  // 67 degrees apart, so they do not look copied.
  guacamole: r =>
    painted('#F0A04B') +
    at(
      455,
      455,
      bowl(
        335,
        '#55585C',
        surface(295, '#9DB93F') +
          scatter(spread(r, 90, 262, 44), () =>
            food.lump(
              r,
              'round',
              r.between(30, 46),
              r.between(24, 36),
              0.2,
              r.pick(['#A9C64A', '#BBD55F', '#9AB93D', '#CBE07A']),
            ),
          ) +
          scatter(spread(r, 28, 235, 62), () => food.cube(16, '#E8402B', r.between(0, 90))) +
          scatter(spread(r, 22, 235, 62), () => food.cube(9, '#FDF7EE', r.between(0, 90))) +
          scatter(spread(r, 13, 225, 80), () => food.parsley(r.between(0, 360), 29)) +
          at(60, -30, food.chiliRing(20, '#4E9A38')),
      ),
    ) +
    at(95, 800, food.avocadoHalf(115, -24)) +
    at(820, 105, food.citrusSlice(84, ...food.LIME)) +
    scatter(points('770 800, 850 730, 860 850, 90 100, 180 60'), place =>
      food.chip(r, 92, place * 67),
    ),

  // Bread and topping share one position per slice, so moving a pair in the list moves the whole
  // slice. The spread points are squeezed by the same 0.82 that the bread gets, which keeps the
  // tomato on the flattened slice: a cube 60 below the centre is drawn at 49.2. Change both
  // factors together. The random tilt goes to the bread alone, and the topping is not turned with
  // it. The background and the board must come first, as the slices would vanish beneath them.
  bruschetta: r =>
    wooden(r, '#8E6548') +
    at(455, 455, board(760, 650, '#C9965F', -5)) +
    points('235 330, 465 300, 690 325, 230 585, 460 560, 690 590')
      .map(([x, y]) =>
        at(
          x,
          y,
          food.roundBread(r, 122, 0.82, r.between(-24, 24)) +
            scatter(
              spread(r, 26, 80, 26).map(([a, b]) => [a, b * 0.82]),
              () => food.cube(18, r.pick(['#E23B24', '#EE5238', '#D5331D']), r.between(0, 90)),
            ) +
            food.drops(r, 80, 7, '#D9A92F', 9) +
            at(0, 4, food.sprig(r.between(0, 360), 52, '#3E9636', 3)),
        ),
      )
      .join('') +
    at(90, 95, food.tomato(70)) +
    at(820, 830, food.prop('1f9c4', 160, 8)),

  'crispy-chickpeas': r =>
    painted('#8E5BA6') +
    at(
      455,
      455,
      bowl(
        325,
        '#F7C65B',
        surface(285, '#8A4A1D') +
          scatter(spread(r, 150, 262, 42), () =>
            food.chickpea(r, 29, r.pick(['#D98A36', '#C9762A', '#E39C46'])),
          ) +
          food.dust(r, 260, 220, '#9E2410', 4.5) +
          food.dust(r, 250, 60, '#FFF6E2', 4),
      ),
    ) +
    scatter(points('95 790, 165 840, 80 860, 805 115, 860 70, 845 175'), () =>
      food.chickpea(r, 31, '#D98A36'),
    ) +
    at(110, 110, food.prop('1f336-fe0f', 190, -30)),

  'date-bites': r =>
    painted('#E7B9A8') +
    at(455, 455, plate(350, '#3D2A2A', '#C98A6A')) +
    scatter(
      points(
        '330 300, 465 280, 595 320, 275 430, 405 410, 535 425, 650 455, 330 560, 465 555, 595 580',
      ),
      place =>
        solid('big', `<circle r="73" fill="#5A3120"/>`) +
        (place % 3 ? food.crumbs(r, 60, 46, '#FFF9EC', 8) : food.dust(r, 60, 90, '#8A5236', 5)),
    ) +
    at(455, 450, food.crumbs(r, 240, 40, '#FFF9EC', 7)) +
    at(95, 800, food.nut(30, 62, '#C98D52')) +
    at(185, 850, food.nut(110, 56, '#B97A40')) +
    at(830, 115, food.prop('1f965', 210, 10)),
};
