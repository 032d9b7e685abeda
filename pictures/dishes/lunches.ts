import {
  at,
  blob,
  type Pictures,
  points,
  ring,
  scatter,
  solid,
  strewn,
  turned,
} from '../canvas.ts';
import * as food from '../food.ts';
import { board, bowl, checked, napkin, painted, plate, pot, surface, wooden } from '../table.ts';

/** A wrap or a roll, cut open at one end. */
const cutRoll = (turn: number, length: number, width: number, color: string, inside: string) =>
  solid(
    'big',
    turned(
      turn,
      `<rect x="${-length}" y="${-width}" width="${length}" height="${width * 2}" rx="${width * 0.8}" fill="${color}"/>`,
    ),
  ) +
  solid(
    'round',
    turned(turn, `<ellipse rx="${width * 0.72}" ry="${width * 1.04}" fill="${color}"/>`),
  ) +
  turned(turn, `<ellipse rx="${width * 0.6}" ry="${width * 0.88}" fill="#F6F0DC"/>${inside}`);

const flake = (r: Parameters<Pictures[string]>[0]) =>
  solid(
    'small',
    `<path d="${blob(r, 44, 30, 0.2)}" fill="#E5B49A"/><path d="M-26 -7q26 -11 52 0M-22 9q24 -9 46 0" stroke="#C78A70" stroke-width="5" fill="none"/>`,
  );

export const lunches: Pictures = {
  'tuna-bean-salad': r =>
    painted('#D95F43') +
    at(
      450,
      455,
      bowl(
        325,
        '#FBF8F0',
        surface(285, '#EFE3C2') +
          strewn(r, 16, 255, 100, () => food.leaf(r.between(0, 360), 105, '#4C9A3B', 0.55)) +
          strewn(r, 60, 255, 46, () => food.bean(r.between(0, 360), '#F7EBD0', 27)) +
          strewn(r, 13, 235, 100, () => flake(r)) +
          strewn(r, 14, 250, 95, () => food.tomatoHalf(36, r.between(0, 180))) +
          strewn(r, 11, 245, 105, () => food.onionRing(38)) +
          food.drops(r, 250, 24, '#D9B83A', 10),
      ),
    ) +
    at(815, 110, food.citrusSlice(86)) +
    at(95, 805, food.prop('1f96b', 200, -8)),

  'chicken-wraps': r =>
    checked('#F4F6E8', '#8DB26A', 48) +
    at(450, 460, board(740, 600, '#B98250', -6)) +
    [
      [560, 330, -14],
      [620, 560, -14],
    ]
      .map(([x, y, turn]) =>
        at(
          x,
          y,
          cutRoll(
            turn,
            360,
            98,
            '#F1D9A6',
            strewn(r, 6, 62, 40, () => food.lettuce(r, r.between(0, 360), 66)) +
              at(-10, -34, food.chunk(r, 32, '#E9B478')) +
              at(8, 22, food.chunk(r, 30, '#E3A765')) +
              at(14, -12, food.avocadoSlice(70, 66)) +
              at(-14, 50, food.tomatoHalf(24, 20)),
          ),
        ),
      )
      .join('') +
    at(95, 110, food.avocadoHalf(95, 20)) +
    at(830, 815, food.tomato(72)),

  'pita-pockets': r =>
    painted('#F0B64A') +
    at(450, 455, plate(362, '#2F7F86', '#8FC3C0')) +
    [
      [300, 400, -24],
      [590, 400, 16],
      [450, 610, 0],
    ]
      .map(([x, y, turn]) =>
        at(
          x,
          y,
          turned(
            turn,
            scatter(points('-100 -42, -50 -70, 0 -78, 50 -70, 100 -42'), place =>
              food.lettuce(r, place * 20 - 130, 110),
            ) +
              scatter(points('-74 -56, -26 -78, 30 -78, 78 -54'), place =>
                food.strip(
                  96,
                  20,
                  78 + place * 8,
                  ['#F5852A', '#CFE79A', '#E0401F', '#F5852A'][place],
                  0.05,
                ),
              ) +
              food.lump(r, 'small', 118, 30, 0.06, '#F1D9A0'),
          ) +
            solid(
              'round',
              turned(
                turn,
                '<path d="M-150 -18Q0 16 150 -18Q140 118 0 122T-150 -18Z" fill="#EBC98C"/>',
              ),
            ) +
            turned(
              turn,
              `<g filter="url(#soft)" opacity="0.5">${points('-70 40, 10 70, 70 36')
                .map(([a, b]) => at(a, b, '<ellipse rx="22" ry="12" fill="#B8742F"/>'))
                .join('')}</g>`,
            ),
        ),
      )
      .join('') +
    at(820, 820, food.cucumberSlice(66)) +
    at(90, 100, food.smallCarrot(40) + at(60, 50, food.smallCarrot(70))),

  'lentil-salad': r =>
    wooden(r, '#A67A52') +
    at(450, 455, plate(360, '#F8F4EC', '#7A2B4F')) +
    at(450, 455, food.grains(r, 245, '#6A5B3A', 12, 8, 420)) +
    at(
      450,
      455,
      strewn(r, 14, 215, 100, () => food.wedge(62, r.between(0, 360), '#6E1238', '#A31E52')) +
        strewn(r, 26, 225, 60, () =>
          food.lump(r, 'small', r.between(14, 24), r.between(12, 18), 0.2, '#FFFDF6'),
        ) +
        strewn(r, 11, 220, 100, () => food.nutHalf(r.between(0, 360), 32)) +
        strewn(r, 16, 225, 80, () => food.parsley(r.between(0, 360), 28)),
    ),

  'noodle-salad': r =>
    painted('#E9D3C0') +
    at(
      450,
      455,
      bowl(
        335,
        '#27566B',
        surface(295, '#F2E6C8') +
          food.noodles(r, 245, '#FBF6E6', 10, 60) +
          at(
            -150,
            -90,
            strewn(r, 24, 90, 18, () => food.strip(110, 9, r.between(20, 60), '#F58A3A', 0.1)),
          ) +
          at(
            150,
            -100,
            strewn(r, 20, 90, 18, () => food.strip(110, 11, r.between(-60, -20), '#9CCF6A', 0.1)),
          ) +
          scatter(points('-60 110, 40 60, 130 110, 20 170, -130 40'), () =>
            food.shrimp(r.between(0, 360), 46),
          ) +
          strewn(r, 12, 230, 100, () => food.leaf(r.between(0, 360), 62, '#4FA83D', 0.62)) +
          strewn(r, 8, 220, 110, () => food.chiliRing(13)) +
          food.crumbs(r, 220, 50, '#D6A25C', 9),
      ),
    ) +
    food.chopsticks('M650 -10L890 560M712 -30L925 500', '#8A3B22') +
    at(95, 800, food.citrusWedge(88, -20, ...food.LIME)),

  'leek-soup': r =>
    checked('#F7F3E6', '#7FA85A', 52) +
    at(
      450,
      455,
      bowl(
        330,
        '#6B7F52',
        surface(290, '#F3EBC4') +
          food.cream(190, 3, '#FFFFFF') +
          food.greenRings(r, 150, 44, 12) +
          food.dust(r, 230, 60, '#3A2A16', 3),
      ),
    ) +
    at(815, 790, food.prop('1f954', 210, 10)) +
    at(105, 110, food.toast(-20, 110)),

  'black-bean-soup': r =>
    painted('#D8A13C') +
    at(
      450,
      455,
      pot(
        320,
        '#2F6E7A',
        surface(280, '#3E2420') +
          strewn(r, 60, 250, 48, () => food.bean(r.between(0, 360), '#241417', 23)) +
          strewn(r, 12, 245, 100, () => food.cube(16, '#E2351F', r.between(0, 90))) +
          at(0, -20, food.dollop(r, 70)) +
          at(
            20,
            60,
            strewn(r, 13, 110, 44, () => food.cube(23, '#CFE07A', r.between(0, 90))),
          ) +
          strewn(r, 10, 170, 80, () => food.parsley(r.between(0, 360), 32)),
      ),
    ) +
    at(820, 820, food.citrusSlice(82, ...food.LIME)) +
    at(85, 85, food.citrusWedge(80, 40, ...food.LIME)),

  'caprese-baguette': r =>
    checked('#FFFFFF', '#D9433A', 50) +
    at(450, 455, board(780, 480, '#C89460', -16)) +
    at(
      450,
      455,
      turned(
        -16,
        solid('big', '<rect x="-350" y="-40" width="700" height="170" rx="84" fill="#C9802F"/>') +
          `<g filter="url(#crumb)"><rect x="-330" y="-24" width="660" height="112" rx="54" fill="#F6DFAE"/></g>` +
          food.row(7, 88, 0, place => at(0, 20, food.lettuce(r, place * 40, 90, '#3E8B38'))) +
          food.row(7, 88, 0, () => at(0, 10, food.lump(r, 'round', 58, 62, 0.05, '#FFFDF4'))) +
          food.row(6, 90, 0, () => at(0, 6, food.tomatoHalf(54, 90))) +
          food.row(7, 88, 0, place => at(0, -26, food.leaf(place * 50 - 80, 70, '#3E9636', 0.66))) +
          solid(
            'big',
            '<path d="M-350 -60Q-340 -168 -250 -168H250Q340 -168 350 -60Q340 -20 280 -24H-280Q-340 -20 -350 -60Z" fill="#D99040"/>',
          ) +
          [-210, -90, 30, 150]
            .map(
              x =>
                `<path d="M${x} -70q50 -50 90 -62" stroke="#F7D59A" stroke-width="20" fill="none" stroke-linecap="round" opacity="0.8"/>`,
            )
            .join(''),
      ),
    ) +
    at(105, 800, food.tomato(92)) +
    at(800, 100, food.sprig(120, 110, '#3E9636')),

  'cauliflower-soup': r =>
    wooden(r, '#6F5645') +
    at(
      450,
      455,
      bowl(
        330,
        '#F3E9D6',
        surface(290, '#F7E2A2') +
          food.cream(200, 3, '#FFF8E6') +
          strewn(r, 30, 140, 34, () =>
            food.lump(r, 'small', 21, 14, 0.24, r.pick(['#9A3B22', '#B5533A', '#7A2A16'])),
          ) +
          strewn(r, 12, 130, 50, () => food.shaving(r, 26, '#F7A928')) +
          food.greenRings(r, 150, 22, 11),
      ),
    ) +
    napkin(790, 790, 32, '#FDF4E3', '#D99A3F') +
    at(
      95,
      105,
      strewn(r, 14, 92, 40, () =>
        food.lump(r, 'small', 34, 32, 0.16, r.pick(['#FFF9EA', '#F6EED6'])),
      ),
    ),

  'couscous-salad': r =>
    painted('#7B5EA7') +
    at(450, 455, plate(365, '#FDF6E6', '#E0A23F')) +
    at(450, 455, food.grains(r, 255, '#F3D490', 8, 7, 560)) +
    at(
      450,
      455,
      strewn(r, 13, 225, 95, () =>
        food.cube(36, r.pick(['#5A3358', '#6E4268']), r.between(0, 90)),
      ) +
        strewn(r, 13, 225, 95, () =>
          solid(
            'small',
            '<circle r="38" fill="#5B8F35"/><circle r="33" fill="#DDE9A4"/><circle r="18" fill="#CFE08E"/>',
          ),
        ) +
        strewn(r, 16, 230, 85, () =>
          food.strip(92, 22, r.between(0, 180), r.pick(['#E0401F', '#F2A12B']), 0.3),
        ) +
        strewn(r, 18, 230, 70, () => food.chickpea(r, 21)) +
        strewn(r, 16, 230, 80, () => food.leaf(r.between(0, 360), 46, '#3F9A3A', 0.62)),
    ) +
    at(820, 110, food.citrusWedge(88, 30)),

  quesadillas: r =>
    checked('#FBEBD3', '#3FA08F', 46) +
    at(450, 455, board(760, 680, '#B07A48', 5)) +
    ring(6, 168, -60, 300)
      .map(({ x, y, degrees }) =>
        at(
          440 + x,
          455 + y,
          solid(
            'round',
            turned(
              degrees,
              '<path d="M-150 6L118 -118Q152 0 118 118Z" fill="#F4B83E" stroke="#F4B83E" stroke-width="14" stroke-linejoin="round"/>',
            ),
          ) +
            turned(
              degrees,
              scatter(points('104 -92, 124 -40, 126 14, 112 70'), place =>
                place % 2 ? food.kernel(place * 60, 15) : food.bean(80, '#2F1B1E', 15),
              ),
            ) +
            solid(
              'round',
              turned(
                degrees,
                '<path d="M-146 0L104 -112Q134 0 104 112Z" fill="#F0CF8C" stroke="#F0CF8C" stroke-width="12" stroke-linejoin="round"/>',
              ),
            ) +
            turned(
              degrees,
              `<g filter="url(#soft)" opacity="0.6">${points('-60 0, 20 -40, 30 34, 80 -10')
                .map(([a, b]) =>
                  at(a, b, `<ellipse rx="${r.between(16, 28)}" ry="13" fill="#A9602A"/>`),
                )
                .join('')}</g>`,
            ),
        ),
      )
      .join('') +
    at(440, 455, bowl(98, '#FFFDF6', surface(84, '#C9321C') + food.salsa(r, 72))) +
    at(820, 820, food.citrusWedge(80, 10, ...food.LIME)),

  'egg-salad': r =>
    painted('#8FC0DC') +
    at(450, 455, plate(355, '#FFFDF8', '#F2C84B')) +
    [
      [300, 360, -30],
      [600, 350, 40],
      [310, 580, 20],
      [600, 590, -20],
    ]
      .map(([x, y, turn]) =>
        at(
          x,
          y,
          food.lettuce(r, turn, 330, '#8FCB52') +
            strewn(r, 34, 82, 24, () =>
              food.chunk(
                r,
                r.between(15, 24),
                r.pick(['#FFFDF3', '#FFF6DC', '#FBC23A', '#FFFDF3']),
              ),
            ) +
            strewn(r, 9, 76, 38, () => food.cube(9, '#A6CC6A', r.between(0, 90))) +
            food.dust(r, 84, 34, '#C2471B', 4),
        ),
      )
      .join('') +
    at(815, 815, food.eggHalf(30, 70)),
};
