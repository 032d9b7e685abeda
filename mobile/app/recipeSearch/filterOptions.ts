/** The choices of the filter screens, each with its label and the value that a filter holds. */
type FilterOptions = readonly (readonly [label: string, value: string])[];

const namedLikeTheirValues = (...values: string[]): FilterOptions =>
  values.map(value => [value, value]);

export const dietFilterOptions = namedLikeTheirValues(
  'Vegetarian',
  'Keto',
  'Paleo',
  'Low Carb',
  'Vegan',
  'Whole 30',
  'Mediterranean',
);

export const allergensFilterOptions = namedLikeTheirValues(
  'Milk',
  'Eggs',
  'Peanuts',
  'Tree Nuts',
  'Wheat',
  'Soybeans',
  'Fish',
  'Crustacean Shellfish',
);
