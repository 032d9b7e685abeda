/*
 * Draws scenes that belong to dishes, some of work in progress such as batter or rolled dough,
 * others of food ready to eat. Tools and raw materials that the scenes need are built here as SVG
 * strings: a whisk, a spoon, a ball of dough, a dusting of flour and a portion of lasagna. All of
 * them but the spoon are drawn around the origin and have to be placed by the scene. The scenes
 * then stack background, vessel or board, food and tools, with later parts covering earlier ones.
 */
import {
  at,
  blob,
  type Pictures,
  points,
  type Random,
  scatter,
  spread,
  spreadBox,
  turned,
} from '../canvas.ts';
import * as food from '../food.ts';
import { board, bowl, checked, dish, painted, plate, pot, surface, wooden } from '../table.ts';

/**
 * The origin is the joint between wires and handle: the wires reach 190 up and the handle 270
 * down, so the whisk is placed and turned at that joint. With a turn of -140 at 500, 400, the
 * handle ends near 674, 193 at the upper right and the wires dip to about 378, 546 in the batter.
 * The turn sits inside the filter group, so the filter's effect keeps its direction whatever the
 * angle.
 */
const whisk = (turn: number) =>
  `<g filter="url(#cast)">${turned(turn, `<path d="M0 0C-60 -60 -60 -170 0 -190C60 -170 60 -60 0 0M0 0C-24 -60 -24 -170 0 -190C24 -170 24 -60 0 0" fill="none" stroke="#C9CDD3" stroke-width="7"/><path d="M0 0V270" stroke="#8E949E" stroke-width="26" stroke-linecap="round"/>`)}</g>`;

/**
 * A fixed string in canvas coordinates, so scenes add it directly, without at, and it lies in the
 * same spot in each. It must follow the pot or bowl to rest on top. The handle climbs 320 over a
 * run of 345, about 43 degrees, which the oval matches with its rotation. That rotation names the
 * oval's own centre, so when the oval moves, change both pairs of numbers. The oval comes second
 * to hide the end of the handle.
 */
const spoon = `<g filter="url(#cast)"><path d="M560 380L905 60" stroke="#C9965F" stroke-width="34" stroke-linecap="round"/><ellipse cx="545" cy="398" rx="76" ry="48" fill="#B98250" transform="rotate(-43 545 398)"/></g>`;

/**
 * The two creases are fractions of the size, so they keep their place on a ball of any size,
 * though their stroke stays 9 wide. At size 138 the upper one starts at -69, -13.8 and runs 124.2
 * to the right, ending at 55.2, well within the circle. The small q makes each curve relative to
 * its start, so the numbers after it are distances and not positions.
 */
const dough = (size: number) =>
  `<g filter="url(#big)"><circle r="${size}" fill="#F4DDB0"/></g><g filter="url(#soft)" opacity="0.3"><path d="M${-size * 0.5} ${-size * 0.1}q${size * 0.4} ${-size * 0.3} ${size * 0.9} 0M${-size * 0.3} ${size * 0.3}q${size * 0.3} ${-size * 0.1} ${size * 0.6} 0" stroke="#B98A4A" stroke-width="9" fill="none"/></g>`;

/**
 * A blurred patch lies under the specks and is smaller than their radius, so the flour thins out
 * towards its edge: a radius of 420 gives a patch of about 336 by 315. The number of specks is
 * fixed at 900, so a larger radius looks more thinly dusted.
 */
const flour = (r: Parameters<typeof food.dust>[0], radius: number) =>
  `<g filter="url(#hazy)" opacity="0.45"><path d="${blob(r, radius * 0.8, radius * 0.75, 0.12)}" fill="#FFFDF8"/></g><g opacity="0.8">${food.dust(r, radius, 900, '#FFFDF8', 2.6)}</g>`;

/** One of the portions into which a lasagna was cut, under its cheese. */
const lasagnaPiece = (r: Random) => {
  // A function and not a value, so that each edge that uses it gets its own shift.
  const corner = () => r.between(-9, 9);
  // The bottom alone stays fixed. Without the shifts a piece is 208 wide, and the scene sets
  // neighbours 224 apart, which leaves a cut of 16 between them. Two facing edges that both move
  // out by nearly 9 close that cut, so a larger shift would make the pieces overlap visibly.
  const [left, top, right, bottom] = [-104 + corner(), -126 + corner(), 104 + corner(), 126];
  // Runs clockwise from the top left and ends where it began. The corners take 26 across and 30
  // down, and the middle control points make the top and bottom bulge a little. With no shift it
  // starts at -78, -126, bends over a control point at 0, -134 to 78, -126 and turns down the
  // right side at 104, -96. A curve passes only halfway to such a point, so the top rises by 4.
  const outline = `M${left + 26} ${top}Q0 ${top - 8} ${right - 26} ${top}Q${right + 4} ${top} ${right} ${top + 30}V${bottom - 30}Q${right} ${bottom} ${right - 26} ${bottom}Q0 ${bottom + 9} ${left + 26} ${bottom}Q${left - 4} ${bottom} ${left} ${bottom - 30}V${top + 30}Q${left} ${top} ${left + 26} ${top}Z`;
  // The outline goes to melted as its last argument, so the cheese follows the cut edges. The pale
  // lumps and herbs come later and get spreads of 74 and 84, less than the half width of about
  // 104, to keep them on the piece. The scene places five pieces on a grid of three by two and
  // leaves the lower right free, where the sauce and its lumps show.
  return (
    food.melted(r, 116, '#F7CB66', 1.1, outline) +
    scatter(spread(r, 4, 74, 60), () =>
      food.lump(r, 'round', r.between(18, 30), r.between(14, 22), 0.2, '#FFF1CC'),
    ) +
    food.choppedHerbs(r, 84, 9)
  );
};

/** How it is made, and how it comes to the table: the second and third pictures of some recipes. */
export const steps: Pictures = {
  'pancakes-batter': r =>
    painted('#7FB3C8') +
    at(
      440,
      470,
      bowl(
        330,
        '#E9826A',
        surface(290, '#F9E3B4') +
          `<g filter="url(#soft)" opacity="0.6">${food.swirl(190, 3, '#E5C78A', 16)}</g>` +
          scatter(
            spread(r, 20, 235, 80),
            () => `<g filter="url(#thin)"><circle r="${r.between(5, 11)}" fill="#FBEBC6"/></g>`,
          ) +
          food.crumbs(r, 180, 14, '#FFF9EA', 10),
      ),
    ) +
    at(500, 400, whisk(-140)) +
    at(
      820,
      800,
      bowl(
        115,
        '#FBF6EE',
        surface(98, '#54619A') + scatter(spread(r, 26, 84, 27), () => food.berry(21)),
      ),
    ) +
    at(90, 110, food.prop('1f95a', 130, 20)) +
    at(190, 85, food.prop('1f95a', 120, -30)),

  'shakshuka-table': r =>
    wooden(r, '#B98052') +
    at(450, 460, plate(345, '#3F6F78', '#F3C178')) +
    at(450, 455, food.tomatoSauce(r, 205)) +
    at(400, 410, food.friedEgg(r, 112)) +
    at(540, 520, food.friedEgg(r, 102)) +
    at(450, 455, food.crumbs(r, 190, 26, '#FFFBF0', 14)) +
    at(
      450,
      455,
      scatter(spread(r, 9, 185, 90), () => food.parsley(r.between(0, 360), 29)),
    ) +
    at(710, 690, turned(34, food.toast(0, 128))) +
    at(95, 110, food.olive(40)) +
    at(170, 70, food.olive(34)),

  'cinnamon-rolls-dough': r =>
    painted('#C98A6A') +
    at(450, 450, flour(r, 420)) +
    `<g filter="url(#big)"><rect x="120" y="215" width="660" height="440" rx="36" fill="#F6E0B4"/></g>` +
    `<g filter="url(#crumb)"><rect x="150" y="245" width="600" height="330" rx="24" fill="#A8642E"/></g>` +
    `<g filter="url(#big)"><rect x="112" y="540" width="676" height="130" rx="62" fill="#F4DDB0"/></g>` +
    at(
      450,
      120,
      food.row(3, 190, 0, place => food.cinnamonStick(place * 7 - 7, 165)),
    ) +
    at(
      450,
      790,
      `<g filter="url(#cast)"><rect x="-240" y="-34" width="480" height="68" rx="30" fill="#D9A766"/><rect x="-350" y="-15" width="110" height="30" rx="15" fill="#B97A40"/><rect x="240" y="-15" width="110" height="30" rx="15" fill="#B97A40"/></g>`,
    ),

  'cinnamon-rolls-icing': r =>
    checked('#FBEFE0', '#C98A6A', 52) +
    at(450, 455, plate(340, '#FFFDF9', '#C98A6A')) +
    at(445, 450, food.cinnamonRoll(r, 225)) +
    at(445, 430, `<g opacity="0.95">${food.lump(r, 'wet', 158, 128, 0.2, '#FFFDF8')}</g>`) +
    at(445, 440, food.dust(r, 190, 80, '#8A4517', 4)) +
    at(110, 790, bowl(125, '#FBF6EE', surface(108, '#3A1D12'))) +
    at(820, 110, food.cinnamonStick(50, 190)),

  'miso-ramen-egg': r =>
    painted('#2F4858') +
    at(455, 455, board(640, 560, '#C9965F', 7)) +
    at(330, 380, food.eggHalf(-20, 105)) +
    at(590, 420, food.eggHalf(16, 105)) +
    at(390, 610, food.eggHalf(-6, 105)) +
    at(620, 640, food.greenRings(r, 75, 20, 15)) +
    at(455, 470, food.sesame(r, 270, 50)) +
    at(455, 455, food.dust(r, 260, 50, '#B3260F', 5)) +
    at(95, 800, bowl(118, '#20252E', surface(101, '#D9A460'))),

  'lasagna-ragu': r =>
    wooden(r, '#A9714A') +
    at(
      450,
      455,
      pot(
        345,
        '#C93A2B',
        surface(303, '#A5361A') +
          scatter(
            spread(r, 240, 280, 28),
            () =>
              `<g filter="url(#small)"><path d="${blob(r, r.between(13, 25), r.between(10, 18), 0.25)}" fill="${r.pick(['#7A3520', '#8E3F24', '#B8451F', '#9C4A2C'])}"/></g>`,
          ) +
          scatter(spread(r, 24, 260, 75), () => food.cube(12, '#F2802B', r.between(0, 90))) +
          food.drops(r, 265, 34, '#E0692A', 11) +
          at(40, -20, food.leaf(-30, 125, '#7F9455', 0.4)) +
          at(-40, 40, food.leaf(150, 115, '#7F9455', 0.4)),
      ),
    ) +
    spoon,

  'lasagna-slice': r =>
    wooden(r, '#A9714A') +
    at(
      455,
      455,
      dish(
        740,
        620,
        '#F3EADB',
        `<g filter="url(#round)"><rect x="-340" y="-280" width="680" height="560" rx="40" fill="#B93317"/></g>` +
          scatter(spreadBox(r, 90, 620, 500, 44), () =>
            food.lump(r, 'small', 24, 18, 0.25, r.pick(['#8E3A20', '#D4431F', '#A5361A'])),
          ) +
          scatter(points('-224 -142, 0 -142, 224 -142, -224 142, 0 142'), () => lasagnaPiece(r)) +
          at(-110, 0, food.sprig(-80, 100) + food.leaf(60, 84)),
        -7,
      ),
    ) +
    at(95, 95, food.tomato(70)) +
    at(815, 830, food.sprig(200, 110)),

  'pizza-dough': r =>
    wooden(r, '#9C6B4A') +
    at(450, 450, flour(r, 430)) +
    points('290 290, 620 310, 285 610, 615 620')
      .map(([x, y]) =>
        at(x, y, `${dough(138)}<g opacity="0.7">${food.dust(r, 115, 130, '#FFFFFF', 3)}</g>`),
      )
      .join('') +
    at(450, 460, food.sprig(30, 70)),

  'pulled-pork-slaw': r =>
    checked('#FDF1E0', '#C9483A', 55) +
    at(
      455,
      455,
      bowl(
        335,
        '#4B7F8C',
        surface(295, '#EDF3D6') +
          scatter(spread(r, 190, 265, 34), () =>
            food.strip(
              r.between(80, 130),
              r.between(11, 16),
              r.between(0, 180),
              r.pick(['#EFF5D6', '#DCEBB4', '#CFE7A4', '#F58A3A', '#BFDD8A', '#FFFDF2']),
              r.between(-0.35, 0.35),
            ),
          ) +
          food.dust(r, 250, 60, '#2A1A12', 4) +
          scatter(spread(r, 6, 190, 110), () => food.parsley(r.between(0, 360), 28)),
      ),
    ) +
    at(95, 800, food.prop('1f34f', 200, -8)) +
    at(820, 110, food.prop('1f955', 200, 35)),

  'chocolate-chip-cookies-dough': r =>
    painted('#8FB8C9') +
    at(
      455,
      455,
      bowl(
        335,
        '#F7EFE2',
        surface(295, '#D9B27C') +
          `<g filter="url(#big)"><path d="${blob(r, 272, 262, 0.06)}" fill="#DDB07A"/></g>` +
          scatter(spread(r, 26, 225, 76), () =>
            food.lump(r, 'round', 52, 38, 0.2, r.pick(['#DDB07A', '#E5BB88', '#D6A66E'])),
          ) +
          scatter(spread(r, 46, 245, 56), () => food.lump(r, 'wet', 20, 16, 0.16, '#4A2413')),
      ),
    ) +
    spoon +
    at(90, 805, food.prop('1f9c8', 190, 0)),
};
