/*
 * Draws everyday skillet, bowl, plate and tray dishes as SVG strings, one function of the random
 * source r per dish. Most of the loose food goes through strewn, which takes r, the layout numbers
 * and a callback that makes one piece, so layout and drawing fit in one call. Where the
 * arrangement matters, fixed points go to scatter instead, and the callback can use the place
 * number to vary the piece. Strings are joined from the background upwards, so bulk ingredients
 * come early and herbs or slices later, where they stay visible.
 */
import { at, type Pictures, points, scatter, solid, strewn } from '../canvas.ts';
import * as food from '../food.ts';
import { bowl, checked, painted, pan, plate, sheet, surface, wooden } from '../table.ts';

/**
 * Callbacks draw their random values per piece, left to right: a skillet cube takes its size, then
 * its colour, then its angle. On the roots tray, place % 3 shares out the 15 fixed points, five to
 * each kind: remainder 0 gives a beet-coloured wedge, 1 an orange strip, 2 a paler strip. The
 * chicken comes after the roots and onions so that it lies on top. For the pork, place * 34 - 20
 * tilts the chops differently: place 0 gives -20 and place 1 gives 14. Meat and sear marks share
 * one rotated group, so the marks turn with the chop.
 */
export const pictures: Pictures = {
  'turkey-skillet': r =>
    checked('#F6EBDD', '#7FA08A', 54) +
    at(
      450,
      455,
      pan(
        330,
        '#2E3136',
        strewn(r, 70, 270, 48, () =>
          food.cube(r.between(26, 33), r.pick(['#E9822F', '#F09A42', '#D86F22']), r.between(0, 90)),
        ) +
          strewn(r, 46, 265, 52, () =>
            food.chunk(r, r.between(28, 38), r.pick(['#C99A72', '#B98860', '#D6AC86'])),
          ) +
          strewn(r, 18, 255, 88, () => food.appleSlice(r.between(0, 360), 52)) +
          strewn(r, 22, 265, 80, () => food.leaf(r.between(0, 360), 62, '#2F7A36', 0.7)),
        -40,
      ),
    ) +
    at(110, 790, food.prop('1f34e', 190, -12)),

  'quinoa-porridge': r =>
    wooden(r, '#C79A6B') +
    at(
      450,
      455,
      bowl(
        325,
        '#3F7F86',
        surface(285, '#F1DFB8') +
          food.grains(r, 270, '#FAF0D6', 9, 7, 620) +
          food.row(7, 58, -24, place => food.appleSlice(150 + place * 6, 92)) +
          at(
            30,
            130,
            strewn(r, 26, 110, 24, () => food.nut(r.between(0, 360), 17, '#7C9A4A', 0.5)),
          ) +
          at(-60, -140, food.dust(r, 110, 120, '#8A4517', 4)),
      ),
    ) +
    at(800, 790, food.cinnamonStick(-38, 200)),

  'chicken-grape-salad': r =>
    painted('#D9C6E0') +
    at(450, 455, plate(360, '#FBF8F1', '#7A5A94')) +
    at(
      450,
      455,
      strewn(r, 20, 225, 90, () => food.lettuce(r, r.between(0, 360), 130)) +
        strewn(r, 26, 200, 66, () => food.chunk(r, 42, r.pick(['#F1DDBB', '#E9CC9F', '#E0B983']))) +
        strewn(r, 20, 205, 70, () => food.berry(25, r.pick(['#7A2348', '#8F2E57']))) +
        strewn(r, 12, 205, 90, () => food.cube(34, '#B9D36A', r.between(0, 90))) +
        strewn(r, 16, 210, 80, () => food.strip(34, 15, r.between(0, 180), '#A9CC74', 0.4)),
    ) +
    at(800, 130, food.prop('1f347', 200, 8)),

  'beef-zucchini': r =>
    painted('#E98F4A') +
    at(
      450,
      455,
      pan(
        335,
        '#2B2E33',
        strewn(r, 80, 280, 46, () =>
          food.chunk(r, r.between(26, 36), r.pick(['#7A4326', '#8B5030', '#6A3820'])),
        ) +
          strewn(r, 24, 270, 84, () => food.cucumberSlice(42, r.between(0, 360))) +
          strewn(r, 22, 270, 80, () =>
            food.cube(26, r.pick(['#E0401F', '#F2B01E']), r.between(0, 90)),
          ) +
          strewn(r, 11, 255, 110, () => food.tomatoHalf(34, r.between(0, 360))) +
          at(110, -90, food.avocadoFan(-30, 6, 130)) +
          strewn(r, 18, 265, 90, () => food.parsley(r.between(0, 360), 26)),
        40,
      ),
    ),

  'chicken-roots': r =>
    wooden(r, '#8A6A4C') +
    at(
      450,
      450,
      sheet(800, 740) +
        scatter(
          points(
            '-300 -250, -120 -270, 80 -250, 280 -260, -320 -60, 310 -70, -300 120, 300 130, -290 270, -90 280, 110 270, 290 280, -10 20, -160 -120, 170 150',
          ),
          place =>
            place % 3 === 0
              ? food.wedge(88, r.between(0, 360), '#6E1238', '#A31E52')
              : food.strip(
                  r.between(110, 150),
                  42,
                  r.between(0, 180),
                  place % 3 === 1 ? '#F07F2A' : '#E2913C',
                  0.1,
                ),
        ) +
        strewn(r, 12, 320, 130, () => food.onionRing(42)) +
        scatter(points('-190 -160, 20 -130, 210 -150, -160 90, 60 110, 230 60'), () =>
          food.chunk(r, 108, r.pick(['#C9772C', '#B9661F', '#D08634']), 0.74),
        ) +
        scatter(points('-60 -20, 150 -30, -40 210'), () => food.citrusSlice(54)) +
        at(-150, 170, food.twig(-30, 170, '#5E8C4A', 24, 11)) +
        at(150, -200, food.twig(200, 160, '#5E8C4A', 24, 11)),
    ),

  'pork-cabbage': r =>
    painted('#6E8F7A') +
    at(450, 455, plate(365, '#F7F2E8', '#B5533A')) +
    at(
      450,
      455,
      strewn(r, 90, 235, 34, () =>
        food.strip(
          r.between(80, 130),
          13,
          r.between(0, 180),
          r.pick(['#DDE7B2', '#C7D98F', '#EEF1D2']),
          0.3,
        ),
      ) +
        scatter(points('-170 90, -60 170, 90 175, 190 70'), () =>
          food.wedge(96, r.between(0, 360), '#C9B23A', '#F7EBB8'),
        ) +
        scatter(points('-70 -60, 85 -10'), place =>
          solid(
            'big',
            `<g transform="rotate(${place * 34 - 20})"><path d="M-110 -20Q-90 -84 0 -84Q104 -80 116 0Q104 76 10 78Q-60 80 -84 40Q-128 30 -110 -20Z" fill="${r.pick(['#B9713C', '#C47F48'])}"/><path d="M-70 -30L60 -52M-50 10L84 -14M-20 44L74 26" stroke="#7A3F1B" stroke-width="9" stroke-linecap="round" opacity="0.55"/></g>`,
          ),
        ) +
        strewn(r, 14, 215, 90, () => food.sprig(r.between(0, 360), 44, '#5E8C4A')),
    ),
};
