import { at, type Pictures, points, scatter, solid, spread, strewn, turned } from '../canvas.ts';
import * as food from '../food.ts';
import { bowl, checked, dish, painted, pan, plate, surface, wooden } from '../table.ts';

/** A potato that was baked in its skin and cut open. */
const openPotato = (turn: number, filling: string) =>
  turned(
    turn,
    solid(
      'big',
      '<path d="M-165 8C-160 -70 -70 -104 10 -100C100 -96 160 -50 168 4C160 70 90 104 0 102C-90 100 -160 70 -165 8Z" fill="#A8713C"/>',
    ) +
      '<g filter="url(#round)"><path d="M-132 2C-104 -58 96 -62 134 0C100 60 -100 60 -132 2Z" fill="#F8E3A0"/></g>' +
      filling,
  );

export const withoutNuts: Pictures = {
  'lentil-bolognese': r =>
    checked('#F6EEDD', '#7A9A6A', 52) +
    at(455, 455, plate(360, '#FFFDF8', '#B5533A')) +
    at(450, 450, food.noodles(r, 248, '#FFCB69', 13, 95)) +
    at(450, 430, food.tomatoSauce(r, 170, '#B8431E')) +
    at(
      450,
      430,
      strewn(r, 130, 158, 22, () =>
        food.chickpea(r, 13, r.pick(['#7A5A34', '#6A4A2C', '#8E6C3E'])),
      ) + strewn(r, 18, 145, 60, () => food.cube(15, '#F5852A', r.between(0, 90))),
    ) +
    at(450, 405, food.sprig(-50, 96) + food.leaf(70, 86) + food.leaf(160, 80)) +
    at(100, 110, food.tomato(84)) +
    at(815, 800, food.prop('1f9c5', 200, 0)),

  'potato-pea-curry': r =>
    painted('#7A5AA0') +
    at(
      450,
      455,
      bowl(
        325,
        '#F0C15A',
        food.curry(
          r,
          285,
          '#E0912A',
          strewn(r, 26, 245, 86, () =>
            food.cube(
              r.between(38, 47),
              r.pick(['#F7D986', '#F2CE72', '#FBE3A0']),
              r.between(0, 90),
            ),
          ) +
            strewn(r, 62, 258, 40, () => food.pea(17, r.pick(['#71B53A', '#63A530', '#82C248']))) +
            strewn(r, 14, 240, 80, () => food.parsley(r.between(0, 360), 29)),
        ),
      ),
    ) +
    at(85, 800, turned(10, food.flatbread(r, 190, '#F6DCA2'))) +
    at(820, 105, food.prop('1f954', 190, 12)),

  'bean-tacos': r =>
    painted('#E8743B') +
    at(450, 455, plate(372, '#FDF6E6', '#2F8F83')) +
    food.threeTacos(
      () =>
        at(
          0,
          -40,
          food.row(14, 24, 0, () =>
            food.strip(
              84,
              10,
              90 + r.between(-34, 34),
              r.pick(['#CFE39A', '#B9D67A', '#E3EFC0']),
              0.2,
            ),
          ),
        ) +
        scatter(
          Array.from({ length: 26 }, () => [r.between(-150, 150), r.between(-62, -14)]),
          () => food.bean(r.between(0, 360), '#2F1B1E', 22),
        ) +
        scatter(
          Array.from({ length: 22 }, () => [r.between(-150, 150), r.between(-66, -14)]),
          () => food.kernel(r.between(0, 360), 14),
        ) +
        scatter(points('-110 -50, -10 -62, 95 -50'), () =>
          food.avocadoSlice(r.between(60, 110), 78),
        ) +
        scatter(points('-60 -66, 50 -70, 140 -40'), () => food.parsley(r.between(0, 360), 25)),
    ) +
    at(690, 250, food.citrusWedge(78, 20, ...food.LIME)) +
    at(215, 665, food.citrusWedge(74, -150, ...food.LIME)) +
    at(820, 815, food.prop('1f336-fe0f', 180, -30)),

  'baked-potatoes': r =>
    wooden(r, '#8A6A4C') +
    at(
      450,
      455,
      dish(
        790,
        660,
        '#3F6F86',
        points('-180 -140, 185 -140, -180 145, 185 145')
          .map(([x, y], place) =>
            at(
              x,
              y,
              openPotato(
                [-8, 6, 5, -9][place],
                food.melted(r, 84, '#F7B83A', 0.56) +
                  scatter(points('-84 0, 78 -12, 60 34'), () =>
                    food.broccoli(r, r.between(64, 72)),
                  ) +
                  at(-10, 6, food.dollop(r, 52)),
              ),
            ),
          )
          .join('') + food.dust(r, 320, 60, '#2A1A12', 3),
        3,
      ),
    ),

  'chicken-rice': r =>
    painted('#4F8FA8') +
    at(
      450,
      455,
      pan(
        335,
        '#C24A2E',
        food.grains(r, 285, '#F5D58A', 14, 6, 420) +
          strewn(r, 44, 262, 50, () => food.pea(15)) +
          strewn(r, 20, 262, 76, () => food.cube(20, '#DE3B26', r.between(0, 90))) +
          scatter(points('-135 -95, 105 -130, -150 95, 15 15, 155 70, 20 180'), () =>
            food.chunk(r, 88, r.pick(['#D98A35', '#C9772C', '#E09A45']), 0.76),
          ) +
          strewn(r, 12, 250, 90, () => food.parsley(r.between(0, 360), 26)) +
          scatter(points('-30 -205, 215 -30, -215 10'), () =>
            food.citrusWedge(52, r.between(0, 360)),
          ),
        -38,
      ),
    ),

  'apple-oatmeal': r =>
    checked('#FBEFE3', '#C9533A', 46) +
    at(
      450,
      455,
      bowl(
        320,
        '#F3EBDD',
        surface(280, '#E8CFA0') +
          solid('thin', food.dust(r, 265, 420, '#F6E4C0', 12)) +
          food.row(6, 72, -20, place => food.appleSlice(70 + place * 8, 150)) +
          at(
            -70,
            135,
            strewn(r, 18, 110, 36, () => food.nut(r.between(0, 360), 20, '#7D9A4A', 0.55)),
          ) +
          at(
            100,
            -140,
            strewn(r, 12, 95, 40, () => food.berry(15, '#5A2F2A')),
          ) +
          food.drizzle(points('-200 -60, -90 30, 10 -20, 110 60, 200 20'), '#B3560F', 11) +
          food.dust(r, 240, 150, '#8A4517', 4),
      ),
    ) +
    at(815, 115, food.prop('1f34e', 210, 12)) +
    at(90, 800, food.cinnamonStick(-40, 210)),

  'oat-bars': r =>
    painted('#8FB39A') +
    at(455, 455, plate(365, '#FDF8EE', '#D98A4E')) +
    points('330 300, 580 300, 330 455, 580 455, 330 610, 580 610')
      .map(([x, y], place) =>
        at(
          x,
          y,
          turned(
            [-5, 4, 3, -4, -3, 6][place],
            food.baked(
              'M-118 -54Q-122 -64 -108 -66L106 -62Q120 -62 119 -50L121 48Q122 63 108 64L-106 66Q-121 66 -120 52Z',
              '#C98F4C',
              'big',
            ) +
              `<g transform="scale(1 0.56)">${scatter(spread(r, 46, 88, 12), () =>
                turned(
                  r.between(0, 180),
                  food.lump(r, 'thin', 11, 7, 0.2, r.pick(['#EBC78E', '#F2D8A8', '#DDB070'])),
                ),
              )}</g>` +
              scatter(points('-70 -18, -24 12, 14 -22, 52 16, 80 -10, -48 26'), () =>
                food.nut(r.between(0, 360), 17, '#7D9A4A', 0.55),
              ) +
              scatter(points('-40 -26, 34 -4, 70 24, -84 8'), () => food.berry(10, '#5A2F2A')),
          ),
        ),
      )
      .join('') +
    at(95, 105, food.prop('1f34c', 200, -12)),
};
