import { type Food, foodWithName } from './catalog.ts';

// Several foods in the title of a product can make another one.

const isMeat = ({ section }: Food) => section.category === 'Meat & Seafood';

/** The foods and shelves that make a meal of the meat before them. */
const SIDES = new Set(['Pasta', 'Rice & Grains', 'gravy', 'mashed potatoes', 'mixed vegetables']);
const isSide = ({ name, section }: Food) => SIDES.has(name) || SIDES.has(section.subcategory);

const BREADS = new Set(
  'bagels, biscuits, bread, burger buns, croissants, english muffins, flatbread, pita bread, rolls, tortillas'.split(
    ', ',
  ),
);

/** Returns the meal that a title describes: "Grilled Chicken & Rice", "Turkey & Cheddar Wrap". */
export function mealOf(foods: readonly Food[]) {
  const meat = foods.findIndex(isMeat);
  if (meat < 0) return undefined;
  if (foods.slice(meat).some(isSide)) return foodWithName('frozen meals');
  return BREADS.has(foods[foods.length - 1].name) ? foodWithName('sandwiches') : undefined;
}

/** What breaded food from these shelves is sold as. */
const BREADED: Record<string, string> = { Poultry: 'chicken nuggets', Seafood: 'fish sticks' };

export const isChocolate = ({ name }: Food) => name === 'chocolate' || name === 'milk chocolate';

const COATED_WITH_CHOCOLATE = new Set(['Nuts & Sweets', 'Fruits']);

/** Returns what breaded chicken, "Dark Chocolate Almonds" and "Cherries in Dark Chocolate" are. */
export function coatedFood(subject: readonly Food[], foods: readonly Food[]) {
  const last = subject[subject.length - 1];
  const shelf = last.section.subcategory;
  if (subject.some(({ name }) => name === 'breading mix'))
    return foodWithName(BREADED[shelf] ?? '');
  const isCoated = isChocolate(subject[0]) || isChocolate(foods[foods.length - 1]);
  const isSweet =
    COATED_WITH_CHOCOLATE.has(shelf) && !isChocolate(last) && !last.contains.includes('Wheat');
  return isCoated && isSweet ? foodWithName('candy') : undefined;
}

/** What several foods from these shelves are sold as. */
const MEDLEYS: Record<string, string> = { Vegetables: 'mixed vegetables', Cheese: 'cheese' };

/** Returns what "Broccoli, Cauliflower & Carrots" are together. */
export function medleyOf(foods: readonly Food[]) {
  const [shelf, ...others] = new Set(foods.map(({ section }) => section.subcategory));
  return others.length === 0 ? foodWithName(MEDLEYS[shelf] ?? '') : undefined;
}
