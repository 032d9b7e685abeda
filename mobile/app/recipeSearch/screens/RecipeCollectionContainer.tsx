import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { Pressable, StyleSheet, Text } from 'react-native';
import { useDispatch } from 'react-redux';
import { SearchHeader } from '../../components/common/SearchHeader';
import { ThemeButtonOutline } from '../../components/common/ThemeButton';
import { useLatestCallback } from '../../components/common/useLatestCallback';
import { useScreenWidth } from '../../components/common/withScreenWidth';
import { openOptionsModal } from '../../core/actions/modalActions';
import { applyRecipeFiltersFromFilterReducer } from '../../core/actions/recipeFilterActions';
import { track } from '../../core/analytics/track';
import { useRecipeFilters } from '../../core/filters/withRecipeFilters';
import { NavigationService, navToTabs } from '../../core/navigation/navigationService';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { appStore } from '../../core/store/appStore';
import { TEXT_DARK, TEXT_SOFT } from '../../core/theme/colors';
import { withRecipeZoomNavigationAnimationParent } from '../../recipeDetail/transitions/withRecipeZoomNavigationAnimationParent';
import { useAllRecipeCollections } from '../../recipes/catalog/useRecipeCollections';
import { AddRecipeFab } from '../../recipes/components/AddRecipeFab';
import { CreateRecipeCollectionContainer } from '../../recipes/components/CreateRecipeCollectionContainer';
import type { OpenedRecipe } from '../../recipes/components/useRecipeCard';
import { EmptyCollection } from '../components/EmptyCollection';
import { RecipeSearchButtons } from '../components/RecipeSearchButtons';
import { TabRecipesSearchInnerContainer } from '../components/TabRecipesSearchInnerContainer';
import { useSearchField } from '../useSearchField';

/** Apart from the recipes tab, which keeps its own filters. */
const FILTERS = 'collectionRecipeFilter';

type Screen = ScreenProps<'RecipeCollectionContainer'>;

/** The collection as the household has it now; the screen closes when there is no such collection any more. */
function useCollection({ navigation, route }: Screen) {
  const opened = route.params?.collection;
  const edges = useAllRecipeCollections().householdRecipeCollections?.edges;
  const known = edges?.find(({ node }) => node.id === opened?.id)?.node;
  const [wasKnown, setWasKnown] = useState(false);
  if (known && !wasKnown) setWasKnown(true);

  const isDeleted = wasKnown && !!edges && !known;
  useEffect(() => {
    if (isDeleted) navigation.goBack();
  }, [isDeleted, navigation]);
  return { opened, known };
}

type HeadingProps = { title: string; count?: number; onPress?: () => void };

const Heading = ({ title, count, onPress }: HeadingProps) => (
  <Pressable
    accessibilityRole={onPress ? 'button' : undefined}
    disabled={!onPress}
    onPress={onPress}
    style={styles.heading}
  >
    <Text accessibilityRole="header" numberOfLines={2} style={styles.title}>
      {title}
    </Text>
    <Text style={styles.count}>{`${count ?? ''} ${count === 1 ? 'RECIPE' : 'RECIPES'}`}</Text>
  </Pressable>
);

/** The recipes of one of the household's collections, or of all together. */
function RecipeCollectionContainer(screen: Screen) {
  const { navigation, route } = screen;
  const { allRecipeCollections, addToPlan, searchType = 'RECIPE', ...asked } = route.params ?? {};
  const dispatch = useDispatch();
  const { isWideScreen } = useScreenWidth(false);
  const { opened, known } = useCollection(screen);
  const filters = useRecipeFilters({ filterReducerName: FILTERS });
  const { filterCount, filteredRecipeCountForCollection: counts } = filters;
  const search = useSearchField(searchType);
  const submittedSearchQuery = search.submitted ?? '';
  const [filtersToggledWide, setFiltersToggledWide] = useState(false);
  const hashBeforeFilters = useRef('');

  // The slice learns of it after the first render: the first search already counts with it.
  const [isOpening, setOpening] = useState(true);
  const cookNowFilter = (isOpening && !!asked.cookNowToggled) || filters.cookNowFilter;

  const toggleCookNow = useLatestCallback(() => {
    track('TOGGLE_COOK_NOW', { cookNowFilter: !cookNowFilter });
    filters.cookNowToggled(!cookNowFilter);
  });

  const goBackFromFilters = () => {
    const isUnchanged = appStore.getState()[FILTERS].hash === hashBeforeFilters.current;
    NavigationService.goBack();
    // Whoever came for the filters alone returns to where they came from.
    if (isUnchanged) NavigationService.goBack();
  };

  const toggleFilters = (isOpenedForFilters = false) => {
    hashBeforeFilters.current = filters.hash;
    if (isWideScreen) {
      search.dismiss();
      setFiltersToggledWide(!filtersToggledWide);
      return;
    }
    navigation.navigate('RecipeFilterContainer', {
      allRecipeCollections,
      filterReducerName: FILTERS,
      recipeCollectionId: opened?.id,
      ...(isOpenedForFilters && { goBackIfNoChange: goBackFromFilters }),
    });
  };

  const open = useEffectEvent(() => {
    if (asked.cookNowToggled) filters.cookNowToggled(true);
    if (asked.filtersToggled) toggleFilters(true);
    setOpening(false);
  });
  useEffect(open, []);

  const edit = () =>
    dispatch(openOptionsModal({ content: <CreateRecipeCollectionContainer collection={known} /> }));

  const searchAllRecipes = () => {
    dispatch(applyRecipeFiltersFromFilterReducer({ filterReducerName: FILTERS }));
    navToTabs('RecipeSearchContainer', { searchTermOverride: submittedSearchQuery });
  };

  const openRecipe = ({ recipe, recipePosition, measures }: OpenedRecipe) =>
    navigation.push('RecipeContainer', { recipe, recipePosition, measures });

  return (
    <TabRecipesSearchInnerContainer
      alwaysShowTopHeader
      cookNowFilterOverride={cookNowFilter}
      filterReducerName={FILTERS}
      filtersToggledWide={filtersToggledWide}
      navToRecipeDetail={openRecipe}
      onSubmit={search.submit}
      recipeCollectionId={opened?.id}
      recipeCollections
      renderBrowseAllButton={() => (
        <ThemeButtonOutline onPress={search.dismiss} text="Browse All Recipes" />
      )}
      renderEmptyList={() => (
        <EmptyCollection
          collection={opened}
          cookNowFilter={cookNowFilter}
          filterCount={filterCount}
          searchAllRecipes={searchAllRecipes}
          submittedSearchQuery={submittedSearchQuery}
          toggleCookNow={toggleCookNow}
        />
      )}
      renderFab={() => <AddRecipeFab />}
      renderSearchHeader={overrides => (
        <SearchHeader
          {...search.field}
          autoFocus={allRecipeCollections && !asked.cookNowToggled && !asked.filtersToggled}
          back
          placeholder="Search recipes"
          rightButtons={
            <RecipeSearchButtons
              cookNowFilter={cookNowFilter}
              filterCount={filterCount}
              filtersToggledWide={filtersToggledWide}
              isTourTarget={false}
              toggleCookNow={toggleCookNow}
              toggleFilters={() => toggleFilters()}
            />
          }
          {...overrides}
        />
      )}
      searchActive={search.isSuggesting}
      searchQuery={search.typed}
      searchType={searchType}
      submittedSearchQuery={submittedSearchQuery}
      toggleCookNow={toggleCookNow}
      TopHeader={
        <Heading
          count={
            opened && !opened.id ? opened.recipeCount : counts[opened?.id ?? 'allRecipeCollections']
          }
          onPress={known && edit}
          title={known?.name ?? opened?.name ?? 'All collections'}
        />
      }
    />
  );
}

export default withRecipeZoomNavigationAnimationParent(RecipeCollectionContainer);

const styles = StyleSheet.create({
  heading: {
    alignItems: 'baseline',
    flexDirection: 'row',
    gap: 10,
    paddingBottom: 10,
    paddingHorizontal: 10,
    paddingTop: 6,
  },
  title: { color: TEXT_DARK, flexShrink: 1, fontFamily: 'Lato-Bold', fontSize: 20 },
  count: { color: TEXT_SOFT, fontFamily: 'Lato-Bold', fontSize: 12, letterSpacing: 0.5 },
});
