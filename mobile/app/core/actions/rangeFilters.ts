import { WIDEST_LIMITS } from 'backend/schema/words';
import { forFilterSlice } from './filterAction';

export type FilterRange = readonly [min: number, max: number];

type Limit = keyof typeof WIDEST_LIMITS;
type RangeOf<Name extends Limit> = Name extends `max${infer Range}` ? Range : never;
export type RangeFilter = RangeOf<Limit>;

type Names = {
  /** How the analytics know it */
  name: string;
  /** How chips know it, and its heading among the filters */
  type: string;
  min: Limit;
  max: Limit;
  /** The type of its action, and the functions that change it */
  changed: string;
  change: string;
  toggle: string;
};

/**
 * The recipe filters with two limits: minutes, ingredients, dollars per serving, and calories.
 * Chosen ones are shown in this order.
 */
export const RANGE_FILTERS = {
  Time: {
    name: 'Time',
    type: 'Time',
    min: 'minTime',
    max: 'maxTime',
    changed: 'CHANGE_RECIPE_TIME_FILTER',
    change: 'changeRecipeTimeFilter',
    toggle: 'updateTimeFilter',
  },
  Ingredients: {
    name: 'IngredientCount',
    type: 'Ingredient Count',
    min: 'minIngredients',
    max: 'maxIngredients',
    changed: 'CHANGE_INGREDIENT_COUNT_FILTER',
    change: 'changeIngredientCountFilter',
    toggle: 'updateIngredientCountFilter',
  },
  Price: {
    name: 'Price',
    type: 'Price Per Serving',
    min: 'minPrice',
    max: 'maxPrice',
    changed: 'CHANGE_PRICE_FILTER',
    change: 'changePriceFilter',
    toggle: 'updatePriceFilter',
  },
  Calories: {
    name: 'Calories',
    type: 'Calories',
    min: 'minCalories',
    max: 'maxCalories',
    changed: 'CHANGE_CALORIE_FILTER',
    change: 'changeCalorieFilter',
    toggle: 'updateCaloriesFilter',
  },
} as const satisfies Record<RangeFilter, Names>;

export const RANGES = Object.values(RANGE_FILTERS);

/** Returns the limits of a range that isn't set. */
export const widestRange = ({ min, max }: Pick<Names, 'min' | 'max'>): FilterRange => [
  WIDEST_LIMITS[min],
  WIDEST_LIMITS[max],
];

type Change = (typeof RANGES)[number]['change'];

export const rangeFilterActions = Object.fromEntries(
  RANGES.map(({ change, changed }) => [change, forFilterSlice<FilterRange>(changed)]),
) as Record<Change, ReturnType<typeof forFilterSlice<FilterRange>>>;
