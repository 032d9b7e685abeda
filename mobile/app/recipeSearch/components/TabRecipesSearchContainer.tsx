import type { ComponentProps } from 'react';
import { StyleSheet } from 'react-native';
import { ThemeButtonOutline } from '../../components/buttons/ThemeButton';
import { SearchHeader } from '../../components/headers/SearchHeader';
import { ThemeTabs } from '../../components/headers/ThemeTabs';
import { useLatestCallback } from '../../components/hooks/useLatestCallback';
import { useScreenWidth } from '../../components/hooks/useScreenWidth';
import { RECIPE_LIST_TABS, type RecipeListTab } from '../../recipes/tabSets';
import { useSearchField } from '../useSearchField';
import { useSearchTabs } from '../useSearchTabs';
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

type HeaderProps = Partial<ComponentProps<typeof SearchHeader>> & {
  currentTab: RecipeListTab;
  search: ReturnType<typeof useSearchField>;
  filters: ReturnType<typeof useTabFilters>;
  leave?: () => void;
};

function Header({ currentTab, search, filters, leave, ...layout }: HeaderProps) {
  const { isSuggesting, dismiss } = search;
  const hasBack = isSuggesting || !!leave;
  return (
    <SearchHeader
      {...search.field}
      back={hasBack}
      button={currentTab === MY_RECIPES}
      onBack={isSuggesting ? dismiss : leave}
      onHeaderPressed={() => filters.openCollections()}
      placeholder={PLACEHOLDERS[currentTab]}
      rightButtons={
        currentTab !== ARTICLES && (
          <RecipeSearchButtons {...filters.buttons} isTourTarget={currentTab === ALL} />
        )
      }
      style={[!hasBack && styles.header, currentTab === ARTICLES && styles.articlesHeader]}
      {...layout}
    />
  );
}

/** Searches all recipes, and leads to the household's own ones. */
export function TabRecipesSearchContainer(props: Props) {
  const { filterReducerName, currentTab = ALL, searchTermOverride, addToPlan } = props;
  const searchType = currentTab === ARTICLES ? 'ARTICLE' : props.searchType;
  const { isWideScreen } = useScreenWidth(false);
  const isExploring = currentTab === ALL;

  const search = useSearchField(searchType, searchTermOverride);
  const { typed, isSuggesting, submit, dismiss } = search;
  const submittedSearchQuery = search.submitted ?? '';
  const filters = useTabFilters({ filterReducerName, searchType, addToPlan, isExploring, search });
  const { cookNowFilter, toggleCookNow, filtersToggledWide } = filters.buttons;
  const tabs = useSearchTabs({ currentTab, searchTermOverride, addToPlan, search });

  const renderRowHeader = useLatestCallback((row: number) =>
    row === NARROWING_CARD_ROW && !filtersToggledWide ? (
      <NarrowResultsCard context="cookNow" onOpenFilter={filters.buttons.toggleFilters} />
    ) : null,
  );

  const showsHeading = !!submittedSearchQuery && !isWideScreen;
  return (
    <TabRecipesSearchInnerContainer
      BottomHeader={showsHeading && <BestArticle searchTerm={submittedSearchQuery} />}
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
          filterCount={filters.buttons.filterCount}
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
                onChooseTheme={tabs.chooseTheme}
                onSearchRecipes={tabs.searchInFirstTab}
                search={submittedSearchQuery}
                tab={currentTab}
                theme={tabs.theme}
              />
            )
      }
      renderSearchHeader={layout => (
        <Header
          {...layout}
          currentTab={currentTab}
          filters={filters}
          leave={tabs.leave}
          search={search}
        />
      )}
      renderTabs={() => <Tabs currentTab={currentTab} onChange={tabs.changeTab} />}
      searchActive={isSuggesting}
      searchQuery={typed}
      searchType={searchType}
      setRef={props.setRef}
      submittedSearchQuery={submittedSearchQuery}
      toggleCookNow={toggleCookNow}
      TopHeader={showsHeading && <RecipesHeading count={filters.foundCount} title="All Recipes" />}
    />
  );
}

const styles = StyleSheet.create({
  // In line with the cards: no back arrow stands before the field.
  header: { paddingLeft: 5 },
  articlesHeader: { paddingRight: 10 },
});
