import { SHOP_UNITS } from '../schema/words.ts';

type KitchenUnit = {
  plural: string;
  type?: 'MASS' | 'VOLUME';
  /** The weight or volume of one unit, in grams or millilitres. */
  gramsOrMl?: number;
  /** What is written behind an amount: for one, and for several. */
  short: [one: string, several: string];
  /** Other ways in which recipes write the unit. */
  also?: string[];
};

const mass = (gramsOrMl: number) => ({ type: 'MASS', gramsOrMl }) as const;
const volume = (gramsOrMl: number) => ({ type: 'VOLUME', gramsOrMl }) as const;

export const UNITS = {
  gram: {
    plural: 'grams',
    ...mass(1),
    short: ['g', 'g'],
    also: ['gr', 'grs', 'gm', 'gms', 'grm', 'grms'],
  },
  kilogram: { plural: 'kilograms', ...mass(1000), short: ['kg', 'kg'], also: ['kilo', 'kilos'] },
  ounce: { plural: 'ounces', ...mass(28.3495), short: ['oz', 'oz'], also: ['ozs'] },
  pound: { plural: 'pounds', ...mass(453.592), short: ['lb', 'lbs'], also: ['lsb'] },
  milliliter: {
    plural: 'milliliters',
    ...volume(1),
    short: ['ml', 'ml'],
    also: ['mls', 'millilitre', 'millilitres'],
  },
  liter: {
    plural: 'liters',
    ...volume(1000),
    short: ['l', 'l'],
    also: ['litre', 'litres', 'lt', 'ltr', 'ltrs'],
  },
  teaspoon: {
    plural: 'teaspoons',
    ...volume(4.9289),
    short: ['tsp', 'tsp'],
    // Recipes from other countries keep their spoons.
    also: [
      'tsps',
      'ts',
      'tspn',
      'tspns',
      'teasp',
      'tl',
      'tsk',
      'cucharadita',
      'cucharaditas',
      'cucchiaino',
      'cucchiaini',
    ],
  },
  tablespoon: {
    plural: 'tablespoons',
    ...volume(14.7868),
    short: ['tbsp', 'tbsp'],
    also: [
      'tbsps',
      'tbs',
      'tb',
      'tbl',
      'tbls',
      'tbspn',
      'tbspns',
      'tblsp',
      'tblspn',
      'tblspns',
      'tablesp',
      'el',
      'msk',
      'spsk',
      'cucharada',
      'cucharadas',
      'cucchiaio',
      'cucchiai',
    ],
  },
  'fluid ounce': { plural: 'fluid ounces', ...volume(29.5735), short: ['fl oz', 'fl oz'] },
  cup: { plural: 'cups', ...volume(236.588), short: ['cup', 'cups'], also: ['c'] },
  pint: { plural: 'pints', ...volume(473.176), short: ['pint', 'pints'], also: ['pt', 'pts'] },
  quart: { plural: 'quarts', ...volume(946.353), short: ['quart', 'quarts'], also: ['qt', 'qts'] },
  gallon: {
    plural: 'gallons',
    ...volume(3785.41),
    short: ['gallon', 'gallons'],
    also: ['gal', 'gals', 'galon', 'galons'],
  },
  pinch: { plural: 'pinches', short: ['pinch', 'pinches'] },
  dash: { plural: 'dashes', short: ['dash', 'dashes'] },
  drop: { plural: 'drops', ...volume(0.05), short: ['drop', 'drops'] },
  splash: { plural: 'splashes', ...volume(10), short: ['splash', 'splashes'] },
  drizzle: { plural: 'drizzles', ...volume(10), short: ['drizzle', 'drizzles'] },
  glug: { plural: 'glugs', ...volume(15), short: ['glug', 'glugs'] },
  dollop: { plural: 'dollops', ...volume(30), short: ['dollop', 'dollops'] },
  scoop: { plural: 'scoops', ...volume(60), short: ['scoop', 'scoops'] },
  clove: { plural: 'cloves', short: ['clove', 'cloves'] },
  slice: { plural: 'slices', short: ['slice', 'slices'], also: ['rasher', 'rashers'] },
  can: { plural: 'cans', short: ['can', 'cans'], also: ['tin', 'tins'] },
  jar: { plural: 'jars', short: ['jar', 'jars'] },
  bottle: { plural: 'bottles', short: ['bottle', 'bottles'] },
  bag: { plural: 'bags', short: ['bag', 'bags'] },
  box: { plural: 'boxes', short: ['box', 'boxes'] },
  carton: {
    plural: 'cartons',
    short: ['carton', 'cartons'],
    also: ['ctn', 'container', 'containers', 'tub', 'tubs'],
  },
  loaf: { plural: 'loaves', short: ['loaf', 'loaves'], also: ['loafs'] },
  block: { plural: 'blocks', short: ['block', 'blocks'] },
  bar: { plural: 'bars', short: ['bar', 'bars'] },
  piece: {
    plural: 'pieces',
    short: ['piece', 'pieces'],
    also: ['knob', 'chunk', 'chunks', 'pat', 'pats', 'thumb', 'thumbs'],
  },
  stalk: { plural: 'stalks', short: ['stalk', 'stalks'], also: ['rib', 'ribs'] },
  stick: { plural: 'sticks', short: ['stick', 'sticks'] },
  sprig: { plural: 'sprigs', short: ['sprig', 'sprigs'] },
  bunch: { plural: 'bunches', short: ['bunch', 'bunches'], also: ['bund'] },
  head: { plural: 'heads', short: ['head', 'heads'], also: ['bulb', 'bulbs'] },
  ear: { plural: 'ears', short: ['ear', 'ears'] },
  handful: { plural: 'handfuls', short: ['handful', 'handfuls'], also: ['fistful', 'fistfuls'] },
  package: {
    plural: 'packages',
    short: ['package', 'packages'],
    also: [
      'pk',
      'pks',
      'pkg',
      'pkgs',
      'pkt',
      'pkts',
      'packet',
      'packets',
      'pack',
      'packs',
      'sachet',
      'sachets',
      'env',
      'envelope',
      'envelopes',
    ],
  },
} satisfies Record<string, KitchenUnit>;

export type RecipeUnit = keyof typeof UNITS;

/** Units in which shops sell food. */
export const CONTAINERS: ReadonlySet<string | null | undefined> = new Set(
  SHOP_UNITS satisfies readonly RecipeUnit[],
);

/** Returns the unit with this name, in the singular as it is stored. */
export const kitchenUnit = (name: string | null): KitchenUnit | undefined =>
  UNITS[name as RecipeUnit];

const NAMES_BY_SPELLING = new Map(
  Object.entries<KitchenUnit>(UNITS).flatMap(([name, { plural, short, also = [] }]) =>
    [name, plural, ...short, ...also].map(spelling => [spelling, name as RecipeUnit]),
  ),
);

/** Returns the unit that a text means: "Tbsp.", "tablespoonfuls" and "tbs" are all tablespoons. */
export function unitNamed(text: string) {
  const spelling = text.replaceAll('.', '');
  // "T" means tablespoon and "t" teaspoon.
  if (spelling === 'T') return 'tablespoon';
  if (spelling === 't') return 'teaspoon';
  const name = spelling.toLowerCase();
  return (
    NAMES_BY_SPELLING.get(name) ??
    NAMES_BY_SPELLING.get(name.replace(/(?<=cup|spoon)s?full?s?$/, ''))
  );
}
