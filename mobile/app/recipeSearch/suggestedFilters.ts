import type { Maybe } from '../core/utils/maybe';
import { type FilterType, type FilterValue, optionsOf } from './filterKinds';
import {
  labelOfFilter,
  popularCourseFilterOptions,
  popularDietFilterOptions,
  popularMaxTimeFilterOptions,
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

/** The order in which the filters of a recent search are suggested. */
const TYPES_OF_RECENT: [keyof RecentFilters, FilterType][] = [
  ['maxTime', 'Time'],
  ['maxPrice', 'Price Per Serving'],
  ['maxIngredients', 'Ingredient Count'],
  ['maxCalories', 'Calories'],
  ['cuisineFilters', 'Cuisine'],
  ['courseFilters', 'Course'],
  ['techniqueFilters', 'Techniques'],
  ['dietFilters', 'Diet'],
  ['allergyFilters', 'Allergens'],
  ['coreIngredientsFilter', 'Ingredient'],
];

type SuggestedFilter = { type: FilterType; label: string; value: FilterValue };

const isSame = (one: SuggestedFilter, other: SuggestedFilter) =>
  one.type === other.type && one.label === other.label;

const ENOUGH_SUGGESTIONS = 4;

const withLabel = (type: FilterType, wanted?: string): SuggestedFilter[] =>
  optionsOf(type)
    .filter(([label]) => label === wanted)
    .map(([label, value]) => ({ type, label, value }));

const suggestFromRecent = (search: RecentFilters) =>
  TYPES_OF_RECENT.flatMap(([name, type]): SuggestedFilter[] => {
    const chosen = search[name];
    const wanted = typeof chosen === 'object' ? chosen?.[0] : chosen;
    if (!wanted) return [];
    if (type === 'Ingredient') return [{ type, label: `${wanted}`, value: wanted }];
    return withLabel(type, labelOfFilter(optionsOf(type), wanted));
  });

const POPULAR = [
  ['Time', popularMaxTimeFilterOptions],
  ['Course', popularCourseFilterOptions],
  ['Diet', popularDietFilterOptions],
] as const;

const suggestPopular = () =>
  POPULAR.flatMap(([type, labels]) => labels.flatMap(label => withLabel(type, label)));

/** Returns a hash of the text, which looks random but is always the same. */
function scatter(text: string) {
  let hash = 2166136261;
  for (const character of text) hash = Math.imul(hash ^ character.charCodeAt(0), 16777619);
  hash = Math.imul(hash ^ (hash >>> 15), 2246822519);
  return (hash ^ (hash >>> 13)) >>> 0;
}

/**
 * Suggests filters from recent searches. If there are few, popular filters follow, in an order that
 * depends on the seed.
 */
export function suggestFilters(recent: readonly RecentFilters[], seed: number) {
  const chosenBefore = recent.flatMap(suggestFromRecent);
  const suggested = chosenBefore.filter(
    (suggestion, place) => chosenBefore.findIndex(other => isSame(suggestion, other)) === place,
  );
  if (suggested.length >= ENOUGH_SUGGESTIONS) return suggested;
  const known = new Set(suggested.map(({ label }) => label));
  const popular = suggestPopular()
    .filter(({ label }) => !known.has(label))
    .map(suggestion => ({ suggestion, place: scatter(suggestion.label + seed) }))
    .sort((one, other) => one.place - other.place)
    .map(({ suggestion }) => suggestion);
  return [...suggested, ...popular];
}
