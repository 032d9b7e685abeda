import { StyleSheet, View } from 'react-native';
import { SimpleHeader } from '../../components/headers/SimpleHeader';
import { CloseOnBack } from '../../components/sheets/CloseOnBack';
import { useRecipeFilterToggles } from '../../core/filters/useRecipeFilterToggles';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { formatFoundCount } from '../../core/utils/formatFoundCount';
import { ActiveFilterStrip } from '../components/ActiveFilterStrip';
import { FilterFooter } from '../components/FilterFooter';
import { RecipeFilterSections, useResetFilters } from '../components/RecipeFilterSections';

/** The filters of a recipe search. The number of results follows each change. */
export default function RecipeFilterContainer({
  navigation,
  route,
}: ScreenProps<'RecipeFilterContainer'>) {
  const { recipeCollectionId, allRecipeCollections, ...params } = route.params ?? {};
  const filters = useRecipeFilterToggles({ route });
  const reset = useResetFilters(filters);
  const close = params.goBackIfNoChange ?? navigation.goBack;

  const collection = allRecipeCollections ? 'allRecipeCollections' : recipeCollectionId;
  const count = collection
    ? filters.filteredRecipeCountForCollection[collection]
    : filters.filteredRecipeCount;
  const showsAll = filters.horizontalRecipeList && !params.isSearch;
  // Nothing is counted if the user hasn't come from a list of recipes, or if the search has failed.
  const found = showsAll || count == null ? undefined : formatFoundCount(count, 'recipes');
  const shown = showsAll ? 'all recipes' : found;
  return (
    <View style={styles.screen}>
      <CloseOnBack onBack={close} />
      <SimpleHeader
        goBack={close}
        iconName="close"
        onRightPress={reset}
        rightButtonText="CLEAR"
        title="Recipe Filter"
      />
      <ActiveFilterStrip filters={filters} found={found} />
      <RecipeFilterSections
        disableCookNow={params.disableCookNow}
        expanded={params.expanded}
        filterReducerName={filters.filterReducerName}
      />
      <FilterFooter
        goBack={navigation.goBack}
        loadingFilteredResults={filters.loadingFilteredResults}
        text={shown ? `Show ${shown}` : 'Done'}
      />
    </View>
  );
}

const styles = StyleSheet.create({ screen: { backgroundColor: 'white', flex: 1 } });
