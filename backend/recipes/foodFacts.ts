import { CATALOG } from '../seed/groceries.ts';
import type { Allergen, Diet } from './classification.ts';

// biome-ignore format: lists of words
const CONTAINING: Record<Allergen, string[]> = {
  Milk: [
    'milk', 'cream', 'buttermilk', 'cheddar', 'mozzarella', 'parmesan', 'feta', 'ricotta', 'cream cheese',
    'goat cheese', 'gruyere', 'halloumi', 'mascarpone', 'butter', 'yogurt', 'sour cream', 'ice cream',
    'chocolate', 'chocolate chips', 'pesto', 'burger buns', 'croissants', 'puff pastry',
  ],
  Eggs: ['eggs', 'mayonnaise', 'ladyfingers', 'burger buns', 'ice cream'],
  Peanuts: ['peanuts', 'peanut butter'],
  'Tree Nuts': ['almonds', 'almond flour', 'walnuts', 'pecans', 'cashews', 'pistachios', 'pine nuts', 'pesto'],
  Wheat: [
    'flour', 'bread', 'baguette', 'bagels', 'tortillas', 'pita bread', 'burger buns', 'breadcrumbs', 'croissants',
    'puff pastry', 'phyllo dough', 'ladyfingers', 'spaghetti', 'penne', 'macaroni', 'orzo', 'lasagna sheets',
    'ramen noodles', 'couscous', 'bulgur', 'soy sauce', 'beer', 'gochujang',
  ],
  Soybeans: ['tofu', 'soy sauce', 'miso', 'gochujang', 'oyster sauce'],
  Fish: ['salmon', 'smoked salmon', 'tuna', 'cod', 'anchovies', 'fish sauce', 'worcestershire sauce'],
  'Crustacean Shellfish': ['shrimp', 'curry paste'],
};

/** Made of meat or fish, but not listed under it in the catalog. */
const OF_MEAT_OR_FISH = [
  'chicken broth',
  'beef broth',
  'fish sauce',
  'oyster sauce',
  'worcestershire sauce',
  'kimchi',
  'curry paste',
];

const MEAT_AND_FISH = new Set([
  ...Object.values(CATALOG['Meat & Seafood']).flatMap(shelf =>
    'kinds' in shelf ? shelf.kinds.map(([name]) => name) : [],
  ),
  ...OF_MEAT_OR_FISH,
]);

export const allergensIn = (foods: string[]) =>
  (Object.keys(CONTAINING) as Allergen[]).filter(allergen =>
    CONTAINING[allergen].some(food => foods.includes(food)),
  );

export function plantDietsOf(foods: string[]): Diet[] {
  if (foods.some(food => MEAT_AND_FISH.has(food))) return [];
  const fromAnimals = [...CONTAINING.Milk, ...CONTAINING.Eggs, 'honey'];
  return foods.some(food => fromAnimals.includes(food)) ? ['Vegetarian'] : ['Vegetarian', 'Vegan'];
}
