import { CommonActions, useNavigation } from '@react-navigation/native';
import type { StackNavigationProp } from '@react-navigation/stack';
import type { ComponentProps } from 'react';
import { StyleSheet } from 'react-native';
import { useDispatch } from 'react-redux';
import { ThemeButtonOutline } from '../../components/buttons/ThemeButton';
import { SearchHeader } from '../../components/headers/SearchHeader';
import { ThemeTabs } from '../../components/headers/ThemeTabs';
import { useLatestCallback } from '../../components/hooks/useLatestCallback';
import { useScreenWidth } from '../../components/hooks/useScreenWidth';
import { useWhen } from '../../components/hooks/useWhen';
import { changeRecipeTabs } from '../../core/actions/recipeActions';
import { track } from '../../core/analytics/track';
import { currentScreenName } from '../../core/navigation/navigationState';
import type { RouteParams } from '../../core/navigation/routeParams';
import { RECIPE_LIST_TABS, type RecipeListTab } from '../../recipes/tabSets';
import { useSearchField } from '../useSearchField';
import { useTabFilters } from '../useTabFilters';
import { AddRecipeFab } from './AddRecipeFab';
import { BestArticle } from './ArticleSearchResultContainer';
import { ArticlesTab } from './ArticlesTab';
import { NarrowResultsCard } from './NarrowResultsCard';
import { RecipeCollectionsContainer } from './RecipeCollectionsContainer';
import type { RecipeListProps } from './RecipeListContainer';
import { RecipeSearchButtons } from './RecipeSearchButtons';
import { RecipeSearchEmptyState } from './RecipeSearchEmptyState';
import { RecipesHeading } from './RecipesHeading';
import { TabRecipesSearchInnerContainer } from './TabRecipesSearchInnerContainer';

const { ALL, MY_RECIPES, ARTICLES } = RECIPE_LIST_TABS;
const TABS: readonly RecipeListTab[] = [ALL, ARTICLES, MY_RECIPES];
const PLACEHOLDERS: Record<RecipeListTab, string> = {
  [ALL]: 'Search all recipes',
  [MY_RECIPES]: 'Search my recipes',
  [ARTICLES]: 'Search all articles',
};

/** A card that offers to filter the results appears above the row with this index. */
const NARROWING_CARD_ROW = 11;

type Props = Pick<RecipeListProps, 'setRef' | 'onScroll' | 'navToRecipeDetail'> & {
  filterReducerName: string;
  /** "PLAN" if the recipes are for a plan. */
  searchType: string;
  currentTab?: RecipeListTab;
  /** A search that another screen asks for. */
  searchTermOverride?: string;
  /** The recipes are for a plan. The screen then covers the plan, and returns to it. */
  addToPlan?: boolean;
};

type TabsProps = Pick<Props, 'searchTermOverride' | 'addToPlan'> & {
  currentTab: RecipeListTab;
  search: ReturnType<typeof useSearchField>;
};

/** Every tab but the first is a second screen on top of it, so that the first one keeps its search. */
function useTabs({ currentTab, searchTermOverride, addToPlan, search }: TabsProps) {
  const navigation = useNavigation<StackNavigationProp<RouteParams, 'RecipeSearchContainer'>>();
  const dispatch = useDispatch();
  const isFirst = currentTab === ALL;

  /** After an import, more than one screen lies above the first tab. */
  const countAboveFirstTab = () => {
    const { routes } = navigation.getState();
    const { name } = routes[routes.length - 1];
    const first = routes.findLastIndex(route => {
      const { currentTab: tab = ALL } = (route.params ?? {}) as Pick<Props, 'currentTab'>;
      return route.name === name && tab === ALL;
    });
    return first < 0 ? 1 : routes.length - 1 - first;
  };

  const changeTab = (tab: RecipeListTab) => {
    track('CHANGE_RECIPES_TAB', { screen_name: currentScreenName(), type: tab });
    dispatch(changeRecipeTabs(tab));
    search.dismiss();
    if (tab === currentTab) return;
    if (!isFirst) navigation.pop(countAboveFirstTab());
    if (tab !== ALL) {
      const route = addToPlan ? 'PlanRecipesSearchContainer' : 'RecipeSearchContainer';
      navigation.push(route, { currentTab: tab, skipAnimation: true });
    }
  };

  /** Returns from another tab to the first one, and searches there. */
  const searchInFirstTab = (term: string) => {
    const { routes, index } = navigation.getState();
    const ask = CommonActions.setParams({ searchTermOverride: term });
    navigation.dispatch({ ...ask, source: routes[index - countAboveFirstTab()].key });
    changeTab(ALL);
  };
  useWhen(!!searchTermOverride, () => {
    search.submit(searchTermOverride ?? '');
    // Otherwise the same search could not be asked for again.
    navigation.setParams({ searchTermOverride: undefined });
  });

  return { changeTab, searchInFirstTab, leave: () => navigation.pop(isFirst ? 1 : 2) };
}

type TabButtonsProps = { currentTab: RecipeListTab; onChange: (tab: RecipeListTab) => void };

const Tabs = (props: TabButtonsProps) => (
  <ThemeTabs
    {...props}
    tabShowcase={MY_RECIPES}
    tabShowcaseId="MY_RECIPES_TAB"
    tabShowcaseText="Keep your recipes organized with Collections."
    tabs={TABS}
  />
);

type OtherTabProps = ComponentProps<typeof ArticlesTab> & {
  tab: RecipeListTab;
  addToPlan?: boolean;
};

/** What the tabs beside the first one show. */
const OtherTab = ({ tab, addToPlan, ...articles }: OtherTabProps) =>
  tab === ARTICLES ? (
    <ArticlesTab {...articles} />
  ) : (
    <RecipeCollectionsContainer addToPlan={addToPlan} />
  );

const ResultsHeading = ({ search, count }: { search: string; count?: number | null }) => (
  <>
    <BestArticle searchTerm={search} />
    <RecipesHeading count={count} title="All Recipes" />
  </>
);

/** Searches all recipes, and leads to the household's own ones. */
export function TabRecipesSearchContainer(props: Props) {
  const { filterReducerName, currentTab = ALL, searchTermOverride, addToPlan } = props;
  const searchType = currentTab === ARTICLES ? 'ARTICLE' : props.searchType;
  const { isWideScreen } = useScreenWidth(false);
  const isExploring = currentTab === ALL;

  const search = useSearchField(searchType, searchTermOverride);
  const { typed, isSuggesting, submit, dismiss } = search;
  const submittedSearchQuery = search.submitted ?? '';
  const { buttons, foundCount, openCollections } = useTabFilters({
    filterReducerName,
    searchType,
    addToPlan,
    isExploring,
    search,
  });
  const { cookNowFilter, toggleCookNow, filtersToggledWide } = buttons;
  const { changeTab, searchInFirstTab, leave } = useTabs({
    currentTab,
    searchTermOverride,
    addToPlan,
    search,
  });

  const renderRowHeader = useLatestCallback((row: number) =>
    row === NARROWING_CARD_ROW && !filtersToggledWide ? (
      <NarrowResultsCard context="cookNow" onOpenFilter={buttons.toggleFilters} />
    ) : null,
  );

  return (
    <TabRecipesSearchInnerContainer
      cookNowFilterOverride={cookNowFilter}
      filterReducerName={filterReducerName}
      filtersToggledWide={filtersToggledWide}
      {...(props.navToRecipeDetail && { navToRecipeDetail: props.navToRecipeDetail })}
      onScroll={props.onScroll}
      onSubmit={submit}
      renderBrowseAllButton={() => (
        <ThemeButtonOutline
          onPress={dismiss}
          text={currentTab === ARTICLES ? 'Search All Articles' : 'Browse All Recipes'}
        />
      )}
      renderCustomRows={renderRowHeader}
      renderEmptyList={() => (
        <RecipeSearchEmptyState
          cookNowFilter={cookNowFilter}
          filterCount={buttons.filterCount}
          submittedSearchQuery={submittedSearchQuery}
          toggleCookNow={toggleCookNow}
        />
      )}
      renderFab={() => currentTab !== ARTICLES && <AddRecipeFab isTourTarget={isExploring} />}
      renderOtherTab={
        isExploring
          ? undefined
          : () => (
              <OtherTab
                addToPlan={addToPlan}
                onSearchRecipes={searchInFirstTab}
                search={submittedSearchQuery}
                tab={currentTab}
              />
            )
      }
      renderSearchHeader={overrides => (
        <SearchHeader
          {...search.field}
          back={isSuggesting || addToPlan}
          button={currentTab === MY_RECIPES}
          onBack={isSuggesting ? dismiss : leave}
          onHeaderPressed={() => openCollections()}
          placeholder={PLACEHOLDERS[currentTab]}
          rightButtons={
            currentTab !== ARTICLES && (
              <RecipeSearchButtons {...buttons} isTourTarget={isExploring} />
            )
          }
          style={[
            !isSuggesting && !addToPlan && styles.header,
            currentTab === ARTICLES && styles.articlesHeader,
          ]}
          {...overrides}
        />
      )}
      renderTabs={() => <Tabs currentTab={currentTab} onChange={changeTab} />}
      searchActive={isSuggesting}
      searchQuery={typed}
      searchType={searchType}
      setRef={props.setRef}
      submittedSearchQuery={submittedSearchQuery}
      toggleCookNow={toggleCookNow}
      TopHeader={
        submittedSearchQuery && !isWideScreen ? (
          <ResultsHeading count={foundCount} search={submittedSearchQuery} />
        ) : null
      }
    />
  );
}

const styles = StyleSheet.create({
  // In line with the cards: no back arrow stands before the field.
  header: { paddingLeft: 5 },
  articlesHeader: { paddingRight: 10 },
});
