import { addRow, one } from '../../core/database.ts';
import { addSeedRecipe } from '../../recipes/addSeedRecipe.ts';
import type { Course, Cuisine } from '../../recipes/classification.ts';
import { RECIPES } from './index.ts';

/** Each course with the part of a meal plan that its recipes go to. */
const COURSES: Record<Course, string> = {
  'Breakfast and Brunch': 'Breakfast',
  'Main Dishes': 'Dinner',
  'Side Dishes': 'Dinner',
  Soups: 'Lunch',
  Salads: 'Lunch',
  Snacks: 'Snacks',
  Desserts: 'Snacks',
  Appetizers: 'Dinner',
  Beverages: 'Snacks',
  Cocktails: 'Snacks',
};

const CUISINES: Cuisine[] = [
  'Mexican',
  'Asian',
  'Italian',
  'Indian',
  'American',
  'Barbecue',
  'French',
  'Greek',
  'Chinese',
  'Japanese',
  'Korean',
  'Mediterranean',
  'Thai',
  'Spanish',
  'Southern and Soul Food',
];

const DAY = 24 * 60 * 60 * 1000;

export function seedRecipes() {
  for (const [name, category] of Object.entries(COURSES)) {
    const planCategory = one<{ id: number }>(
      'SELECT id FROM planCategories WHERE name = ?',
      category,
    );
    addRow('courses', { name, defaultPlanCategoryId: planCategory?.id });
  }
  for (const name of CUISINES) addRow('cuisines', { name });
  for (const [place, recipe] of RECIPES.entries()) {
    // One a day, in an order that mixes the courses.
    const daysAgo = 1 + ((place * 29) % RECIPES.length);
    addSeedRecipe(recipe, new Date(Date.now() - daysAgo * DAY).toISOString());
  }
}
