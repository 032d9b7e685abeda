import { ScrollView, StyleSheet, Text } from 'react-native';
import { type ProductFilters, useProductFilters } from '../../core/filters/useProductFilters';
import { TEXTS } from '../../core/theme/texts';
import { formatFoundCount } from '../../core/utils/formatFoundCount';
import { ActiveFilterChip, STRIP_HEIGHT } from './ActiveFilterChip';

const isShown = ({ searchTerm, filterCount }: ProductFilters) =>
  searchTerm !== '' || filterCount > 0;

export const heightOfActiveFilters = (filters: ProductFilters) =>
  isShown(filters) ? STRIP_HEIGHT : 0;

type Props = { filterReducerName?: string; hideCount?: boolean };

/** Shows the number of results, and the active filters with a button to remove each. */
export function ActiveProductFilterContainer({ filterReducerName, hideCount }: Props) {
  const filters = useProductFilters({ filterReducerName });
  const { totalCount, loadingFilteredResults } = filters;
  if (!isShown(filters)) return null;

  const groups: [values: readonly string[], remove: (value: string) => void, prefix?: string][] = [
    [filters.dietFilters, filters.dietFilterRemoved],
    [filters.allergenFilters, filters.allergenFilterRemoved, 'NO '],
    [filters.nutrientContentFilters, filters.nutrientContentFilterRemoved],
    [filters.otherCertificationsFilters, filters.otherCertificationsFilterRemoved],
  ];
  const chips = groups.flatMap(([values, remove, prefix = ''], group) =>
    values.map(value => ({
      id: `${group} ${value}`,
      text: prefix + value.toUpperCase(),
      onRemove: () => remove(value),
    })),
  );
  return (
    <ScrollView
      contentContainerStyle={styles.content}
      horizontal
      showsHorizontalScrollIndicator={false}
      style={styles.strip}
    >
      {!loadingFilteredResults && !hideCount && (
        <Text style={styles.count}>{`${formatFoundCount(totalCount)} PRODUCTS`}</Text>
      )}
      {chips.map(({ id, ...chip }) => (
        <ActiveFilterChip key={id} {...chip} />
      ))}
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
