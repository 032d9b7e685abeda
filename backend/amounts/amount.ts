import { foodIn } from '../foods/whichFood.ts';
import { CONTAINERS, kitchenUnit, type RecipeUnit } from '../products/kitchenUnits.ts';
import { gramsInCan, gramsOf } from './measures.ts';
import { type Count, gramsOrMl, type Measure, type Told } from './told.ts';

export type Amount = {
  quantity: number | null;
  unit: RecipeUnit | null;
  /** The weight of one unit or piece if the text tells it: "2 (14 oz) cans". */
  gramsEach: number | null;
  /** The same as it was written: "14 oz". */
  size: Measure | null;
  /** The same amount in cups or spoons, if the text also tells it: "250 g (2 cups)". */
  spooned?: Measure;
};

/** Returns "15 oz". */
export const writtenSize = ({ quantity, unit }: Measure) =>
  `${Math.round(quantity * 100) / 100} ${kitchenUnit(unit)?.short[0]}`;

const isVolume = ({ unit }: Measure) => kitchenUnit(unit)?.type === 'VOLUME';

const gramsIn = ({ quantity, unit }: Measure, food?: string) =>
  quantity * ((food && gramsOf(food, unit)) || gramsOrMl({ quantity: 1, unit }));

/** Returns how many times one is as large as the other. */
const difference = (one: number, other: number) => Math.abs(Math.log(one / other));

/**
 * "20 tortellini" are no packages, even if nobody knows what one weighs, but 12 beers are 12 cans.
 */
const MOST_PACKAGES = 6;
const SOLD_IN_DOZENS = ['can', 'bottle'];

/**
 * Returns what one usually weighs, or a package if nobody counts the food in pieces: "3 red wines".
 */
function usualWeight(food: string, { unit, quantity }: Count, text: string) {
  const known = gramsOf(food, unit, text) ?? (quantity > MOST_PACKAGES && gramsOf(food, unit));
  if (known || unit) return known;
  const containers = quantity > MOST_PACKAGES ? SOLD_IN_DOZENS : [...CONTAINERS];
  const sizes = containers.map(container => gramsOf(food, container as RecipeUnit, text));
  return sizes.find(Boolean);
}

/**
 * Returns whether a weight is that of one. What the food usually weighs tells it: "3 sticks (12 oz)
 * butter" is the weight of all, and "3 cans beans (15 oz)" that of a can.
 */
function isWeightOfOne(grams: number, count: Count, text: string) {
  const { quantity, unit } = count;
  const food = foodIn(text)?.name;
  const usual = food && usualWeight(food, count, text);
  if (!usual) return CONTAINERS.has(unit);
  const inOne = unit === 'can' ? gramsInCan(food, grams) : grams;
  return difference(inOne, usual) < difference(inOne / quantity, usual);
}

/** Puts together what a text tells of an amount. */
export function amountOf(told: Told, text: string): Amount {
  const { count, measure, grams, measureOf, isMeasured } = told;
  if (!measure) return { quantity: null, unit: null, ...count, gramsEach: null, size: null };
  if (!count?.quantity || isMeasured) {
    const gramsEach = grams ? grams / measure.quantity : null;
    return { ...measure, gramsEach, size: null, spooned: told.spooned };
  }
  const food = foodIn(text)?.name;
  const isPieces = !count.unit && food && gramsOf(food, null, text);
  // "1 onion, chopped (about 1 cup)"
  if (isPieces && !grams && !measureOf && isVolume(measure))
    return { ...count, gramsEach: null, size: null };
  const weight = grams ?? gramsIn(measure, food);
  const isOfOne = measureOf ? measureOf === 'one' : isWeightOfOne(weight, count, text);
  const pieces = isOfOne ? 1 : count.quantity;
  const size = { ...measure, quantity: measure.quantity / pieces };
  return { ...count, gramsEach: weight / pieces, size };
}
