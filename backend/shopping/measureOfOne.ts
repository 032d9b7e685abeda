import { gramsOf, gramsPerMilliliter } from '../amounts/measures.ts';
import { wholeOf, withoutParts } from '../amounts/wholes.ts';
import { one, scalar } from '../core/database/database.ts';
import { memoize } from '../core/memoize.ts';
import { foodWithName } from '../foods/whichFood.ts';
import { factsOf } from '../nutrition/foods.ts';
import type { RecipeUnit } from '../products/kitchenUnits.ts';
import type { Unit } from '../products/tables.ts';
import { LIGHTEST_PIECE_IN_GRAMS } from '../schema/words.ts';

type MeasuredFood = { name: string; unitType: Unit['unitType'] };

const foodWithId = (id: number | null) =>
  one<MeasuredFood>`
    SELECT foods.name, unitType FROM coreIngredients AS foods
    LEFT JOIN units ON units.id = defaultUnitId WHERE foods.id = ${id}`;

/** Returns whether shops sell several pieces of a food together: strawberries, canned tomatoes. */
export function isPackaged(food: string, gramsOfOne: number) {
  const { category, subcategory } = foodWithName(food)?.section ?? {};
  const { package: packed, punnet, bunch } = factsOf(food)?.measures ?? {};
  const isLight = gramsOfOne < LIGHTEST_PIECE_IN_GRAMS;
  // Vegetables such as jalapeños are light, but sold singly.
  const isKnownInPackages = category !== 'Produce' || packed || punnet || bunch;
  return subcategory === 'Beans & Canned Goods' || (isLight && isKnownInPackages);
}

/** Returns the weight of one if shops sell a food in pieces: an onion, an egg, a head of celery. */
export const gramsOfSoldPiece = memoize((food: string) => {
  const isSoldSo = food === 'eggs' || foodWithName(food)?.section.category === 'Produce';
  // Nobody counts the juice of lemons.
  const grams = isSoldSo && !wholeOf(food) && (gramsOf(food, null) ?? gramsOf(food, 'head'));
  return grams && grams >= LIGHTEST_PIECE_IN_GRAMS ? grams : null;
});

const isDrink = (food: string) =>
  foodWithName(food)?.section.category.includes('Beverage') ?? false;

type Wish = {
  title?: string;
  quantity?: number | null;
  /** Whether packages were asked for, if the food is sold in some: "strawberries x4". */
  isOfPackages?: boolean;
};

/** Nobody buys so many packages of strawberries: "12 strawberries" are a handful. */
const FEWEST_PIECES = 4;

/** "Eggs x2" are two cartons, but "eggs x 12" fill one. */
const FEWEST_EGGS = 6;

/**
 * Returns the weight of a piece of food that is bought by number. "6 beers" are six cans, "2
 * breads" two loaves, although recipes count slices, and "2 strawberries" two packages.
 */
function gramsOfPiece(
  { name, unitType }: MeasuredFood,
  { title, quantity, isOfPackages }: Wish = {},
) {
  if (unitType === 'VOLUME') {
    // "2 chicken broths" are two of what the shop sells.
    return isDrink(name) ? (gramsOf(name, 'can') ?? gramsOf(name, 'bottle')) : undefined;
  }
  const { block, slice } = factsOf(name)?.measures ?? {};
  if (block) return block;
  const usual = gramsOf(name, null);
  // "Lettuce leaves"
  const grams = gramsOf(name, null, title && withoutParts(title));
  if (grams !== usual || !grams) return grams;
  if (name === 'eggs' && isOfPackages && (quantity ?? 0) < FEWEST_EGGS) return undefined;
  const isFew = isOfPackages || (quantity ?? 0) < FEWEST_PIECES;
  const isInPackages = isPackaged(name, grams) && isFew;
  return grams === slice || isInPackages ? undefined : grams;
}

export const isLiquid = (ingredientId: number) => foodWithId(ingredientId)?.unitType === 'VOLUME';

/** "4 pack tuna" */
export const isSoldInCans = (name = '') => factsOf(name)?.measures.can !== undefined;

/**
 * Returns whether people buy a food by the dozen: eggs, lemons and beer, but neither flour nor what
 * is in blocks or cans to cook with.
 */
export function isBoughtByNumber(ingredientId: number | null) {
  const food = foodWithId(ingredientId);
  if (!food || !gramsOfPiece(food)) return false;
  return food.unitType === 'VOLUME' || !factsOf(food.name)?.measures.block;
}

/**
 * Returns the weight or volume of one unit of a food, in which amounts of it are added up: a cup of
 * flour weighs less than a cup of water.
 */
export function measureOfOne(ingredientId: number | null, unitId: number | null, wish?: Wish) {
  const food = foodWithId(ingredientId);
  const unit = scalar<RecipeUnit>`SELECT name FROM units WHERE id = ${unitId}`;
  const grams = food && (unit ? gramsOf(food.name, unit) : gramsOfPiece(food, wish));
  if (!grams) return null;
  return food.unitType === 'VOLUME' ? grams / gramsPerMilliliter(food.name) : grams;
}
