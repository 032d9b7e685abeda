import { foodWithName } from '../foods/whichFood.ts';
import { factsOf } from './foods.ts';

/** What one usually eats or drinks at once, in grams or milliliters, by the shelf of the food. */
const SERVINGS: Record<string, number> = {
  Fruits: 150,
  Vegetables: 85,
  'Fresh Herbs': 5,
  'Milk & Cream': 240,
  Cheese: 28,
  'Eggs & Butter': 50,
  Yogurt: 170,
  Poultry: 112,
  'Beef & Pork': 112,
  Seafood: 112,
  'Bread & Tortillas': 45,
  Pastries: 60,
  Pasta: 56,
  'Rice & Grains': 45,
  'Beans & Canned Goods': 130,
  'Pasta Sauces': 125,
  Baking: 30,
  Spices: 2,
  Condiments: 15,
  'Oils & Vinegars': 15,
  'Spreads & Syrups': 32,
  'Salty Snacks': 28,
  'Nuts & Sweets': 30,
  'Frozen Meals': 200,
  'Prepared Meals': 245,
  Juices: 240,
  'Coffee & Tea': 10,
  'Water & Soda': 355,
  'Wine & Beer': 150,
};

/** Returns the size of a serving. An apple is one, but not a cherry or a whole duck. */
export function servingOf(food: string, title: string) {
  const { serving, piece = 0 } = factsOf(food, title)?.measures ?? {};
  if (serving) return serving;
  const usual = SERVINGS[foodWithName(food)?.section.subcategory ?? ''];
  return piece > usual * 0.5 && piece < usual * 1.5 ? piece : usual;
}
