import { StyleSheet, View } from 'react-native';
import { SimpleHeader } from '../../components/headers/SimpleHeader';
import { CloseOnBack } from '../../components/sheets/CloseOnBack';
import { useRecipeFilters } from '../../core/filters/useRecipeFilters';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { formatFoundCount } from '../../core/utils/formatFoundCount';
import { ActiveRecipeFilterContainer } from '../components/ActiveRecipeFilterContainer';
import { FilterFooter } from '../components/FilterFooter';
import { RecipeFilterSections, useResetFilters } from '../components/RecipeFilterSections';

/** The filters of a recipe search. The number of results follows each change. */
export default function RecipeFilterContainer({
  navigation,
  route,
}: ScreenProps<'RecipeFilterContainer'>) {
  const { recipeCollectionId, allRecipeCollections, ...params } = route.params ?? {};
  const filters = useRecipeFilters({ route });
  const reset = useResetFilters(filters);
  const close = params.goBackIfNoChange ?? navigation.goBack;

  const collection = allRecipeCollections ? 'allRecipeCollections' : recipeCollectionId;
  const count = collection
    ? (filters.filteredRecipeCountForCollection[collection] ?? '')
    : filters.filteredRecipeCount;
  const showsAll = filters.horizontalRecipeList && !params.isSearch;
  // Nothing is counted if the user hasn't come from a list of recipes, or if the search has failed.
  const isUncounted = !showsAll && typeof count !== 'number';
  const countText = showsAll ? 'all recipes' : formatFoundCount(count, 'recipes');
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
      <ActiveRecipeFilterContainer
        filteredRecipeCountOverride={count}
        filterReducerName={filters.filterReducerName}
        hideRecipeCount={isUncounted}
      />
      <RecipeFilterSections
        disableCookNow={params.disableCookNow}
        expanded={params.expanded}
        filterReducerName={filters.filterReducerName}
      />
      <FilterFooter
        goBack={navigation.goBack}
        loadingFilteredResults={filters.loadingFilteredResults}
        text={isUncounted ? 'Done' : `Show ${countText}`}
      />
    </View>
  );
}

const styles = StyleSheet.create({ screen: { backgroundColor: 'white', flex: 1 } });
