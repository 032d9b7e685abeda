import { StyleSheet } from 'react-native';
import { ThemeButtonText } from '../../components/buttons/ThemeButton';
import { useRecipeFilters } from '../../core/filters/useRecipeFilters';
import { RecipeFilterSections, useResetFilters } from './RecipeFilterSections';

/** Shows the filters beside the results, in wide windows. */
export function RecipeFilterPanel({ filterReducerName }: { filterReducerName?: string }) {
  const reset = useResetFilters(useRecipeFilters({ filterReducerName }));
  return (
    <RecipeFilterSections
      cookNowText="Cook Now"
      filterReducerName={filterReducerName}
      header={<ThemeButtonText onPress={reset} style={styles.clear} text="CLEAR" />}
    />
  );
}

const styles = StyleSheet.create({ clear: { alignSelf: 'flex-end', margin: 15 } });
