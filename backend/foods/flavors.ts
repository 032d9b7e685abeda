import type { Food } from './catalog.ts';

const names = (text: string) => new Set(text.split(',').map(name => name.trim()));

/** Titles of these products often end with their flavor: "Greek Yogurt Vanilla". */
const COMES_IN_FLAVORS = names(
  `almond milk, bagels, bread, broth, cake mix, cereal, cheese puffs, coffee, cola, cookies, couscous, crackers, cream cheese, energy drinks,
   flavored water, frozen meals, frozen pizza, granola bars, herb cheese, hummus, marinara sauce, muffins, oat milk, pancake mix,
   popcorn, popsicles, potato chips, pretzels, rice cakes, rice mix, soy milk, toaster pastries, tofu, tortilla chips,
   vegan ice cream, vegan yogurt, waffles`,
);

/**
 * Titles with one of these foods are about it, even if the words behind it are unknown: "Tea Winter
 * Magic".
 */
const COMES_IN_ANY_FLAVOR = names(
  `baby food, candy, coffee creamer, gum, ice cream, juice, kombucha, protein powder, protein shakes, ramen noodles,
   soup, sparkling water, sports drinks, tea, yogurt`,
);

const FLAVORS = names(
  `bacon, barbecue sauce, beef, buttermilk, caramel, cheddar, cheese, chicken, chocolate, chocolate chips, cookie dough,
   honey, lasagna sheets, maple syrup, milk chocolate, noodles, peanut butter, pie filling, salt, shrimp, sour cream,
   steak, vanilla extract, vinegar`,
);
const SHELVES_OF_FLAVORS = ['Fruits', 'Vegetables', 'Fresh Herbs', 'Spices'];

const isFlavor = ({ name, section }: Food) =>
  FLAVORS.has(name) || SHELVES_OF_FLAVORS.includes(section.subcategory);

/**
 * In brackets these name a flavor, as in "protein (vanilla)". Other foods explain the word before
 * them, as in "haldi (turmeric)".
 */
export const mayBeTaste = ({ name, section }: Food) =>
  FLAVORS.has(name) || section.subcategory === 'Fruits';

/**
 * Returns the food in a title whose flavor is the last food that the title names. "Cookie dough" has
 * no flavor of cookies: it is made of them.
 */
export const flavoredFood = (named: readonly Food[], last?: Food) =>
  named.find(food => {
    if (!last) return COMES_IN_ANY_FLAVOR.has(food.name);
    const comesInFlavors = COMES_IN_ANY_FLAVOR.has(food.name) || COMES_IN_FLAVORS.has(food.name);
    return comesInFlavors && isFlavorOf(food, last);
  });

/** Returns whether the last food in a title is only the flavor of an earlier one. */
export const isFlavorOf = (food: Food, last: Food) =>
  isFlavor(last) && ![...last.countsAs, ...last.madeOf].includes(food.name);
