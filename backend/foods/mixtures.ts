import { type Food, foodWithName } from './catalog.ts';
import { isTaste } from './flavors.ts';
import { listOf } from './textFiles.ts';

// Several foods in the title of a product can make another one.

export const isMeat = ({ section }: Food) => section.category === 'Meat & Seafood';

/** The shelves and foods that make a meal of the meat in the same title, or behind it. */
const STAPLES = new Set(['Pasta', 'Rice & Grains']);
const SIDES = new Set(['gravy', 'mashed potatoes', 'mixed vegetables']);

/** "Ziti Marinara" and "Rice & Broccoli" are meals, "Spinach Pasta" isn't. */
const isServedWithStaple = (food: Food) =>
  food.section.subcategory === 'Pasta Sauces' ||
  (food.section.subcategory === 'Vegetables' && food.name !== 'potatoes' && !isTaste(food));

const BREADS = new Set(
  listOf(
    `bagels, biscuits, bread, burger buns, croissants, english muffins, flatbread, pita bread, tortillas`,
  ),
);

/** Returns the meal that a title describes: "Grilled Chicken & Rice", "Turkey & Cheddar Wrap". */
export function mealOf(foods: readonly Food[]) {
  const shelves = foods.map(({ section }) => section.subcategory);
  const meat = foods.findIndex(isMeat);
  const staple = shelves.findIndex(shelf => STAPLES.has(shelf));
  const hasSide = foods.slice(meat).some(({ name }) => SIDES.has(name));
  const isServed = foods.slice(staple + 1).some(isServedWithStaple);
  if ((meat >= 0 && (staple >= 0 || hasSide)) || (staple >= 0 && isServed)) {
    return foodWithName('frozen meals');
  }
  return meat >= 0 && BREADS.has(foods[foods.length - 1].name)
    ? foodWithName('sandwiches')
    : undefined;
}

/** What these foods and shelves are sold as if they are breaded. */
const BREADED: Record<string, string> = {
  shrimp: 'breaded shrimp',
  Seafood: 'fish sticks',
  Poultry: 'chicken nuggets',
};

export const isChocolate = ({ name }: Food) => name === 'chocolate' || name === 'milk chocolate';

const COATED_WITH_CHOCOLATE = new Set(['Nuts & Sweets', 'Fruits']);

const isSweet = (food: Food) =>
  COATED_WITH_CHOCOLATE.has(food.section.subcategory) &&
  !isChocolate(food) &&
  !food.contains.includes('Wheat');

/**
 * Returns what breaded chicken, "Lime Gelatin", "Dark Chocolate Almonds" and "Cherries in Dark
 * Chocolate" are.
 */
export function coatedFood(subject: readonly Food[], foods: readonly Food[]) {
  const last = subject[subject.length - 1];
  if (foods.some(({ name }) => name === 'breading mix')) {
    return foodWithName(BREADED[last.name] ?? BREADED[last.section.subcategory] ?? '');
  }
  if (last.name === 'gelatin' && subject.length > 1) return foodWithName('jello');
  const isCoated = isChocolate(subject[0]) || isChocolate(foods[foods.length - 1]);
  return isCoated && !isChocolate(last) && subject.some(isSweet)
    ? foodWithName('candy')
    : undefined;
}

/** What several foods from these shelves are sold as. */
const MEDLEYS: Record<string, string> = { Vegetables: 'mixed vegetables', Cheese: 'cheese' };

/** Returns what "Broccoli, Cauliflower & Carrots" are together. */
export function medleyOf(foods: readonly Food[]) {
  const [shelf, ...others] = new Set(foods.map(({ section }) => section.subcategory));
  return others.length === 0 ? foodWithName(MEDLEYS[shelf] ?? '') : undefined;
}
