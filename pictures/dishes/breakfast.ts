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
import { bowl, checked, dish, napkin, painted, pan, plate, surface, wooden } from '../table.ts';

export const breakfast: Pictures = {
  pancakes: r =>
    painted('#7FB3C8') +
    napkin(170, 720, 28, '#FFF9EC', '#3F7F9C') +
    at(450, 450, plate(345, '#FDF8F0', '#E2B45A')) +
    points('470 492, 440 472, 462 450, 446 428')
      .map(([x, y]) => at(x, y, food.pancake(r, 232)))
      .join('') +
    at(446, 426, food.syrup(r, 150)) +
    at(440, 405, food.cube(40, '#FFE583', 20)) +
    at(
      446,
      428,
      scatter(spread(r, 15, 165, 62, 70), () => food.berry(26)),
    ) +
    points('205 610, 700 620, 660 690, 265 690')
      .map(([x, y]) => at(x, y, food.berry(27)))
      .join('') +
    at(820, 110, bowl(110, '#FBF6EE', surface(96, '#8A3E12'))),

  'overnight-oats': r =>
    painted('#E9A7A0') +
    at(
      440,
      460,
      bowl(
        315,
        '#FDF6EC',
        surface(275, '#F1DFC0') +
          solid('thin', food.dust(r, 262, 380, '#FBEFD6', 12)) +
          food.dust(r, 262, 120, '#4B3A33', 4) +
          at(
            -70,
            40,
            `<g filter="url(#soft)" opacity="0.8"><path d="${blob(r, 150, 120, 0.14)}" fill="#D8456A"/></g>`,
          ) +
          at(
            -70,
            40,
            scatter(spread(r, 13, 150, 58), () => food.raspberry(31)),
          ) +
          at(
            125,
            -115,
            scatter(spread(r, 13, 85, 40), () => food.nut(r.between(0, 360), 32, '#C98D52')),
          ) +
          at(120, 90, food.sprig(20, 80, '#5CB04A', 3)),
      ),
    ) +
    at(800, 150, food.raspberry(46)) +
    at(85, 120, food.raspberry(40)) +
    at(150, 175, food.raspberry(34)) +
    at(800, 790, food.nut(30, 54, '#C98D52')) +
    at(870, 720, food.nut(100, 48, '#B97A40')),

  shakshuka: r =>
    wooden(r, '#B98052') +
    at(
      445,
      460,
      pan(
        330,
        '#33363C',
        food.tomatoSauce(r, 285) +
          scatter(spread(r, 14, 250, 95), () =>
            food.strip(90, 19, r.between(0, 180), r.pick(['#E0401F', '#F2932B']), 0.35),
          ) +
          ring(5, 160, 20, 380)
            .map(({ x, y }) => at(x, y, food.friedEgg(r, 82)))
            .join('') +
          at(0, 0, food.friedEgg(r, 78)) +
          food.crumbs(r, 255, 42, '#FFFBF0', 13) +
          scatter(spread(r, 16, 250, 85), () => food.parsley(r.between(0, 360), 24)) +
          food.dust(r, 250, 80, '#3A1A10', 3),
        -42,
      ),
    ) +
    at(120, 800, turned(-24, food.toast(0, 150))) +
    at(90, 110, food.tomato(80)),

  'avocado-toast': r =>
    painted('#F3D7B5') +
    at(455, 455, plate(360, '#EAF0EC', '#8DB59B')) +
    [
      [315, 420, -12],
      [600, 500, 10],
    ]
      .map(([x, y, turn]) =>
        at(
          x,
          y,
          food.toast(turn, 182) +
            turned(turn, food.lump(r, 'small', 112, 128, 0.09, '#B9CF55')) +
            scatter(spread(r, 30, 100, 25), () =>
              food.lump(r, 'small', 17, 13, 0.2, r.pick(['#C9DB6B', '#AFC749', '#DDE58E'])),
            ) +
            at(-20, -52, food.eggHalf(-20, 56)) +
            at(18, 50, food.eggHalf(30, 56)) +
            scatter(points('58 -28, -62 20, -48 78'), () => food.radishSlice(25)) +
            food.dust(r, 105, 45, '#C2331B', 5) +
            food.dust(r, 105, 30, '#2A1A12', 3),
        ),
      )
      .join('') +
    at(100, 790, food.avocadoHalf(100, -30)) +
    at(815, 120, food.citrusSlice(88)),

  'huevos-rancheros': r =>
    checked('#FCE6C0', '#4FA4A0', 46) +
    at(455, 455, plate(365, '#F08A4B', '#FBD9A0')) +
    at(385, 455, food.flatbread(r, 195, '#F6D58C')) +
    at(545, 470, food.flatbread(r, 190, '#F3CE80')) +
    at(
      460,
      465,
      scatter(spread(r, 60, 215, 34), () => food.bean(r.between(0, 360), '#3B2027', 19)),
    ) +
    at(360, 410, food.friedEgg(r, 112)) +
    at(565, 480, food.friedEgg(r, 112)) +
    at(470, 590, food.salsa(r, 92)) +
    at(500, 315, food.avocadoFan(10, 5, 120)) +
    at(455, 460, food.crumbs(r, 235, 38, '#FFFBF0', 12)) +
    at(
      455,
      460,
      scatter(spread(r, 9, 215, 105), () => food.parsley(r.between(0, 360), 28)),
    ) +
    at(95, 130, food.citrusSlice(80, ...food.LIME)) +
    at(820, 800, food.prop('1f336-fe0f', 190, 12)),

  omelet: r =>
    painted('#D9A441') +
    at(450, 460, plate(350, '#FFFDF8')) +
    at(
      440,
      460,
      turned(
        -24,
        `<g filter="url(#big)"><path d="M-225 60C-235 -90 -110 -150 20 -145C160 -140 240 -50 222 58C150 100 -150 105 -225 60Z" fill="#FBCB4C"/></g><g filter="url(#soft)" opacity="0.55"><path d="M-170 -20q90 -90 220 -74M-120 40q140 -40 280 -10M-60 -62q60 -20 150 0" stroke="#D98A22" stroke-width="24" fill="none" stroke-linecap="round"/></g>`,
      ),
    ) +
    scatter(points('300 560, 385 575, 470 560, 555 520, 625 460'), place =>
      food.mushroomSlice(50, place * 40 - 60),
    ) +
    scatter(points('345 610, 430 625, 520 600, 600 550'), place =>
      food.leaf(place * 60 + 10, 78, '#3E8B38', 0.7),
    ) +
    at(450, 440, food.greenRings(r, 170, 34, 8)) +
    at(450, 440, food.dust(r, 190, 60, '#3A1A10', 3)) +
    at(800, 130, food.mushroomWhole(95)) +
    at(90, 790, food.prop('1f9c0', 210, 6)),

  'cinnamon-rolls': r =>
    checked('#FBEFE0', '#C98A6A', 52) +
    at(
      455,
      455,
      dish(
        700,
        660,
        '#F4EFE6',
        [-205, 0, 205]
          .flatMap(x => [-195, 0, 195].map(y => at(x, y, food.cinnamonRoll(r, 118))))
          .join('') + food.icing(r, 300),
        -6,
      ),
    ),

  granola: r =>
    painted('#4F7F8C') +
    at(
      455,
      460,
      bowl(
        325,
        '#F7F1E6',
        surface(285, '#FFFBF2') +
          at(30, 40, food.crumbs(r, 225, 150, '#D29A50', 20)) +
          at(
            30,
            40,
            scatter(spread(r, 18, 215, 60), () => food.nutHalf(r.between(0, 360), 34)),
          ) +
          at(
            30,
            40,
            scatter(spread(r, 22, 215, 45), () => food.nut(r.between(0, 360), 18, '#7D9A4A')),
          ) +
          at(
            30,
            40,
            scatter(spread(r, 16, 215, 50), () => food.lump(r, 'wet', 17, 13, 0.16, '#7A3B20')),
          ) +
          scatter(points('-180 -120, -120 -180, -210 -40, -60 -215, -130 -100'), () =>
            food.berry(28),
          ) +
          scatter(points('20 -195, 90 -185, -205 50'), place =>
            food.strawberrySlice(place * 50 - 30, 46),
          ),
      ),
    ) +
    at(110, 790, food.prop('1f36f', 230, -8)) +
    at(800, 110, food.nutHalf(30, 52)) +
    at(860, 180, food.nutHalf(120, 46)),

  'tofu-scramble': r =>
    painted('#F2C84B') +
    at(455, 455, plate(355, '#3F5560', '#7FA0A8')) +
    at(
      430,
      440,
      scatter(spread(r, 90, 215, 32), () =>
        food.chunk(r, r.between(20, 36), r.pick(['#F7C63B', '#F3B92A', '#FBD661'])),
      ),
    ) +
    at(
      430,
      440,
      scatter(spread(r, 16, 210, 70), () => food.cube(19, '#DE3B26', r.between(0, 90))),
    ) +
    at(
      430,
      440,
      scatter(spread(r, 14, 215, 75), () => food.leaf(r.between(0, 360), 66, '#3E8B38', 0.7)),
    ) +
    at(430, 440, food.greenRings(r, 200, 26, 12)) +
    at(645, 590, food.avocadoFan(-50, 6, 150)) +
    at(430, 440, food.dust(r, 220, 90, '#B5381C', 4)) +
    at(95, 800, food.prop('1fad1', 220, -10)) +
    at(820, 110, turned(20, food.toast(0, 120))),
};
