/*
 * Draws vegetable and bean dishes as SVG strings, built up from the background to the garnish.
 * Three ways of filling occur: chickpeas and beans are handed to food.curry, whose result goes
 * into a bowl or pot; the peppers are collected into one string for a baking dish; pizza and
 * noodles are laid straight on the canvas, layer by layer. In the first two, positions count from
 * the middle of the vessel, so the food moves with it.
 */
import { at, type Pictures, points, scatter, spread, turned } from '../canvas.ts';
import * as food from '../food.ts';
import { bowl, checked, dish, painted, plate, pot, wooden } from '../table.ts';

/**
 * In the stuffed peppers, each row mixes numbers with a colour, so TypeScript sees every item as
 * either type; Number and String settle the type and leave the values as they are. The beans and
 * kernels are stretched downwards by 1.35 to fill a boat that is longer than it is wide: a point
 * at 40 moves to 54. The filling is one string, in which the cheese comes after grains, beans and
 * corn and, being slightly transparent, lets them show through. The parsley goes on top.
 */
export const vegetables: Pictures = {
  'chana-masala': r =>
    painted('#C9683A') +
    at(
      450,
      460,
      bowl(
        325,
        '#D9B25F',
        food.curry(
          r,
          285,
          '#B8491B',
          scatter(spread(r, 72, 258, 50), () =>
            food.chickpea(r, 27, r.pick(['#E5B566', '#DDA855', '#EBC07A'])),
          ) +
            scatter(spread(r, 12, 240, 80), () => food.parsley(r.between(0, 360), 29)) +
            scatter(spread(r, 12, 230, 70), () =>
              food.strip(44, 5, r.between(0, 180), '#F6E3A6', 0.1),
            ),
        ),
      ),
    ) +
    at(90, 790, turned(10, food.flatbread(r, 200, '#F6DCA2'))) +
    at(815, 110, food.citrusSlice(86)),

  // The leaves get a spread of 225 on a pizza of 370, which keeps them off the crust. The oil
  // follows them with a wider spread of 270, so some drops can lie on the leaves.
  pizza: r =>
    wooden(r, '#9C6B4A') +
    at(455, 455, food.pizza(r, 370)) +
    at(
      455,
      455,
      scatter(spread(r, 11, 225, 115), () => food.leaf(r.between(0, 360), 84, '#3A8F35', 0.64)),
    ) +
    at(455, 455, food.drops(r, 270, 26, '#E9B437', 8)) +
    at(70, 80, food.tomato(70)) +
    at(840, 835, food.prop('1f9c4', 150, 0)),

  'stuffed-peppers': r =>
    checked('#F4F7EC', '#8CBF6A', 46) +
    at(
      455,
      455,
      dish(
        730,
        640,
        '#E7DFCF',
        [
          [-230, -130, '#E23B24'],
          [0, -130, '#F7B32B'],
          [230, -130, '#6CAF3D'],
          [-230, 145, '#F7B32B'],
          [0, 145, '#E23B24'],
          [230, 145, '#F07F2A'],
        ]
          .map(([x, y, color]) =>
            at(
              Number(x),
              Number(y),
              food.pepperBoat(
                r.between(-7, 7),
                104,
                String(color),
                food.grains(r, 66, '#F0DFB4', 9, 6, 60, 1.4) +
                  scatter(
                    spread(r, 9, 60, 28).map(([a, b]) => [a, b * 1.35]),
                    () => food.bean(r.between(0, 360), '#3B2027', 15),
                  ) +
                  scatter(
                    spread(r, 9, 60, 28).map(([a, b]) => [a, b * 1.35]),
                    () => food.kernel(r.between(0, 360), 11),
                  ) +
                  `<g opacity="0.92">${at(0, -6, food.melted(r, 50, '#F8BE45', 1.3))}</g>` +
                  at(0, 0, food.parsley(r.between(0, 360), 24)),
              ),
            ),
          )
          .join(''),
        5,
      ),
    ),

  // Beans and tomato-coloured cubes come before the white dollop, which may cover some of them,
  // while the parsley and chili rings come after it and stay visible. The four ring positions
  // count from the centre of the pot, so 150, 80 ends up at 600, 535 on the canvas. The chips
  // outside use canvas coordinates directly and are turned 70 degrees further from one to the
  // next.
  chili: r =>
    wooden(r, '#7A5238') +
    at(
      450,
      455,
      pot(
        330,
        '#E9A23B',
        food.curry(
          r,
          288,
          '#8E2C14',
          scatter(spread(r, 46, 262, 58), () =>
            food.bean(r.between(0, 360), r.pick(['#35191B', '#6E2419', '#2B1517']), 27),
          ) +
            scatter(spread(r, 14, 250, 80), () => food.cube(19, '#E5502B', r.between(0, 90))) +
            at(-10, -20, food.dollop(r, 92)) +
            scatter(spread(r, 9, 150, 78), () => food.parsley(r.between(0, 360), 30)) +
            scatter(points('150 80, -130 110, 40 160, -160 -60'), () =>
              food.chiliRing(20, '#4E9A38'),
            ),
        ),
      ),
    ) +
    at(815, 125, food.citrusWedge(80, 30, ...food.LIME)) +
    scatter(points('95 770, 190 830, 60 860'), place => food.chip(r, 84, place * 70)),

  'zucchini-noodles': r =>
    painted('#F6D9C9') +
    at(455, 455, plate(355, '#FFFDF9', '#E7A38B')) +
    at(450, 455, food.noodles(r, 225, '#A9CF63', 13, 80)) +
    at(
      450,
      450,
      scatter(spread(r, 13, 195, 78), () =>
        food.tomatoHalf(38, r.between(0, 360), r.pick(['#E23B24', '#E23B24', '#F59A27'])),
      ),
    ) +
    at(
      450,
      450,
      scatter(spread(r, 8, 180, 95), () => food.dollop(r, 33)),
    ) +
    at(
      450,
      450,
      scatter(spread(r, 20, 205, 48), () => food.nut(r.between(0, 360), 14, '#F1D08E', 0.5)),
    ) +
    at(450, 440, food.sprig(-90, 92) + food.leaf(90, 80)) +
    at(90, 800, food.sprig(-40, 140)),
};
