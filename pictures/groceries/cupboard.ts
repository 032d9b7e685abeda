/*
 * Maps the names of groceries to functions that return their pictures as SVG strings. A drawing is
 * made when its entry is called, with the `Random` it is given; entries that ignore it give the
 * same picture each time. Packages come from the container functions, loose goods from the bowl
 * functions or from pieces scattered without a bowl. Small helpers between the tables fix the
 * counts, gaps and radii that several entries share. Pieces are passed as functions rather than
 * strings, so each one can get its own angle, size and colour.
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
  spread,
  strewn,
  turned,
} from '../canvas.ts';
import * as food from '../food.ts';
import { bowlOf, bowlOfBeans, bowlOfGrains, bowlOfPieces, bowlOfPowder } from './bowls.ts';
import {
  bag,
  bottle,
  can,
  carton,
  emblem,
  jar,
  pepper,
  spiceJar,
  squeezeBottle,
  tub,
} from './containers.ts';

/**
 * Piles are listed from the bottom up, as later pieces cover earlier ones. In the burger bun the
 * cut face starts at 100 and the upper half ends at 104, so no gap shows. The beads of the pie
 * crust stand about 101 apart and are 112 wide, so they join into a wavy rim, and the disc of 300
 * then covers their inner edge.
 */
export const bakery: Pictures = {
  // Each bread lies 35 higher than the one before and on top of it, so only a strip of the lower
  // ones shows at the front. All four are drawn separately, so they need not be identical.
  tortillas: r =>
    [70, 35, 0, -35]
      .map(y => at(0, y, food.flatbread(r, 385, '#F6DFB0', '#B8742F', 0.86)))
      .join(''),
  'corn tortillas': r =>
    [70, 35, 0, -35]
      .map(y => at(0, y, food.flatbread(r, 350, '#F9C94A', '#B5761F', 0.86)))
      .join(''),
  'pita bread': r =>
    at(-50, -70, food.flatbread(r, 320, '#F0D3A0')) +
    at(
      110,
      130,
      solid('round', '<path d="M-280 -60A280 260 0 0 0 280 -60Z" fill="#EBC98C"/>') +
        '<ellipse cy="-62" rx="274" ry="40" fill="#B98A52"/>',
    ),
  'burger buns': r =>
    at(
      0,
      190,
      solid(
        'big',
        '<rect x="-370" y="-80" width="740" height="200" rx="90" fill="#E0A04E"/><rect x="-360" y="-90" width="720" height="60" rx="30" fill="#F9E3B6"/>',
      ),
    ) +
    at(
      0,
      60,
      solid(
        'big',
        '<path d="M-380 0C-380 -260 -200 -360 0 -360S380 -260 380 0Q360 44 300 44H-300Q-360 44 -380 0Z" fill="#D98A35"/>',
      ),
    ) +
    at(0, -130, food.sesame(r, 190, 26)),
  // The two upper rolls are 340 apart but about 410 wide, so they overlap. The third comes last
  // and lies in front of both.
  rolls: r =>
    scatter(points('-170 -120, 170 -120, 0 150'), () =>
      food.baked(blob(r, 205, 190, 0.04), '#D9924A', 'big'),
    ),
  // Sizes and colours are drawn anew for each crumb. The ground has nearly the colour of the
  // crumbs, so gaps between them do not stand out.
  breadcrumbs: r =>
    bowlOfPieces(
      r,
      190,
      32,
      () =>
        food.lump(
          r,
          'thin',
          r.between(16, 26),
          r.between(13, 20),
          0.25,
          r.pick(['#E0A552', '#EDBE74', '#CF9140']),
        ),
      '#D9A04E',
    ),
  // Told from plain breadcrumbs by longer, paler flakes: 30 to 42 by 12 to 18, against 16 to 26 by
  // 13 to 20. Being larger, they need fewer pieces and a wider gap.
  panko: r =>
    bowlOfPieces(
      r,
      130,
      40,
      () =>
        food.lump(
          r,
          'thin',
          r.between(30, 42),
          r.between(12, 18),
          0.25,
          r.pick(['#FBEBC9', '#F6DFB0']),
        ),
      '#EBD09A',
    ),
  // The angle stays within a quarter turn, and the side of 50 is well below the gap of 90, so
  // single cubes can be made out.
  croutons: r =>
    bowlOfPieces(r, 44, 90, () => food.cube(50, r.pick(['#DFA354', '#C98A3F']), r.between(0, 90))),
  'puff pastry': () =>
    [210, 130, 50, -30, -110, -190]
      .map((y, place) =>
        at(
          0,
          y,
          solid(
            'small',
            `<path d="M-380 0Q0 ${place % 2 ? 50 : 20} 380 0V70Q0 ${place % 2 ? 120 : 90} -380 70Z" fill="${place % 2 ? '#F3D08C' : '#E5AC55'}"/>`,
          ),
        ),
      )
      .join(''),
  'phyllo dough': () =>
    [120, 80, 40, 0, -40]
      .map((y, place) =>
        at(
          place * 8 - 16,
          y,
          solid(
            'small',
            '<path d="M-330 30L-60 -230L350 -120L90 170Z" fill="#FBF1DA" stroke="#E0CFA4" stroke-width="7" stroke-linejoin="round"/>',
          ),
        ),
      )
      .join(''),
  // The inner filter works first, so `big` gets the outline that `crumb` has already changed. The
  // biscuits are 176 wide and 210 apart, which leaves a narrow gap even with the tilt. The sugar
  // is spread within 70, and with grains of up to 14 it stays inside the half width of 88.
  ladyfingers: r =>
    [-210, 0, 210]
      .map(x =>
        at(
          x,
          0,
          turned(
            8,
            `<g filter="url(#big)"><g filter="url(#crumb)"><rect x="-88" y="-370" width="176" height="740" rx="88" fill="#EDB965"/></g></g>${food.dust(r, 70, 20, '#FFFFFF', 10)}`,
          ),
        ),
      )
      .join(''),
  'pie crust': r =>
    solid('big', `<path d="${blob(r, 400, 390, 0.015, 26)}" fill="#DFA050"/>`) +
    ring(22, 355)
      .map(({ x, y }) => at(x, y, solid('small', '<circle r="56" fill="#E8B264"/>')))
      .join('') +
    '<circle r="300" fill="#F3D396"/>' +
    food.dust(r, 240, 16, '#B9812F', 14),
};

/**
 * For short dry pasta in a bowl. Pieces longer than the gap of 74 overlap and look like a heap.
 */
const dryPasta = (r: Random, piece: () => string) => bowlOfPieces(r, 64, 74, piece, '#D9A441');

/**
 * Grains differ only in the colour, length and width given to `bowlOfGrains`, so those three must
 * stay distinct from one entry to the next. The wavy edges of the lasagna sheets and the ramen
 * come from one written curve followed by `T` or `t`, which mirrors it again and again. A ramen
 * row is eight pieces of 80, from -320 to 320, inside a block that reaches 350.
 */
export const pastaAndGrains: Pictures = {
  // The strands fan out: they are 17 apart at the top and 12 at the bottom, with a stroke of 15,
  // so they have small gaps above and overlap below. The band is drawn last to hold them, and
  // everything is tilted together.
  spaghetti: () =>
    turned(
      38,
      solid(
        'round',
        Array.from(
          { length: 17 },
          (_, place) =>
            `<path d="M${(place - 8) * 17} -400L${(place - 8) * 12} 400" stroke="${place % 2 ? '#F6CF6E' : '#EDB94A'}" stroke-width="15" stroke-linecap="round"/>`,
        ).join(''),
      ) + solid('small', '<rect x="-150" y="-44" width="300" height="88" rx="20" fill="#3F6FB0"/>'),
    ),
  // `place` is the position in the list, so the five bows are turned by 0, 37, 74, 111 and 148
  // degrees. No random value is needed to make them look loosely strewn.
  pasta: () =>
    scatter(points('-190 -170, 180 -190, 0 20, -210 200, 200 200'), place =>
      solid(
        'round',
        turned(
          place * 37,
          '<path d="M-170 -110L-40 -30Q0 -60 40 -30L170 -110V110L40 30Q0 60 -40 30L-170 110Z" fill="#F6C95C" stroke="#F6C95C" stroke-width="16" stroke-linejoin="round"/>',
        ),
      ),
    ),
  // A tube is 165 long, more than twice the gap in `dryPasta`, so the pieces lie across each
  // other.
  penne: r => dryPasta(r, () => food.tube(r.between(0, 360), 165, 66)),
  // The piece is a thick unfilled arc. The brown ellipse at its right end is the opening; the
  // other end shows none, so the full circle of angles matters.
  macaroni: r =>
    dryPasta(r, () =>
      solid(
        'small',
        turned(
          r.between(0, 360),
          '<path d="M-52 30Q0 -76 52 30" fill="none" stroke="#F9C23C" stroke-width="46"/><ellipse cx="53" cy="34" rx="22" ry="9" fill="#B5761F"/>',
        ),
      ),
    ),
  // Longer and thicker than the defaults of 30 and 13, so it does not pass for rice.
  orzo: r => bowlOfGrains(r, '#F6D98A', 40, 17),
  'lasagna sheets': () =>
    [90, 30, -30, -90]
      .map((y, place) =>
        at(
          place * 12,
          y,
          turned(
            -18,
            solid(
              'small',
              '<path d="M-360 -130Q-330 -160 -300 -130T-240 -130T-180 -130T-120 -130T-60 -130T0 -130T60 -130T120 -130T180 -130T240 -130T300 -130T360 -130V130Q330 160 300 130T240 130T180 130T120 130T60 130T0 130T-60 130T-120 130T-180 130T-240 130T-300 130T-360 130Z" fill="#F8D27A"/>',
            ),
          ),
        ),
      )
      .join(''),
  'egg noodles': r =>
    scatter(points('-170 -150, 170 -140, 0 160'), () => food.noodles(r, 200, '#F6C24A', 24, 26)),
  noodles: r => food.noodles(r, 390, '#F6D28A', 34, 60),
  'rice noodles': r => food.noodles(r, 390, '#FBF8EC', 26, 80),
  'ramen noodles': r =>
    solid('big', '<rect x="-350" y="-330" width="700" height="660" rx="60" fill="#E0AC4A"/>') +
    Array.from({ length: 9 }, (_, place) =>
      solid(
        'small',
        `<path d="M-320 ${place * 74 - 296}q40 -50 80 0t80 0t80 0t80 0t80 0t80 0t80 0t80 0" fill="none" stroke="${r.pick(['#F9D97A', '#F6CF66'])}" stroke-width="34"/>`,
      ),
    ).join(''),
  // Slim grains, almost three times as long as wide. Risotto rice, in a similar colour, is told
  // apart by its plumper 26 by 19.
  rice: r => bowlOfGrains(r, '#FFFDF6', 34, 12),
  'brown rice': r => bowlOfGrains(r, '#C9A06A', 34, 13),
  'wild rice': r => bowlOfGrains(r, '#4A3328', 48, 9),
  'risotto rice': r => bowlOfGrains(r, '#FBF3DC', 26, 19),
  // Length and width are nearly equal, which gives dots instead of grains.
  quinoa: r => bowlOfGrains(r, '#EBD3A0', 15, 14),
  couscous: r => bowlOfGrains(r, '#F6CF7A', 12, 11),
  bulgur: r => bowlOfGrains(r, '#B9803F', 20, 14),
  barley: r => bowlOfGrains(r, '#E0C38A', 27, 20),
  // The flake and its crease look the same after half a turn, so angles up to 180 are enough.
  // Flakes are 84 long with a gap of 56, so they overlap.
  oats: r =>
    bowlOfPieces(
      r,
      100,
      56,
      () =>
        solid(
          'small',
          turned(
            r.between(0, 180),
            '<ellipse rx="42" ry="29" fill="#F0DBB0"/><path d="M-34 0H34" stroke="#C9A46A" stroke-width="6"/>',
          ),
        ),
      '#D9BE8A',
    ),
  cornmeal: r => bowlOfPowder(r, '#FBCB45'),
  // Each lump picks one of three browns, so oats, nuts and crust seem mixed. The lumps are wider
  // than the gap of 62 and pile up.
  granola: r =>
    bowlOfPieces(r, 80, 62, () =>
      food.lump(
        r,
        'small',
        r.between(34, 50),
        r.between(28, 38),
        0.2,
        r.pick(['#C98F4C', '#DCA862', '#8A5230']),
      ),
    ),
  'black beans': r => bowlOfBeans(r, '#2B1D22'),
  'kidney beans': r => bowlOfBeans(r, '#8E2029'),
  'white beans': r => bowlOfBeans(r, '#FBF1DA'),
  'pinto beans': r => bowlOfBeans(r, '#C99878'),
  'butter beans': r => bowlOfBeans(r, '#F0DFA8'),
  // `bowlOfBeans` takes one colour for the whole bowl, so the mix goes through `bowlOfPieces` and
  // picks a colour for each bean. The four are those of the kidney, white, black and pinto beans
  // above; if one of them changes, change it here as well.
  beans: r =>
    bowlOfPieces(r, 60, 78, () =>
      food.bean(r.between(0, 360), r.pick(['#8E2029', '#FBF1DA', '#2B1D22', '#C99878']), 52),
    ),
  // About 92 wide at a gap of 76, so neighbours overlap slightly and hide most of the ground.
  chickpeas: r => bowlOfPieces(r, 60, 76, () => food.chickpea(r, 46), '#B98A4A'),
  lentils: r => bowlOfGrains(r, '#7A6A3F', 21, 17),
  'red lentils': r => bowlOfGrains(r, '#F07F42', 20, 16),
  'split peas': r => bowlOfGrains(r, '#9CBF4A', 21, 18),
};

/**
 * Scatters pieces within 310 of the middle without a bowl. The gap is a distance between middles,
 * so long pieces may still cross.
 */
const loose = (r: Random, count: number, gap: number, piece: () => string) =>
  scatter(spread(r, count, 310, gap), piece);

/**
 * Several products share an emblem, so the colours have to tell them apart: coconut milk and
 * coconut cream differ only in the colour of the can. Where a product is drawn instead of an
 * emblem, as for sesame oil or lime juice, the bottle is made without a picture and the label is
 * laid on top. The bubbles of the sparkling water stay within 156 of the middle, inside the half
 * width of 190.
 */
export const cansAndSauces: Pictures = {
  'canned tomatoes': () => can('#D9402F', '1f345'),
  'tomato paste': () =>
    turned(
      -28,
      solid(
        'big',
        '<path d="M-170 -290H170L110 300H-110Z" fill="#D9301F" stroke="#D9301F" stroke-width="20" stroke-linejoin="round"/>',
      ) +
        solid(
          'small',
          '<rect x="-200" y="-400" width="400" height="110" rx="14" fill="#B9BFC6"/>',
        ) +
        solid('round', '<rect x="-80" y="300" width="160" height="110" rx="24" fill="#FFFFFF"/>') +
        emblem('1f345', 240, 0, -60),
    ),
  'tomato sauce': () => can('#B5301F', '1f35d'),
  'coconut milk': () => can('#3FA79A', '1f965'),
  'coconut cream': () => can('#7FC4BB', '1f965'),
  'pumpkin puree': () => can('#F08A24', '1f383'),
  'baked beans': () => can('#3FA0B5', '1fad8'),
  'refried beans': () => can('#B5713F', '1fad8'),
  'vegetable broth': () => carton('#6DB04A', '1f955'),
  'chicken broth': () => carton('#F2B93A', '1f414'),
  'beef broth': () => carton('#B5432F', '1f404'),
  'fish stock': () => carton('#5C9AC9', '1f41f'),
  // No picture is given, so there is no label in front of the capers. They lie within 190 of the
  // middle and are 34 in radius, so they reach 224 and stay inside the jar's half width of 255.
  capers: r =>
    jar('#6F8A3A', '#C9D0D6') +
    at(
      0,
      80,
      strewn(r, 26, 190, 66, () => food.olive(34, '#7F9A45')),
    ),
  'sun-dried tomatoes': r =>
    loose(r, 13, 150, () =>
      solid(
        'round',
        turned(
          r.between(0, 180),
          `<path d="${blob(r, 110, 74, 0.2)}" fill="#A8271C"/><path d="${blob(r, 74, 42, 0.25)}" fill="#D0452F"/>`,
        ),
      ),
    ),
  pickles: () => jar('#A9C45A', '#3E8B38', '1f952'),
  // Long strips at a gap of 40 cross each other many times. The bend of 0.4 lifts the middle of a
  // strip by half of that share, 30 of its 150.
  sauerkraut: r =>
    bowlOf(
      strewn(r, 90, 270, 40, () =>
        food.strip(150, 17, r.between(0, 180), r.pick(['#FBF3D3', '#F0E3B0']), 0.4),
      ),
      '#EBDDA6',
    ),
  // The last argument replaces the pale default bowl with a dark one. Reds are mixed with one pale
  // colour for the cabbage.
  kimchi: r =>
    bowlOf(
      strewn(r, 44, 270, 70, () =>
        food.lump(r, 'wet', 70, 46, 0.2, r.pick(['#D9432A', '#F3C9A0', '#E0582F', '#C9301F'])),
      ),
      '#C9402A',
      '#2F3338',
    ),
  'marinara sauce': () => jar('#C9301C', '#2F3338', '1f345'),
  pesto: () => jar('#5F9A35', '#C9A23A', '1f33f'),
  ketchup: () => squeezeBottle('#D62A1E', '#FFFFFF', '1f345'),
  mustard: () => squeezeBottle('#F6BE1E', '#D9402F', '1f32d'),
  'dijon mustard': () => jar('#D9A83A', '#2F3338'),
  mayonnaise: () => jar('#FFF9E3', '#3F7FC0', '1f95a'),
  'soy sauce': () => bottle('#3A1C14', '#D9301F', '1f363'),
  tamari: () => bottle('#4A2416', '#3E8B38', '1f363'),
  'fish sauce': () => bottle('#B5622A', '#D9301F', '1f41f'),
  'oyster sauce': () => bottle('#3A1F16', '#F2C230', '1f9aa'),
  'worcestershire sauce': () => bottle('#5A2A16', '#D97A2A', '1f969'),
  'teriyaki sauce': () => bottle('#4A2012', '#2F3338', '1f357'),
  'hot sauce': () => bottle('#D9301F', '#3E8B38', '1f336-fe0f'),
  'barbecue sauce': () => bottle('#6E2416', '#2F3338', '1f356'),
  salsa: () => jar('#C9341F', '#3E8B38', '1f336-fe0f'),
  // A single lump, 275 by 250, nearly fills the surface of 352 and leaves a narrow border of the
  // ground.
  miso: r => bowlOf(at(0, 0, food.lump(r, 'wet', 275, 250, 0.1, '#B9783A')), '#9A5F2A', '#2F3338'),
  tahini: () => jar('#E0BE8A', '#B5713F', '1fad8'),
  // The emblem lies straight on the red body, as `tub` has no paper label.
  gochujang: () => tub('#D0201C', '#A8140F', '1f336-fe0f'),
  'curry paste': () => jar('#C9341F', '#F2B93A', '1f35b'),
  // The swirl is one open line, 90 wide, that starts in the middle and winds outwards. It ends at
  // x -260, so with half of its width it reaches -305 and stays within the 320 that `bowlOf`
  // allows. The red dust comes after it and lies on top.
  hummus: r =>
    bowlOf(
      solid(
        'wet',
        '<path d="M0 0C60 -80 -120 -110 -130 20C-130 190 190 190 210 -10C210 -220 -170 -280 -260 -60" fill="none" stroke="#F3DCA6" stroke-width="90" stroke-linecap="round"/>',
      ) + food.dust(r, 200, 40, '#C2471B', 11),
      '#E6C98A',
      '#3F7F78',
    ),
  'olive oil': () => bottle('#A8B83A', '#3A4A1E', '1fad2'),
  'vegetable oil': () => bottle('#F6D04A', '#F2B01E', '1f33b'),
  'peanut oil': () => bottle('#F3CF7A', '#B5713F', '1f95c'),
  'sesame oil': r =>
    bottle('#B5701F', '#D9301F') +
    at(0, 170, '<circle r="130" fill="#FFFAEF"/>' + food.sesame(r, 100, 26, '#D9A04E')),
  'avocado oil': () => bottle('#8FB83A', '#3E5A1E', '1f951'),
  'coconut oil': () => jar('#FDFCF6', '#7A4A2E', '1f965'),
  vinegar: () => bottle('#E9EFEA', '#D9402F', '1f34e'),
  'red wine vinegar': () => bottle('#B5304A', '#2F3338', '1f347'),
  'balsamic vinegar': () => bottle('#2F1A1E', '#C9A23A', '1f347'),
  'maple syrup': () => bottle('#A8521A', '#D9301F', '1f341'),
  'corn syrup': () => bottle('#F9E3A0', '#3F7FC0', '1f33d'),
  // Without a picture, only the dark content and the lid describe it.
  molasses: () => jar('#2F1812', '#C9A23A'),
  jam: () => jar('#C91F33', '#F3E6E0', '1f353'),
  'peanut butter': () => jar('#C98A45', '#D9301F', '1f95c'),
  'almond butter': () => jar('#B9804A', '#5C8FD0', '1f330'),
  'chocolate hazelnut spread': () => jar('#4A2413', '#FFFFFF', '1f36b'),
  // Has no label, so the bottle shows nothing but the colour of its content. The sparkling one
  // differs by colour, cap and bubbles.
  water: () => bottle('#BFE3F3', '#3F8FD0'),
  'sparkling water': r =>
    bottle('#BFE6DC', '#3FA07A') +
    at(
      0,
      140,
      strewn(r, 16, 140, 44, () => '<circle r="16" fill="#fff" opacity="0.8"/>'),
    ),
  'orange juice': () => carton('#F58A1F', '1f34a'),
  'apple juice': () => carton('#8CC63F', '1f34e'),
  'lemon juice': () => bottle('#F9E04A', '#3E8B38', '1f34b'),
  'lime juice': r =>
    bottle('#B9D84A', '#3E8B38') +
    at(0, 176, food.citrusSlice(140, ...food.LIME, r.between(0, 90))),
  'cranberry juice': () => carton('#C2183A', '1f352'),
  'ginger beer': () => bottle('#C98A3F', '#2F3338', '1fada'),
  'ginger ale': () => bottle('#3E8B5A', '#F2C230', '1fada'),
  'orange liqueur': () => bottle('#E07F1F', '#2F1A12', '1f34a'),
  tequila: () => bottle('#E9DFA8', '#8A5A34', '1f335'),
  // The code points joined by hyphens name one drawing, not four.
  rum: () => bottle('#8A4A1E', '#2F1A12', '1f3f4-200d-2620-fe0f'),
  whiskey: () => bottle('#C97A2A', '#2F1A12', '1f943'),
  vodka: () => bottle('#E3EEF3', '#B9402F', '1f954'),
  brandy: () => bottle('#A8521A', '#C9A23A', '1f347'),
};

/**
 * Makes length and width required, since the defaults of `bowlOfGrains` would be too large for
 * small seeds such as poppy. Both tables below use it.
 */
const seeds = (r: Random, color: string, length: number, width: number) =>
  bowlOfGrains(r, color, length, width);

/**
 * The flours share one kind of bag and differ in colour and emblem. In the vanilla flower each
 * petal is centred 66 from the middle and is 66 long to each side, so the petals meet at 0 and end
 * at 132, inside the label of 140. The small disc on top hides the place where they meet.
 */
export const baking: Pictures = {
  flour: () => bag('#F3E6CC', '1f33e'),
  'bread flour': () => bag('#D9B98A', '1f35e'),
  'almond flour': () => bag('#E8CFA6', '1f330'),
  'coconut flour': () => bag('#D8E8E2', '1f965'),
  'rice flour': () => bag('#E6EEF6', '1f35a'),
  // The bluish ground is what makes the white cubes visible. At a gap of 104 the cubes of 54 stay
  // apart enough for it to show between them.
  sugar: r => bowlOfPieces(r, 30, 104, () => food.cube(54, '#FFFFFF', r.between(0, 90)), '#DCE6EE'),
  'brown sugar': r => bowlOfPowder(r, '#B5763A'),
  'powdered sugar': r => bowlOfPowder(r, '#FFFFFF'),
  'baking powder': () => can('#D9301F', '1f9c1'),
  'baking soda': () =>
    solid('big', '<rect x="-270" y="-390" width="540" height="790" rx="24" fill="#F08A24"/>') +
    '<circle r="200" cy="20" fill="#FFFAEF"/>' +
    emblem('1f9fc', 10, 0, 20) +
    emblem('1f36a', 290, 0, 20),
  // The stroke has the colour of the fill: it rounds the corners and adds 10 on each side. The
  // dashed seams run 60 inside the upper and lower edge, so they move with the height of the
  // packet.
  yeast: () =>
    turned(
      -10,
      solid(
        'big',
        '<path d="M-270 -330H270V350H-270Z" fill="#F2C230" stroke="#F2C230" stroke-width="20" stroke-linejoin="round"/>',
      ) +
        '<path d="M-270 -270H270M-270 290H270" stroke="#D09A1A" stroke-width="14" stroke-dasharray="24 16"/>' +
        emblem('1f35e', 350),
    ),
  'vanilla extract': r =>
    bottle('#4A2416', '#F3E6CC') +
    at(
      0,
      176,
      '<circle r="140" fill="#FFFAEF"/>' +
        ring(5, 66)
          .map(({ x, y, degrees }) =>
            at(
              x,
              y,
              turned(
                degrees,
                `<ellipse rx="66" ry="38" fill="${shade('#FBEBA6', r.between(0, 0.2))}" stroke="#E0C24A" stroke-width="6"/>`,
              ),
            ),
          )
          .join('') +
        '<circle r="24" fill="#E0A02A"/>',
    ),
  'chocolate chips': r =>
    bowlOfPieces(
      r,
      64,
      72,
      () =>
        solid('wet', '<path d="M-42 30Q-20 -8 0 -46Q20 -8 42 30Q0 54 -42 30Z" fill="#4A2413"/>'),
      '#7A4A2E',
    ),
  'cocoa powder': r => bowlOfPowder(r, '#6B3A22'),
  // Disc and emblem share the middle at 0 20 and have to be moved together.
  cornstarch: () =>
    solid('big', '<rect x="-270" y="-390" width="540" height="790" rx="24" fill="#F9D03A"/>') +
    '<circle r="205" cy="20" fill="#FFFAEF"/>' +
    emblem('1f33d', 310, 0, 20),
  'shredded coconut': r =>
    bowlOf(
      strewn(r, 100, 280, 42, () => food.shaving(r, 46, '#FFFFFF')),
      '#E9E2D3',
      '#8A5A34',
    ),
  'chia seeds': r => seeds(r, '#57504A', 15, 11),
  'flax seeds': r => seeds(r, '#A8622F', 23, 12),
  'sesame seeds': r => seeds(r, '#F9E6BE', 22, 13),
  'poppy seeds': r => seeds(r, '#3F4657', 11, 10),
  'sunflower seeds': r =>
    bowlOfPieces(r, 74, 68, () => food.nut(r.between(0, 360), 52, '#C9C0AE', 0.5)),
  // The sheets are 90 apart and turned by -9, 0 and 9 degrees. Each is partly transparent, so the
  // ones below shine through. The crossed lines run from corner to corner of a sheet and need its
  // size of 340 by 700.
  gelatin: () =>
    [-90, 0, 90]
      .map((x, place) =>
        at(
          x,
          0,
          turned(
            place * 9 - 9,
            solid(
              'small',
              '<rect x="-170" y="-350" width="340" height="700" rx="10" fill="#F9EDBE" opacity="0.82"/>',
            ) +
              '<path d="M-170 -350L170 350M170 -350L-170 350" stroke="#D9C27A" stroke-width="6" opacity="0.7"/>',
          ),
        ),
      )
      .join(''),
};

/**
 * Like `loose`, but within 330. Count and gap belong together: larger pieces need a wider gap and
 * therefore a smaller count, such as 7 hazelnuts at 220 against 42 threads of saffron at 70.
 */
const whole = (r: Random, count: number, gap: number, piece: () => string) =>
  scatter(spread(r, count, 330, gap), piece);

/**
 * Powders of similar colour are told apart by the label of a jar or by a whole spice laid over the
 * lower right of the bowl. That extra drawing follows the bowl in the string, otherwise the bowl
 * would cover it.
 */
export const spices: Pictures = {
  // The bowl is made just like that of powdered sugar, so the emblem is the only thing that
  // identifies it. At 380 wide it covers 0 to 380 across and -10 to 370 down.
  salt: r => bowlOfPowder(r, '#FFFFFF') + at(190, 180, emblem('1f9c2', 380)),
  'black pepper': r =>
    bowlOfPieces(r, 110, 56, () =>
      solid(
        'small',
        `<path d="${blob(r, 31, 29, 0.14)}" fill="${r.pick(['#2B2422', '#3F332E', '#1F1A18'])}"/>`,
      ),
    ),
  'white pepper': r =>
    bowlOfPieces(r, 110, 56, () =>
      solid('small', `<path d="${blob(r, 31, 29, 0.1)}" fill="#E6D6B4"/>`),
    ),
  // The three sticks are identical and 130 apart; each later one lies over the one above it.
  cinnamon: () => [-130, 0, 130].map(y => at(0, y, food.cinnamonStick(-26, 270), 2.7)).join(''),
  // Fennel and caraway have the same length of 40 and almost the same width, so only the colour
  // separates the three.
  cumin: r => seeds(r, '#A87A3F', 40, 11),
  'ground coriander': () =>
    spiceJar('#C9A46A') + at(0, 110, '<circle r="130" fill="#FFFAEF"/>' + food.parsley(-90, 100)),
  seasoning: () => spiceJar('#B5713F'),
  turmeric: r => bowlOfPowder(r, '#F2A01E'),
  'curry powder': () => spiceJar('#D99A1E', '1f35b'),
  'garam masala': r => bowlOfPowder(r, '#8A5230') + at(180, 170, food.starAnise(150)),
  // The jar draws its label with the green pepper, and the red one then covers that pepper
  // exactly. The picture is still needed, as the jar adds its paper only with one. 262 and 116
  // repeat the size and height used inside `spiceJar`; if they differ, green edges show.
  paprika: () => spiceJar('#C2331B', '1fad1') + pepper('red', 262, 116),
  'chili powder': () => spiceJar('#8E2416', '1f336-fe0f'),
  'cayenne pepper': r => bowlOfPowder(r, '#D9401C') + at(170, 160, emblem('1f336-fe0f', 420)),
  'red pepper flakes': r =>
    bowlOfPieces(r, 150, 42, () =>
      food.lump(
        r,
        'thin',
        r.between(18, 32),
        r.between(12, 20),
        0.25,
        r.pick(['#C9261A', '#E0492A', '#F3C95A', '#A81F14']),
      ),
    ),
  'garlic powder': () => spiceJar('#F3E6BE', '1f9c4'),
  'onion powder': () => spiceJar('#F3E0B0', '1f9c5'),
  'ground ginger': () => spiceJar('#D9B06A', '1fada'),
  // A pod looks the same after half a turn, so 180 degrees cover all positions. Its drawn height
  // is half that of the control points: 110 at a length of 260.
  cardamom: r =>
    whole(r, 11, 170, () =>
      solid(
        'round',
        turned(
          r.between(0, 180),
          '<path d="M-130 0Q0 -110 130 0Q0 110 -130 0Z" fill="#A9BF6A"/><path d="M-110 0H110M-90 -24Q0 -66 90 -24M-90 24Q0 66 90 24" stroke="#7A9040" stroke-width="7" fill="none"/>',
        ),
      ),
    ),
  // Stem and head differ, so a clove may point anywhere in the full circle. The round bud comes
  // last and covers the roots of its prongs.
  cloves: r =>
    whole(r, 11, 160, () =>
      turned(
        r.between(0, 360),
        solid(
          'small',
          '<path d="M-120 0H70" stroke="#5A2E1A" stroke-width="36" stroke-linecap="round"/><path d="M60 -46L110 -70M60 46L110 70M80 0H130" stroke="#5A2E1A" stroke-width="26" stroke-linecap="round"/><circle cx="92" r="36" fill="#8A5230"/>',
        ),
      ),
    ),
  // Only the radius varies, as a turn would not show on a disc. Two berries of the average 70 just
  // touch at the gap of 140.
  allspice: r =>
    whole(r, 15, 140, () => solid('round', `<circle r="${r.between(62, 78)}" fill="#6E4028"/>`)),
  // A whole nut lies behind and a cut one in front. The pale face is about 25 smaller than its
  // shell and has its own uneven outline, so the rim varies in width. The veins repeat the shell's
  // colour.
  nutmeg: r =>
    at(-120, -70, solid('big', `<path d="${blob(r, 250, 215, 0.04)}" fill="#9A6A42"/>`)) +
    at(
      160,
      150,
      solid(
        'round',
        `<path d="${blob(r, 210, 190, 0.04)}" fill="#8A5A34"/><path d="${blob(r, 185, 165, 0.04)}" fill="#E0BE92"/>`,
      ) +
        '<path d="M-120 -40q70 60 10 110M-20 -120q40 110 -10 220M90 -90q-20 80 40 130" stroke="#8A5A34" stroke-width="14" fill="none"/>',
    ),
  'star anise': () => food.starAnise(400),
  // A width of 13 is the largest that `strip` still draws as `thin`. The sign of the bend decides
  // to which side a thread curves; at 0.4 its middle is moved by 46.
  saffron: r =>
    whole(r, 42, 70, () =>
      food.strip(
        230,
        13,
        r.between(0, 180),
        r.pick(['#C2271A', '#D9481F', '#A81F14']),
        r.between(-0.4, 0.4),
      ),
    ),
  'mustard seeds': r => seeds(r, '#E0A83A', 15, 15),
  'fennel seeds': r => seeds(r, '#A9B56A', 40, 12),
  'caraway seeds': r => seeds(r, '#6B4A2E', 40, 10),
};

/**
 * Built once when the module loads and then reused, as nothing in it is random. The tilt of -18
 * degrees stands both in the ellipse and around the seam and must be the same in both. The seam
 * also takes its ends from the ellipse's height of 262.
 */
const walnut =
  solid('big', '<ellipse rx="235" ry="262" fill="#C08E54" transform="rotate(-18)"/>') +
  turned(
    -18,
    solid('small', '<path d="M-13 -262Q26 0 -13 262H13Q52 0 13 -262Z" fill="#D9AC72"/>') +
      '<path d="M-70 -205Q-130 -130 -80 -60T-110 90T-60 200M-165 -110Q-190 -20 -150 50M-160 110Q-140 150 -120 170M90 -200Q70 -120 130 -70T110 80T90 190M185 -80Q170 0 195 60" fill="none" stroke="#8F6030" stroke-width="13" stroke-linecap="round" opacity="0.75"/>',
  );

/** The kernel lies in its shell like a brain. */
const halfWalnut = (r: Random) =>
  solid('big', '<ellipse rx="275" ry="240" fill="#B5824A"/>') +
  '<ellipse rx="236" ry="200" fill="#6F4522"/>' +
  scatter(
    points(
      '-60 -125, 60 -125, -140 -75, 140 -75, -70 -45, 70 -45, -160 15, 160 15, -75 40, 75 40, -130 95, 130 95, -52 125, 52 125',
    ),
    () => food.lump(r, 'round', 62, 50, 0.16, r.pick(['#E3B679', '#DBAA69', '#EAC28A'])),
  ) +
  solid('small', '<rect x="-9" y="-172" width="18" height="344" rx="9" fill="#9A6A38"/>');

/**
 * Whole pieces are scattered without a bowl, mostly at any angle. Potato chips and crackers have
 * fixed places instead, so their overlap stays under control and the last one in the list is in
 * front.
 */
export const nuts: Pictures = {
  almonds: r => whole(r, 9, 200, () => food.nut(r.between(0, 360), 165)),
  // The half nut comes last and lies in front of the whole one. Only the half changes from one
  // `Random` to the next.
  walnuts: r => at(-130, -130, walnut) + at(130, 140, halfWalnut(r)),
  pecans: r => whole(r, 8, 210, () => food.nutHalf(r.between(0, 360), 165, '#9A5628')),
  // Reuses the bean with its dent, at 150 instead of 20. That makes it 300 wide, so neighbours at
  // a gap of 210 can overlap.
  cashews: r => whole(r, 8, 210, () => food.bean(r.between(0, 360), '#F0CF94', 150)),
  // The kernel runs from -120 to 132 and so sits a little to one side of the shell. It is much
  // flatter than the shell, which leaves a wide pale border above and below.
  pistachios: r =>
    whole(r, 9, 190, () =>
      turned(
        r.between(0, 360),
        solid('round', '<ellipse rx="140" ry="92" fill="#EBD3A6"/>') +
          '<path d="M-120 0Q0 -66 132 0Q0 66 -120 0Z" fill="#8DAA4A"/>',
      ),
    ),
  // Nuts are not turned: each stands with its tip up. The pale base is added outside `solid` and
  // lies flat on the lower part.
  hazelnuts: r =>
    whole(
      r,
      7,
      220,
      () =>
        solid(
          'big',
          '<path d="M0 -160C110 -120 160 -30 140 60C120 140 -120 140 -140 60C-160 -30 -110 -120 0 -160Z" fill="#B56F35"/>',
        ) + '<path d="M-128 66Q0 130 128 66Q100 128 0 130T-128 66Z" fill="#E6C69A"/>',
    ),
  'pine nuts': r =>
    whole(r, 26, 120, () =>
      solid(
        'small',
        turned(
          r.between(0, 360),
          '<path d="M-76 0C-50 -42 40 -36 80 0C40 36 -50 42 -76 0Z" fill="#FBE9C3"/>',
        ),
      ),
    ),
  'pumpkin seeds': r => whole(r, 18, 140, () => food.nut(r.between(0, 360), 105, '#7D9A4A', 0.6)),
  // The wrinkles are part of the turned drawing, so they follow the fruit. They end at 50 from the
  // middle, inside an outline of about 86 by 60.
  raisins: r =>
    whole(r, 17, 145, () =>
      solid(
        'wet',
        turned(
          r.between(0, 180),
          `<path d="${blob(r, 86, 60, 0.16)}" fill="#4A2436"/><path d="M-50 -10q50 24 100 0M-36 20q36 10 70 0" stroke="#2A1220" stroke-width="8" fill="none"/>`,
        ),
      ),
    ),
  'dried cranberries': r =>
    whole(r, 17, 145, () => food.lump(r, 'wet', 84, 62, 0.2, r.pick(['#A8142F', '#C2203C']))),
  'potato chips': r =>
    scatter(points('-170 -190, 150 -210, 10 -40, -210 110, 200 90, 0 230'), () =>
      food.potatoChip(r, 185, r.between(-50, 50)),
    ),
  'tortilla chips': r => whole(r, 9, 210, () => food.chip(r, 160, r.between(0, 360))),
  // Eight holes on a ring of 110 and one in the middle. They reach 124 at most and so stay clear
  // of the edge at 180. The holes turn with the cracker, which tilts by no more than 20 degrees.
  crackers: r =>
    scatter(points('-150 -130, 150 -90, -20 150'), () =>
      turned(
        r.between(-20, 20),
        solid(
          'round',
          '<rect x="-200" y="-180" width="400" height="360" rx="36" fill="#E5AC55"/>',
        ) +
          ring(8, 110)
            .map(({ x, y }) => at(x, y, '<circle r="14" fill="#A9702F"/>'))
            .join('') +
          '<circle r="14" fill="#A9702F"/>',
      ),
    ),
};
