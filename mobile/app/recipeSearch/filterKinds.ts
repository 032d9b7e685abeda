import type { FilterRange } from '../core/actions/recipeFilterActions';
import type { ProductFilterToggles } from '../core/filters/useProductFilterToggles';
import type { RecipeFilterToggles } from '../core/filters/useRecipeFilterToggles';
import type { Maybe } from '../core/utils/maybe';
import {
  allergensFilterOptions,
  courseFilterOptions,
  cuisineFilterOptions,
  dietFilterOptions,
  ingredientRangeFilterOptions,
  maxCalorieFilterOptions,
  maxTimeFilterOptions,
  nutrientContentFilterOptions,
  otherCertificationsFilterOptions,
  priceRangeFilterOptions,
  sortByFilterOptions,
  techniqueFilterOptions,
} from './filterOptions';

export type FilterValue = string | number | FilterRange;
type FilterOption = readonly [label: string, value: FilterValue];

type Filters = RecipeFilterToggles | ProductFilterToggles;
type FilterKey = keyof RecipeFilterToggles | keyof ProductFilterToggles;

type Kind = {
  /** The field with the current choice. */
  field: FilterKey;
  /** The function to call when an option is pressed. */
  update: FilterKey;
  options: readonly FilterOption[];
  /** Shown before each label. */
  prefix?: string;
};

/** All kinds of filters, by the names that `getFilterButtonStyle` expects. */
const KINDS = {
  Time: { field: 'maxTime', update: 'updateTimeFilter', options: maxTimeFilterOptions },
  'Price Per Serving': {
    field: 'maxPrice',
    update: 'updatePriceFilter',
    options: priceRangeFilterOptions,
  },
  'Ingredient Count': {
    field: 'maxIngredients',
    update: 'updateIngredientCountFilter',
    options: ingredientRangeFilterOptions,
  },
  Calories: {
    field: 'maxCalories',
    update: 'updateCaloriesFilter',
    options: maxCalorieFilterOptions,
  },
  Cuisine: {
    field: 'cuisineFilters',
    update: 'updateCuisineFilters',
    options: cuisineFilterOptions,
  },
  Course: { field: 'courseFilters', update: 'updateCourseFilters', options: courseFilterOptions },
  Techniques: {
    field: 'techniqueFilters',
    update: 'updateTechniqueFilters',
    options: techniqueFilterOptions,
  },
  Diet: { field: 'dietFilters', update: 'updateDietFilters', options: dietFilterOptions },
  Allergens: {
    field: 'allergenFilters',
    update: 'updateAllergenFilters',
    options: allergensFilterOptions,
    prefix: 'NO ',
  },
  // Any ingredient can be chosen, so there is no fixed list.
  Ingredient: { field: 'ingredientFilters', update: 'updateIngredientsFilter', options: [] },
  'Sort By': { field: 'sortBy', update: 'updateSortByFilter', options: sortByFilterOptions },
  'Nutrient Content': {
    field: 'nutrientContentFilters',
    update: 'updateNutrientContentFilters',
    options: nutrientContentFilterOptions,
  },
  'Other Certifications': {
    field: 'otherCertificationsFilters',
    update: 'updateOtherCertificationsFilters',
    options: otherCertificationsFilterOptions,
  },
} satisfies Record<string, Kind>;

export type FilterType = keyof typeof KINDS;

/** Returns the props with which a group of chips offers one kind of filter. */
export function choicesOf(filterType: FilterType, filters: Filters) {
  const { field, update, options, prefix }: Kind = KINDS[filterType];
  const values = filters as unknown as Record<FilterKey, unknown>;
  return {
    filterType,
    optionList: options,
    prefix,
    currentFilters: values[field] as Maybe<readonly string[] | string | number>,
    updateFunction: values[update] as (value: FilterValue) => void,
  };
}

export const optionsOf = (filterType: FilterType): readonly FilterOption[] =>
  KINDS[filterType].options;
