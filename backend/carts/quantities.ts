import { wholeOf } from '../amounts/wholes.ts';
import { scalar } from '../core/database/database.ts';
import { foodNameWithId } from '../products/storedFoods.ts';
import type { Product } from '../products/tables.ts';
import { countsSuchPackages, tellsSize } from '../shopping/countedPackages.ts';
import { isCountedInPackages, withoutBag } from '../shopping/listItems.ts';
import { measureOfOne } from '../shopping/measureOfOne.ts';
import { type Need, packagesListed, useOf, whoseWish } from '../shopping/packages.ts';
import type { ListItem } from '../shopping/tables.ts';
import type { Entry } from './choices.ts';
import { contentOf } from './contentOf.ts';

/** A six-pack contains at least this many times what was asked for as "a can". */
const FEWEST_IN_A_PACK = 3;

/** Three ounces of garlic powder replace about two pounds of garlic. */
const FRESH_FOR_DRIED = 10;

const isDried = (categoryId: number | null) =>
  categoryId === scalar<number>("SELECT id FROM productCategories WHERE name = 'Spices'");

/**
 * Returns how much of another food replaces a gram of the item's own: less, if only one is dried,
 * and more, if lemons are bought for their juice.
 */
function gramsForOne({ coreIngredientId, shownCategoryId }: ListItem, product: Product) {
  if (!coreIngredientId || coreIngredientId === product.coreIngredientId) return 1;
  const whole = wholeOf(foodNameWithId(coreIngredientId));
  if (whole && whole.name === foodNameWithId(product.coreIngredientId)) return whole.timesAsHeavy;
  const [before, after] = [shownCategoryId, product.categoryId].map(isDried);
  if (before === after) return 1;
  return after ? 1 / FRESH_FOR_DRIED : FRESH_FOR_DRIED;
}

/**
 * Returns how many packages of a product the item's amount fills. What a recipe needs is weighed,
 * if it doesn't count packages. Without an amount, this is 0.
 */
function packagesFor(item: ListItem, product: Product) {
  const { quantity, gramsOrMlOfOne, itemType, quantityInGramsOrMl } = item;
  const content = contentOf(product, item);
  const replaced = gramsForOne(item, product);
  // Two heads of garlic aren't replaced by two jars of garlic powder.
  const hasOtherWeight = quantityInGramsOrMl && content && replaced !== 1;
  if (hasOtherWeight) return (quantityInGramsOrMl * replaced) / content;
  if (countsSuchPackages(item, content)) return quantity ?? 0;
  const isPack = gramsOrMlOfOne && content >= FEWEST_IN_A_PACK * gramsOrMlOfOne;
  const isWeighed = quantityInGramsOrMl && (itemType === 'RECIPE' || isPack || tellsSize(item));
  if (isCountedInPackages(item) && !isWeighed) return quantity ?? 0;
  return content ? (quantityInGramsOrMl ?? 0) / content : 0;
}

/**
 * A product without a size is counted like what people type: "Limes", four of which are in the
 * pantry, aren't sold by the bag either.
 */
function withMeasure(item: ListItem): ListItem {
  const { coreIngredientId, quantity, unitName, gramsOrMlOfPackage } = item;
  if (!quantity || unitName || gramsOrMlOfPackage) return item;
  const gramsOrMlOfOne = measureOfOne(coreIngredientId, null, { quantity, isOfPackages: true });
  const quantityInGramsOrMl = gramsOrMlOfOne && gramsOrMlOfOne * quantity;
  return { ...item, gramsOrMlOfOne, quantityInGramsOrMl };
}

/**
 * Returns a function that tells how many packages of a product people have asked for, or how many
 * hold the same amount if the product has another size, and how many recipes need.
 */
export function needOf({ items, wanted }: Pick<Entry, 'items' | 'wanted'>) {
  const wishes = items.map(withoutBag);
  const { products = [], recipes = [], asked: foods = [] } = Object.groupBy(wishes, whoseWish);
  const pieces = products.reduce((sum, item) => sum + packagesListed(item), 0);
  // Whoever writes only "coffee" wants a package.
  const least = products.length + foods.length > 0 ? 1 : 0;
  return (product: Product): Need => {
    const sum = (some: ListItem[]) =>
      some.reduce((total, item) => total + packagesFor(item, product), 0);
    const isOtherSize = wanted && product.id !== wanted.id;
    const ofProducts = (isOtherSize && sum(products.map(withMeasure))) || pieces;
    const asked = ofProducts + sum(foods);
    return {
      asked: asked || least,
      measured: sum(foods),
      products: ofProducts,
      cooked: recipes.map(item => useOf(item, packagesFor(item, product))),
    };
  };
}

/** Whoever buys more than this of one product has a feast, or meant ounces. */
const MOST_USUAL_PACKAGES = 10;
const HEAVIEST_USUAL_IN_GRAMS = 8000;

/** Returns whether the user should check a number of packages, wherever it comes from. */
export const isUnusual = (packages: number, { quantityInGramsOrMl }: Product) =>
  packages > MOST_USUAL_PACKAGES ||
  (packages > 1 && packages * (quantityInGramsOrMl ?? 0) > HEAVIEST_USUAL_IN_GRAMS);
