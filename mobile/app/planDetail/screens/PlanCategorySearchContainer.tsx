import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { HeaderFilterButton } from '../../components/buttons/HeaderFilterButton';
import { ThemeButtonOutline } from '../../components/buttons/ThemeButton';
import { SearchHeader } from '../../components/headers/SearchHeader';
import { ThemeTabs } from '../../components/headers/ThemeTabs';
import { useRecipeFilters } from '../../core/filters/useRecipeFilters';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { RecentSearchesContainer } from '../../products/components/RecentSearchesContainer';
import { RecipeListContainer } from '../../recipeSearch/components/RecipeListContainer';
import { RecipeSearchEmptyState } from '../../recipeSearch/components/RecipeSearchEmptyState';
import { StillWhenCovered } from '../../recipeSearch/components/StillWhenCovered';
import { useSearchField } from '../../recipeSearch/useSearchField';
import { PlanButtons } from '../components/OwnProductsLists';
import { PreferredStoreSearch } from '../components/PreferredStoreSearch';
import { useStoreToSearch } from '../useStoreToSearch';

const TABS = ['Recipes', 'Products'] as const;
type Tab = (typeof TABS)[number];

/** A separate filter slice, so that the filters of the recipes tab don't change. */
const PLAN_FILTERS = 'planRecipeFilter';

type TabProps = { search: ReturnType<typeof useSearchField>; renderTabs: () => React.ReactNode };

type RecipesTabProps = TabProps & { planCategoryName?: string };

function RecipesTab({ planCategoryName, search, renderTabs }: RecipesTabProps) {
  const { filterCount } = useRecipeFilters({ filterReducerName: PLAN_FILTERS });
  const openFilters = () =>
    search.openFilters({ filterReducerName: PLAN_FILTERS, disableCookNow: true });
  return (
    <>
      <SearchHeader
        {...search.field}
        autoFocus={search.submitted === undefined}
        back
        placeholder={planCategoryName ? `Search for ${planCategoryName}` : 'Search recipes'}
        rightButtons={
          <View style={styles.filter}>
            <HeaderFilterButton filterCount={filterCount} onPress={openFilters} />
          </View>
        }
      />
      {renderTabs()}
      <View style={styles.content}>
        <StillWhenCovered isCovered={search.isSuggesting}>
          <RecipeListContainer
            // This screen has no switch for it, but the filters of the recipe search keep it.
            cookNowFilterOverride={false}
            filterReducerName={PLAN_FILTERS}
            renderEmptyList={() => (
              <RecipeSearchEmptyState
                filterCount={filterCount}
                submittedSearchQuery={search.submitted ?? ''}
              />
            )}
            searchQuery={search.submitted ?? ''}
            searchType="PLAN"
          />
        </StillWhenCovered>
        {search.isSuggesting && (
          <View style={styles.suggestions}>
            <RecentSearchesContainer
              renderAdditionalContent={() => (
                <ThemeButtonOutline onPress={search.dismiss} text="Browse All Recipes" />
              )}
              searchTerm={search.typed}
              searchType="PLAN"
              submitSearch={search.submit}
            />
          </View>
        )}
      </View>
    </>
  );
}

const ProductsTab = ({ search, renderTabs, onCancel }: TabProps & { onCancel: () => void }) => (
  <PreferredStoreSearch
    // Without a search text there are only suggestions, so the field gets the focus.
    autoFocus={search.isSuggesting || !search.typed}
    onSearch={search.submit}
    placeholder="Search store"
    renderQuantityButtons={product => <PlanButtons product={product} />}
    renderTabs={renderTabs}
    scrollLocation
    searchQuery={search.typed}
    store={useStoreToSearch({ onCancel })}
  />
);

/** Searches recipes and products for a plan at the same time. */
export default function PlanCategorySearchContainer({
  route,
}: ScreenProps<'PlanCategorySearchContainer'>) {
  const [tab, setTab] = useState<Tab>('Recipes');
  const search = useSearchField(tab === 'Recipes' ? 'PLAN' : 'STORE_PRODUCTS');
  const tabs = {
    search,
    renderTabs: () => <ThemeTabs currentTab={tab} onChange={setTab} tabs={TABS} />,
  };
  return (
    <View style={styles.screen}>
      {tab === 'Recipes' ? (
        <RecipesTab {...tabs} planCategoryName={route.params?.planCategoryName} />
      ) : (
        <ProductsTab {...tabs} onCancel={() => setTab('Recipes')} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { backgroundColor: 'white', flex: 1 },
  content: { flex: 1 },
  filter: { paddingRight: 14 },
  suggestions: { ...StyleSheet.absoluteFill, backgroundColor: 'white' },
});
