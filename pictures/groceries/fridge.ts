/*
 * Builds SVG markup strings for dairy, meat and fish, keyed by grocery name in three exported
 * tables. Each entry is a function that returns the finished markup, and those with irregular
 * shapes take a Random and hand it down to the helpers they call. Local helpers such as the wedge,
 * block and steak draw a shape that several foods share, so entries mostly choose colors and add
 * details, or call ready drawings from the food, bowl and container modules. Pieces are joined
 * with plain string concatenation, and SVG paints in document order, so later pieces cover earlier
 * ones. Coordinates are centered on 0 0 and mostly stay within about 400 units of it.
 */
import {
  at,
  blob,
  type Pictures,
  points,
  type Random,
  scatter,
  shade,
  solid,
  spread,
  strewn,
  turned,
} from '../canvas.ts';
import * as food from '../food.ts';
import { bowlOf } from './bowls.ts';
import { bottle, can, carton, emblem, jar, tub } from './containers.ts';

/** A wedge of cheese with its rind. */
const wedge = (color: string, rind: string, inside = '') =>
  solid(
    'big',
    `<path d="M-380 120L250 -250Q380 -120 385 60L385 290L-380 330Z" fill="${rind}" stroke="${rind}" stroke-width="16" stroke-linejoin="round"/>`,
  ) +
  solid('small', `<path d="M-380 120L340 60V280L-380 325Z" fill="${color}"/>`) +
  `<path d="M-380 120L240 -236Q330 -110 340 60Z" fill="${shade(color, 0.35)}"/>${inside}`;

/**
 * The full outline is painted first, then the front and top faces over it, so what stays uncovered
 * on the right reads as the side. The front runs from x -370 to 190 and y -60 to 300. Whatever is
 * passed as more is painted last, in these same coordinates and without clipping, so callers must
 * keep surface details inside those ranges.
 */
const block = (color: string, more = '') =>
  solid(
    'big',
    `<path d="M-370 -60L-180 -240H370V130L190 300H-370Z" fill="${shade(color, -0.14)}" stroke="${shade(color, -0.14)}" stroke-width="18" stroke-linejoin="round"/>`,
  ) +
  `<path d="M-370 -60H190V300H-370Z" fill="${color}"/><path d="M-370 -60L-180 -240H370L190 -60Z" fill="${shade(color, 0.45)}"/>${more}`;

/**
 * Sizes depend on the order of the places, not on chance: the remainder by 3 gives radii 44 by 34,
 * then 35 by 27, then 26 by 20, and the fourth place starts again at 44 by 34. Reordering the list
 * therefore resizes the holes. The coordinates go straight into each ellipse, so they are
 * positions in the caller's own drawing.
 */
const holes = (places: string, color: string) =>
  points(places)
    .map(
      ([x, y], place) =>
        `<ellipse cx="${x}" cy="${y}" rx="${44 - (place % 3) * 9}" ry="${34 - (place % 3) * 7}" fill="${color}"/>`,
    )
    .join('');

/**
 * Lumps and bowl contents get the same color. The count stays at 90 while the lumps and the
 * distance given to strewn grow with size: ricotta at 44 gives lumps of 44 by 35.2 and passes
 * 52.8, cottage cheese at 30 gives 30 by 24 and passes 36.
 */
const curds = (r: Random, color: string, size: number) =>
  bowlOf(
    strewn(r, 90, 300, size * 1.2, () => food.lump(r, 'small', size, size * 0.8, 0.16, color)),
    color,
    '#5C8FA8',
  );

/**
 * The swirl is a single open path with no fill, and its 130 wide round stroke makes the mass.
 * Points reach x 250, so half the stroke carries the edge to about 315. Changing the stroke width
 * changes how far the contents reach in the bowl.
 */
const smooth = (color: string, bowl = '#5C8FA8') =>
  bowlOf(
    at(
      0,
      0,
      solid(
        'wet',
        `<path d="M-250 60C-260 -180 140 -300 250 -80C320 110 60 290 -60 200C-150 120 0 -30 90 20" fill="none" stroke="${color}" stroke-width="130" stroke-linecap="round"/>`,
      ),
    ),
    color,
    bowl,
  );

/**
 * Values are functions, so markup is built only when a picture is asked for. Entries that ignore
 * the Random make no random choices here.
 */
export const dairy: Pictures = {
  // Milk, reduced fat milk and buttermilk pass the same code to carton, so color alone tells these
  // three apart.
  milk: () => carton('#E2504A', '1f404'),
  'reduced fat milk': () => carton('#3F86D0', '1f404'),
  'oat milk': () => carton('#D9B36A', '1f33e'),
  'almond milk': () => carton('#8FB3D9', '1f330'),
  'soy milk': () => carton('#7FB87A', '1fadb'),
  'rice milk': () => carton('#E8E4DA', '1f35a'),
  'chocolate milk': () => carton('#7A4A2E', '1f36b'),
  buttermilk: () => carton('#F2C84B', '1f404'),
  kefir: () => bottle('#FFFDF6', '#5FA3C9', '1f404'),
  // The handle comes first so that the jug body hides both of its ends. The dark opening follows,
  // and the cream surface is slightly smaller than it, which leaves a dark ring as the inner wall.
  // Any other order would bury the cream or show the handle's ends.
  cream: () =>
    solid(
      'round',
      '<path d="M215 -110C420 -140 430 210 200 210" fill="none" stroke="#5C93CC" stroke-width="56"/>',
    ) +
    solid(
      'big',
      '<path d="M-250 -250H230L210 -90C330 60 300 390 0 390S-330 60 -230 -90L-370 -290Z" fill="#6FA6DC" stroke="#6FA6DC" stroke-width="16" stroke-linejoin="round"/>',
    ) +
    '<path d="M-352 -286Q-100 -346 234 -262Q204 -170 -30 -170T-352 -286Z" fill="#3F74AB"/>' +
    solid(
      'small',
      '<path d="M-300 -262Q-90 -306 206 -246Q170 -184 -30 -184T-300 -262Z" fill="#FFF3D6"/>',
    ),
  'half-and-half': () => carton('#B9A3D9', '1f95b'),
  'whipped cream': r =>
    [
      [0, 150, 330],
      [0, 0, 260],
      [0, -140, 180],
      [10, -260, 100],
    ]
      .map(([x, y, size]) =>
        at(
          x,
          y,
          solid('big', `<path d="${blob(r, size, size * 0.45, 0.08, 12)}" fill="#FFFDF6"/>`),
        ),
      )
      .join(''),
  'condensed milk': () => can('#5C8FD0', '1f95b'),
  'evaporated milk': () => can('#D9604B', '1f95b'),
  'milk powder': () => can('#F2C84B', '1f95b'),
  'sour cream': () => smooth('#FFFDF8', '#D9604B'),
  yogurt: () => tub('#F4F8FC', '#5C8FD0', '1f404'),
  'strawberry yogurt': () => tub('#FFF3F3', '#E8607A', '1f353'),
  // The big ball is painted before the three small ones, so they sit in front of it, and the leaf
  // lies over them. Calling blob inside the callback gives each small ball its own outline.
  mozzarella: r =>
    at(-90, -90, solid('big', `<path d="${blob(r, 270, 260, 0.04)}" fill="#FFFDF4"/>`)) +
    scatter(points('60 190, 170 150, 270 100'), () =>
      solid('round', `<path d="${blob(r, 150, 140, 0.04)}" fill="#FFF9E8"/>`),
    ) +
    at(-150, 250, food.leaf(-30, 260, '#3E9636', 0.66)),
  // With no third argument the wedge stays plain. Details passed there are painted last and are
  // not clipped, so they must keep to the cut face, which at x 0 runs from about y 88 to 301.
  cheddar: () => wedge('#FBA92A', '#E0821A'),
  // The three places take the three hole sizes in turn: -200 220 gets a radius of 44, 60 190 gets
  // 35 and 220 150 gets 26.
  cheese: () => wedge('#FBC83F', '#E8A21E', holes('-200 220, 60 190, 220 150', '#E09A1E')),
  // The spread points are squashed and moved down onto the cut face. A point at 0 300 lands at 0
  // 265 and one at 0 -300 lands at 0 115, both between the face's edges. Without the mapping the
  // specks would also cover the top and the space around the wedge.
  parmesan: r =>
    wedge(
      '#F3DC96',
      '#B9812F',
      scatter(
        spread(r, 40, 300, 44).map(([x, y]) => [x * 0.9, 190 + y * 0.25]),
        () => `<ellipse rx="12" ry="7" fill="#FFF6D6"/>`,
      ),
    ),
  pecorino: () => wedge('#F9EFCB', '#3A332E'),
  // The crumbs share the block's color and lie along or beyond its lower and right edges, so they
  // look broken off. The holes all have their centers on the front face.
  feta: r =>
    block(
      '#FFFEF8',
      scatter(points('-330 340, -240 370, 230 340, 320 290'), () =>
        food.lump(r, 'small', 40, 30, 0.25, '#FFFEF8'),
      ) + holes('-260 40, -90 170, 60 60, 100 220, -180 240', '#E9E6D6'),
    ),
  ricotta: r => curds(r, '#FFFDF6', 44),
  'cottage cheese': r => curds(r, '#FFFBEF', 30),
  'cream cheese': () =>
    block(
      '#FFFBEC',
      solid('small', '<path d="M-370 60H190V300H-370Z" fill="#7FB3E0"/>') +
        emblem('1f404', 210, -90, 180),
    ),
  'goat cheese': r =>
    turned(
      -20,
      solid('big', '<rect x="-390" y="-140" width="700" height="290" rx="140" fill="#FFFDF6"/>') +
        at(290, 5, solid('round', `<path d="${blob(r, 110, 145, 0.03)}" fill="#FFFFFF"/>`)) +
        food.dust(r, 230, 90, '#5E7A35', 9),
    ),
  // The first place listed gets the larger hole, so 60 190 has a radius of 44 and -120 240 has 35.
  gruyere: () => wedge('#F6D987', '#8A5230', holes('60 190, -120 240', '#D9AE55')),
  'swiss cheese': () =>
    wedge(
      '#FBDD7A',
      '#E8B94A',
      holes('-210 210, -40 170, 120 240, 240 130, -90 290, 140 -60, 30 10', '#D9A23A'),
    ),
  'blue cheese': r =>
    wedge(
      '#F8F3DC',
      '#C9BFA0',
      scatter(
        spread(r, 32, 300, 60).map(([x, y]) => [x * 0.9, 200 + y * 0.3]),
        () => `<path d="${blob(r, 24, 13, 0.4, 6)}" fill="#4F7F8C"/>`,
      ),
    ),
  // The rind shows as the strip to the right of x 340, where the cut face stops and the outline
  // runs on to 385.
  brie: () => wedge('#FBEFC0', '#FFFFFF'),
  // The grill marks keep to the front face, and their opacity lets the cheese color show through.
  halloumi: () =>
    block(
      '#FBF3DC',
      '<path d="M-300 -20L-200 290M-150 -40L-50 290M0 -40L100 290" stroke="#A9702F" stroke-width="30" opacity="0.75" stroke-linecap="round"/>',
    ),
  mascarpone: () => smooth('#FFF6DE', '#B9793D'),
  'monterey jack': () => block('#FBF0C9'),
  // The cords are separate lines fitted by hand to the outline's width at each height, for example
  // 200 either side at y -110 and 262 at y 80. Reshaping the cheese means adjusting them too. The
  // short upright line rises above the top as the hanging loop.
  provolone: () =>
    solid(
      'big',
      '<path d="M-50 -330Q0 -380 50 -330C230 -250 300 60 220 260Q150 400 0 400T-220 260C-300 60 -230 -250 -50 -330Z" fill="#F0C976"/>',
    ) +
    '<path d="M-200 -110H200M-262 80H262M-225 260H225M0 -330V-400" stroke="#B58A4A" stroke-width="16"/>',
  gouda: () => wedge('#FBC75A', '#D9402F'),
  'american cheese': () =>
    [40, 0, -40]
      .map(y =>
        at(
          0,
          y * 2,
          solid(
            'small',
            `<path d="M0 -250L370 0L0 250L-370 0Z" fill="${y === 0 ? '#FBB020' : '#FFC23A'}" stroke="#FFC23A" stroke-width="18" stroke-linejoin="round"/>`,
          ),
        ),
      )
      .join(''),
  'egg yolks': () =>
    solid(
      'big',
      '<path d="M-330 -40C-330 260 -170 390 0 390S330 260 330 -40L250 20L170 -60L80 20L0 -60L-90 20L-170 -60L-250 20Z" fill="#F3DCC0"/>',
    ) + at(0, -70, solid('wet', '<circle r="210" fill="#FFA51C"/>')),
  'egg whites': r =>
    bowlOf(
      solid('wet', `<path d="${blob(r, 300, 280, 0.1)}" fill="#FFFFFF" opacity="0.75"/>`) +
        food.drops(r, 250, 16, '#FFFFFF', 22),
      '#DCE9EC',
      '#E0A23F',
    ),
  margarine: () => tub('#FBD75A', '#3E8B38', '1f9c8'),
  ghee: () => jar('#F2B93A', '#C9962F', '1f404'),
  // The cuts cross at -90 120, the exact middle of the front face of block, so they divide it into
  // four equal parts.
  tofu: () =>
    block(
      '#FFFAE8',
      '<path d="M-90 -60V300M-370 120H190M0 -240L-180 -60" stroke="#E0D3AE" stroke-width="12"/>',
    ),
  // The mapping centers the beans on the middle of the front face, -90 120. A point at x 330 lands
  // at 147.6, and one at y 330 at 271.8. Adding the bean radii of 25 and 18 gives 172.6 and 289.8,
  // still inside the face's limits of 190 and 300.
  tempeh: r =>
    block(
      '#E6CDA0',
      scatter(
        spread(r, 44, 330, 56).map(([x, y]) => [x * 0.72 - 90, y * 0.46 + 120]),
        () => '<ellipse rx="25" ry="18" fill="#C9A46A"/>',
      ),
    ),
};

/** Ground meat as it leaves the grinder; the animal tells which. */
const ground = (r: Random, color: string, animal: string) =>
  solid('big', '<rect x="-405" y="-300" width="810" height="640" rx="70" fill="#F3F4F6"/>') +
  `<g filter="url(#round)"><rect x="-350" y="-250" width="700" height="540" rx="60" fill="${shade(color, -0.25)}"/></g>` +
  scatter(
    Array.from({ length: 72 }, (_, place) => [
      ((place % 9) - 4) * 74,
      (Math.floor(place / 9) - 3.5) * 62 + 20,
    ]),
    () =>
      food.strip(
        r.between(100, 130),
        34,
        r.between(-40, 40),
        shade(color, r.between(-0.08, 0.16)),
        r.between(-0.4, 0.4),
      ),
  ) +
  at(205, 175, solid('round', '<circle r="190" fill="#FFFAEF"/>') + emblem(animal, 270));

/**
 * Chicken thighs reuse this shape twice, so a change to the outline alters both pictures.
 */
const breast = (color: string) =>
  solid(
    'big',
    `<path d="M-330 -150C-230 -370 130 -390 300 -200C430 -40 330 250 120 350C-60 420 -130 230 -220 130C-300 40 -380 -30 -330 -150Z" fill="${color}"/>`,
  ) +
  `<path d="M-240 -130Q0 -250 200 -90M-160 20Q50 -70 210 60M-60 170Q60 130 170 200" fill="none" stroke="${shade(color, 0.5)}" stroke-width="16" stroke-linecap="round" opacity="0.7"/>`;

/**
 * Each vein starts at an absolute point and continues with a relative curve, so changing one M
 * pair moves that vein without bending it. The path must be stroked with no fill, as steak does,
 * or the open curves would fill in.
 */
const marbling =
  'M-210 -90q80 40 60 120M-60 -190q50 90 150 70M90 40q60 40 20 130M-120 120q90 -10 130 60M170 -120q-10 70 50 100';

/**
 * The fat shape is painted first and the smaller meat shape over it, so the rim is whatever the
 * meat leaves uncovered, about 50 units at the left. The same fat color draws the marbling.
 */
const steak = (color: string, fat: string) =>
  solid(
    'big',
    `<path d="M-350 -60C-370 -290 -60 -370 140 -320C370 -260 420 0 320 190C230 360 30 310 -60 250C-150 190 -330 160 -350 -60Z" fill="${fat}"/>`,
  ) +
  `<path d="M-300 -60C-310 -240 -50 -310 130 -265C310 -210 360 0 275 165C200 300 50 255 -40 200C-130 140 -290 120 -300 -60Z" fill="${color}"/><path d="${marbling}" fill="none" stroke="${fat}" stroke-width="18" stroke-linecap="round"/>`;

/**
 * This is a finished string, not a function, and it is built while the module loads. It must stay
 * below steak and marbling, because reading either const before its declaration has run throws an
 * error.
 */
const chop =
  steak('#F09A92', '#FBEBDD') +
  solid(
    'small',
    '<path d="M-330 -20Q-120 60 -60 240" fill="none" stroke="#FFF7E8" stroke-width="56" stroke-linecap="round"/>',
  );

/**
 * The four strings are tilted together with the meat because they are inside the same turned call.
 * Each one's control point is 50 units to the right, which bends its middle by 25.
 */
const roast = (color: string) =>
  turned(
    -14,
    solid(
      'big',
      `<path d="M-380 0C-390 -210 -200 -260 0 -260S390 -210 380 0S200 260 0 260S-390 210 -380 0Z" fill="${color}"/>`,
    ) +
      `<path d="M-280 -90Q0 -150 290 -80M-290 80Q0 30 280 90" stroke="${shade(color, 0.55)}" stroke-width="20" fill="none" opacity="0.7"/>` +
      [-210, -70, 70, 210]
        .map(x =>
          solid(
            'thin',
            `<path d="M${x} -250Q${x + 50} 0 ${x} 250" fill="none" stroke="#FFF6E0" stroke-width="17"/>`,
          ),
        )
        .join(''),
  );

/**
 * Subtracting half of count minus one centers the stack: three links sit at y -210, 0 and 210, two
 * at -105 and 105. The round caps of the 150 wide stroke end near x 395, which is why the little
 * end ties start at 390.
 */
const links = (color: string, count = 3) =>
  Array.from({ length: count }, (_, place) =>
    at(
      0,
      (place - (count - 1) / 2) * 210,
      turned(
        -12,
        solid(
          'big',
          `<path d="M-320 40Q0 -130 320 40" fill="none" stroke="${color}" stroke-width="150" stroke-linecap="round"/>`,
        ) +
          solid(
            'small',
            `<path d="M-390 84l-22 20M390 84l22 20" stroke="${shade(color, -0.2)}" stroke-width="22" stroke-linecap="round"/>`,
          ),
      ),
    ),
  ).join('');

/**
 * The default rim is worked out from color at each call, so color must stay before it in the
 * parameter list. Radii of 235 and 216 leave a 19 unit rim. Dust is drawn inside the callback, so
 * each slice gets its own specks.
 */
const slices = (r: Random, color: string, spots: string, rim = shade(color, -0.2)) =>
  scatter(
    points('-130 -150, 150 -120, 0 130'),
    () =>
      solid('round', `<circle r="235" fill="${rim}"/><circle r="216" fill="${color}"/>`) +
      food.dust(r, 190, 55, spots, 15),
  );

/** A slice of tenderloin. */
const medallion = solid(
  'round',
  turned(
    -30,
    '<ellipse rx="88" ry="140" fill="#F8D2C6"/><ellipse rx="72" ry="122" fill="#EE9A96"/><path d="M-20 -60Q20 -10 -10 60M24 -40Q40 10 20 50" fill="none" stroke="#FBDAD2" stroke-width="11" stroke-linecap="round"/>',
  ),
);

/**
 * Chops and tenderloin medallions are strings made at load time, so their entries wrap them in
 * functions to match the rest.
 */
export const meat: Pictures = {
  // Chicken and whole chicken make the same call, so a change to one must be repeated in the other
  // to keep them alike.
  chicken: r => at(0, -10, food.roastChicken(r, 395)),
  'whole chicken': r => at(0, -10, food.roastChicken(r, 395)),
  'chicken breast': () => breast('#F8B9A4'),
  'chicken thighs': () =>
    at(-90, -60, breast('#E8907C'), 0.82) + at(130, 120, breast('#EDA08A'), 0.7),
  'chicken legs': () => at(-110, -60, food.drumstick(45, 270)),
  'chicken wings': r =>
    scatter(points('-140 -130, 150 -30, -80 200'), place =>
      turned(
        place * 70,
        solid(
          'big',
          `<path d="M-190 70Q-60 -190 40 -30Q120 -170 220 -60Q230 60 80 90Q-30 150 -190 70Z" fill="${r.pick(['#D98A35', '#C9772C'])}"/>`,
        ),
      ),
    ),
  'ground chicken': r => ground(r, '#F6C3AE', '1f414'),
  'ground turkey': r => ground(r, '#EFAE9C', '1f983'),
  'ground beef': r => ground(r, '#C93A3A', '1f404'),
  'ground pork': r => ground(r, '#F08F8A', '1f416'),
  'ground lamb': r => ground(r, '#A8323C', '1f411'),
  // The key does not hide the helper of the same name, because object keys create no variables.
  // The call reaches the const above.
  steak: () => steak('#C4393B', '#FBE8D8'),
  // Beef, pork and pork shoulder share this roast and differ only in color.
  beef: () => roast('#B5353A'),
  'beef chuck': r =>
    scatter(points('-170 -160, 160 -170, -190 130, 150 150, 0 0'), () =>
      food.cube(118, r.pick(['#B5353A', '#A82D33', '#C4454A']), r.between(-30, 40)),
    ),
  lamb: () => at(-70, 60, food.drumstick(-45, 265)),
  pork: () => roast('#F0918A'),
  'pork shoulder': () => roast('#E07F7A'),
  'pork tenderloin': () =>
    turned(
      -30,
      solid(
        'big',
        '<path d="M-150 -135H250Q380 -110 415 0Q380 110 250 130H-150Z" fill="#E88F8C"/>',
      ) +
        '<path d="M-60 -82Q120 -110 300 -60M-40 -30Q150 -52 340 -10" fill="none" stroke="#FBDAD2" stroke-width="15" stroke-linecap="round" opacity="0.85"/>',
    ) + scatter(points('-110 70, -200 140, -285 220'), () => medallion),
  'pork chops': () => chop,
  'pork belly': () =>
    block('#F3A79C', '<path d="M-370 30H190M-370 160H190" stroke="#FFF3E6" stroke-width="54"/>'),
  'pork ribs': () =>
    turned(
      -12,
      solid('big', '<rect x="-370" y="-220" width="740" height="440" rx="90" fill="#A8432A"/>') +
        [-270, -135, 0, 135, 270]
          .map(
            x =>
              solid(
                'small',
                `<rect x="${x - 26}" y="-300" width="52" height="600" rx="26" fill="#FBEBD3"/>`,
              ) + `<rect x="${x - 60}" y="-190" width="120" height="380" rx="50" fill="#B5502F"/>`,
          )
          .join(''),
    ),
  // The centers are much closer together than the radius of 245, so the slices overlap like a
  // fanned stack, each with a 23 unit band of fat.
  ham: () =>
    scatter(points('-90 -100, 40 0, 150 110'), () =>
      solid(
        'round',
        '<circle r="245" fill="#F6D9C0"/><circle r="222" fill="#F4929A"/><circle cx="-50" cy="-30" r="46" fill="#FBC3C3"/>',
      ),
    ),
  sausages: () => links('#C97A5A'),
  'italian sausage': () => links('#B5564A'),
  'smoked sausage': () => links('#7A3418', 2),
  bratwurst: () => links('#E6C3A6'),
  chorizo: () => scatter(points('-150 -140, 160 -110, 0 160'), () => food.chorizo(225)),
  salami: r => slices(r, '#B5353A', '#FBE3D8', '#F3E6DC'),
  pepperoni: r => slices(r, '#D0432A', '#F08F5A'),
  // Each slice gets a fresh outline, while the streak of fat is a fixed path from x -180 to 190,
  // kept shorter than the 240 given to blob.
  prosciutto: r =>
    scatter(points('-130 -90, 120 -60, 0 120'), () =>
      solid(
        'round',
        `<path d="${blob(r, 240, 150, 0.16)}" fill="#D9606A"/><path d="M-180 30Q0 -60 190 20" stroke="#FBE8DD" stroke-width="38" fill="none"/>`,
      ),
    ),
  // Color and angle are chosen inside the callback, so they vary from cube to cube.
  pancetta: r =>
    scatter(spread(r, 26, 320, 120), () =>
      food.cube(56, r.pick(['#E0707A', '#F9D9CC', '#D9606A']), r.between(0, 90)),
    ),
};

/**
 * The head points left. The back is laid over the body before the eye is drawn, or it would tint
 * the eye. Its color also draws the gill line.
 */
const flatFish = (color: string, back: string) =>
  turned(
    -18,
    solid(
      'big',
      `<path d="M-400 0C-260 -210 90 -200 240 -30L400 -150Q370 0 400 150L240 30C90 200 -260 210 -400 0Z" fill="${color}"/>`,
    ) +
      `<path d="M-385 -12C-250 -190 90 -180 235 -26Q-80 -60 -385 -12Z" fill="${back}" opacity="0.85"/><circle cx="-290" cy="-34" r="24" fill="#fff"/><circle cx="-290" cy="-34" r="13" fill="#1E2A33"/><path d="M-200 -90Q-150 0 -200 90" stroke="${back}" stroke-width="12" fill="none"/>`,
  );

/** Its flakes and the skin below tell it from a block of butter. */
const whiteFillet = (turn: number) =>
  turned(turn, at(0, 34, food.fillet(0, 780, 350, '#7F97A6'))) +
  food.fillet(turn, 780, 330, '#F3E2CF') +
  turned(
    turn,
    `<path d="M-270 -150q90 150 0 300M-140 -155q90 155 0 310M-10 -155q90 155 0 310M120 -155q90 155 0 310M240 -145q80 145 0 290" fill="none" stroke="#D3AE8C" stroke-width="13" stroke-linecap="round"/>`,
  );

/**
 * Fish, trout, tilapia and sardines all use flatFish, so an edit there changes four pictures.
 */
export const seafood: Pictures = {
  salmon: () => food.fillet(-24, 780, 350, '#F4774C'),
  'smoked salmon': r =>
    scatter(points('-130 -150, 140 -90, -100 90, 130 180'), place =>
      solid(
        'round',
        turned(
          place * 12 - 20,
          `<path d="${blob(r, 240, 120, 0.14)}" fill="#F2693C"/><path d="M-170 -20Q0 60 180 -30M-150 30Q0 100 160 30" fill="none" stroke="#FBB892" stroke-width="18"/>`,
        ),
      ),
    ),
  // The skin layer is moved down by 34 before the turn, so it shows along the fillet's lower long
  // edge at any angle. The flake lines get the same turn and come last.
  cod: () => whiteFillet(-24),
  fish: () => flatFish('#B9D3E0', '#4C7FA3'),
  // The specks are added outside the tilted group, so their area does not turn with the fish.
  trout: r => flatFish('#F0C3B0', '#6F8A5A') + food.dust(r, 180, 40, '#3A3A2A', 11),
  tilapia: () => flatFish('#E3DDD8', '#8A8F96'),
  halibut: () => whiteFillet(20),
  tuna: () => can('#3F7FC0', '1f41f'),
  sardines: () =>
    solid('big', '<rect x="-400" y="-260" width="800" height="560" rx="120" fill="#D9B24A"/>') +
    '<rect x="-350" y="-210" width="700" height="460" rx="90" fill="#8A6A1E"/>' +
    [-130, 20, 170].map(y => at(0, y, flatFish('#C9D6DE', '#5C7A8C'), 0.8)).join(''),
  // Each fish is turned first and then moved, so it tilts about its own middle and the four stay
  // in a straight column, 140 units apart.
  anchovies: () =>
    [-210, -70, 70, 210]
      .map(y =>
        at(
          0,
          y,
          turned(
            -14,
            solid(
              'round',
              '<path d="M-380 0Q-100 -100 250 -20L380 -70V70L250 20Q-100 90 -380 0Z" fill="#9A6A52"/>',
            ) + '<path d="M-330 0H250" stroke="#D9B59A" stroke-width="16"/>',
          ),
        ),
      )
      .join(''),
  mussels: () => at(-110, -120, food.mussel(-20, 290)) + at(130, 160, food.mussel(24, 270)),
  // The index sets the tilt: the first clam turns by -20 and the second by 4.
  clams: () =>
    scatter(points('-130 -120, 140 140'), place =>
      turned(
        place * 24 - 20,
        solid(
          'big',
          '<path d="M-270 60C-270 -190 270 -190 270 60C270 190 -270 190 -270 60Z" fill="#D9C3A0"/>',
        ) +
          '<path d="M-230 60C-200 -90 200 -90 230 60M-170 90C-150 0 150 0 170 90M-100 110Q0 50 100 110" fill="none" stroke="#A98A62" stroke-width="15"/>',
      ),
    ),
  // The browned patch is smaller than the scallop, 140 by 130 against 185 by 175, so a pale edge
  // remains. It has its own random outline and does not follow the one beneath.
  scallops: r =>
    scatter(
      points('-170 -140, 170 -120, 0 160'),
      () =>
        solid('round', `<path d="${blob(r, 185, 175, 0.04)}" fill="#F3D3A0"/>`) +
        `<path d="${blob(r, 140, 130, 0.08)}" fill="#C9803A" opacity="0.75"/>`,
    ),
};
