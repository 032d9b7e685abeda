import { WORD_FIELDS, WORD_FILTERS, type WordFilter } from 'backend/schema/words';
import { LIST_FILTERS } from '../core/actions/listFilters';
import {
  type FilterRange,
  RANGE_FILTERS,
  type RANGES,
  type RangeFilter,
} from '../core/actions/rangeFilters';
import type { ProductFilterToggles } from '../core/filters/useProductFilterToggles';
import type { RecipeFilterToggles } from '../core/filters/useRecipeFilterToggles';
import type { Maybe } from '../core/utils/maybe';
import {
  allergensFilterOptions,
  dietFilterOptions,
  nutrientContentFilterOptions,
  otherCertificationsFilterOptions,
  RANGE_OPTIONS,
  sortByFilterOptions,
  wordOptions,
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

type WordKind = (typeof WORD_FILTERS)[WordFilter]['type'];

const WORD_KINDS = Object.fromEntries(
  WORD_FIELDS.map((field): [WordKind, Kind] => {
    const { type, words } = WORD_FILTERS[field];
    return [type, { field, update: LIST_FILTERS[field].toggle, options: wordOptions(words) }];
  }),
) as Record<WordKind, Kind>;

type RangeKind = (typeof RANGES)[number]['type'];

const RANGE_KINDS = Object.fromEntries(
  (Object.keys(RANGE_FILTERS) as RangeFilter[]).map((range): [RangeKind, Kind] => {
    const { type, max, toggle } = RANGE_FILTERS[range];
    return [type, { field: max, update: toggle, options: RANGE_OPTIONS[range] }];
  }),
) as Record<RangeKind, Kind>;

/** All kinds of filters, by the names that `getFilterButtonStyle` expects. */
const KINDS = {
  ...RANGE_KINDS,
  ...WORD_KINDS,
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
