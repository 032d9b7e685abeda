import { ScrollView, StyleSheet, Text } from 'react-native';
import { ActiveFilterChip } from '../../components/common/ActiveFilterChip';
import type { FilterSliceSource } from '../../core/filters/useFilterSlice';
import { useRecipeFilters, type WithRecipeFilters } from '../../core/filters/withRecipeFilters';
import { INITIAL_STATE } from '../../core/store/slices/recipeFilter';
import {
  getTechniqueDisplayName,
  ingredientRangeFilterOptions,
  labelOfFilter,
  maxCalorieFilterOptions,
  maxTimeFilterOptions,
  priceRangeFilterOptions,
  sortByFilterOptions,
} from '../filterOptions';
import { formatFoundCount } from '../formatFoundCount';

type Chip = readonly [label: string | undefined, remove: () => void];

const chipsOf = (
  values: readonly string[],
  remove: (value: string) => void,
  name = (value: string) => value,
) => values.map((value): Chip => [name(value), () => remove(value)]);

const chipIf = (isShown: unknown, label: string | undefined, remove: () => void): Chip[] =>
  isShown ? [[label, remove]] : [];

const {
  minTime,
  maxTime,
  minIngredients,
  maxIngredients,
  minPrice,
  maxPrice,
  minCalories,
  maxCalories,
} = INITIAL_STATE;

const getChips = (filters: WithRecipeFilters): Chip[] => [
  ...chipsOf(filters.ingredientFilters, filters.ingredientFilterRemoved),
  ...chipIf(filters.videoFilter, 'Video Directions', () => filters.videoFilterToggled(false)),
  ...chipIf(filters.disableSubstitutes, 'No Substitutes', () =>
    filters.disableSubstitutesToggled(false),
  ),
  ...chipIf(filters.maxTime !== maxTime, labelOfFilter(maxTimeFilterOptions, filters.maxTime), () =>
    filters.changeRecipeTimeFilter([minTime, maxTime]),
  ),
  ...chipIf(
    filters.maxIngredients !== maxIngredients,
    labelOfFilter(ingredientRangeFilterOptions, filters.maxIngredients),
    () => filters.changeIngredientCountFilter([minIngredients, maxIngredients]),
  ),
  ...chipIf(
    filters.maxPrice !== maxPrice,
    labelOfFilter(priceRangeFilterOptions, filters.maxPrice),
    () => filters.changePriceFilter([minPrice, maxPrice]),
  ),
  ...chipIf(
    filters.maxCalories !== maxCalories,
    labelOfFilter(maxCalorieFilterOptions, filters.maxCalories),
    () => filters.changeCalorieFilter([minCalories, maxCalories]),
  ),
  ...chipsOf(filters.courseFilters, filters.courseFilterRemoved),
  ...chipsOf(filters.techniqueFilters, filters.techniqueFilterRemoved, getTechniqueDisplayName),
  ...chipsOf(filters.cuisineFilters, filters.cuisineFilterRemoved),
  ...chipIf(filters.sortBy, labelOfFilter(sortByFilterOptions, filters.sortBy ?? ''), () =>
    filters.changeSortByFilter(null),
  ),
  ...chipsOf(filters.dietFilters, filters.dietFilterRemoved),
  ...chipsOf(filters.allergenFilters, filters.allergenFilterRemoved, value => `NO ${value}`),
];

/** A removable chip for each filter that is set. */
export const ActiveRecipeFilterChips = ({ filters }: { filters: WithRecipeFilters }) =>
  getChips(filters).map(([label = '', remove], position) => (
    <ActiveFilterChip key={label || position} onRemove={remove} text={label.toUpperCase()} />
  ));

type Props = FilterSliceSource & {
  /** Shown in place of the slice's count, also when it is empty. */
  filteredRecipeCountOverride?: number | '' | null;
  hideRecipeCount?: boolean;
  /** The count alone. */
  hideFilters?: boolean;
};

/** The recipe filters that are set, each with a way to remove it, after the number of matches. */
export function ActiveRecipeFilterContainer(props: Props) {
  const filters = useRecipeFilters(props);
  const { horizontalRecipeList, searchTerm, filterCount, loadingFilteredResults } = filters;
  if (horizontalRecipeList || (searchTerm === '' && filterCount === 0)) return null;

  const { filteredRecipeCountOverride: count = filters.filteredRecipeCount } = props;
  const countText = !loadingFilteredResults && !props.hideRecipeCount && (
    <Text style={styles.count}>{formatFoundCount(count)} RECIPES</Text>
  );
  if (props.hideFilters) return countText || null;
  return (
    <ScrollView
      contentContainerStyle={styles.content}
      horizontal
      showsHorizontalScrollIndicator={false}
      style={styles.strip}
    >
      {countText}
      <ActiveRecipeFilterChips filters={filters} />
    </ScrollView>
  );
}

export const getActiveFilter = (props: Props = {}) => <ActiveRecipeFilterContainer {...props} />;

const styles = StyleSheet.create({
  strip: { backgroundColor: 'white', flexGrow: 0, flexShrink: 0 },
  content: { alignItems: 'center', gap: 10, paddingHorizontal: 15, paddingVertical: 5 },
  count: { color: '#666', fontFamily: 'Lato', fontSize: 14 },
});
