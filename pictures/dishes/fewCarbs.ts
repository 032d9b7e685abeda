import { at, type Pictures, points, scatter, solid, strewn } from '../canvas.ts';
import * as food from '../food.ts';
import { checked, painted, pan, plate, wooden } from '../table.ts';

export const pictures: Pictures = {
  'turkey-mushrooms': r =>
    painted('#8FB3A0') +
    at(
      450,
      455,
      pan(
        335,
        '#2E3136',
        strewn(r, 54, 275, 48, () =>
          food.chunk(r, r.between(28, 38), r.pick(['#C99A72', '#B98860', '#D6AC86'])),
        ) +
          strewn(r, 30, 270, 74, () => food.mushroomSlice(r.between(40, 50), r.between(0, 360))) +
          strewn(r, 26, 265, 80, () => food.leaf(r.between(0, 360), 64, '#2F7A36', 0.7)) +
          at(-110, 100, food.avocadoFan(30, 6, 125)),
        -30,
      ),
    ) +
    at(800, 790, food.twig(-40, 190)),

  'chicken-cups': r =>
    checked('#FBF0DC', '#E9A23B', 54) +
    at(450, 455, plate(365, '#FBF8F1', '#C8502F')) +
    scatter(
      points('330 330, 580 330, 330 590, 580 590'),
      place =>
        scatter(points('0 0, 0 0, 0 0'), side => food.lettuce(r, side * 60 + place * 25, 235)) +
        strewn(r, 12, 74, 34, () =>
          food.chunk(r, r.between(26, 34), r.pick(['#C9772C', '#D98F48', '#B9661F'])),
        ) +
        strewn(r, 7, 66, 44, () =>
          food.cube(23, r.pick(['#E0401F', '#EC5A36']), r.between(0, 90)),
        ) +
        strewn(r, 7, 66, 44, () => food.cube(25, '#B9D36A', r.between(0, 90))),
    ) +
    at(450, 460, food.citrusSlice(50, '#6FA52E', '#CFE58A')),

  'chicken-skewers': r =>
    wooden(r, '#A9794F') +
    at(450, 455, plate(370, '#F4F6F4', '#3E7C9C')) +
    scatter(
      points('450 270, 450 395, 450 520, 450 645'),
      place =>
        solid('small', '<rect x="-318" y="-6" width="636" height="12" rx="6" fill="#C79A62"/>') +
        scatter(points('-225 0, -135 0, -45 0, 45 0, 135 0, 225 0'), piece =>
          (piece + place) % 3 === 0
            ? food.cucumberSlice(46, r.between(0, 360))
            : (piece + place) % 3 === 1
              ? food.chunk(r, 58, r.pick(['#D98F3C', '#C9772C', '#E0A050']))
              : food.cube(44, r.pick(['#D8391C', '#E4512F']), r.between(-12, 12)),
        ),
    ) +
    at(150, 770, food.citrusSlice(62)) +
    at(790, 140, food.sprig(-40, 150)),

  'steak-salad': r =>
    painted('#D9B98A') +
    at(450, 455, plate(370, '#FBF8F1', '#5A7A4A')) +
    at(
      450,
      455,
      strewn(r, 24, 235, 84, () => food.lettuce(r, r.between(0, 360), 135)) +
        strewn(r, 14, 240, 84, () => food.cucumberSlice(42, r.between(0, 360))) +
        strewn(r, 13, 235, 90, () => food.tomatoHalf(36, r.between(0, 360))) +
        at(150, -110, food.avocadoFan(-20, 7, 130)) +
        scatter(points('-150 -60, -100 -20, -50 20, 0 60, 50 100, 100 140'), () =>
          food.steakSlice(-52 + r.between(-5, 5), 190, 50),
        ),
    ),

  'pork-beans': r =>
    painted('#C96F4A') +
    at(
      450,
      455,
      pan(
        335,
        '#33363B',
        strewn(r, 80, 270, 34, () =>
          food.strip(
            r.between(120, 160),
            17,
            r.between(0, 180),
            r.pick(['#4F8F33', '#5FA23E', '#437D2B']),
            0.15,
          ),
        ) +
          scatter(points('-110 -90, 110 -50, -50 120'), place =>
            solid(
              'big',
              `<g transform="rotate(${place * 50 - 30})"><path d="M-112 -10Q-100 -82 -10 -80Q92 -78 116 -14Q118 62 30 76Q-62 84 -84 44Q-120 30 -112 -10Z" fill="${r.pick(['#C4844C', '#B9743E'])}"/><path d="M-66 -28L54 -50M-56 8L80 -16M-30 44L72 22" stroke="#7A431F" stroke-width="10" stroke-linecap="round" opacity="0.5"/></g>`,
            ),
          ) +
          strewn(r, 16, 255, 80, () => food.chunk(r, 18, '#F3E6C4')) +
          at(170, 140, food.citrusSlice(50)),
        35,
      ),
    ),
};
