/*
 * Builds SVG markup for meat dishes as one long string per dish. A function receives the random
 * source r, starts with a background, then appends vessel, food, garnish and side items. SVG
 * paints later elements over earlier ones, so the order of the concatenation is the stacking
 * order. Helpers from the table module supply surfaces and vessels, those from the food module
 * supply the pieces, and the canvas helpers place and repeat them. Vessels such as bowl, dish and
 * pot take their contents as an argument, so those contents use coordinates around the vessel's
 * centre.
 */
import {
  at,
  blob,
  type Pictures,
  points,
  ring,
  scatter,
  solid,
  spread,
  turned,
} from '../canvas.ts';
import * as food from '../food.ts';
import {
  board,
  bowl,
  checked,
  counter,
  dish,
  painted,
  plate,
  pot,
  sheet,
  wooden,
} from '../table.ts';

/**
 * Calls on r run in text order, with arguments worked out before the call that takes them, so if r
 * yields a repeatable sequence, adding or moving a draw changes what comes after it. In the roast
 * chicken, y is multiplied by 0.95 to flatten the potato layout: a point at y 300 moves to 285.
 * The citrus corners pass undefined twice so that any parameter defaults apply while the turn is
 * still set. For the asparagus, place % 3 repeats the angles -10, -7 and -4, which keeps the
 * spears from lying parallel. Meatball rings add their centre to x and y by hand.
 */
export const meat: Pictures = {
  'tikka-masala': r =>
    checked('#FBEAD0', '#C98F3F', 38, false) +
    at(
      450,
      455,
      bowl(
        330,
        '#8A4A2B',
        food.curry(
          r,
          290,
          '#E2702A',
          scatter(spread(r, 15, 225, 108), () => food.chunk(r, 56, '#C65A22')) +
            food.drizzle(points('-170 -90, -60 -140, 40 -60, 130 -110, 190 -20'), '#FFEBD2', 11) +
            food.drizzle(points('-190 70, -80 30, 20 110, 110 60, 180 110'), '#FFEBD2', 9) +
            scatter(spread(r, 12, 215, 90), () => food.parsley(r.between(0, 360), 31)),
        ),
      ),
    ) +
    at(825, 800, turned(0, food.flatbread(r, 190, '#F6DCA2'))) +
    at(95, 120, bowl(120, '#F6EFE2', food.grains(r, 100, food.RICE, 12, 5, 110))),

  'beef-broccoli': r =>
    painted('#E8B04A') +
    at(455, 455, plate(358, '#2F3A44', '#D9A441')) +
    at(
      450,
      445,
      scatter(spread(r, 17, 215, 100), () => food.broccoli(r, 78)),
    ) +
    at(
      450,
      455,
      scatter(spread(r, 15, 215, 92), () =>
        solid(
          'wet',
          turned(
            r.between(0, 360),
            `<path d="${blob(r, 58, 29, 0.16)}" fill="${r.pick(['#6B3420', '#7A3D24', '#5A2A1A'])}"/>`,
          ),
        ),
      ),
    ) +
    at(450, 450, food.sesame(r, 235, 90)) +
    food.chopsticks('M690 -10L900 500M745 -30L935 450', '#7A2E1F'),

  'roast-chicken': r =>
    wooden(r, '#B07A4E') +
    at(
      455,
      455,
      dish(
        760,
        720,
        '#4B6470',
        scatter(
          spread(r, 32, 320, 100).map(([x, y]) => [x, y * 0.95]),
          () => food.chunk(r, 52, r.pick(['#EDBB5C', '#E5A94A', '#F0C46B'])),
        ) +
          scatter(spread(r, 14, 285, 110, 190), () =>
            food.strip(84, 33, r.between(0, 180), '#F07F2A', 0.1),
          ) +
          at(0, -20, food.roastChicken(r, 205)) +
          [
            [-290, -250, 30],
            [285, -240, 100],
            [290, 250, 10],
            [-285, 255, 60],
          ]
            .map(([x, y, turn]) => at(x, y, food.citrusSlice(62, undefined, undefined, turn)))
            .join('') +
          at(-40, -120, food.twig(-30, 170, '#5E8C4A', 24, 11)) +
          at(110, 180, food.twig(200, 150, '#5E8C4A', 24, 11)),
        0,
      ),
    ),

  'steak-asparagus': r =>
    painted('#47605A') +
    at(450, 455, board(720, 640, '#B98250', -8)) +
    at(
      400,
      400,
      food.row(8, 58, 22, place => food.steakSlice(100 + place * 2, 235, 72)),
    ) +
    at(
      560,
      655,
      food.row(7, 27, 78, place => food.asparagus(-10 + (place % 3) * 3, 330)),
    ) +
    at(330, 340, food.cube(27, '#FFE583', 30)) +
    at(330, 345, food.drops(r, 105, 16, '#E9B437', 13)) +
    at(250, 560, food.twig(-60, 150, '#5E8C4A', 24, 11)) +
    at(410, 400, food.dust(r, 210, 80, '#1F0F0A', 4)) +
    at(800, 120, food.citrusSlice(80)) +
    at(90, 805, food.prop('1f9c4', 180, -8)),

  'turkey-meatballs': r =>
    painted('#7FA8C4') +
    at(455, 455, plate(360, '#FDFBF6', '#4C7FA3')) +
    at(390, 395, food.dollop(r, 165, '#FDFBF4')) +
    at(
      390,
      395,
      scatter(spread(r, 22, 120, 34), () => food.cube(10, '#A9CF7A', r.between(0, 90))),
    ) +
    at(390, 395, food.drops(r, 110, 12, '#C2B13A', 13)) +
    ring(8, 215, -28, 152)
      .map(({ x, y }) => at(x + 450, y + 455, food.meatball(r, 59, '#A96438')))
      .join('') +
    ring(4, 118, 12, 82)
      .map(({ x, y }) => at(x + 475, y + 470, food.meatball(r, 57, '#9C5A32')))
      .join('') +
    at(
      455,
      455,
      scatter(spread(r, 9, 215, 110), () => food.twig(r.between(0, 360), 54, '#5E9E43', 15, 7)),
    ) +
    at(250, 600, food.citrusWedge(70, 20)) +
    at(820, 105, food.cucumberSlice(76)) +
    at(90, 805, turned(0, food.flatbread(r, 160))),

  // The stew is nested three deep: the pot holds the curry, and the curry holds the pieces, so
  // moving the pot's 450, 455 moves the whole stew while the bread and the prop stay put. Meat
  // goes down first and the herbs last, because a later layer hides what it overlaps. Each spread
  // call lays out its own points without knowing the other layers, so carrots and mushrooms can
  // land on the meat.
  bourguignon: r =>
    wooden(r, '#6F4A36') +
    at(
      450,
      455,
      pot(
        345,
        '#2F5D6B',
        food.curry(
          r,
          303,
          '#5E2416',
          scatter(spread(r, 16, 245, 118), () =>
            food.chunk(r, 66, r.pick(['#6E3520', '#7D3E26'])),
          ) +
            scatter(spread(r, 12, 262, 105), () => food.carrotSlice(40, '#EE7B27')) +
            scatter(spread(r, 10, 262, 115), () =>
              food.mushroomSlice(52, r.between(0, 360), '#A8703F'),
            ) +
            scatter(spread(r, 9, 255, 118), () => solid('wet', `<circle r="31" fill="#F1DAB4"/>`)) +
            scatter(spread(r, 12, 245, 95), () => food.parsley(r.between(0, 360), 28)) +
            at(60, -40, food.twig(-40, 110, '#6A8B45', 14, 8)),
        ),
      ),
    ) +
    at(805, 125, turned(0, food.roundBread(r, 110, 0.76, -30))) +
    at(95, 800, food.prop('1f377', 230, -6)),

  // Pieces lie directly on the sheet rather than inside a vessel call, so the code moves the
  // spread points to the canvas itself: x * 1.1 + 450 and y * 0.88 + 450 turn a round layout into
  // a wide oval. A point at 200, 100 lands at 670, 538. The three mapped layers must share these
  // factors to cover the same oval. Gaps change too: 50 becomes 55 across but 44 down. Red and
  // yellow appear twice in the colour list, so an even pick gives them two chances in five each
  // and green one. The parsley points are already canvas positions and need no shift.
  fajitas: r =>
    painted('#F0A43C') +
    at(450, 450, sheet(760, 640, -5)) +
    scatter(
      spread(r, 62, 285, 52).map(([x, y]) => [x * 1.1 + 450, y * 0.88 + 450]),
      () =>
        food.strip(
          r.between(105, 135),
          25,
          r.between(0, 180),
          r.pick(['#E0402A', '#F7B32B', '#5FA63F', '#E0402A', '#F7B32B']),
          0.3,
        ),
    ) +
    scatter(
      spread(r, 22, 260, 85).map(([x, y]) => [x * 1.1 + 450, y * 0.88 + 450]),
      () =>
        food.strip(r.between(95, 130), 42, r.between(0, 180), r.pick(['#D58A42', '#C87A36']), 0.1),
    ) +
    scatter(
      spread(r, 12, 260, 100).map(([x, y]) => [x * 1.1 + 450, y * 0.88 + 450]),
      () => food.onionRing(44),
    ) +
    at(450, 450, food.dust(r, 270, 130, '#7A2412', 4)) +
    scatter(points('270 300, 620 330, 330 600, 640 590, 460 440'), () =>
      food.parsley(r.between(0, 360), 36),
    ) +
    at(720, 690, food.citrusWedge(78, 20, ...food.LIME)) +
    at(180, 220, food.citrusWedge(70, 200, ...food.LIME)) +
    at(95, 820, food.flatbread(r, 170)),

  'pulled-pork': r =>
    counter('#C9594A', '#B98250', 640) +
    at(130, 640, food.prop('1f34f', 190, -6)) +
    at(455, 480, food.pulledPorkBurger(r), 1.4),

  'smash-burger': r =>
    counter('#F2B540', '#A9714A', 640) +
    at(785, 590, food.prop('1f35f', 270, 6)) +
    at(440, 470, food.cheeseburger(r), 1.45),
};
