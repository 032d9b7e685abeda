import { WIDEST_LIMITS, WORD_FIELDS, WORD_FILTERS, type WordFilter } from 'backend/schema/words';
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
  labelOfFilter,
  labelOfWord,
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

/**
 * All kinds of filters, by the names that `getFilterButtonStyle` expects. Active ones are shown in
 * this order.
 */
const KINDS = {
  // Any ingredient can be chosen, so there is no fixed list.
  Ingredient: { field: 'ingredientFilters', update: 'updateIngredientsFilter', options: [] },
  'Video Directions': { field: 'videoFilter', update: 'videoFilterToggled', options: [] },
  'No Substitutes': {
    field: 'disableSubstitutes',
    update: 'disableSubstitutesToggled',
    options: [],
  },
  ...RANGE_KINDS,
  ...WORD_KINDS,
  'Sort By': { field: 'sortBy', update: 'updateSortByFilter', options: sortByFilterOptions },
  Diet: { field: 'dietFilters', update: 'updateDietFilters', options: dietFilterOptions },
  Allergens: {
    field: 'allergenFilters',
    update: 'updateAllergenFilters',
    options: allergensFilterOptions,
    prefix: 'NO ',
  },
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
    updateFunction: values[update] as (value: FilterValue | false) => void,
  };
}

export const optionsOf = (filterType: FilterType): readonly FilterOption[] =>
  KINDS[filterType].options;

/** Returns the filters that are set, each with its text and a function that removes it. */
export const activeFilters = (filters: Filters) =>
  (Object.keys(KINDS) as FilterType[]).flatMap(type => {
    const { currentFilters, optionList, prefix = '', updateFunction } = choicesOf(type, filters);
    const widest = WIDEST_LIMITS[KINDS[type].field as keyof typeof WIDEST_LIMITS];
    const values: (string | number | boolean)[] = [currentFilters ?? []].flat();
    const labelOf = (value: string | number | boolean) => {
      if (typeof value === 'boolean') return type;
      return typeof value === 'string' ? labelOfWord(value) : labelOfFilter(optionList, value);
    };
    return values
      .filter(value => value && value !== widest)
      .map(value => ({
        id: `${type} ${value}`,
        text: prefix + (labelOf(value) ?? '').toUpperCase(),
        onRemove: () => updateFunction(value !== true && value),
      }));
  });
