import { WORD_FIELDS } from 'backend/schema/words';
import { ScrollView, StyleSheet, Text } from 'react-native';
import { LIST_FILTERS } from '../../core/actions/listFilters';
import { RANGES, widestRange } from '../../core/actions/rangeFilters';
import type { FilterSliceSource } from '../../core/filters/useFilterSlice';
import { type RecipeFilters, useRecipeFilters } from '../../core/filters/useRecipeFilters';
import { TEXTS } from '../../core/theme/texts';
import { formatFoundCount } from '../../core/utils/formatFoundCount';
import { optionsOf } from '../filterKinds';
import { labelOfFilter, labelOfWord, sortByFilterOptions } from '../filterOptions';
import { ActiveFilterChip, STRIP_HEIGHT } from './ActiveFilterChip';

type ChipProps = { label?: string; remove: () => void };

const Chip = ({ label = '', remove }: ChipProps) => (
  <ActiveFilterChip onRemove={remove} text={label.toUpperCase()} />
);

type ChipsProps = {
  values: readonly string[];
  remove: (value: string) => void;
  name?: (value: string) => string;
};

const Chips = ({ values, remove, name = value => value }: ChipsProps) =>
  values.map(value => <Chip key={value} label={name(value)} remove={() => remove(value)} />);

/** Shows each active filter as a chip that can be removed. */
export const ActiveRecipeFilterChips = ({ filters }: { filters: RecipeFilters }) => (
  <>
    <Chips remove={filters.ingredientFilterRemoved} values={filters.ingredientFilters} />
    {filters.videoFilter && (
      <Chip label="Video Directions" remove={() => filters.videoFilterToggled(false)} />
    )}
    {filters.disableSubstitutes && (
      <Chip label="No Substitutes" remove={() => filters.disableSubstitutesToggled(false)} />
    )}
    {RANGES.map(range => {
      const [widest, limit] = [widestRange(range), filters[range.max]];
      return limit === widest[1] ? null : (
        <Chip
          key={range.type}
          label={labelOfFilter(optionsOf(range.type), limit)}
          remove={() => filters[range.change](widest)}
        />
      );
    })}
    {WORD_FIELDS.map(field => (
      <Chips
        key={field}
        name={labelOfWord}
        remove={filters[LIST_FILTERS[field].remove]}
        values={filters[field]}
      />
    ))}
    {filters.sortBy && (
      <Chip
        label={labelOfFilter(sortByFilterOptions, filters.sortBy)}
        remove={() => filters.changeSortByFilter(null)}
      />
    )}
    <Chips remove={filters.dietFilterRemoved} values={filters.dietFilters} />
    <Chips
      name={value => `NO ${value}`}
      remove={filters.allergenFilterRemoved}
      values={filters.allergenFilters}
    />
  </>
);

const isShown = ({ horizontalRecipeList, searchTerm, filterCount }: RecipeFilters) =>
  !horizontalRecipeList && (searchTerm !== '' || filterCount > 0);

export const heightOfActiveFilters = (filters: RecipeFilters) =>
  isShown(filters) ? STRIP_HEIGHT : 0;

type Props = FilterSliceSource & {
  /** Shown instead of the filter slice's own count, even when it is empty. */
  filteredRecipeCountOverride?: number | '' | null;
  hideRecipeCount?: boolean;
};

/** Shows the number of results, and the active filters with a button to remove each. */
export function ActiveRecipeFilterContainer(props: Props) {
  const filters = useRecipeFilters(props);
  if (!isShown(filters)) return null;

  const { filteredRecipeCountOverride: count = filters.filteredRecipeCount } = props;
  const countText = !filters.loadingFilteredResults && !props.hideRecipeCount && (
    <Text style={styles.count}>{formatFoundCount(count)} RECIPES</Text>
  );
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

const styles = StyleSheet.create({
  strip: { backgroundColor: 'white', flexGrow: 0, flexShrink: 0 },
  content: {
    alignItems: 'center',
    gap: 10,
    minHeight: STRIP_HEIGHT,
    paddingHorizontal: 15,
    paddingVertical: 5,
  },
  count: TEXTS.note,
});
