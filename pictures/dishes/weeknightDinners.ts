import {
  at,
  blob,
  type Pictures,
  points,
  type Random,
  ring,
  scatter,
  solid,
  strewn,
  turned,
} from '../canvas.ts';
import * as food from '../food.ts';
import {
  board,
  bowl,
  checked,
  dish,
  napkin,
  painted,
  pan,
  plate,
  pot,
  sheet,
  surface,
  wooden,
} from '../table.ts';

const sausageSlice = (r: Random, size: number) =>
  solid(
    'small',
    `<path d="${blob(r, size, size * 0.86, 0.05)}" fill="#8E4220"/><path d="${blob(r, size * 0.82, size * 0.7, 0.05)}" fill="#C27A52"/>`,
  ) + food.dust(r, size * 0.6, 10, '#F0C3A0', 4);

/** Meat pressed around a skewer, with the marks of the grill. */
const kofta = (turn: number) =>
  solid(
    'small',
    turned(
      turn,
      '<path d="M-260 0H260" stroke="#D8B27A" stroke-width="13" stroke-linecap="round"/>',
    ),
  ) +
  `<g filter="url(#big)"><g filter="url(#crumb)">${turned(turn, '<rect x="-170" y="-46" width="340" height="92" rx="46" fill="#8A4A28"/>')}</g></g>` +
  turned(
    turn,
    `<g opacity="0.55">${[-110, -50, 10, 70, 126].map(x => `<path d="M${x} -36l-22 72" stroke="#3A1A0C" stroke-width="13" stroke-linecap="round"/>`).join('')}</g>`,
  );

export const weeknightDinners: Pictures = {
  'baked-cod': r =>
    painted('#2F7FA0') +
    at(
      450,
      455,
      dish(
        760,
        620,
        '#F7F2E8',
        `<rect x="-350" y="-280" width="700" height="560" rx="36" fill="#E9A05A"/>` +
          strewn(r, 40, 300, 72, () => food.tomato(r.between(34, 42))) +
          strewn(r, 18, 290, 100, () => food.olive(23)) +
          scatter(
            points('-170 -90, 160 -100, -150 110, 175 100'),
            place =>
              food.fillet(place * 24 - 30, 270, 118, '#FBF3E4') +
              at(-30, 0, food.citrusSlice(46)) +
              at(48, 6, food.citrusSlice(42)),
          ) +
          strewn(r, 18, 280, 90, () => food.parsley(r.between(0, 360), 27)),
        -4,
      ),
    ),

  'cashew-chicken': r =>
    painted('#C9402F') +
    at(450, 455, plate(360, '#F8F4EA', '#D9A441')) +
    at(450, 455, food.grains(r, 255, food.RICE, 12, 5, 420)) +
    at(
      455,
      460,
      strewn(r, 22, 200, 70, () => food.chunk(r, 46, r.pick(['#C9772C', '#B9661F', '#D98A35']))) +
        strewn(r, 16, 200, 80, () =>
          food.cube(32, r.pick(['#E0401F', '#5BA83A']), r.between(0, 90)),
        ) +
        strewn(r, 22, 205, 62, () => food.bean(r.between(0, 360), '#F3D69C', 27)) +
        strewn(r, 14, 200, 80, () => food.strip(46, 15, r.between(0, 180), '#6DB04A', 0.1)) +
        food.drops(r, 210, 18, '#8A3F12', 9),
    ) +
    food.chopsticks('M690 -10L900 500M745 -30L935 450', '#2B2320'),

  'pork-apples': r =>
    wooden(r, '#9A6A45') +
    at(450, 455, plate(362, '#FBF7EE', '#8AA06A')) +
    at(
      450,
      470,
      strewn(r, 16, 235, 84, () => food.appleSlice(r.between(0, 360), 86)) +
        strewn(r, 12, 230, 96, () => food.wedge(54, r.between(0, 360), '#C99A5A', '#F4E0B4')),
    ) +
    at(
      450,
      430,
      food.row(
        6,
        74,
        12,
        place =>
          solid(
            'round',
            turned(
              place * 3,
              `<path d="${blob(r, 78, 96, 0.04)}" fill="#9A5A2C"/><path d="${blob(r, 67, 84, 0.04)}" fill="#EBC3A6"/>`,
            ),
          ) +
          `<path d="M-30 -36q34 20 20 70" stroke="#D9A48A" stroke-width="6" fill="none" opacity="0.8"/>`,
      ),
    ) +
    at(430, 350, food.twig(20, 150, '#5E8C4A', 16, 9)) +
    at(815, 810, food.prop('1f34e', 200, 12)),

  'sausage-beans': r =>
    checked('#F4E8D4', '#7A8F5A', 50) +
    at(
      450,
      455,
      pot(
        325,
        '#3F5F4A',
        surface(285, '#D9823F') +
          strewn(r, 56, 250, 50, () => food.bean(r.between(0, 360), '#F7E7C4', 28)) +
          strewn(r, 15, 245, 80, () => food.cube(19, '#F5852A', r.between(0, 90))) +
          strewn(r, 17, 250, 86, () => food.leaf(r.between(0, 360), 82, '#2F6B33', 0.8)) +
          strewn(r, 15, 235, 100, () => sausageSlice(r, 54)) +
          at(0, -20, food.twig(-30, 150, '#5E8C4A', 22, 10)),
      ),
    ),

  'chickpea-curry': r =>
    painted('#5C4B8A') +
    at(
      450,
      455,
      bowl(
        330,
        '#F3EADB',
        food.curry(
          r,
          290,
          '#EFA52E',
          strewn(r, 20, 240, 82, () => food.cube(35, '#E9782A', r.between(0, 90))) +
            strewn(r, 40, 245, 54, () => food.chickpea(r, 25)) +
            strewn(r, 16, 240, 84, () => food.leaf(r.between(0, 360), 78, '#3E8B38', 0.7)) +
            food.drizzle(points('-170 -60, -60 -110, 50 -40, 170 -90'), '#FFF6E4', 12) +
            food.drizzle(points('-180 90, -50 50, 60 120, 180 70'), '#FFF6E4', 10),
        ),
      ),
    ) +
    at(820, 815, food.citrusWedge(84, -10, ...food.LIME)) +
    at(85, 105, food.prop('1f360', 210, -10)),

  bolognese: r =>
    checked('#FFFFFF', '#C93A2B', 48) +
    at(450, 455, plate(365, '#FBF8F1', '#C93A2B')) +
    at(450, 455, food.noodles(r, 255, '#F8D27A', 14, 90)) +
    at(
      450,
      440,
      food.tomatoSauce(r, 148, '#B23A1C') +
        strewn(r, 120, 150, 20, () =>
          food.lump(
            r,
            'small',
            r.between(11, 19),
            r.between(9, 15),
            0.2,
            r.pick(['#7A3418', '#8E4220', '#A8502A', '#C9461F']),
          ),
        ) +
        strewn(r, 12, 130, 44, () => food.cube(8, '#F5852A', 20)) +
        food.crumbs(r, 130, 60, '#FBEDC0', 7) +
        ring(3, 12, -30, 330)
          .map(({ x, y, degrees }) => at(x, y, food.leaf(degrees, 86, '#3E9636', 0.66)))
          .join(''),
    ) +
    at(820, 110, food.prop('1f9c0', 200, 8)),

  'salmon-traybake': r =>
    painted('#E4D6B8') +
    at(
      450,
      455,
      sheet(820, 740, -4) +
        scatter(
          Array.from({ length: 44 }, (_, place) => [
            ((place % 8) - 3.5) * 92 + r.between(-16, 16),
            place < 22
              ? -270 + Math.floor(place / 8) * 60
              : 150 + Math.floor((place - 22) / 8) * 62,
          ]),
          () => food.chunk(r, 42, r.pick(['#EFC15F', '#E5A94A', '#F3CD7A'])),
        ) +
        food.row(30, 20, 0, () =>
          food.strip(
            190,
            19,
            78 + r.between(-16, 16),
            r.pick(['#4E9A38', '#5CAA43', '#448C33']),
            0.06,
          ),
        ) +
        scatter(
          points('-240 0, -80 10, 80 -6, 240 6'),
          () =>
            food.fillet(86 + r.between(-5, 5), 250, 122, '#F4845C') +
            at(0, -36, food.citrusSlice(42)) +
            at(0, 26, food.twig(80, 74, '#4C9E35', 17, 7)),
        ) +
        food.dust(r, 320, 70, '#2A1A12', 4),
    ),

  'garlic-shrimp': r =>
    wooden(r, '#7A5138') +
    at(
      450,
      455,
      pan(
        330,
        '#B5502F',
        food.grains(r, 275, '#FFFBEF', 14, 11, 380) +
          strewn(r, 18, 225, 96, () => food.shrimp(r.between(0, 360), 52)) +
          strewn(r, 14, 225, 84, () =>
            solid(
              'thin',
              `<ellipse rx="19" ry="12" fill="#F4DDA0" transform="rotate(${Math.round(r.between(0, 180))})"/>`,
            ),
          ) +
          strewn(r, 18, 240, 80, () => food.parsley(r.between(0, 360), 27)) +
          food.dust(r, 240, 60, '#C2331B', 5),
        -36,
      ),
    ) +
    at(100, 800, food.citrusSlice(84)) +
    at(95, 110, food.prop('1f9c4', 190, -10)),

  'loaded-sweet-potato': r =>
    painted('#F29A5A') +
    at(450, 455, plate(355, '#33434F', '#6F8C9C')) +
    at(
      450,
      455,
      turned(
        -18,
        solid(
          'big',
          '<path d="M-300 10C-290 -120 -110 -176 20 -168C180 -160 290 -80 304 0C290 110 150 172 0 168C-160 166 -290 110 -300 10Z" fill="#B5562E"/>',
        ),
      ) +
        turned(
          -18,
          `<g filter="url(#round)"><path d="M-236 0C-180 -96 160 -104 240 -4C170 96 -170 100 -236 0Z" fill="#F28A32"/></g>`,
        ) +
        turned(
          -18,
          scatter(
            Array.from({ length: 44 }, () => [r.between(-180, 180), r.between(-56, 56)]),
            () => food.bean(r.between(0, 360), '#2F1B1E', 20),
          ) +
            scatter(
              Array.from({ length: 15 }, () => [r.between(-160, 160), r.between(-46, 46)]),
              () => food.cube(23, '#CFE07A', r.between(0, 90)),
            ) +
            scatter(
              Array.from({ length: 14 }, () => [r.between(-170, 170), r.between(-50, 50)]),
              () => food.cube(13, '#E2351F', r.between(0, 90)),
            ) +
            scatter(
              Array.from({ length: 16 }, () => [r.between(-180, 180), r.between(-56, 56)]),
              () => food.nut(r.between(0, 360), 17, '#7D9A4A', 0.6),
            ),
        ),
    ) +
    at(815, 115, food.citrusWedge(80, 20, ...food.LIME)),

  'chicken-orzo': r =>
    painted('#F3D65A') +
    at(
      450,
      455,
      pan(
        335,
        '#3A6A7A',
        food.grains(r, 285, '#F7E3A6', 17, 7, 330) +
          strewn(r, 18, 260, 90, () => food.leaf(r.between(0, 360), 74, '#3E8B38', 0.7)) +
          scatter(points('-130 -100, 120 -120, -150 100, 20 10, 150 110'), () =>
            food.chunk(r, 92, r.pick(['#D98A35', '#C9772C']), 0.74),
          ) +
          food.crumbs(r, 255, 38, '#FFFDF6', 14) +
          scatter(points('-10 -190, 210 0, -20 190'), () => food.citrusSlice(46)),
        -40,
      ),
    ),

  'lamb-kofta': r =>
    checked('#F7EAD2', '#B5533A', 46) +
    at(450, 455, board(780, 680, '#8E5C38', 4)) +
    [250, 380, 510].map(y => at(400, y, kofta(-10))).join('') +
    at(
      655,
      665,
      bowl(
        150,
        '#F6F1E6',
        surface(130, '#FFFDF6') +
          food.greenRings(r, 96, 12, 8) +
          strewn(r, 7, 90, 52, () => food.leaf(r.between(0, 360), 40, '#4FA83D', 0.6)) +
          food.drops(r, 90, 8, '#C9B23A', 9),
      ),
    ) +
    at(
      250,
      680,
      strewn(r, 7, 100, 60, () => food.onionRing(44)) +
        food.parsley(-40, 52) +
        at(60, 20, food.parsley(30, 48)),
    ) +
    at(815, 100, food.citrusWedge(84, 30)),

  'eggplant-parmesan': r =>
    wooden(r, '#B58A62') +
    at(
      450,
      455,
      dish(
        760,
        640,
        '#2F5F52',
        `<rect x="-346" y="-286" width="692" height="572" rx="34" fill="#C93A1C"/>` +
          scatter(
            Array.from({ length: 20 }, (_, place) => [
              ((place % 5) - 2) * 134,
              (Math.floor(place / 5) - 1.5) * 138,
            ]),
            () =>
              solid(
                'round',
                `<path d="${blob(r, 88, 78, 0.05)}" fill="#4A2A48"/><path d="${blob(r, 78, 68, 0.05)}" fill="#B98A4A"/>`,
              ),
          ) +
          scatter(
            Array.from({ length: 20 }, (_, place) => [
              ((place % 5) - 2) * 134,
              (Math.floor(place / 5) - 1.5) * 138,
            ]),
            place => (place % 3 === 0 ? food.tomatoSauce(r, 44, '#D23E1C') : food.melted(r, 66)),
          ) +
          strewn(r, 9, 260, 130, () => food.leaf(r.between(0, 360), 84, '#3E9636', 0.66)) +
          food.crumbs(r, 290, 80, '#D9A04E', 8),
        -5,
      ),
    ),

  'lettuce-wraps': r =>
    painted('#F7C7B8') +
    at(450, 455, plate(365, '#2E4A5A', '#7FA8B8')) +
    [
      [300, 345, -35],
      [600, 340, 30],
      [305, 580, 25],
      [600, 590, -25],
    ]
      .map(([x, y, turn]) =>
        at(
          x,
          y,
          food.lettuce(r, turn, 340, '#8FCB52') +
            strewn(r, 44, 84, 20, () =>
              food.lump(
                r,
                'small',
                r.between(13, 20),
                r.between(10, 16),
                0.2,
                r.pick(['#A8683A', '#8E5028', '#BD7C4A']),
              ),
            ) +
            strewn(r, 8, 76, 36, () => food.cube(10, '#F5852A', r.between(0, 90))) +
            food.greenRings(r, 74, 9, 9) +
            food.crumbs(r, 76, 12, '#F0CF9A', 9),
        ),
      )
      .join('') +
    at(450, 462, bowl(78, '#F6EFE2', surface(66, '#5A2A16'))) +
    at(815, 820, food.citrusWedge(80, 10, ...food.LIME)),

  'peanut-tofu': r =>
    painted('#4C8A5A') +
    at(
      450,
      455,
      bowl(
        335,
        '#F6EFE2',
        surface(295, '#F6F0DE') +
          food.grains(r, 275, food.RICE, 12, 5, 420) +
          at(
            -115,
            -60,
            strewn(r, 8, 135, 88, () => food.broccoli(r, 68)),
          ) +
          at(
            100,
            70,
            strewn(r, 20, 160, 66, () =>
              food.cube(38, r.pick(['#E3A550', '#D99640', '#EDB564']), r.between(0, 90)),
            ),
          ) +
          food.drizzle(points('-120 110, -10 20, 60 90, 130 -20, 210 60'), '#A8642A', 24) +
          food.drizzle(points('0 170, 70 110, 130 160, 190 110'), '#B9743A', 18) +
          food.sesame(r, 220, 60),
      ),
    ) +
    food.chopsticks('M660 -10L895 520M722 -30L932 470', '#7A2E1F') +
    at(95, 805, food.prop('1f95c', 200, -8)),

  'penne-peas': r =>
    checked('#EFF6E6', '#F2A0A0', 48) +
    at(
      450,
      455,
      bowl(
        335,
        '#FFFDF8',
        surface(295, '#FBEBC0') +
          strewn(r, 70, 255, 50, () =>
            food.tube(r.between(0, 360), 84, 32, r.pick(['#F8D583', '#F5CB70'])),
          ) +
          strewn(r, 50, 255, 48, () => food.pea(19)) +
          strewn(r, 20, 250, 80, () => food.strip(66, 22, r.between(0, 180), '#F08F92', 0.12)) +
          food.crumbs(r, 240, 70, '#FFF8DC', 7),
      ),
    ) +
    napkin(790, 790, 30, '#FFF9EC', '#6DB04A'),
};
