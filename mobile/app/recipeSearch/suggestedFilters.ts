import { WORD_FIELDS, WORD_FILTERS, type WordFilter } from 'backend/schema/words';
import { RANGE_FILTERS, RANGES } from '../core/actions/rangeFilters';
import type { ResultOf } from '../core/data/graphql';
import type { RECENT_RECIPE_FILTER_SEARCHES } from '../core/searches/searchesCatalog';
import { type FilterType, type FilterValue, optionsOf } from './filterKinds';
import {
  labelOfFilter,
  popularCourseFilterOptions,
  popularDietFilterOptions,
  popularMaxTimeFilterOptions,
} from './filterOptions';

type RecentFilters = Partial<
  ResultOf<typeof RECENT_RECIPE_FILTER_SEARCHES>['recentRecipeFilterSearches'][number]
>;

type Recent = Exclude<keyof RecentFilters, 'videoFilter'>;

// What people choose most often comes first.
const { Time, Price } = RANGE_FILTERS;
const RANGES_OF_RECENT = [...new Set([Time, Price, ...RANGES])];
/** Each needs a field in `RECENT_RECIPE_FILTER_SEARCHES`. */
const WORDS_OF_RECENT: readonly (Recent & WordFilter)[] = [
  ...new Set<WordFilter>(['cuisineFilters', ...WORD_FIELDS]),
];

/** The order in which the filters of a recent search are suggested. */
const TYPES_OF_RECENT: readonly (readonly [Recent, FilterType])[] = [
  ...RANGES_OF_RECENT.map(({ max, type }) => [max, type] as const),
  ...WORDS_OF_RECENT.map(field => [field, WORD_FILTERS[field].type] as const),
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
