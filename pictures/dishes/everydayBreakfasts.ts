import {
  at,
  blob,
  type Pictures,
  points,
  ring,
  scatter,
  shade,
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
  sheet,
  surface,
  wooden,
} from '../table.ts';

const bananaSlice = (size: number) =>
  solid(
    'small',
    `<circle r="${size}" fill="#F7E3A1"/><circle r="${size * 0.86}" fill="#FCF0C4"/>`,
  ) +
  ring(3, size * 0.2)
    .map(({ x, y }) => at(x, y, `<circle r="${size * 0.07}" fill="#B88A4A"/>`))
    .join('');

const kiwiSlice = (size: number) =>
  solid(
    'thin',
    `<circle r="${size}" fill="#8A6A3A"/><circle r="${size * 0.9}" fill="#8CC63F"/><circle r="${size * 0.3}" fill="#EEF5CF"/>`,
  ) +
  ring(14, size * 0.45)
    .map(({ x, y, degrees }) =>
      at(
        x,
        y,
        turned(degrees, `<ellipse rx="${size * 0.08}" ry="${size * 0.045}" fill="#26301A"/>`),
      ),
    )
    .join('');

export const everydayBreakfasts: Pictures = {
  porridge: r =>
    checked('#FBF1DE', '#D98A4E', 50) +
    at(
      450,
      455,
      bowl(
        320,
        '#4F7F8C',
        surface(280, '#EAD3A6') +
          solid('thin', food.dust(r, 265, 420, '#F8E8C6', 12)) +
          food.row(6, 74, -18, () => bananaSlice(54)) +
          at(-40, 130, food.syrup(r, 84, '#B9762F')) +
          at(-40, 125, food.syrup(r, 52, '#D39A4C')) +
          at(40, -150, food.dust(r, 120, 130, '#8A4517', 4)),
      ),
    ) +
    at(815, 120, food.prop('1f34c', 230, 10)) +
    at(90, 800, food.cinnamonStick(-40, 210)),

  'yogurt-bowl': r =>
    painted('#F2B7A0') +
    at(
      450,
      455,
      bowl(
        320,
        '#2F6F8F',
        surface(280, '#FFFDF6') +
          at(-60, -50, food.dollop(r, 150)) +
          food.row(7, 52, 35, place => food.wedge(92, 20 + place * 9, '#E8703A', '#FBB64C')) +
          at(
            -130,
            110,
            strewn(r, 12, 95, 50, () => food.berry(29)),
          ) +
          at(
            110,
            -120,
            strewn(r, 13, 105, 48, () => food.nutHalf(r.between(0, 360), 36)),
          ) +
          food.drizzle(points('-190 -90, -90 -20, 10 -70, 90 30, 190 10'), '#D98A12', 13),
      ),
    ) +
    at(805, 800, food.prop('1f36f', 230, 8)) +
    at(100, 120, food.berry(42)) +
    at(175, 90, food.berry(34)),

  'egg-muffins': r =>
    wooden(r, '#C39A6C') +
    at(
      450,
      450,
      sheet(800, 640, -5) +
        [-235, 0, 235]
          .flatMap(x =>
            [-140, 140].map(y =>
              at(
                x,
                y,
                food.baked(blob(r, 116, 112, 0.05, 12), '#F5B83A', 'big') +
                  strewn(r, 8, 78, 44, () => food.leaf(r.between(0, 360), 44, '#3E8B38', 0.7)) +
                  strewn(r, 7, 80, 40, () => food.cube(11, '#DE3B26', r.between(0, 90))) +
                  food.crumbs(r, 82, 12, '#FFFDF6', 12) +
                  food.dust(r, 90, 24, '#9A5518', 4),
              ),
            ),
          )
          .join(''),
    ),

  'baked-oatmeal': r =>
    checked('#EAF0F6', '#6F93B8', 46) +
    at(
      450,
      455,
      dish(
        720,
        640,
        '#F6F1E8',
        `<g filter="url(#crumb)"><rect x="-335" y="-295" width="670" height="590" rx="36" fill="#D9A565"/></g>` +
          scatter(
            Array.from(
              { length: 150 },
              () => [r.between(-310, 310), r.between(-270, 270)] as const,
            ).map(([x, y]) => [x, y]),
            () => food.lump(r, 'thin', 12, 8, 0.2, r.pick(['#EBC78E', '#F2D8A8', '#C98F4C'])),
          ) +
          scatter(
            Array.from({ length: 46 }, (_, place) => [
              ((place % 8) - 3.5) * 82 + r.between(-24, 24),
              (Math.floor(place / 8) - 2.5) * 94 + r.between(-24, 24),
            ]),
            () => food.berry(r.between(21, 29), r.pick(['#4A5FB0', '#5A3F90', '#3F4F9C'])),
          ) +
          at(
            130,
            110,
            `<g filter="url(#round)"><rect x="-20" y="-20" width="212" height="200" rx="8" fill="#8A5A34"/></g>`,
          ) +
          at(130, 110, `<rect x="-8" y="-8" width="200" height="188" rx="6" fill="#F1EBDF"/>`),
        4,
      ),
    ) +
    at(820, 90, food.citrusSlice(76)),

  'salmon-bagels': r =>
    painted('#9FB8A0') +
    at(450, 460, board(760, 560, '#C08A58', 6)) +
    [
      [285, 450],
      [625, 465],
    ]
      .map(([x, y], place) =>
        at(
          x,
          y,
          food.baked(blob(r, 165, 158, 0.03, 12), '#D08B40', 'big') +
            food.lump(r, 'round', 140, 132, 0.05, '#FFFDF6') +
            food.row(
              4,
              62,
              place ? -30 : 25,
              () =>
                solid('small', `<path d="${blob(r, 62, 84, 0.16)}" fill="#F4845C"/>`) +
                `<path d="M-30 -50q34 40 -4 100M0 -60q34 50 4 116" fill="none" stroke="#FBC1A4" stroke-width="6"/>`,
            ) +
            scatter(points('-50 -30, 40 50'), () => food.cucumberSlice(42)) +
            strewn(r, 9, 100, 44, () => food.olive(12, '#6F8A3A')) +
            at(-10, 20, food.twig(place * 70 - 60, 110, '#4C9E35', 20, 8)) +
            at(14, -12, `<circle r="30" fill="none"/>`),
        ),
      )
      .join('') +
    at(820, 110, food.citrusWedge(80, 20)) +
    at(95, 800, food.citrusSlice(78)),

  'french-toast': r =>
    painted('#E58E7A') +
    napkin(760, 740, -18, '#FFF9EC', '#C94A4A') +
    at(440, 445, plate(350, '#FFFDF8', '#F0B8A8')) +
    [
      [350, 390, -24],
      [480, 400, 12],
      [430, 510, 38],
    ]
      .map(([x, y, turn]) => at(x, y, food.toast(turn, 150, '#9A5518', '#E3A04A')))
      .join('') +
    at(435, 435, food.syrup(r, 110, '#A9530F')) +
    at(
      435,
      420,
      strewn(r, 15, 150, 64, () => food.strawberrySlice(r.between(0, 360), 50)),
    ) +
    at(435, 440, food.dust(r, 230, 130, '#FFFFFF', 4)),

  'breakfast-burritos': r =>
    checked('#FFF3D8', '#E07A3F', 44) +
    at(455, 460, board(740, 540, '#A9713F', -8)) +
    [
      [440, 330, -8],
      [460, 560, -8],
    ]
      .map(([x, y, turn], place) =>
        at(
          x,
          y,
          solid(
            'big',
            turned(
              turn,
              `<rect x="-270" y="-82" width="${place ? 470 : 540}" height="164" rx="70" fill="#F0D49A"/>`,
            ),
          ) +
            turned(
              turn,
              `<g filter="url(#soft)" opacity="0.5">${[-170, -80, 20, 110].map(x2 => at(x2, r.between(-40, 40), `<ellipse rx="${r.between(18, 34)}" ry="14" fill="#B8742F"/>`)).join('')}</g>`,
            ) +
            (place
              ? turned(
                  turn,
                  at(
                    196,
                    0,
                    solid('round', '<ellipse rx="62" ry="84" fill="#F3DAA6"/>') +
                      '<ellipse rx="50" ry="70" fill="#8A4A1B"/>' +
                      strewn(r, 12, 48, 24, () => food.chunk(r, 16, '#FBC93C')) +
                      strewn(r, 7, 44, 28, () => food.bean(r.between(0, 360), '#2F1B1E', 12)) +
                      strewn(r, 6, 44, 28, () => food.cube(8, '#DE3B26', 20)),
                  ),
                )
              : ''),
        ),
      )
      .join('') +
    at(800, 130, bowl(115, '#F6EFE2', surface(98, '#C9321C') + food.salsa(r, 84))) +
    at(95, 800, food.avocadoHalf(90, -30)),

  'sweet-potato-hash': r =>
    wooden(r, '#8E6242') +
    at(
      450,
      455,
      pan(
        330,
        '#2E3136',
        strewn(r, 95, 270, 42, () =>
          food.cube(r.between(24, 31), r.pick(['#E9822F', '#F09A42', '#D86F22']), r.between(0, 90)),
        ) +
          strewn(r, 16, 260, 90, () => food.cube(17, '#B04A86', r.between(0, 90))) +
          strewn(r, 16, 260, 90, () => food.cube(19, '#5BA83A', r.between(0, 90))) +
          strewn(r, 16, 265, 90, () => food.leaf(r.between(0, 360), 62, '#2F6B33', 0.7)) +
          scatter(points('-115 -95, 120 -80, -95 120, 125 125'), () => food.friedEgg(r, 92)) +
          food.dust(r, 270, 90, '#7A2412', 4),
        40,
      ),
    ) +
    at(105, 110, food.prop('1f360', 230, -12)),

  'smoothie-bowl': r =>
    painted('#3FA79A') +
    at(
      450,
      455,
      bowl(
        325,
        '#8A5A34',
        surface(285, '#FBB93A') +
          food.row(6, 62, 90, () => kiwiSlice(60)) +
          at(
            140,
            -40,
            strewn(r, 12, 100, 50, () => food.cube(25, '#FDE06A', r.between(0, 90))),
          ) +
          at(
            -160,
            10,
            strewn(r, 30, 100, 20, () => food.shaving(r, 22, '#FFFFFF')),
          ) +
          at(60, 150, food.dust(r, 110, 150, '#2F2A28', 5)),
      ),
    ) +
    at(810, 115, food.prop('1f96d', 220, 20)) +
    at(90, 800, food.prop('1f965', 220, -8)) +
    at(830, 810, `<g opacity="0.9">${food.leaf(200, 130, shade('#4FA83D', -0.1), 0.5)}</g>`),
};
