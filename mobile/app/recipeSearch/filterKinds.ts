import type { FilterRange } from '../core/actions/recipeFilterActions';
import type { WithAdvancedProductFilters } from '../core/filters/withAdvancedProductFilters';
import type { WithAdvancedRecipeFilters } from '../core/filters/withAdvancedRecipeFilters';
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
export type FilterOption = readonly [label: string, value: FilterValue];

type Filters = WithAdvancedRecipeFilters | WithAdvancedProductFilters;
type FilterKey = keyof WithAdvancedRecipeFilters | keyof WithAdvancedProductFilters;

type Kind = {
  /** Where the choice is held. */
  field: FilterKey;
  /** What a tap on an option calls. */
  update: FilterKey;
  options: readonly FilterOption[];
  /** Before each label. */
  prefix?: string;
};

/** What can be filtered by, under the names that the chips' styles know. */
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
  // Every ingredient can be chosen, so its chips aren't taken from a list.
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

/** What a group of chips needs to offer one kind of filter. */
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
