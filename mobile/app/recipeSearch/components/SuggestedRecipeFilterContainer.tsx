import { useState } from 'react';
import { ScrollView, type StyleProp, StyleSheet, Text, type ViewStyle } from 'react-native';
import { FilterButton } from '../../components/buttons/FilterButton';
import {
  FILTER_BUTTON_STYLE,
  FILTER_BUTTON_TEXT_STYLE,
  isChipActive,
} from '../../core/filters/filterChips';
import { useRecipeFilterToggles } from '../../core/filters/useRecipeFilterToggles';
import { useRecentRecipeFilters } from '../../core/searches/useRecentSearches';
import { TEXTS } from '../../core/theme/texts';
import { choicesOf } from '../filterKinds';
import { suggestFilters } from '../suggestedFilters';
import { ActiveFilterChips } from './ActiveFilterStrip';

type Props = {
  filterReducerName?: string;
  filtersStyle?: StyleProp<ViewStyle>;
  /** The number of products in the pantry. */
  pantryCount: number;
};

/** Shown above a list of recipes: the active filters, and suggestions for others. */
export function SuggestedRecipeFilterContainer({
  filterReducerName,
  filtersStyle,
  pantryCount,
}: Props) {
  const filters = useRecipeFilterToggles({ filterReducerName });
  // The seed stays the same, so that the suggestions keep their order.
  const [seed] = useState(Math.random);
  const recent = useRecentRecipeFilters().data?.recentRecipeFilterSearches;
  const suggestions = suggestFilters(recent ?? [], seed);

  return (
    <>
      <ScrollView
        contentContainerStyle={styles.content}
        horizontal
        keyboardShouldPersistTaps="handled"
        showsHorizontalScrollIndicator={false}
        style={[styles.strip, filtersStyle]}
      >
        <ActiveFilterChips filters={filters} />
        {suggestions.map(({ type, label, value }) => {
          const { currentFilters, prefix, updateFunction } = choicesOf(type, filters);
          return isChipActive(currentFilters, value, type) ? null : (
            <FilterButton
              item={[label, value]}
              key={`${type} ${label}`}
              prefix={prefix}
              style={styles.chip}
              textStyle={styles.chipText}
              updateFunction={updateFunction}
            />
          );
        })}
      </ScrollView>
      {filters.cookNowFilter && (
        <Text style={styles.cookNow}>{`COOK NOW WITH ${pantryCount} PANTRY ITEMS`}</Text>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  strip: { flexGrow: 0 },
  content: {
    alignItems: 'center',
    gap: 8,
    paddingBottom: 10,
    paddingHorizontal: 10,
    paddingTop: 8,
  },
  chip: { ...FILTER_BUTTON_STYLE, minHeight: 26 },
  chipText: { ...FILTER_BUTTON_TEXT_STYLE, lineHeight: 13 },
  cookNow: { ...TEXTS.group, paddingBottom: 10, paddingHorizontal: 10 },
});
