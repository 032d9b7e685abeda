import { at, type Pictures, points, scatter, spread, turned } from '../canvas.ts';
import * as food from '../food.ts';
import { bowl, checked, painted, plate, pot, surface } from '../table.ts';

export const fish: Pictures = {
  'miso-salmon': r =>
    painted('#5F7F93') +
    at(455, 455, plate(360, '#2C333B', '#7E99A8')) +
    at(320, 590, food.grains(r, 130, food.RICE, 14, 6, 190)) +
    at(560, 400, food.bokChoy(200, 205)) +
    at(620, 470, food.bokChoy(232, 200)) +
    at(480, 370, food.bokChoy(170, 200)) +
    at(455, 505, food.fillet(-28, 380, 165, '#F07F4C', '#B4500F')) +
    at(455, 505, turned(-28, food.drops(r, 120, 18, '#8A3A0C', 15))) +
    at(455, 500, food.sesame(r, 120, 60)) +
    at(460, 495, food.greenRings(r, 95, 16, 11)) +
    food.chopsticks('M20 610L300 915M-20 670L230 930', '#D9B27C'),

  'fish-tacos': r =>
    painted('#46A39B') +
    at(450, 455, plate(372, '#FBF3E4', '#F0A43C')) +
    food.threeTacos(
      () =>
        at(
          0,
          -40,
          food.row(15, 22, 0, () =>
            food.strip(
              92,
              10,
              90 + r.between(-34, 34),
              r.pick(['#8E3F86', '#A7559D', '#C98BC2']),
              0.2,
            ),
          ),
        ) +
        at(
          0,
          -28,
          food.row(3, 108, 0, () => food.strip(100, 50, r.between(-14, 14), '#DE9A3F', 0.06)),
        ) +
        food.drizzle(points('-140 -30, -70 -52, 0 -18, 70 -52, 140 -26'), '#FFF8EA', 10) +
        scatter(points('-110 -62, -20 -70, 90 -66'), () => food.parsley(r.between(0, 360), 27)),
    ) +
    at(690, 250, food.citrusWedge(78, 20, ...food.LIME)) +
    at(215, 660, food.citrusWedge(78, 210, ...food.LIME)) +
    at(95, 105, food.avocadoHalf(80, 30)),

  mussels: r =>
    checked('#F3F7F8', '#4E7FA0', 50) +
    at(
      450,
      455,
      pot(
        345,
        '#1F4E63',
        surface(303, '#EBD9A4') +
          scatter(spread(r, 34, 265, 88), () => food.mussel(r.between(0, 360), 76)) +
          scatter(spread(r, 18, 250, 75), () => food.parsley(r.between(0, 360), 25)) +
          scatter(spread(r, 12, 250, 80), () => food.onionRing(22, '#E7C7DA')),
      ),
    ) +
    at(815, 110, food.citrusSlice(86)) +
    at(100, 810, food.roundBread(r, 118, 0.72, -30)),

  'red-curry': r =>
    painted('#E9B9A2') +
    at(
      450,
      455,
      bowl(
        335,
        '#F8F4EC',
        food.curry(
          r,
          295,
          '#E25A26',
          scatter(spread(r, 12, 240, 100), () =>
            food.strip(105, 25, r.between(0, 180), '#D92F20', 0.3),
          ) +
            scatter(spread(r, 13, 245, 85), () =>
              food.strip(100, 17, r.between(0, 180), '#5FA63F', 0.1),
            ) +
            scatter(spread(r, 12, 225, 115), () => food.shrimp(r.between(0, 360), 54)) +
            food.drizzle(points('-190 -60, -90 -120, 10 -60, 110 -120, 190 -50'), '#FFF1E0', 10) +
            at(0, -10, food.sprig(-60, 84, '#3E8B38') + food.leaf(90, 78, '#3E8B38')) +
            scatter(points('150 120, -140 130, -180 10'), () => food.chiliRing(18)),
        ),
      ),
    ) +
    at(95, 800, bowl(150, '#E7DCC9', food.grains(r, 126, food.RICE, 13, 6, 170))) +
    at(820, 120, food.citrusSlice(82, ...food.LIME)),
};
