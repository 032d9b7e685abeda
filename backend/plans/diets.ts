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

/** The application's name for "no special diet". */
export const NO_DIET = 'Healthy';

/** Returns a diet as it is stored, which is null until the user has chosen one. */
export function dietNamed(name: string) {
  if (name === '') return null;
  const diet = [NO_DIET, ...DIETS].find(diet => diet.toLowerCase() === name.toLowerCase());
  return diet ?? refuse(`There is no diet "${name.slice(0, 50)}"`);
}
