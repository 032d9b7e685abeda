import { partIn } from '../amounts/wholes.ts';
import { kitchenUnit } from '../products/kitchenUnits.ts';
import type { ListItem } from './tables.ts';

// How many packages are bought if several people and recipes need the same food.

export const MOST_OF_ONE = 99;

/** What a recipe needs of one line. Numbers of packages often contain a part of one. */
type Use = { recipeId: number | null; part?: number; packages: number };

export type Need = {
  /** The packages that people have asked for. */
  asked: number;
  /**
   * Those of them that they have asked for by an amount, to which the needs of recipes are added.
   */
  measured: number;
  /** Those of them that are products on the list, which adds their size to what recipes need. */
  products: number;
  cooked: Use[];
};

/** Tells whether an item is a product, or food that a recipe needs or that people have asked for. */
export const whoseWish = ({ productId, itemType }: ListItem) =>
  productId ? 'products' : itemType === 'RECIPE' ? 'recipes' : 'asked';

/** Returns what a recipe needs of an item. */
export const useOf = ({ recipeId, recipeLine, title }: ListItem, packages: number): Use => ({
  recipeId,
  part: partIn(recipeLine ?? title),
  packages,
});

const total = (uses: readonly Use[]) => uses.reduce((sum, { packages }) => sum + packages, 0);

/** Adds up what recipes need. The zest and the juice of one recipe come from the same lemons. */
function packagesToCook(uses: readonly Use[]) {
  const inRecipes = Map.groupBy(uses, ({ recipeId }) => recipeId).values();
  return [...inRecipes].reduce((sum, inRecipe) => {
    const { [-1]: wholes = [], ...parts } = Object.groupBy(inRecipe, ({ part = -1 }) => part);
    return (
      sum + total(wholes) + Math.max(0, ...Object.values(parts).map(uses => total(uses ?? [])))
    );
  }, 0);
}

/**
 * If a recipe lacks only this part of another package, it isn't bought: a quart of broth does for a
 * liter.
 */
const NEGLIGIBLE = 0.06;
/**
 * Whoever asks for 500 g of pasta is content with a package of a pound, and whoever asks for a
 * bottle of oil doesn't want a second one for a spoonful.
 */
const ABOUT_THE_SAME = 0.15;
/** Of several packages, the rest may be larger: two gallons of milk do for a pint more. */
const ABOUT_THE_SAME_OF_MANY = 0.25;

const smallRestOf = (asked: number) =>
  Math.min(Math.max(ABOUT_THE_SAME, asked / 10), ABOUT_THE_SAME_OF_MANY);

/**
 * Whoever puts a carton of milk on the list and cooks with a cup of it doesn't want two, but a
 * package of salmon is only enough for one of two dinners.
 */
const SPARED_FROM_PRODUCT = 0.5;

/**
 * Returns how many packages to buy. Recipes take what they need from packages that people have
 * asked for without an amount: "coffee". To amounts, it is added, and to products if it is much.
 */
export function wholePackages(...needs: Need[]) {
  const asked = needs.reduce((sum, need) => sum + need.asked, 0);
  const measured = needs.reduce((sum, need) => sum + need.measured, 0);
  const products = needs.reduce((sum, need) => sum + need.products, 0);
  const needed = measured + packagesToCook(needs.flatMap(({ cooked }) => cooked));
  const packages = Math.max(
    Math.ceil(asked - ABOUT_THE_SAME),
    Math.ceil(needed - (asked ? smallRestOf(asked) : NEGLIGIBLE)),
    products && Math.ceil(products + needed - SPARED_FROM_PRODUCT),
  );
  return Math.min(Math.max(packages, 1), MOST_OF_ONE);
}

/** Returns whether people have given an item a weight or volume: "3 pounds". */
export const isMeasured = ({ unitName }: ListItem) =>
  kitchenUnit(unitName ?? null)?.gramsOrMl !== undefined;

/**
 * Returns how many packages an item of a product asks for. Three pounds of salmon aren't three
 * packages, but as many as hold them.
 */
export function packagesListed(item: ListItem) {
  const { quantity, quantityInGramsOrMl, gramsOrMlOfPackage } = item;
  if (!isMeasured(item)) return quantity ?? 1;
  const packages = (quantityInGramsOrMl ?? 0) / (gramsOrMlOfPackage || Number.POSITIVE_INFINITY);
  return Math.max(Math.ceil(packages - ABOUT_THE_SAME), 1);
}
