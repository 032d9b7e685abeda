import {
  at,
  blob,
  curve,
  type Pictures,
  type Point,
  points,
  type Random,
  ring,
  scatter,
  solid,
  spread,
  spreadBox,
  turned,
} from '../canvas.ts';
import * as food from '../food.ts';
import { board, bowl, checked, counter, dish, painted, plate, surface, wooden } from '../table.ts';

const bananaCut = (turn: number, length: number) =>
  solid(
    'round',
    turned(
      turn,
      `<path d="M${-length / 2} 10Q0 ${-length * 0.14} ${length / 2} 10" stroke="#F6DE9A" stroke-width="62" stroke-linecap="round" fill="none"/>`,
    ),
  ) +
  turned(
    turn,
    `<path d="M${-length * 0.45} 8Q0 ${-length * 0.13} ${length * 0.45} 8" stroke="#C9A35A" stroke-width="6" stroke-dasharray="2 13" stroke-linecap="round" fill="none"/>`,
  );

const peach = (turn: number, size = 58) => food.wedge(size, turn, '#E8602C', '#FBB04A');

/** Its layers are what one knows it by: cream, and biscuits that have drunk coffee. */
const tiramisuSlice = (r: Random) => {
  const cream = (y: number, height: number) =>
    at(
      0,
      y,
      solid(
        'round',
        `<path d="${curve(
          [
            ...[-250, -125, 0, 125, 250].map((x): Point => [x, r.between(-5, 5)]),
            ...[250, 125, 0, -125, -250].map((x): Point => [x, height + r.between(-5, 9)]),
          ],
          true,
        )}" fill="#FFF3DA"/>`,
      ),
    );
  const biscuits = (y: number) =>
    [-188, -63, 63, 188]
      .map(x =>
        at(
          x,
          y,
          food.baked(blob(r, 64, 38, 0.03, 12), '#E2AC66', 'small') +
            `<path d="M-58 6Q0 -8 58 6Q50 34 0 35T-58 6Z" fill="#7A4A2A" opacity="0.75" filter="url(#soft)"/>`,
        ),
      )
      .join('');
  const top = 'M-252 -30L-170 -200Q0 -212 290 -200L252 -30Q0 -12 -252 -30Z';
  return (
    '<ellipse cx="20" cy="240" rx="290" ry="40" fill="#3d1606" opacity="0.35" filter="url(#hazy)"/>' +
    solid('round', '<path d="M250 -40L290 -200V40L250 236Z" fill="#E3C79C"/>') +
    cream(186, 46) +
    biscuits(160) +
    cream(78, 56) +
    biscuits(52) +
    cream(-34, 60) +
    `<g filter="url(#big)"><g filter="url(#crumb)"><path d="${top}" fill="#6B3F27"/></g></g>` +
    at(15, -112, food.dust(r, 95, 90, '#3F2215', 5)) +
    at(10, -118, food.dollop(r, 66, '#FFF6E2') + food.dust(r, 52, 26, '#6B3F27', 4)) +
    scatter(points('-14 -132, 28 -128'), () => food.coffeeBean(r.between(0, 360), 30))
  );
};

export const desserts: Pictures = {
  'chocolate-chip-cookies': r =>
    painted('#8FB8C9') +
    at(455, 455, plate(370, '#FDF8F0', '#C98A4F')) +
    scatter(points('310 300, 590 290, 240 480, 670 500, 370 640, 560 630, 455 440'), () =>
      food.cookie(r, 136),
    ) +
    at(455, 455, food.crumbs(r, 320, 34, '#C98A4F', 8, 250)) +
    at(835, 100, bowl(120, '#FFFDF8', surface(104, '#FDF9F0'))) +
    scatter(points('85 800, 150 850, 60 870, 110 740'), () =>
      food.lump(r, 'wet', 25, 20, 0.15, '#4A2413'),
    ),

  tiramisu: r =>
    painted('#C9A48C') +
    at(455, 470, plate(372, '#FFFDF9', '#B98F76')) +
    at(440, 440, tiramisuSlice(r)) +
    at(640, 690, food.sprig(-60, 84, '#4FA06A', 4)) +
    scatter(points('210 655, 268 690, 225 715'), () => food.coffeeBean(r.between(0, 360), 34)) +
    at(95, 90, bowl(150, '#FFFDF8', surface(128, '#3A1D12'))) +
    scatter(points('800 90, 860 140, 780 155'), () => food.coffeeBean(r.between(0, 360), 34)),

  'chocolate-cake': r =>
    painted('#E3A6AE') +
    at(455, 460, plate(372, '#FFFDF9', '#D9A9A0')) +
    at(450, 450, food.cakeWithoutSlice(285, '#5A2E1C', '#7A4328')) +
    at(450, 450, `<g opacity="0.85">${food.dust(r, 255, 420, '#FFF9F2', 4)}</g>`) +
    at(
      410,
      420,
      scatter(spread(r, 17, 130, 54), () => food.raspberry(34)),
    ) +
    at(400, 400, food.sprig(-100, 74, '#5CB04A', 3)) +
    scatter(points('705 640, 750 590, 660 700'), () => food.raspberry(36)) +
    at(90, 810, food.raspberry(44)) +
    at(820, 90, food.prop('1f36b', 190, 14)),

  'banana-bread': r =>
    wooden(r, '#C99B6B') +
    at(455, 455, board(760, 560, '#8E5A38', -10)) +
    at(
      350,
      420,
      turned(
        -10,
        `<g filter="url(#big)"><g filter="url(#crumb)"><rect x="-235" y="-150" width="440" height="300" rx="58" fill="#B5722F"/></g></g>`,
      ) +
        turned(
          -10,
          `<g filter="url(#soft)" opacity="0.55"><path d="M-190 0Q-20 -34 170 4" stroke="#F0C684" stroke-width="36" fill="none" stroke-linecap="round"/></g>`,
        ) +
        at(-20, -62, bananaCut(-12, 350)) +
        at(-10, 56, bananaCut(-8, 350)),
    ) +
    at(
      660,
      500,
      food.row(3, 66, 12, place => food.loafSlice(r, 6 + place * 4, 118)),
    ) +
    at(100, 790, food.prop('1f34c', 240, -10)) +
    scatter(points('770 130, 835 170, 800 80'), () => food.nutHalf(r.between(0, 360), 44)),

  'apple-galette': r =>
    checked('#F6EDE0', '#9DB08A', 50) +
    at(
      455,
      455,
      `<g filter="url(#cast)"><rect x="-370" y="-370" width="740" height="740" rx="8" fill="#F3E4CB" transform="rotate(7)"/></g>`,
    ) +
    at(
      455,
      455,
      food.galette(
        r,
        335,
        ring(18, 205)
          .map(({ x, y, degrees }) => at(x, y, food.appleSlice(degrees + 90, 82)))
          .join('') +
          ring(11, 112)
            .map(({ x, y, degrees }) => at(x, y, food.appleSlice(degrees + 90, 74)))
            .join('') +
          ring(5, 36)
            .map(({ x, y, degrees }) => at(x, y, food.appleSlice(degrees + 90, 56)))
            .join(''),
      ),
    ) +
    at(455, 455, food.dust(r, 235, 150, '#9A4E1C', 4)) +
    at(90, 800, food.prop('1f34e', 210, -12)) +
    at(825, 95, food.cinnamonStick(40, 170)) +
    at(850, 140, food.cinnamonStick(52, 160)),

  'carrot-cake': r =>
    painted('#9CC2A5') +
    at(455, 460, plate(372, '#FFFDF9', '#E5A24A')) +
    at(450, 450, food.cakeWithoutSlice(290, '#FFF9EE', '#B9713A')) +
    at(450, 450, `<g opacity="0.5">${food.swirl(240, 4, '#E5D5BA', 9)}</g>`) +
    ring(7, 222, 78, 340)
      .map(({ x, y, degrees }) => at(x + 450, y + 450, at(0, 0, food.smallCarrot(degrees + 180))))
      .join('') +
    at(405, 420, food.crumbs(r, 95, 50, '#A8672F', 12)) +
    at(95, 800, food.prop('1f955', 230, -10)) +
    scatter(points('800 95, 865 140'), () => food.nutHalf(r.between(0, 360), 46)),

  'chia-pudding': r =>
    counter('#F7B267', '#FFF3DC', 620) +
    [
      [255, 0.92],
      [640, 0.92],
      [448, 1.12],
    ]
      .map(([x, scale]) =>
        at(
          x,
          735,
          food.glass(
            r,
            'tumbler',
            [
              ['#F8F4EA', 0.42],
              ['#FCA92B', 0.24],
              ['#F8F4EA', 0.2],
            ],
            food.seedsIn(r) +
              at(
                0,
                -338,
                scatter(
                  spread(r, 15, 84, 30).map(([a, b]) => [a, b * 0.5]),
                  () => food.cube(19, r.pick(['#FCB23A', '#F99E1F']), r.between(0, 90)),
                ) + food.sprig(-90, 66, '#5CB04A', 3),
              ),
          ),
          scale,
        ),
      )
      .join('') +
    at(110, 780, food.prop('1f96d', 210, -10)) +
    at(815, 785, food.prop('1f965', 210, 8)),

  'peach-crisp': r =>
    checked('#FFF3EC', '#E59A8C', 48) +
    at(
      455,
      455,
      dish(
        740,
        620,
        '#4B7F8C',
        `<g filter="url(#round)"><rect x="-340" y="-282" width="680" height="564" rx="42" fill="#D9503F"/></g>` +
          scatter(spreadBox(r, 34, 620, 500, 92), () => peach(r.between(0, 360), 66)) +
          scatter(spreadBox(r, 20, 620, 500, 100), () => food.raspberry(29)) +
          scatter(
            spreadBox(r, 120, 560, 440, 44),
            () =>
              `<g filter="url(#small)"><g filter="url(#crumb)"><path d="${blob(r, r.between(22, 38), r.between(16, 28), 0.25)}" fill="${r.pick(['#DDA45A', '#D1934A', '#E8B46C'])}"/></g></g>`,
          ) +
          at(-60, -30, food.scoop(r, 96)) +
          at(95, 50, food.scoop(r, 90)) +
          at(20, 10, food.sprig(-40, 62, '#5CB04A', 3)),
        -6,
      ),
    ) +
    at(90, 90, food.prop('1f351', 190, -12)),

  'cherry-pie': r =>
    checked('#FBF3EA', '#C94F5A', 50) +
    at(
      455,
      455,
      bowl(350, '#F4EFE6', `<circle r="312" fill="#8E1426"/>`) +
        scatter(spread(r, 95, 285, 44), () =>
          food.lump(r, 'wet', 33, 31, 0.06, r.pick(['#B5182F', '#C9233A', '#A01228'])),
        ) +
        [0, 90]
          .flatMap(turn => [-200, -100, 0, 100, 200].map(y => ({ turn: turn + 20, y })))
          .map(({ turn, y }) => food.pastryStrip(turn, y, 2 * Math.sqrt(295 ** 2 - y ** 2)))
          .join('') +
        ring(30, 318)
          .map(({ x, y }) => at(x, y, food.baked(blob(r, 42, 36, 0.06), '#E0A152', 'small')))
          .join('') +
        solid('thin', food.dust(r, 300, 90, '#FFF9EE', 4)),
    ) +
    at(95, 800, food.prop('1f352', 210, -8)) +
    at(830, 90, food.prop('1f352', 160, 14)),
};
