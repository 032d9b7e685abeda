/*
 * Draws fruits, vegetables and herbs as SVG strings, in three tables of functions keyed by product
 * name. Small builders near each table make one kind of shape, such as a cut fruit, a root or a
 * leafy stem, and the entries call them with colours, sizes and angles. Shapes are built around
 * the origin and then moved or turned, and the order of the joined strings decides what lies in
 * front. Builders that vary their shapes take the Random handed to the entry, while the others
 * give the same markup on every call.
 */
import {
  at,
  blob,
  type Pictures,
  points,
  type Random,
  ring,
  scatter,
  shade,
  solid,
  strewn,
  turned,
} from '../canvas.ts';
import * as food from '../food.ts';
import { emblem, pepper } from './containers.ts';

/**
 * Has no position of its own: the centre is the origin, so the caller has to move it. Several
 * circles joined without a move become concentric rings, which the fig and the zucchini slice rely
 * on.
 */
const circle = (radius: number, color: string) => `<circle r="${radius}" fill="${color}"/>`;

/** Several of one kind, from the back to the front. */
const some = (places: string, piece: (place: number) => string) => scatter(points(places), piece);

/**
 * The slice comes last and covers part of the whole fruit. The soft highlight sits 95 left and 100
 * above the centre of the whole fruit; with its radius of 80 it reaches about 218 from that
 * centre, well inside the 270 of the peel.
 */
const wholeAndSlice = (peel: string, flesh: string) =>
  at(-95, -70, solid('big', circle(270, peel))) +
  at(-190, -170, `<g filter="url(#misty)" opacity="0.5">${circle(80, '#fff')}</g>`) +
  at(140, 130, food.citrusSlice(245, peel, flesh, 10));

/**
 * All parts of the cut half scale with the size. At the default of 235 the flesh has a radius of
 * 216.2, which leaves a rim of skin about 19 wide, and the stone measures 94 by 70.5. The leaf is
 * painted after the whole fruit and so lies on top of it, while the cut half covers both where
 * they meet.
 */
const stoneFruit = (skin: string, flesh: string, size = 235) =>
  at(-120, -80, solid('big', circle(size, skin)) + food.leaf(-60, 190, '#4FA83D')) +
  at(
    130,
    130,
    solid('round', circle(size, skin) + circle(size * 0.92, flesh)) +
      solid('round', turned(40, `<ellipse rx="${size * 0.4}" ry="${size * 0.3}" fill="#8A5230"/>`)),
  );

/** Cut open, with seeds in the middle. */
const halved = (random: Random, skin: string, flesh: string, seed: string, height = 1) =>
  at(-120, -90, solid('big', `<ellipse rx="250" ry="${250 * height}" fill="${skin}"/>`)) +
  at(
    120,
    90,
    solid(
      'round',
      `<ellipse rx="260" ry="${260 * height}" fill="${skin}"/><ellipse rx="226" ry="${226 * height}" fill="${flesh}"/>`,
    ) +
      strewn(random, 26, 112, 36, () =>
        solid('small', `<ellipse rx="15" ry="20" fill="${seed}"/>`),
      ),
  );

/**
 * The fourth argument of strewn grows with the berry, so a new size needs no second number: a size
 * of 84 gives 126 and a size of 62 gives 93. The other two numbers stay fixed.
 */
const berries = (random: Random, color: string, size: number) =>
  strewn(random, 26, 340, size * 1.5, () => solid('big', circle(size, color)));

/** Onions, shallots: a bulb with a neck. */
const bulb = (color: string, width = 1) =>
  solid(
    'big',
    `<path d="M0 -380C30 -280 60 -250 ${210 * width} -150C${390 * width} -10 ${330 * width} 320 0 340C${-330 * width} 320 ${-390 * width} -10 ${-210 * width} -150C-60 -250 -30 -280 0 -380Z" fill="${color}"/>`,
  ) +
  [-0.55, -0.2, 0.2, 0.55]
    .map(
      part =>
        `<path d="M0 -300Q${part * 560 * width} -60 ${part * 230 * width} 290" fill="none" stroke="${shade(color, -0.25)}" stroke-width="8" opacity="0.55"/>`,
    )
    .join('') +
  `<path d="M-40 336q-8 30 -26 44M0 342v44M40 336q8 30 26 44" stroke="#C9A46A" stroke-width="8" fill="none"/>`;

/** Green onions, leeks, celery: stalks from white to green. */
const stalk = (turn: number, width: number, foot: string, top: string) =>
  solid(
    'round',
    turned(
      turn,
      `<path d="M${-width} 400Q0 440 ${width} 400V0H${-width}Z" fill="${foot}"/>
       <path d="M${-width} 60H${width}L${width * 1.5} -330L${width * 0.5} -270L0 -400L${-width * 0.6} -280L${-width * 1.6} -340Z" fill="${top}"/>`,
    ),
  ) +
  turned(
    turn,
    `<path d="M0 380V-240" stroke="#fff" stroke-width="${width * 0.18}" opacity="0.4"/>`,
  );

/**
 * The leaves come first so that the body hides where they start. The tint for the tip is moved by
 * the same 40 as the body; change one offset and the blurred colour no longer sits on the root. It
 * also ends narrower and higher than the body, at 320 against 370, to stay within the outline.
 */
const root = (color: string, tip: string, leaves: string) =>
  [-28, 0, 28].map(lean => at(0, -150, food.leaf(-90 + lean, 270, leaves, 0.5))).join('') +
  at(
    0,
    40,
    solid(
      'big',
      `<path d="M-230 -90C-230 -260 230 -260 230 -90C230 110 60 200 14 370H-14C-60 200 -230 110 -230 -90Z" fill="${color}"/>`,
    ),
  ) +
  at(
    0,
    40,
    `<g filter="url(#hazy)" opacity="0.8"><path d="M-150 40Q0 130 150 40Q60 180 10 320H-10Q-60 180 -150 40Z" fill="${tip}"/></g>`,
  );

/** A head of tight leaves. */
const head = (random: Random, color: string, size = 360) =>
  solid('big', `<path d="${blob(random, size, size * 0.94, 0.04, 12)}" fill="${color}"/>`) +
  `<g fill="none" stroke="${shade(color, 0.55)}" stroke-width="${size * 0.035}" stroke-linecap="round" opacity="0.85">
    <path d="M0 ${size * 0.85}Q${-size * 0.08} 0 ${size * 0.06} ${-size * 0.7}"/>
    <path d="M${-size * 0.03} ${size * 0.4}Q${-size * 0.4} ${size * 0.1} ${-size * 0.66} ${-size * 0.3}M0 ${size * 0.1}Q${-size * 0.25} ${-size * 0.2} ${-size * 0.36} ${-size * 0.6}"/>
    <path d="M0 ${size * 0.4}Q${size * 0.4} ${size * 0.1} ${size * 0.68} ${-size * 0.26}M0 ${size * 0.05}Q${size * 0.28} ${-size * 0.2} ${size * 0.4} ${-size * 0.56}"/></g>`;

/**
 * The ruffles go beneath the smooth blade and the veins on top of it. Everything turns as one
 * group, so the stem, which runs down to 410 while the blade ends at 205, keeps its place at any
 * angle.
 */
const curlyLeaf = (random: Random, turn: number, color: string, stem = '#D6E8B4') => {
  // A ring of radius 1 serves as a list of directions, stretched to 165 by 270 and moved up by 70.
  // That is 5 less than the blade's own radii around the same centre, so each ruffle sits just
  // inside the edge and its outer part sticks out. Each one draws its own outline and shade.
  const ruffles = ring(18, 1).map(({ x, y }) =>
    at(
      x * 165,
      y * 270 - 70,
      solid(
        'small',
        `<path d="${blob(random, 74, 66, 0.22)}" fill="${shade(color, random.between(-0.1, 0.12))}"/>`,
      ),
    ),
  );
  // Ruffles, blade, veins: this order must stay, because the blade has to cover the inner halves
  // of the ruffles and would hide the veins if it came last.
  return turned(
    turn,
    ruffles.join('') +
      solid('round', `<ellipse cy="-70" rx="170" ry="275" fill="${color}"/>`) +
      `<path d="M0 410V-260M0 120l-110 -90M0 120l110 -90M0 -30l-110 -90M0 -30l110 -90" stroke="${stem}" stroke-width="26" stroke-linecap="round" fill="none"/>`,
  );
};

/**
 * The stem is painted first and the lowest tufts cover its upper end. The light colour stands
 * twice in the list, so that an even pick gives a dark tuft about one time in three. The stem
 * colour is fixed, and cauliflower gets it too.
 */
const floret = (random: Random, light: string, dark: string) =>
  at(0, 60, solid('round', '<path d="M-90 0L-70 300Q0 340 70 300L90 0Z" fill="#E3EDC4"/>')) +
  scatter(
    points(
      '-170 -40, 170 -40, 0 0, -230 -130, 230 -130, -110 -180, 110 -180, 0 -270, -150 -270, 150 -270, 0 -120',
    ),
    () =>
      solid(
        'round',
        `<path d="${blob(random, 112, 104, 0.12)}" fill="${random.pick([light, light, dark])}"/>`,
      ),
  );

/** Red and covered with small bumps. */
const lychee = (random: Random, size: number) =>
  solid('big', circle(size, '#C93A56')) +
  strewn(random, 60, size * 0.86, size * 0.24, () =>
    solid('small', circle(size * 0.085, random.pick(['#E0637A', '#D94F69']))),
  );

/**
 * The skin starts at 212 to each side, a little wider than the flesh of 205, so no pale rim shows
 * beside it. Its bumps have fixed places instead of being strewn: all lie at 70 or lower, while
 * the jagged edge never dips below 60, which keeps them off the bare flesh.
 */
const peeledLychee = (random: Random) =>
  at(
    20,
    190,
    solid('big', circle(205, '#FBF3F0')) +
      solid(
        'round',
        '<path d="M-212 -10L-130 50L-60 0L20 60L100 5L212 -20C220 120 120 215 0 215S-215 130 -212 -10Z" fill="#C93A56"/>',
      ) +
      scatter(points('-140 110, -70 70, 0 120, 80 80, 150 90, -60 160, 60 170'), () =>
        solid('small', circle(17, random.pick(['#E0637A', '#D94F69']))),
      ),
  );

/**
 * An entry takes the random argument only if its shape or its colours vary. Those without it, such
 * as the limes, give identical markup each time.
 */
export const fruits: Pictures = {
  limes: () => wholeAndSlice('#5FA52B', '#C6E57A'),
  // The height stretches skin and flesh but not the area of the seeds. With 1.3 the whole fruit
  // has a vertical radius of 325 and the flesh one of about 294, while the seeds keep to the same
  // 112 as in a round fruit.
  papaya: r => halved(r, '#E9A23B', '#F4793B', '#2F3330', 1.3),
  'passion fruit': r => halved(r, '#5B2A5E', '#F6B73C', '#2F2A2A'),
  guava: r => halved(r, '#B7CF5A', '#F2788A', '#F6E3C0'),
  'dragon fruit': r => halved(r, '#E2408E', '#FFFDF8', '#2F2A2A', 1.15),
  pomelo: () => wholeAndSlice('#C6D65A', '#F6C3AE'),
  yuzu: () => wholeAndSlice('#EFC32B', '#FBE88A'),
  kumquats: () =>
    some('-190 -90, 180 -130, 0 170', () =>
      solid('big', '<ellipse rx="150" ry="185" fill="#F58A1F"/>'),
    ),
  persimmons: () => stoneFruit('#F07A24', '#F9A04E'),
  // The peeled one is joined last to lie in front of the two whole ones, whose sizes differ
  // slightly so that they do not look like copies.
  lychees: r => at(-170, -150, lychee(r, 205)) + at(200, -120, lychee(r, 190)) + peeledLychee(r),
  'green apples': () => emblem('1f34f', 860),
  gooseberries: r => berries(r, '#A9C64F', 84),
  'red currants': r => berries(r, '#D9202F', 62),
  lingonberries: r => berries(r, '#B5182F', 70),
  mulberries: () => some('-150 -130, 160 -110, 0 150', () => food.raspberry(190, '#54204A')),
  grapefruit: () => wholeAndSlice('#F79A4B', '#F2705F'),
  // The leaf is painted before the fruit, so the peel covers its base and only the part beyond the
  // edge can be seen.
  mandarins: () =>
    at(-40, -30, food.leaf(-70, 330, '#3E8B38')) + wholeAndSlice('#F58A1F', '#FBB04A'),
  raspberries: () => some('-150 -130, 160 -110, 0 150', () => food.raspberry(190)),
  blackberries: () => some('-150 -130, 160 -110, 0 150', () => food.raspberry(190, '#3B2350')),
  // The radius is drawn inside the callback, so each berry gets its own size between 112 and 126.
  // Drawn outside, one size would apply to all of them.
  cranberries: r =>
    some('-210 -170, 20 -210, 220 -130, -130 40, 110 70, -230 210, 0 240, 220 230', () =>
      solid('big', circle(r.between(112, 126), '#C2183A')),
    ),
  'mixed berries': () =>
    at(-150, -140, food.strawberrySlice(-20, 230)) +
    at(180, -140, food.berry(165)) +
    at(-140, 190, food.berry(150)) +
    at(130, 170, food.raspberry(190)),
  plums: () => stoneFruit('#5B2A66', '#E8B04A'),
  apricots: () => stoneFruit('#F5A03A', '#FBC56A'),
  nectarines: () => stoneFruit('#D8452F', '#FBC04A'),
  // The opening and the seeds are shifted by the same 20 and 70, once through a transform and once
  // through the wrapper around the seeds. Keep the two in step, or the seeds slide out of the pale
  // area. Each seed draws its own angle.
  pomegranates: r =>
    solid(
      'big',
      '<path d="M-70 -400L-40 -300H40L70 -400L90 -290C330 -250 400 -50 370 110C330 330 150 400 0 400S-330 330 -370 110C-400 -50 -330 -250 -90 -290Z" fill="#C22A3C"/>',
    ) +
    solid(
      'round',
      `<path d="${blob(r, 240, 220, 0.06)}" fill="#FBE6C4" transform="translate(20 70)"/>`,
    ) +
    at(
      20,
      70,
      some(
        '-130 -70, -50 -110, 40 -110, 120 -70, -150 20, -70 -20, 20 -30, 110 10, -110 100, -20 60, 70 90, -40 150, 150 80',
        () => solid('wet', turned(r.between(0, 180), '<ellipse rx="46" ry="34" fill="#D3122F"/>')),
      ),
    ),
  // The cut half is three circles, each painted over the last: skin 235, rim 215, flesh 170. The
  // seeds lie on a ring of 105 with a radius of 13, so they span 92 to 118 and stay within the
  // flesh.
  figs: () =>
    at(
      -120,
      -60,
      solid(
        'big',
        '<path d="M0 -320C40 -200 230 -120 230 90C230 250 110 300 0 300S-230 250 -230 90C-230 -120 -40 -200 0 -320Z" fill="#5A2F5E"/>',
      ),
    ) +
    at(
      150,
      110,
      solid(
        'round',
        `${circle(235, '#5A2F5E')}${circle(215, '#F3E6C8')}${circle(170, '#D24A55')}`,
      ) +
        ring(14, 105)
          .map(({ x, y }) => at(x, y, circle(13, '#F6D58A')))
          .join(''),
    ),
  // The angle grows by 50 with each date: -30, 20, 70, 120 and 170. It is written twice, for the
  // body and for the wrinkles, and both must match or the lines cross the date at a slant.
  dates: () =>
    some('-170 -150, 150 -170, -30 20, 200 110, -180 200', place =>
      solid(
        'wet',
        turned(place * 50 - 30, '<ellipse rx="190" ry="92" fill="#7A3F1C"/>') +
          turned(
            place * 50 - 30,
            '<path d="M-120 -20q110 -30 230 0M-110 24q110 20 220 0" stroke="#4E2410" stroke-width="9" fill="none" opacity="0.7"/>',
          ),
      ),
    ),
  'lemon zest': r =>
    some(
      '-160 -190, 110 -210, -230 -40, 20 -60, 220 -50, -130 100, 110 110, -220 230, 20 250, 230 230',
      () => food.strip(270, 36, r.between(0, 180), '#F9D03A', 0.35),
    ),
};

/**
 * The spots are given as fractions of the size, so they move and grow with the potato. At a size
 * of 300 the first one lies at -150, -60 and measures 21 by 12. They stay within the body, whose
 * half height is about 0.72 of the size. Only the outline is random.
 */
const potato = (random: Random, size: number) =>
  solid('big', `<path d="${blob(random, size, size * 0.72, 0.06)}" fill="#D3A262"/>`) +
  points('-0.5 -0.2, 0.1 -0.4, 0.45 0.1, -0.15 0.2, 0.05 0.5')
    .map(
      ([x, y]) =>
        `<ellipse cx="${x * size}" cy="${y * size}" rx="${size * 0.07}" ry="${size * 0.04}" fill="#96693A"/>`,
    )
    .join('');

/** A green fruit that looks out of its papery husk. */
const tomatillo = (size: number, turn = 0) => {
  // All coordinates are multiples of the size, and the veins use the same ones as a guide to stay
  // inside the leaf. For a size of 250 the tip lies 312.5 above the centre and the foot 125 below
  // it. The turn of the whole fruit is added to the lean of the single leaf.
  const husk = (lean: number, color: string) =>
    solid(
      'round',
      turned(
        turn + lean,
        `<path d="M0 ${size * 0.5}C${-size * 0.75} ${size * 0.3} ${-size * 0.6} ${-size * 0.7} 0 ${-size * 1.25}C${size * 0.6} ${-size * 0.7} ${size * 0.75} ${size * 0.3} 0 ${size * 0.5}Z" fill="${color}"/>
         <path d="M0 ${size * 0.3}V${-size}M${-size * 0.1} ${size * 0.2}Q${-size * 0.42} ${-size * 0.3} ${-size * 0.1} ${-size * 0.85}M${size * 0.1} ${size * 0.2}Q${size * 0.42} ${-size * 0.3} ${size * 0.1} ${-size * 0.85}" fill="none" stroke="#A8935A" stroke-width="${size * 0.03}"/>`,
      ),
    );
  // The outer husk leaves come first and the upright one last, so the leaves overlap towards the
  // middle. Even places get the darker shade, which gives the two leaves of a pair different
  // colours. The green fruit goes on top: its radius of 0.76 of the size hides the feet of the
  // leaves, which end at 0.5.
  return (
    [-104, 104, -52, 52, 0]
      .map((lean, place) => husk(lean, place % 2 ? '#DCD09A' : '#D0C486'))
      .join('') + solid('big', circle(size * 0.76, '#8CBF3A'))
  );
};

/** Seen from below, because only its gills tell a portobello from a bun. */
const gills = (size: number) =>
  solid('big', circle(size, '#8E6242')) +
  solid(
    'small',
    circle(size * 0.86, '#4E3326') +
      ring(40, size * 0.84)
        .map(({ x, y }) => `<path d="M0 0L${x} ${y}" stroke="#8A6450" stroke-width="9"/>`)
        .join(''),
  ) +
  solid('round', circle(size * 0.27, '#E9D3B4')) +
  circle(size * 0.17, '#F6E8D0');

/**
 * Places and sizes are chosen by eye for each entry. When an entry has several parts, the later
 * ones lie in front, so reordering them changes the picture.
 */
export const vegetables: Pictures = {
  'bell peppers': () =>
    at(-165, -150, emblem('1fad1', 560)) +
    at(175, -130, pepper('yellow', 560)) +
    at(0, 120, pepper('red', 600)),
  'green peppers': () => emblem('1fad1', 860),
  'red peppers': () => pepper('red', 860),
  'orange peppers': () => pepper('orange', 860),
  'yellow peppers': () => pepper('yellow', 860),
  tomatoes: () => at(-90, -60, food.tomato(300)) + at(190, 190, food.tomatoHalf(205, 20)),
  onions: () => bulb('#D9963F'),
  potatoes: r =>
    at(-60, -130, turned(-20, potato(r, 300))) + at(110, 160, turned(14, potato(r, 270))),
  broccoli: r => floret(r, '#4C9F41', '#357F33'),
  lettuce: r => curlyLeaf(r, 0, '#8CCB52', '#F1F8DA'),
  'red onions': () => bulb('#9A2F6E'),
  // A width of 0.62 narrows the shoulder from 210 to about 130, but the neck keeps its fixed
  // coordinates and looks thicker in comparison. The scale is applied to the whole bulb afterwards
  // and so thins its lines as well.
  shallots: () =>
    at(-130, -20, turned(-16, `<g transform="scale(0.86)">${bulb('#B5653F', 0.62)}</g>`)) +
    at(150, 40, turned(14, `<g transform="scale(0.86)">${bulb('#A3506A', 0.62)}</g>`)),
  'green onions': () =>
    [-20, -7, 7, 20].map(turn => stalk(turn, 34, '#FBFBEF', '#4C9E35')).join('') +
    solid('small', '<rect x="-150" y="70" width="300" height="56" rx="20" fill="#E0564A"/>'),
  leeks: () =>
    at(-110, 0, stalk(-8, 92, '#F6F7E2', '#5E9A4A')) +
    at(120, 10, stalk(8, 92, '#F6F7E2', '#4F8A3F')),
  // The upright stalk is last in the list and lies in front of the two leaning ones. The tufts are
  // added after all stalks and are not turned with them, so their places have to be adjusted by
  // hand if the angles change.
  celery: () =>
    [-17, 14, 0].map(turn => stalk(turn, 74, '#D8EBA4', '#8CC34F')).join('') +
    [-200, -60, 90, 220].map(x => at(x, -290, food.parsley(-90, 84, '#5FA83A'))).join(''),
  'cherry tomatoes': () =>
    some('-190 -170, 60 -220, 230 -40, -50 10, -240 110, 140 190, -70 260', () => food.tomato(135)),
  tomatillos: () => at(-150, -110, tomatillo(250)) + at(190, 160, tomatillo(205, 24)),
  // The index shifts and turns the second pepper: the first lies at a height of -30 with an angle
  // of -30, the second at 30 with -10.
  jalapeños: () =>
    [-90, 110]
      .map((x, place) =>
        at(
          x,
          place * 60 - 30,
          turned(
            place * 20 - 30,
            solid(
              'big',
              '<path d="M-90 -250Q0 -310 90 -250C130 0 70 260 -10 380C-90 240 -140 0 -90 -250Z" fill="#3F8A37"/>',
            ) +
              solid(
                'small',
                '<path d="M-16 -270Q-10 -350 40 -390" stroke="#7FA63A" stroke-width="40" fill="none" stroke-linecap="round"/>',
              ),
          ),
        ),
      )
      .join(''),
  // The stem starts at 340 while the body ends at 360, an overlap of 20 that keeps a gap from
  // opening between them. Body, stripes and stem turn together; the round slice stays outside that
  // group and covers part of it.
  zucchini: () =>
    at(
      -20,
      -60,
      turned(
        -36,
        solid('big', '<rect x="-400" y="-105" width="760" height="210" rx="100" fill="#4C8A36"/>') +
          '<path d="M-320 -40H280M-320 20H290" stroke="#8DBB5E" stroke-width="14" stroke-dasharray="60 26" opacity="0.7"/>' +
          solid('small', '<rect x="340" y="-50" width="80" height="100" rx="18" fill="#7FA63A"/>'),
      ),
    ) +
    at(
      150,
      200,
      solid('round', `${circle(165, '#4C8A36')}${circle(146, '#E3EFB4')}${circle(80, '#D3E59A')}`),
    ),
  // Leaves get shorter the more they lean: 500 at 60 degrees, 570 at 25 and the full 620 upright.
  // The colour list is read by place, so it needs as many entries as there are angles. The upright
  // leaf comes last and lies in front.
  spinach: () =>
    [-60, 60, -25, 28, 0]
      .map((lean, place) =>
        at(
          0,
          330,
          food.leaf(
            -90 + lean,
            620 - Math.abs(lean) * 2,
            ['#2F7A33', '#357F33', '#3E8B38', '#3A8636', '#47963F'][place],
            0.72,
          ),
        ),
      )
      .join(''),
  kale: r => curlyLeaf(r, 8, '#2F6B33'),
  'collard greens': r => curlyLeaf(r, -8, '#4C8A3B'),
  'swiss chard': r => curlyLeaf(r, 6, '#2F7A33', '#D9304F'),
  // The colours follow the place in the list of angles, and the lightest belongs to the upright
  // leaf in front. A fourth angle would need a fourth colour, or the fill would read undefined.
  arugula: () =>
    [-38, 36, 0]
      .map((lean, place) =>
        turned(
          lean,
          solid(
            'small',
            `<path d="M-12 400L-14 60C-60 90 -140 70 -150 10C-100 20 -60 0 -16 -30C-70 -20 -170 -50 -180 -120C-110 -100 -60 -110 -20 -140C-130 -160 -170 -380 0 -410C170 -380 130 -160 20 -140C60 -110 110 -100 180 -120C170 -50 70 -20 16 -30C60 0 100 20 150 10C140 70 60 90 14 60L12 400Z" fill="${['#4C9A3B', '#458F36', '#5CAA43'][place]}"/>`,
          ) + '<path d="M0 390V-330" stroke="#CFE6AE" stroke-width="12"/>',
        ),
      )
      .join(''),
  'mustard greens': r => curlyLeaf(r, 10, '#7DBB45'),
  'turnip greens': r => curlyLeaf(r, -6, '#3F8A3A'),
  'beet greens': r => curlyLeaf(r, -8, '#3A7F3A', '#A82A5A'),
  escarole: r => curlyLeaf(r, 4, '#9CCF5A', '#F6F3D6'),
  frisée: r => curlyLeaf(r, -5, '#D3DF7A', '#FBF8E0'),
  radicchio: r => head(r, '#8E2A4F'),
  kohlrabi: () => root('#A9CF7A', '#D6E8B4', '#5CAA43'),
  rutabaga: () => root('#B0728E', '#EBCB8A', '#4C9A3B'),
  // Each pod is turned 4 degrees less than the one above it, from -24 to -12, which keeps the row
  // from looking ruled.
  okra: () =>
    [-190, -65, 60, 185]
      .map((y, place) =>
        at(
          0,
          y,
          turned(
            -24 + place * 4,
            solid(
              'round',
              '<path d="M-330 -46Q0 -84 380 0Q0 84 -330 46Z" fill="#6FAE3F"/><rect x="-400" y="-38" width="90" height="76" rx="20" fill="#4C8A36"/>',
            ) + '<path d="M-300 0Q0 -14 330 0" stroke="#B7DB8A" stroke-width="9" fill="none"/>',
          ),
        ),
      )
      .join(''),
  rhubarb: () => [-15, 13, 0].map(lean => stalk(lean, 62, '#D2405C', '#5CAA43')).join(''),
  'spaghetti squash': () =>
    turned(-30, solid('big', '<ellipse rx="400" ry="265" fill="#F6D24C"/>')) +
    '<path d="M-250 60Q0 -110 270 -190M-190 170Q60 40 320 -90" stroke="#E3B52F" stroke-width="12" fill="none"/>',
  cabbage: r => head(r, '#A9CF7A'),
  'red cabbage': r => head(r, '#7A2F6E'),
  'brussels sprouts': r => some('-170 -150, 170 -130, 0 170', () => head(r, '#7FB04A', 205)),
  // Reuses the broccoli shape in cream colours. The leaves are painted first, the outermost pair
  // before nothing but the inner one is covered, and the floret then hides their lower parts.
  cauliflower: r =>
    [-50, 50, -100, 100]
      .map(lean => at(0, 250, food.leaf(-90 + lean, 470, '#7FB04A', 0.7)))
      .join('') + floret(r, '#FFFBEF', '#F6EED6'),
  mushrooms: () =>
    at(-110, -90, food.mushroomSlice(290, -14, '#D9B48A')) +
    at(170, 170, food.mushroomSlice(215, 16, '#C99A6B')),
  'portobello mushrooms': () =>
    at(
      -110,
      -130,
      solid(
        'big',
        '<path d="M-70 40V200Q0 240 70 200V40Z" fill="#E9D3B4"/><path d="M-290 60C-290 -230 290 -230 290 60Q150 130 0 130T-290 60Z" fill="#8E6242"/>',
      ),
    ) + at(130, 150, gills(245)),
  'shiitake mushrooms': () =>
    at(
      -90,
      -100,
      solid('big', circle(260, '#8A5A34')) +
        '<path d="M-120 -60l90 70M-20 -110l-20 130M90 -70l-110 90M60 60l-70 -40" stroke="#E9CFA4" stroke-width="20" stroke-linecap="round"/>',
    ) + at(190, 190, food.mushroomSlice(190, 10, '#8A5A34')),
  // The spears at the edges are drawn first and the middle one last. The band follows within the
  // same turned group, so it lies over all the spears and stays square to them at any angle.
  asparagus: () =>
    turned(
      -62,
      [-130, 130, -66, 66, 0].map(y => at(-10, y, food.asparagus(0, 250), 3)).join('') +
        solid('small', '<rect x="-90" y="-185" width="90" height="370" rx="26" fill="#5C6FB0"/>'),
    ),
  'green beans': r =>
    [-150, -90, -30, 30, 90, 150]
      .map((y, place) =>
        at(
          r.between(-30, 30),
          y * 1.25,
          food.strip(690, 66, -24 + r.between(-8, 8), place % 2 ? '#4E9A38' : '#62B046', 0.09),
        ),
      )
      .join(''),
  'snow peas': () =>
    [-150, 0, 150]
      .map(y =>
        at(
          0,
          y,
          turned(
            -24,
            solid(
              'round',
              '<path d="M-390 0C-200 -130 200 -130 390 0C200 130 -200 130 -390 0Z" fill="#7CBF4A"/>',
            ) +
              [-200, -70, 70, 200]
                .map(x => at(x, 0, `<ellipse rx="46" ry="40" fill="#A6D67A" opacity="0.8"/>`))
                .join(''),
          ),
        ),
      )
      .join(''),
  'butternut squash': () => at(10, 0, food.squash(340, -52)),
  // The ribs run from the outside to the middle, so the middle one overlaps its neighbours. Their
  // height falls with the distance: a radius of 300 in the middle, about 280 at 110 and about 262
  // at 210. A place of 0 counts as false in the test for the width, which makes the middle rib the
  // narrow one.
  pumpkin: () =>
    [-210, 210, -110, 110, 0]
      .map(x =>
        at(
          x,
          40,
          solid(
            'big',
            `<ellipse rx="${x ? 190 : 150}" ry="${300 - Math.abs(x) * 0.18}" fill="#F08A24"/>`,
          ),
        ),
      )
      .join('') +
    at(
      0,
      -290,
      solid('round', '<path d="M-34 50Q-30 -60 50 -120L84 -80Q34 -40 40 50Z" fill="#6F8A35"/>'),
    ),
  beets: () => root('#7A1640', '#A8326A', '#3E8B38'),
  turnips: () => root('#B04A9A', '#FFFDF6', '#5CAA43'),
  parsnips: () =>
    turned(
      35,
      solid(
        'big',
        '<path d="M-150 -270Q0 -340 150 -270C130 0 50 260 0 420C-50 260 -130 0 -150 -270Z" fill="#F3E2B4"/>',
      ) +
        '<path d="M-90 -120h70M20 -40h70M-60 60h50" stroke="#C9A46A" stroke-width="9"/>' +
        at(0, -290, food.parsley(-90, 100)),
    ),
  radishes: () =>
    some(
      '-170 -60, 170 -50, 0 190',
      () =>
        at(0, -110, food.leaf(-110, 210, '#4FA83D', 0.6) + food.leaf(-70, 220, '#5CAA43', 0.6)) +
        solid('big', circle(160, '#D92C5F')) +
        '<path d="M0 150q4 50 20 90" stroke="#F6D6DE" stroke-width="12" fill="none"/>',
    ),
  // The feathery stems come first, so the bulb covers the points they grow from. The ribs of the
  // bulb are separate lines on top and have to follow its outline by hand.
  fennel: () =>
    [-30, 0, 30].map(lean => at(0, -90, food.twig(-90 + lean, 300, '#6FA544', 60, 24))).join('') +
    solid(
      'big',
      '<path d="M-130 -130L-90 -40C-300 0 -330 330 -120 380H120C330 330 300 0 90 -40L130 -130L50 -60L0 -160L-50 -60Z" fill="#EAF2CF"/>',
    ) +
    '<path d="M0 370Q-20 150 0 -40M-70 370Q-160 200 -70 10M70 370Q160 200 70 10" stroke="#A9C67A" stroke-width="9" fill="none"/>',
  // The scales are laid from the outer ring inwards, so each ring covers the inner ends of the one
  // outside it. Every scale is turned by the angle of its own place. The middle ring runs from 20
  // to 380, a full turn that starts later, so its scales do not line up with the outer ones. The
  // single object at the end has the same fields as a ring entry and closes the centre.
  artichokes: () =>
    [...ring(9, 270), ...ring(7, 170, 20, 380), ...ring(5, 80), { x: 0, y: 0, degrees: 0 }]
      .map(({ x, y, degrees }) =>
        at(
          x,
          y,
          solid(
            'round',
            turned(
              degrees,
              '<path d="M-90 -96C40 -110 130 -40 150 0C130 40 40 110 -90 96Z" fill="#7FA35A"/>',
            ),
          ),
        ),
      )
      .join(''),
  'bean sprouts': r =>
    some('-150 -200, 120 -200, -60 -90, 190 -70, -200 20, 60 50, -90 150, 170 170, 0 260', () =>
      at(0, 0, food.sprout(r.between(0, 360), 80), 4.2),
    ),
  'bok choy': () => at(0, 360, food.bokChoy(180, 150), 4.9),
  edamame: () =>
    [-140, 10, 160]
      .map((y, place) =>
        at(
          0,
          y,
          turned(
            -18 + place * 6,
            solid(
              'round',
              '<path d="M-380 0Q-260 -120 -130 -84Q0 -130 130 -84Q260 -120 380 0Q260 120 130 84Q0 130 -130 84Q-260 120 -380 0Z" fill="#8CC653"/>',
            ),
          ),
        ),
      )
      .join(''),
  // The pale foot repeats the lower curve of the stalk exactly and is painted over it, so both
  // share one outline at the bottom. Changing the curve in one path alone leaves a coloured edge.
  lemongrass: () =>
    [-16, 14, 0]
      .map(turn =>
        turned(
          turn,
          solid(
            'round',
            '<path d="M-58 400Q0 430 58 400L34 -400L0 -330L-40 -410Z" fill="#D5DE9A"/><path d="M-58 400Q0 430 58 400L50 180H-50Z" fill="#F3E4E0"/>',
          ) + '<path d="M-14 380L-8 -300M20 380L14 -300" stroke="#9CB05A" stroke-width="7"/>',
        ),
      )
      .join(''),
};

// A filter has no room on a line that is straight, so that stems bend a little.

/** Stems with leaves in pairs, as bunches of herbs have them. */
const paired = (lean: number, color: string, leaf: number, width: number, pairs: number) =>
  turned(
    lean,
    solid(
      'small',
      `<path d="M0 410Q14 40 0 -330" fill="none" stroke="${shade(color, -0.2)}" stroke-width="16" stroke-linecap="round"/>`,
    ) +
      Array.from({ length: pairs }, (_, place) => {
        // Spreads the pairs over 500 units from the bottom up. With 4 pairs they lie at 190, 65,
        // -60 and -185. The division leaves the last step free, and the single leaf at the top
        // fills it.
        const y = 190 - place * (500 / pairs);
        // Leaves shrink towards the tip but never below 0.6 of the full length, as the place stays
        // below the number of pairs. A leaf of 250 with 4 pairs gives 250, 225, 200 and 175.
        const length = leaf * (1 - (place / pairs) * 0.4);
        // The angles -35 and -145 lie 55 degrees to either side of -90, which makes the pair a
        // mirror image around the stem.
        return at(
          0,
          y,
          food.leaf(-35, length, color, width) + food.leaf(-145, length, color, width),
        );
      }).join('') +
      at(0, -300, food.leaf(-90, leaf * 0.62, shade(color, 0.08), width)),
  );

/**
 * A lean of 0 becomes -90, straight up, so a positive lean tips the twig to the right. The foot is
 * set at 400 and stays there whatever the lean, which lets two twigs cross without moving apart at
 * the base.
 */
const needled = (lean: number, color: string, needle: number, step: number) =>
  at(0, 400, food.twig(-90 + lean, 740, color, needle, step));

/** Threads that branch from both sides of a stem, which grows upwards. */
const frond = (random: Random, height: number) => {
  // Draws one fan of threads to the right for a side of 1 and to the left for -1. The result has
  // no stroke of its own and shows only inside the group that frond puts around it.
  const branch = (side: number, length: number) => {
    // The two ranges mirror each other around -90: -78 to -2 on the right and -102 to -178 on the
    // left. The threads run from nearly upright to nearly level.
    const threads = ring(7, length, side > 0 ? -78 : -102, side > 0 ? -2 : -178).map(({ x, y }) => {
      // Drawn once per thread and used for both coordinates, so a thread gets shorter without
      // changing the direction of its end.
      const reach = random.between(0.7, 1);
      // Threads start a little away from the stem and bend, because the middle point takes 0.6 of
      // x but only 0.44 of y. For 100, -100 and a reach of 0.8 the path goes from 16, -16 past 60,
      // -44 to 80, -80.
      return `M${x * 0.16} ${y * 0.16}Q${x * 0.6} ${y * 0.44} ${x * reach} ${y * reach}`;
    });
    return `<path d="${threads.join('')}"/>`;
  };
  // The parts are fractions of the height, and the branches get shorter on the way up: 230, 204,
  // 178, 152 and 126. At a height of 640 the lowest pair sits at -256 and the highest at about
  // -614, just below the tip.
  const branches = [0.4, 0.55, 0.7, 0.84, 0.96].flatMap((part, place) =>
    [-1, 1].map(side => at(0, -height * part, branch(side, 230 - place * 26))),
  );
  // The colour is picked once, so all threads of a frond match while two fronds may differ. The
  // stem sets its own stroke and width, which override those of the group.
  return solid(
    'small',
    `<g fill="none" stroke="${random.pick(['#5AA845', '#4E9A3C'])}" stroke-width="9" stroke-linecap="round">${branches.join('')}
      <path d="M0 0Q16 ${-height / 2} 0 ${-height}" stroke="#7DBB5A" stroke-width="18"/></g>`,
  );
};

/**
 * The same places are read twice, once for the ends of the stems and once for the tufts, so every
 * stem ends under its tuft. All stems start at 0, 420, and the tufts are joined afterwards to
 * cover the ends.
 */
const frilled = (color: string, size: number, places: string) =>
  solid(
    'small',
    points(places)
      .map(
        ([x, y]) =>
          `<path d="M0 420Q${x * 0.3} 100 ${x} ${y}" fill="none" stroke="${shade(color, -0.12)}" stroke-width="15"/>`,
      )
      .join(''),
  ) + scatter(points(places), () => food.parsley(-90, size, color));

export const herbs: Pictures = {
  // Angles, lengths and colours are parallel lists read by place, so an added leaf needs an entry
  // in all three. The upright leaf at -90 is last and lies in front.
  basil: () =>
    at(
      0,
      60,
      [-75, -105, -20, -160, -90]
        .map((turn, place) =>
          food.leaf(
            turn,
            [400, 400, 340, 340, 330][place],
            ['#3E9636', '#4FA83D', '#47A03B', '#3E9636', '#5CB04A'][place],
            0.85,
          ),
        )
        .join(''),
    ) +
    solid(
      'small',
      '<path d="M0 60Q10 240 -20 410" stroke="#5CAA43" stroke-width="26" fill="none" stroke-linecap="round"/>',
    ),
  parsley: () => frilled('#3F8B30', 190, '-210 -20, 210 -20, -110 -170, 120 -170, 0 0'),
  cilantro: () =>
    frilled('#6DB84A', 140, '-260 -60, 250 -80, -130 -210, 140 -230, 10 -110, -60 70, 110 50'),
  mint: () => paired(-10, '#3FA56A', 250, 0.75, 4),
  // Each frond is turned around its foot before it is moved down to 410, so all three grow from
  // one point. The function runs once per lean and gives each its own threads.
  dill: r => [-26, 26, 0].map(lean => at(0, 410, turned(lean, frond(r, 640)))).join(''),
  // The stalks are turned around the origin and not around their feet, so they spread both above
  // and below, and the band is drawn last to tie them over the crossing stems.
  chives: () =>
    [-22, -15, -8, 0, 8, 15, 22]
      .map(turn =>
        turned(
          turn,
          solid(
            'small',
            '<path d="M0 400Q14 0 0 -390" fill="none" stroke="#4C9E35" stroke-width="30" stroke-linecap="round"/>',
          ),
        ),
      )
      .join('') +
    solid('small', '<rect x="-140" y="130" width="280" height="52" rx="18" fill="#E9DCC4"/>'),
  rosemary: () => needled(-17, '#4F7A5A', 74, 25) + needled(17, '#5E8C6A', 74, 25),
  sage: () =>
    [-62, -118, -20, -160, -90]
      .map(turn => at(0, 260, food.leaf(turn, 480, '#9DB59A', 0.46)))
      .join(''),
  // Many short pairs make the fine look: with 9 pairs the steps are about 56, and the top pair is
  // about 59 long instead of 92.
  thyme: () => [-24, 24, 0].map(lean => paired(lean, '#7C9A5A', 92, 0.7, 9)).join(''),
  oregano: () => [-22, 22, 0].map(lean => paired(lean, '#5F9A45', 140, 0.85, 6)).join(''),
  // Uses the same builder with a width of 0.2, against 0.7 for thyme, which turns the leaves into
  // narrow blades.
  tarragon: () => [-14, 14].map(lean => paired(lean, '#5FA050', 270, 0.2, 7)).join(''),
  'bay leaves': () =>
    [-130, -90, -50].map(turn => at(0, 330, food.leaf(turn, 620, '#7A8F4A', 0.5))).join(''),
};
