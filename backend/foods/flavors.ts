import type { Food } from './catalog.ts';

const names = (text: string) => new Set(text.split(',').map(name => name.trim()));

/** Titles of these products often end with their flavor: "Greek Yogurt Vanilla". */
const COMES_IN_FLAVORS = names(
  `almond milk, bread, cereal, cheese puffs, coffee, cola, cookies, couscous, crackers, cream cheese, energy drinks,
   flavored water, frozen meals, frozen pizza, granola bars, herb cheese, hummus, marinara sauce, oat milk, pancake mix,
   popcorn, popsicles, potato chips, pretzels, rice cakes, rice mix, soy milk, toaster pastries, tofu, tortilla chips,
   vegan ice cream, vegan yogurt`,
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

export const isFlavor = ({ name, section }: Food) =>
  FLAVORS.has(name) || SHELVES_OF_FLAVORS.includes(section.subcategory);

/**
 * In brackets these name a flavor, as in "protein (vanilla)". Other foods explain the word before
 * them, as in "haldi (turmeric)".
 */
export const mayBeTaste = ({ name, section }: Food) =>
  FLAVORS.has(name) || section.subcategory === 'Fruits';

/** Returns the food in a title whose flavor is the last food that the title names. */
export const flavoredFood = (named: readonly Food[], last?: Food) =>
  named.find(({ name }) =>
    COMES_IN_ANY_FLAVOR.has(name)
      ? !last || isFlavor(last)
      : last && isFlavor(last) && COMES_IN_FLAVORS.has(name),
  );
