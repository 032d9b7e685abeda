import type { FilterRange } from '../core/actions/recipeFilterActions';
import type { WithAdvancedRecipeFilters } from '../core/filters/withAdvancedRecipeFilters';
import type { Maybe } from '../core/utils/maybe';
import {
  allergensFilterOptions,
  courseFilterOptions,
  cuisineFilterOptions,
  dietFilterOptions,
  ingredientRangeFilterOptions,
  labelOfFilter,
  maxCalorieFilterOptions,
  maxTimeFilterOptions,
  popularCourseFilterOptions,
  popularDietFilterOptions,
  popularMaxTimeFilterOptions,
  priceRangeFilterOptions,
  techniqueFilterOptions,
} from './filterOptions';

type Texts = Maybe<readonly Maybe<string>[]>;

type RecentFilters = {
  maxTime?: Maybe<number>;
  maxPrice?: Maybe<number>;
  maxIngredients?: Maybe<number>;
  maxCalories?: Maybe<number>;
  cuisineFilters?: Texts;
  courseFilters?: Texts;
  techniqueFilters?: Texts;
  dietFilters?: Texts;
  allergyFilters?: Texts;
  coreIngredientsFilter?: Texts;
};

type Value = string | number | FilterRange;
type Options = readonly (readonly [label: string, value: Value])[];

/** A kind of filter: where its choice is held, what can be chosen, and how. */
type Kind = {
  field: keyof WithAdvancedRecipeFilters;
  update: keyof WithAdvancedRecipeFilters;
  /** Of ingredients any name will do. */
  options?: Options;
  prefix?: string;
};

const TIME: Kind = {
  field: 'maxTime',
  update: 'updateTimeFilter',
  options: maxTimeFilterOptions,
};
const COURSE: Kind = {
  field: 'courseFilters',
  update: 'updateCourseFilters',
  options: courseFilterOptions,
};
const DIET: Kind = {
  field: 'dietFilters',
  update: 'updateDietFilters',
  options: dietFilterOptions,
};

/** In the order in which a recent search suggests them. */
const KINDS_OF_RECENT: [keyof RecentFilters, Kind][] = [
  ['maxTime', TIME],
  [
    'maxPrice',
    { field: 'maxPrice', update: 'updatePriceFilter', options: priceRangeFilterOptions },
  ],
  [
    'maxIngredients',
    {
      field: 'maxIngredients',
      update: 'updateIngredientCountFilter',
      options: ingredientRangeFilterOptions,
    },
  ],
  [
    'maxCalories',
    { field: 'maxCalories', update: 'updateCaloriesFilter', options: maxCalorieFilterOptions },
  ],
  [
    'cuisineFilters',
    { field: 'cuisineFilters', update: 'updateCuisineFilters', options: cuisineFilterOptions },
  ],
  ['courseFilters', COURSE],
  [
    'techniqueFilters',
    {
      field: 'techniqueFilters',
      update: 'updateTechniqueFilters',
      options: techniqueFilterOptions,
    },
  ],
  ['dietFilters', DIET],
  [
    'allergyFilters',
    {
      field: 'allergenFilters',
      update: 'updateAllergenFilters',
      options: allergensFilterOptions,
      prefix: 'NO ',
    },
  ],
  ['coreIngredientsFilter', { field: 'ingredientFilters', update: 'updateIngredientsFilter' }],
];

export type SuggestedFilter = { kind: Kind; label: string; value: Value };

const isSame = (one: SuggestedFilter, other: SuggestedFilter) =>
  one.kind === other.kind && one.label === other.label;

const ENOUGH_SUGGESTIONS = 4;

const findOption = (options: Options, wanted: string | number) => {
  const label = labelOfFilter(options, wanted);
  return options.find(([known]) => known === label);
};

function suggestFromRecent(search: RecentFilters): SuggestedFilter[] {
  return KINDS_OF_RECENT.flatMap(([name, kind]) => {
    const chosen = search[name];
    const wanted = typeof chosen === 'object' ? chosen?.[0] : chosen;
    if (!wanted) return [];
    const option = kind.options
      ? findOption(kind.options, wanted)
      : ([`${wanted}`, wanted] as const);
    return option ? [{ kind, label: option[0], value: option[1] }] : [];
  });
}

const POPULAR = [
  [TIME, popularMaxTimeFilterOptions],
  [COURSE, popularCourseFilterOptions],
  [DIET, popularDietFilterOptions],
] as const;

const suggestPopular = (): SuggestedFilter[] =>
  POPULAR.flatMap(([kind, labels]) =>
    labels.flatMap(label => {
      const option = kind.options?.find(([known]) => known === label);
      return option ? [{ kind, label, value: option[1] }] : [];
    }),
  );

/** A number that looks random, but is always the same for the same text. */
function scatter(text: string) {
  let hash = 2166136261;
  for (const character of text) hash = Math.imul(hash ^ character.charCodeAt(0), 16777619);
  hash = Math.imul(hash ^ (hash >>> 15), 2246822519);
  return (hash ^ (hash >>> 13)) >>> 0;
}

/** What was chosen in recent searches; when that is little, popular filters in the seed's order. */
export function suggestFilters(recent: readonly RecentFilters[], seed: number) {
  const chosenBefore = recent.flatMap(suggestFromRecent);
  const suggested = chosenBefore.filter(
    (suggestion, place) => chosenBefore.findIndex(other => isSame(suggestion, other)) === place,
  );
  if (chosenBefore.length >= ENOUGH_SUGGESTIONS) return suggested;
  const known = new Set(suggested.map(({ label }) => label));
  const popular = suggestPopular()
    .filter(({ label }) => !known.has(label))
    .map(suggestion => ({ suggestion, place: scatter(suggestion.label + seed) }))
    .sort((one, other) => one.place - other.place)
    .map(({ suggestion }) => suggestion);
  return [...suggested, ...popular];
}

export function isChosen({ kind, value }: SuggestedFilter, filters: WithAdvancedRecipeFilters) {
  const chosen = filters[kind.field] as number | readonly string[];
  if (Array.isArray(chosen)) return chosen.includes(value);
  return chosen === (typeof value === 'object' ? value[1] : value);
}

export const choose = ({ kind, value }: SuggestedFilter, filters: WithAdvancedRecipeFilters) =>
  (filters[kind.update] as (value: Value) => void)(value);
