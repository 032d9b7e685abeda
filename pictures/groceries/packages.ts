/*
 * Builds grocery pictures as SVG markup, looked up by product name in two tables of functions. An
 * entry either hands colours and an optional label code to a container builder, fills a bowl with
 * pieces, grains, beans or powder, or draws a few loose items itself. Nothing in the tables is
 * drawn until an entry is called, while the cookie markup they share is built once when the module
 * loads. Entries that need chance receive a Random from the caller and pass it on, so the tables
 * keep no state of their own.
 */
import { at, type Pictures, type Random, solid } from '../canvas.ts';
import * as food from '../food.ts';
import { bowlOfBeans, bowlOfGrains, bowlOfPieces, bowlOfPowder } from './bowls.ts';
import {
  bag,
  bottle,
  box,
  can,
  carton,
  jar,
  pepper,
  plainJar,
  spiceJar,
  squeezeBottle,
  tub,
} from './containers.ts';

// What looks like its package. The little picture on it tells what is inside, by its code point.

export const fromTheFridge: Pictures = {
  'coffee creamer': () => bottle('#F3E6D0', '#8A5A34', '2615'),
  'non-dairy creamer': () => carton('#B98A5A', '2615'),
  'non-dairy milk': () => carton('#8CC653', '1f95b'),
  'nut milk': () => carton('#C99A6B', '1f330'),
  'pea milk': () => carton('#6FB23F', '1fadb'),
  'vegan cream': () => carton('#B7DB8A', '1f95b'),
  'vegan cheese': () => bag('#8CC653', '1f9c0'),
  'vegan cream cheese': () => tub('#A6D67A', '#FFFFFF', '1f9c0'),
  'vegan yogurt': () => tub('#A6D67A', '#FFFFFF', '1f353'),
  'vegan sour cream': () => tub('#D6E8B4', '#5CAA43', '1f95b'),
  'egg replacer': () => bag('#F2C94C', '1f95a'),
  // The number of colours depends on the container: tub, jar, bottle and squeezeBottle take two
  // before the label code, while bag, box, can, carton and spiceJar take one. When an entry moves
  // from a bag to a tub, it needs a second colour, or the code lands where a colour belongs.
  dip: () => tub('#F3E6B4', '#5CAA43', '1f9c5'),
  tzatziki: () => tub('#EAF4E0', '#3F7FBF', '1f952'),
  'chicken nuggets': () => bag('#E8A33D', '1f357'),
  'vegetarian sausages': () => bag('#5CAA43', '1f32d'),
  'meat substitutes': () => bag('#3E8B38', '1f354'),
  'mixed seafood': () => bag('#4FA3D1', '1f990'),
  'mixed vegetables': () => bag('#6FB23F', '1f955'),
  'frozen fruit': () => bag('#8FB7E3', '1f353'),
  'crème fraîche': () => tub('#FFFDF4', '#7FB7E3', '1f95b'),
  // Label codes are not unique. This can and the caviar below both carry 1f41f and differ only in
  // colour, so neither the code nor the container can serve as a key for the product.
  herring: () => can('#4F7FA8', '1f41f'),
  caviar: () => can('#22324A', '1f41f'),
  'korean rice cakes': r =>
    bowlOfPieces(r, 26, 104, () =>
      solid(
        'round',
        `<rect x="-92" y="-32" width="184" height="64" rx="30" fill="#FFFDF8" transform="rotate(${r.between(0, 180)})"/>`,
      ),
    ),
  'sea urchin': r =>
    bowlOfPieces(
      r,
      24,
      104,
      () =>
        solid(
          'wet',
          `<path d="M-78 0C-60 -46 40 -52 80 -6C60 40 -50 46 -78 0Z" fill="${r.pick(['#F2A02C', '#E88E1E'])}" transform="rotate(${r.between(0, 180)})"/>`,
        ),
      '#F6E6C9',
    ),
};

/**
 * The size of a berry follows from the gap, so one number changes both together. A gap of 124
 * gives a lump of about 64 by 56, and a gap of 74 gives about 38 by 33. The first factor is the
 * larger one, which keeps the berries slightly wider than high.
 */
const bowlOfBerries = (r: Random, count: number, gap: number, color: string) =>
  bowlOfPieces(r, count, gap, () => food.lump(r, 'wet', gap * 0.52, gap * 0.45, 0.14, color));

/**
 * Picked from anew inside the callback for the pieces, so one bowl mixes the colours. Adding a
 * colour here makes the others rarer but does not change the number of sprinkles.
 */
const SPRINKLES = ['#E2408E', '#F2C94C', '#3FA0E0', '#5CAA43', '#F28C1F', '#FFFFFF'];

/**
 * Painted from the bottom up, since later SVG shapes cover earlier ones. The lower wafer reaches
 * down to 34 + 226 = 260, the cream to 18 + 216 = 234 and the upper wafer to 222, so a thin band
 * of each lower layer shows at the front edge. The cream is 10 narrower on each side and stays
 * hidden there. The markup has no random part, so both cookies of a picture are identical.
 */
const sandwichCookie =
  solid('big', '<ellipse cy="34" rx="236" ry="226" fill="#3A241C"/>') +
  '<ellipse cy="18" rx="226" ry="216" fill="#FFFBF0"/>' +
  solid('round', '<ellipse rx="236" ry="222" fill="#4A2E24"/>') +
  '<ellipse rx="176" ry="164" fill="none" stroke="#2E1B14" stroke-width="20" stroke-dasharray="34 22"/>' +
  '<ellipse rx="84" ry="76" fill="none" stroke="#2E1B14" stroke-width="16"/>';

/**
 * Entries are functions even where the result is fixed, as with the plain jar, because the table
 * type expects something to call. A name may stand here only once: TypeScript rejects a repeated
 * key in an object literal, which matters in a list this long.
 */
export const fromTheCupboard: Pictures = {
  // For what has no picture of its own: it promises nothing.
  'plain jar': () => plainJar,

  // Mixes and snacks
  'toaster pastries': () => box('#4FA3D1', '1f353'),
  // Three equal sheets lean by -12, 0 and 11 degrees around the origin, and the last one lies on
  // top. The rotation sits on the rectangle inside the filtered group, so the crumb filter works
  // on a sheet that is already turned. The filter is named by id and must be defined in the SVG
  // that receives this markup.
  seaweed: () =>
    [-12, 0, 11]
      .map(lean =>
        solid(
          'small',
          `<g filter="url(#crumb)"><rect x="-270" y="-330" width="540" height="620" rx="8" fill="#234A36" transform="rotate(${lean})"/></g>`,
        ),
      )
      .join(''),
  'corn flakes': () => box('#F2A63B', '1f33d'),
  'crisp rice cereal': () => box('#3F7FBF', '1f35a'),
  'chocolate sandwich cookies': () => at(-150, -140, sandwichCookie) + at(150, 140, sandwichCookie),
  'cake mix': () => box('#F2C94C', '1f370'),
  'brownie mix': () => box('#8A5236', '1f36b'),
  'muffin mix': () => box('#7FB7E3', '1f9c1'),
  'pancake mix': () => box('#F2A63B', '1f95e'),
  'cornbread mix': () => box('#E9703B', '1f33d'),
  'pudding mix': () => box('#F6DC8A', '1f36e'),
  'stuffing mix': () => box('#B5713F', '1f35e'),
  jello: () => box('#E23B5A', '1f352'),
  'macaroni and cheese': () => box('#2F6FB0', '1f9c0'),
  'dinner kit': () => box('#E8A33D', '1f32e'),
  'granola bars': () => box('#6FA544', '1f95c'),
  'graham crackers': () => box('#3F7FBF', '1f36a'),
  'beef jerky': () => bag('#8A2A1A', '1f969'),
  'trail mix': () => bag('#6FA544', '1f95c'),
  'cheese puffs': () => bag('#F28C1F', '1f9c0'),
  'vegetable chips': () => bag('#7FB04A', '1f360'),
  'snack mix': () => bag('#B5713F', '1f968'),
  'fruit snacks': () => bag('#E2408E', '1f347'),
  'dried fruit': () => bag('#F2A63B', '1f34d'),
  'prawn crackers': () => bag('#F7B79A', '1f990'),
  // The angle is drawn inside the callback, so that the pieces do not all lie the same way. The
  // colour after the callback is an optional argument of bowlOfPieces: the sea urchin passes one
  // too, while the nuts below leave it out.
  marshmallows: r =>
    bowlOfPieces(r, 30, 104, () => food.cube(58, '#FFFDF8', r.between(0, 90)), '#E9B8C9'),
  'mixed nuts': r =>
    bowlOfPieces(r, 46, 88, () =>
      food.nut(r.between(0, 360), 60, r.pick(['#B9793D', '#D9A86A', '#8A5230'])),
    ),
  'roasted chickpeas': r => bowlOfPieces(r, 70, 70, () => food.chickpea(r, 40, '#D99A4A')),

  // Small fruit needs a higher count with its smaller gap: 60 pieces at 74 here, against 22 at 124
  // for the prunes. Change the two numbers together, or the bowl may look too empty or too
  // crowded.
  currants: r => bowlOfBerries(r, 60, 74, '#3A2430'),
  prunes: r => bowlOfBerries(r, 22, 124, '#2E1624'),
  'dried apricots': r => bowlOfBerries(r, 22, 124, '#D9701A'),

  // For baking
  sprinkles: r =>
    bowlOfPieces(
      r,
      150,
      44,
      () =>
        `<rect x="-26" y="-9" width="52" height="18" rx="9" fill="${r.pick(SPRINKLES)}" transform="rotate(${r.between(0, 180)})"/>`,
    ),
  'cream of tartar': () => spiceJar('#FBF8F0', '1f9c1'),
  'almond extract': () => bottle('#8A5230', '#2F3338', '1f330'),
  'lemon extract': () => bottle('#C98A3A', '#2F3338', '1f34b'),
  'rose water': () => bottle('#F3C6D2', '#C9A23A', '1f339'),
  'orange blossom water': () => bottle('#F8DDB0', '#C9A23A', '1f34a'),
  sweetener: () => box('#8FC9B8', '2615'),
  'matzo meal': () => box('#4F7FA8', '1f35e'),
  'butterscotch chips': () => bag('#D98A35', '1f36e'),

  // Grains, beans and flour
  farro: r => bowlOfGrains(r, '#B98A52', 32, 18),
  // Grains differ in more than colour. The two numbers passed on are nearly equal here, 15 and 14,
  // while farro above uses 32 and 18, so copying an entry for a new grain means choosing these as
  // well.
  millet: r => bowlOfGrains(r, '#F2CF5A', 15, 14),
  buckwheat: r => bowlOfGrains(r, '#A87A52', 20, 18),
  // Powder takes only a colour, so two powders with close colours look nearly alike. Compare the
  // neighbouring shades before adding another.
  grits: r => bowlOfPowder(r, '#F6ECC9'),
  'masa harina': () => bag('#E9C96A', '1f33d'),
  semolina: r => bowlOfPowder(r, '#F0D58A'),
  'chickpea flour': r => bowlOfPowder(r, '#F2DC9A'),
  'rye flour': () => bag('#9A7A5A', '1f35e'),
  'self-rising flour': () => bag('#7FB7E3', '1f370'),
  'gluten-free flour': () => bag('#8CC653', '1f35e'),
  'custard powder': () => can('#F2C94C', '1f36e'),
  'protein powder': () => jar('#3A3F47', '#1F2328', '1f4aa'),
  'nutritional yeast': r => bowlOfPowder(r, '#EFC24A'),
  'black-eyed peas': r => bowlOfBeans(r, '#EFE2C6'),
  'fava beans': r => bowlOfBeans(r, '#A9B85A'),
  'mung beans': r => bowlOfBeans(r, '#64803C'),
  'adzuki beans': r => bowlOfBeans(r, '#7A2226'),

  // Cans and jars
  'canned green chilies': () => can('#5C9A35', '1f336-fe0f'),
  // The fe0f part is the Unicode variation selector that asks for the colourful form of a
  // character. 1f336 is shown as plain text by default and therefore carries it in each entry
  // here, while 2615 and 26a1 are colourful by default and go without.
  chipotles: () => can('#8A2A1A', '1f336-fe0f'),
  'hash browns': () => bag('#E0A33A', '1f954'),
  'tater tots': () => bag('#D9562B', '1f954'),
  'mashed potatoes': () => tub('#F6E7B4', '#5CAA43', '1f954'),
  'instant mashed potatoes': () => box('#F2C94C', '1f954'),
  'onion rings': () => bag('#C98A3A', '1f9c5'),
  'fried onions': () => can('#C98A3A', '1f9c5'),
  'walnut oil': () => bottle('#C99A4B', '#5A3A22', '1f330'),
  'hazelnut oil': () => bottle('#D9B05A', '#8A5A34', '1f330'),
  // The red pepper covers the ready one on the label.
  'roasted red peppers': () => jar('#C9341F', '#2F3338', '1fad1') + pepper('red', 310, 86),
  'pickled jalapeños': () => jar('#8FAE3A', '#2F7A33', '1f336-fe0f'),
  bouillon: () => box('#F2B93A', '1f372'),
  // The label code is left out here and for tamarind, so the two colours alone have to tell these
  // jars apart. The food coloring bottle does the same.
  horseradish: () => jar('#F6F0DC', '#B5304A'),
  tamarind: () => jar('#5A2E1C', '#C98A3A'),
  'sambal oelek': () => jar('#D0301C', '#3E8B38', '1f336-fe0f'),
  'water chestnuts': () => can('#B98A52', '1f330'),
  'pie filling': () => can('#C2183A', '1f967'),
  'cranberry sauce': () => can('#9E1830', '1f352'),
  'canned fruit': () => can('#F2A63B', '1f351'),
  'canned meal': () => can('#A8432A', '1f372'),
  hominy: () => can('#F2D24C', '1f33d'),
  spam: () => can('#2F5FA8', '1f356'),
  'canned salmon': () => can('#E2857A', '1f41f'),
  'canned chicken': () => can('#E9B44C', '1f357'),
  applesauce: () => jar('#EBC98C', '#D94A3A', '1f34e'),
  'pickled vegetables': () => jar('#D9E08A', '#3E8B38', '1f955'),
  mincemeat: () => jar('#6A3A22', '#C9A24A', '1f967'),
  'alfredo sauce': () => jar('#FBF3DF', '#3F7FBF', '1f9c0'),
  'bolognese sauce': () => jar('#B5341F', '#5A2A1F', '1f356'),
  'curry sauce': () => jar('#E08A2A', '#8A2A1F', '1f35b'),
  chutney: () => jar('#E39A2A', '#8A5A34', '1f96d'),
  harissa: () => jar('#C2351F', '#2F3338', '1f336-fe0f'),
  'chili crisp': () => jar('#9E2418', '#D9304F', '1f336-fe0f'),
  'peanut sauce': () => jar('#B97A3D', '#5CAA43', '1f95c'),
  'tartar sauce': () => jar('#F6F3E0', '#3F7FBF', '1f41f'),
  'vegan mayonnaise': () => jar('#FBF6E0', '#5CAA43', '1f331'),
  gravy: () => jar('#8A5A34', '#2F3338', '1f357'),
  frosting: () => tub('#F6B8D0', '#FFFFFF', '1f9c1'),
  'lemon curd': () => jar('#F6D24C', '#FFFFFF', '1f34b'),
  'apple butter': () => jar('#8A4A2A', '#D94A3A', '1f34e'),
  'cookie butter': () => jar('#B5713F', '#D9304F', '1f36a'),
  'sunflower butter': () => jar('#B98A4A', '#F2C94C', '1f33b'),
  'chocolate spread': () => jar('#4A2A1A', '#FFFFFF', '1f36b'),
  marmite: () => jar('#2A1A12', '#F2C94C', '1f35e'),
  lard: () => tub('#FBF8F0', '#E79AB0', '1f416'),
  // The label may show a dish instead of the content: this can shares 1f967 with the pie filling
  // and the mincemeat.
  shortening: () => can('#3F7FBF', '1f967'),
  'duck fat': () => jar('#F6E9C0', '#C9A24A', '1f986'),

  // Bottles
  'salad dressing': () => bottle('#E8C46A', '#D9304F', '1f957'),
  'ranch dressing': () => bottle('#F6F3E6', '#3E8B38', '1f957'),
  'caesar dressing': () => bottle('#EFE2B4', '#2F3338', '1f96c'),
  marinade: () => bottle('#8A5230', '#3E8B38', '1f969'),
  'chili sauce': () => bottle('#E2562A', '#FFFFFF', '1f336-fe0f'),
  'taco sauce': () => bottle('#C9452A', '#F2C94C', '1f32e'),
  // Takes the same arguments in the same order as bottle, so an entry can switch between the two
  // shapes by changing the function name alone.
  sriracha: () => squeezeBottle('#D0281C', '#3E8B38', '1f336-fe0f'),
  'cooking spray': () => can('#F2C230', '1f373'),
  'hoisin sauce': () => bottle('#4A1F1A', '#D9304F', '1f95f'),
  'steak sauce': () => bottle('#5A2A1F', '#F2C94C', '1f969'),
  'stir-fry sauce': () => bottle('#6A2F1A', '#E8A33D', '1f961'),
  'sweet and sour sauce': () => bottle('#E8602A', '#F2C94C', '1f364'),
  'enchilada sauce': () => can('#B5341F', '1f32f'),
  'chili oil': () => bottle('#C2351F', '#2F3338', '1f336-fe0f'),
  'agave nectar': () => squeezeBottle('#E0A23A', '#5CAA43', '1f335'),
  'chocolate syrup': () => squeezeBottle('#4A2A1A', '#FFFFFF', '1f36b'),
  'flavored syrup': () => bottle('#C98A3A', '#2F3338', '2615'),
  'food coloring': () => bottle('#D9304F', '#FFFFFF'),
  'tomato juice': () => bottle('#D23E1C', '#2F7A33', '1f345'),
  'coconut water': () => carton('#7FCFB8', '1f965'),
  'protein shakes': () => bottle('#E9DCC4', '#2F3338', '1f4aa'),
  kombucha: () => bottle('#D98A3A', '#2F3338', '1f375'),
  'sports drinks': () => bottle('#3FA0E0', '#F28C1F', '26a1'),
  'energy drinks': () => can('#2F4FA8', '26a1'),
  sherry: () => bottle('#B5602A', '#2F3338', '1f347'),

  // Spices
  marjoram: () => spiceJar('#7F9A5A', '1f33f'),
  'juniper berries': r => bowlOfBerries(r, 50, 84, '#232C46'),
  'five-spice powder': () => spiceJar('#9A5A30', '1f961'),
  'sichuan peppercorns': r => bowlOfBerries(r, 70, 66, '#8A2F22'),
  // Drawn with the grain helper although it stands among the spices. The helper is chosen by the
  // look of the pieces, not by the group an entry is listed in.
  fenugreek: r => bowlOfGrains(r, '#C9963F', 18, 16),
  'seasoned salt': () => spiceJar('#E8A05A', '1f9c2'),
  'poultry seasoning': () => spiceJar('#A8894A', '1f357'),
  'mixed herbs': () => spiceJar('#6F8A4A', '1f33f'),
  'pumpkin pie spice': () => spiceJar('#B5713F', '1f383'),
  'taco seasoning': () => bag('#D9502A', '1f32e'),
  'ranch seasoning': () => bag('#3E8B5A', '1f957'),
  'gravy mix': () => bag('#8A5A34', '1f357'),
  'cajun seasoning': () => spiceJar('#C2452A', '1f990'),
  'old bay seasoning': () => spiceJar('#E8B33D', '1f980'),
  'lemon pepper': () => spiceJar('#E9D65A', '1f34b'),
  'steak seasoning': () => spiceJar('#6A4A3A', '1f969'),
  'everything bagel seasoning': () => spiceJar('#E0D2B0', '1f96f'),
  sumac: r => bowlOfPowder(r, '#8E2A3A'),
  "za'atar": r => bowlOfPowder(r, '#8A8F4A'),
};
