import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDispatch } from 'react-redux';
import { ThemeButtonOutline } from '../../components/buttons/ThemeButton';
import { SearchHeader } from '../../components/headers/SearchHeader';
import { useWhen } from '../../components/hooks/useWhen';
import { applyRecipeFiltersFromFilterReducer } from '../../core/actions/recipeFilterActions';
import { useIdsOf } from '../../core/data/unsent';
import { closeScreen } from '../../core/navigation/closeScreen';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { PlanSelectedItemsBar } from '../../plans/components/PlanSelectedItemsBar';
import { useAllRecipeCollections } from '../../recipes/catalog/useRecipeCollections';
import type { OpenedRecipe } from '../../recipes/components/useRecipeCard';
import { withRecipeZoomNavigationAnimationParent } from '../../recipes/transitions/withRecipeZoomNavigationAnimationParent';
import { AddRecipeFab } from '../components/AddRecipeFab';
import { EmptyCollection } from '../components/EmptyCollection';
import { RecipeSearchButtons } from '../components/RecipeSearchButtons';
import { RecipesHeading } from '../components/RecipesHeading';
import { TabRecipesSearchInnerContainer } from '../components/TabRecipesSearchInnerContainer';
import { COLLECTION_FILTERS, useCollectionFilters } from '../useCollectionFilters';
import { useSearchField } from '../useSearchField';

type Screen = ScreenProps<'RecipeCollectionContainer'>;

/** Returns the latest state of the open collection. The screen closes when somebody deletes it. */
function useKnownCollection({ route }: Screen) {
  const edges = useAllRecipeCollections().data?.edges;
  const known = edges?.find(({ node }) => node.id === route.params?.collection?.id)?.node;
  // The cached list may be older than a new collection. So a collection that is missing there only
  // counts as deleted if the list has contained it before.
  const [wasKnown, setWasKnown] = useState(false);
  if (known && !wasKnown) setWasKnown(true);

  useWhen(wasKnown && !!edges && !known, () => closeScreen(route));
  return known;
}

/** Goes on with the id that the back end gives to a new collection. */
function useSavedCollection({ navigation, route }: Screen) {
  const { collection } = route.params ?? {};
  const [, savedId] = useIdsOf(collection?.id ?? '');
  useEffect(() => {
    if (collection && savedId) navigation.setParams({ collection: { ...collection, id: savedId } });
  }, [navigation, collection, savedId]);
}

/** Shows the recipes of one of the household's collections, or of all of them. */
function RecipeCollectionContainer(screen: Screen) {
  const { navigation, route } = screen;
  const { collection, allRecipeCollections, addToPlan, ...asked } = route.params ?? {};
  const { searchType = 'RECIPE' } = asked;
  const dispatch = useDispatch();
  const known = useKnownCollection(screen);
  useSavedCollection(screen);
  const search = useSearchField(searchType);
  const submittedSearchQuery = search.submitted ?? '';
  const { counts, ...filters } = useCollectionFilters(screen, search);

  const searchAllRecipes = () => {
    dispatch(applyRecipeFiltersFromFilterReducer({ filterReducerName: COLLECTION_FILTERS }));
    navigation.navigate('RecipeSearchContainer', { searchTermOverride: submittedSearchQuery });
  };

  const openRecipe = ({ recipe, recipePosition, measures }: OpenedRecipe) =>
    navigation.push('RecipeContainer', { recipe, recipePosition, measures });

  const countedAs = allRecipeCollections ? 'allRecipeCollections' : collection?.id;
  return (
    <View style={styles.screen}>
      <TabRecipesSearchInnerContainer
        alwaysShowTopHeader
        cookNowFilterOverride={filters.cookNowFilter}
        filterReducerName={COLLECTION_FILTERS}
        filtersToggledWide={filters.filtersToggledWide}
        navToRecipeDetail={openRecipe}
        onSubmit={search.submit}
        recipeCollectionId={collection?.id}
        recipeCollections
        renderBrowseAllButton={() => (
          <ThemeButtonOutline onPress={search.dismiss} text="Browse All Recipes" />
        )}
        renderEmptyList={() => (
          <EmptyCollection
            {...filters}
            collection={collection}
            searchAllRecipes={searchAllRecipes}
            submittedSearchQuery={submittedSearchQuery}
          />
        )}
        renderFab={() => <AddRecipeFab />}
        renderSearchHeader={overrides => (
          <SearchHeader
            {...search.field}
            autoFocus={allRecipeCollections && !asked.cookNowToggled && !asked.filtersToggled}
            back
            placeholder="Search recipes"
            rightButtons={<RecipeSearchButtons {...filters} isTourTarget={false} />}
            {...overrides}
          />
        )}
        searchActive={search.isSuggesting}
        searchQuery={search.typed}
        searchType={searchType}
        submittedSearchQuery={submittedSearchQuery}
        TopHeader={
          <RecipesHeading
            collection={known}
            count={countedAs ? counts[countedAs] : collection?.recipeCount}
            title={known?.name ?? collection?.name ?? 'All collections'}
          />
        }
        toggleCookNow={filters.toggleCookNow}
      />
      {addToPlan && (
        <PlanSelectedItemsBar kind="recipe" onDone={() => navigation.navigate('PlanContainer')} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({ screen: { flex: 1 } });

export default withRecipeZoomNavigationAnimationParent(RecipeCollectionContainer);
