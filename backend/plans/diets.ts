import { refuse } from '../core/errors.ts';

/** In the order in which the questionnaire offers them. */
export const DIETS = [
  'Low Carb',
  'Keto',
  'Whole 30',
  'Paleo',
  'Mediterranean',
  'Vegetarian',
  'Vegan',
];

/** The application's name for no diet in particular. */
const NO_DIET = 'Healthy';

/** A diet as it is stored: null for none. */
export function dietNamed(name: string) {
  if (name === NO_DIET || name === '') return null;
  const diet = DIETS.find(diet => diet.toLowerCase() === name.toLowerCase());
  return diet ?? refuse(`There is no diet "${name.slice(0, 50)}"`);
}
