import type { UnitType } from '../core/graphql/contract.d.ts';
import { wordsOf } from '../foods/whichFood.ts';
import { factsOf } from '../nutrition/foods.ts';
import { kitchenUnit, type RecipeUnit } from '../products/kitchenUnits.ts';
import { NUMBER, numberOf, withPlainNumbers } from './numbers.ts';
import { beginsWithLength } from './terms.ts';

/**
 * Returns the weight of a millilitre. Without a known weight of a spoon or a cup, it is that of
 * water.
 */
export function gramsPerMilliliter(food: string, text?: string) {
  for (const [unit, grams] of Object.entries(factsOf(food, text)?.measures ?? {})) {
    const { type, gramsOrMl } = kitchenUnit(unit) ?? {};
    if (type === 'VOLUME' && gramsOrMl && grams) return grams / gramsOrMl;
  }
  return 1;
}

type Measures = NonNullable<ReturnType<typeof factsOf>>['measures'];

/**
 * Units that weigh the same: a box of spinach is as large as a bag, a block of cheddar as a
 * package, and sticks of celery are stalks.
 */
const ALIKE: readonly (readonly RecipeUnit[])[] = [
  ['package', 'bag', 'box', 'carton', 'block'],
  ['stalk', 'stick'],
];

/** Returns the weight of a unit if it is known for this food. */
const knownWeight = (unit: RecipeUnit, measures: Measures) =>
  [unit, ...(ALIKE.find(units => units.includes(unit)) ?? [])]
    .map(name => measures[name])
    .find(Boolean);

/** "1 large can tomatoes" is one of 28 ounces, and "1 small can corn" one of 8. */
const CAN_SIZES: [written: RegExp, name: string, timesAsHeavy: number][] = [
  [/\b(?:large|lge?|big)[. -]+(?:can|tin)s?\b/i, 'large can', 2],
  [/\b(?:small|sm)[. -]+(?:can|tin)s?\b/i, 'small can', 0.55],
];
/** Tuna, tomato paste and green chilies are mostly sold in small cans. */
const LEAST_IN_USUAL_CAN = 240;

/** Returns the weight of a can that is larger or smaller than the usual one. */
function otherCan(measures: Measures, text: string) {
  const [, name = '', timesAsHeavy = 1] = CAN_SIZES.find(([written]) => written.test(text)) ?? [];
  const { can = 0 } = measures;
  return measures[name] ?? (can < LEAST_IN_USUAL_CAN ? undefined : can * timesAsHeavy);
}

/** "1 head lettuce" means the same as "1 lettuce". */
const isWhole = (unit: RecipeUnit | null) =>
  !unit || ['head', 'ear', 'stalk', 'stick'].includes(unit);

/**
 * Several pieces or a part of one: "1 loaf bread" isn't a slice, "1 floret" isn't a cauliflower.
 */
const OTHER_PIECES = new Set(
  wordsOf('loaf punnet tube ring log wheel tray basket floret wedge segment twist side'),
);

const GRAMS_OF_A_LEAF = 0.5;

/** "2 Snickers bars" are no unit in front of a food. */
const isCounted = (name: string) => !kitchenUnit(name) || name === 'bar';

/**
 * Returns the weight of a counted piece that the line names, such as a sheet of seaweed, a cube of
 * bouillon or a large egg.
 */
function countedPiece(measures: Measures, words: readonly string[]) {
  const [, named] =
    Object.entries(measures).find(([name]) => isCounted(name) && words.includes(name)) ?? [];
  if (named) return named;
  if (words.some(word => OTHER_PIECES.has(word))) return undefined;
  const piece = measures.piece ?? measures.slice;
  if (piece) return piece * sizeIn(words);
  return words.includes('leaf') ? GRAMS_OF_A_LEAF : undefined;
}

const SIZES: Record<string, number> = {
  small: 0.7,
  large: 1.4,
  big: 1.4,
  jumbo: 1.7,
};

const SHORT_SIZES: Record<string, string> = { sm: 'small', lg: 'large', lge: 'large' };

const sizeIn = (words: readonly string[]) => SIZES[words.find(word => word in SIZES) ?? ''] ?? 1;

/** What follows tells the size of the pieces: "1 onion, cut into large chunks". */
const BEHIND_THE_FOOD = /[,(]| (?:cut|into) /;

/** "1 onion, large", as a line is written when a user has edited it */
const SIZE_BEHIND = /, (small|sm|large|lge?|big|jumbo)(?=,|$)/i;
const FIRST_NUMBER = /^\D*\d[\d ./]*/;

function withSizeInFront(text: string) {
  const [, size] = text.match(SIZE_BEHIND) ?? [];
  return size ? text.replace(FIRST_NUMBER, number => `${number}${size} `) : text;
}

/** Of nuts or berries. A handful of leaves weighs less. */
const GRAMS_IN_A_HANDFUL = 30;

const LENGTH = new RegExp(`(${NUMBER})[- ]?(inch|in\\.|["”]|cm)`, 'i');
const CENTIMETERS_IN_AN_INCH = 2.54;

/** Returns the length of a piece in inches: "2-inch piece ginger", "5cm piece". */
function inchesIn(text: string) {
  const [, length, unit] = withPlainNumbers(text).match(LENGTH) ?? [];
  return numberOf(length ?? '') / (unit === 'cm' ? CENTIMETERS_IN_AN_INCH : 1);
}

/** In grams. Whatever is heavier is cut into pieces. */
const HEAVIEST_PIECE = 400;

/** Returns the weight of one unit or piece of a food, or nothing if it can't be known. */
export function gramsOf(food: string, unit: RecipeUnit | null, written = '') {
  const text = withSizeInFront(written);
  const measures = factsOf(food, text)?.measures ?? {};
  const words = wordsOf(text.split(BEHIND_THE_FOOD)[0]).map(word => SHORT_SIZES[word] ?? word);
  // "2-inch piece ginger", "3 inches ginger"
  const isLong = unit === 'piece' || (!unit && beginsWithLength(text));
  const grams = measures.inch && isLong ? measures.inch * inchesIn(text) : undefined;
  if (grams) return grams;
  // A piece of a melon isn't the melon.
  if (unit === 'piece' && (measures.piece ?? 0) > HEAVIEST_PIECE) {
    return measures.wedge ?? measures.slice;
  }
  const known =
    (unit === 'can' && otherCan(measures, text)) || (unit && knownWeight(unit, measures));
  if (known) return known;
  if (isWhole(unit)) return countedPiece(measures, words);
  if (unit === 'handful') return Math.min((measures.cup ?? Infinity) / 2, GRAMS_IN_A_HANDFUL);
  const { type, gramsOrMl } = kitchenUnit(unit) ?? {};
  if (!gramsOrMl) return undefined;
  return type === 'MASS' ? gramsOrMl : gramsOrMl * gramsPerMilliliter(food, text);
}

/** Returns the weight of a can's contents without their liquid, from the weight on the label. */
export const gramsInCan = (food: string, gramsOnLabel: number) =>
  gramsOnLabel * (factsOf(food)?.measures.drained ?? 1);

/**
 * Converts an amount to the unit in which its food is measured: milk in millilitres and flour in
 * grams, even if the recipe says a cup.
 */
export function measuredLikeFood(
  { unit, quantity, grams }: { unit: string | null; quantity: number | null; grams: number | null },
  food?: string | null,
  foodUnitType?: UnitType | null,
) {
  const { type, gramsOrMl } = kitchenUnit(unit) ?? {};
  const counted = foodUnitType ?? type;
  if (!food || !grams) {
    return { unitType: type, amount: quantity && gramsOrMl ? quantity * gramsOrMl : null };
  }
  const amount = counted === 'VOLUME' ? grams / gramsPerMilliliter(food) : grams;
  return { unitType: counted, amount: Math.round(amount * 10) / 10 };
}
