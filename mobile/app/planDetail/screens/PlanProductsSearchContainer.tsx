import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { SearchHeader } from '../../components/headers/SearchHeader';
import { ThemeTabs } from '../../components/headers/ThemeTabs';
import { keepPlaces } from '../../components/lists/useKeptPlace';
import { track } from '../../core/analytics/track';
import { ADDING_TO } from '../../core/navigation/addingTo';
import { currentScreenName } from '../../core/navigation/navigationState';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { PlanSelectedItemsBar } from '../../plans/components/PlanSelectedItemsBar';
import type { ProductsTab } from '../../plans/routes';
import { RecentSearchesContainer } from '../../products/components/RecentSearchesContainer';
import { useSearchField } from '../../recipeSearch/useSearchField';
import { ShoppingListAdContainer } from '../../shopping/components/ShoppingListAdContainer';
import {
  PlanButtons,
  PlanPastPurchasesListContainer,
  PlanSavedProductsListContainer,
} from '../components/OwnProductsLists';
import { PreferredStoreSearch } from '../components/PreferredStoreSearch';
import { useOpenProduct } from '../useOpenProduct';
import { useStoreToSearch } from '../useStoreToSearch';

const TABS: readonly ProductsTab[] = ['ALL', 'PAST PURCHASES', 'SAVED'];
/** Sponsored products appear above the category with this index. */
const SPONSORED_ABOVE = 2;

const renderSponsored = (shelf: number) =>
  shelf === SPONSORED_ABOVE && <ShoppingListAdContainer topBorder />;

type StoreToSearch = ReturnType<typeof useStoreToSearch>;
type TabProps = { addingTo?: string; renderTabs: () => React.ReactNode };

/** Products that a store offers. */
function StoreTab({ store, addingTo, renderTabs }: TabProps & { store: StoreToSearch }) {
  const openProduct = useOpenProduct();
  const isForPlan = addingTo !== ADDING_TO.CART;
  // The search goes on when another store is chosen.
  const [searched, setSearched] = useState('');
  return (
    <PreferredStoreSearch
      addingTo={addingTo}
      autoFocus={false}
      onOpenProduct={openProduct}
      onSearch={setSearched}
      placeholder="Search products"
      renderCustomRows={renderSponsored}
      renderQuantityButtons={isForPlan ? product => <PlanButtons product={product} /> : undefined}
      renderTabs={isSearching => !isSearching && renderTabs()}
      searchQuery={searched}
      showsCategories
      store={store}
    />
  );
}

type OwnTabProps = TabProps & { tab: ProductsTab; placeOf: ReturnType<typeof keepPlaces> };

/** Products that the household has bought or saved. */
function OwnTab({ addingTo, tab, renderTabs, placeOf }: OwnTabProps) {
  const search = useSearchField('STORE_PRODUCTS');
  const searched = search.submitted ?? '';
  const List = tab === 'SAVED' ? PlanSavedProductsListContainer : PlanPastPurchasesListContainer;
  return (
    <>
      <SearchHeader
        {...search.field}
        back
        onBack={search.isSuggesting ? search.dismiss : undefined}
        placeholder="Search products"
      />
      {!search.isSuggesting && !search.typed && renderTabs()}
      {search.isSuggesting ? (
        <RecentSearchesContainer
          fillScreen
          searchTerm={search.typed}
          searchType="STORE_PRODUCTS"
          submitSearch={search.submit}
        />
      ) : (
        <List addingTo={addingTo} place={placeOf(tab + searched)} submittedSearchTerm={searched} />
      )}
    </>
  );
}

const trackTab = (type: ProductsTab) =>
  track('CHANGE_PRODUCTS_TAB', { screen_name: currentScreenName(), type });

/**
 * Finds products for a plan or, if `addingTo` is "CART", for the shopping list. They can come from
 * a store, from past purchases, or from the saved ones.
 */
export default function PlanProductsSearchContainer({
  route,
}: ScreenProps<'PlanProductsSearchContainer'>) {
  const { addingTo, store: given, initialTab } = route.params ?? {};
  const [tab, setTab] = useState(initialTab ?? 'ALL');
  const [placeOf] = useState(keepPlaces);
  const store = useStoreToSearch({ store: given, isWanted: tab === 'ALL' });

  useEffect(() => {
    if (initialTab) trackTab(initialTab);
  }, [initialTab]);
  const changeTab = (chosen: ProductsTab) => {
    setTab(chosen);
    trackTab(chosen);
  };
  const tabs = {
    addingTo,
    renderTabs: () => <ThemeTabs currentTab={tab} onChange={changeTab} tabs={TABS} />,
  };
  return (
    <View style={styles.screen}>
      <View style={styles.content}>
        {tab === 'ALL' ? (
          <StoreTab {...tabs} store={store} />
        ) : (
          <OwnTab {...tabs} key={tab} placeOf={placeOf} tab={tab} />
        )}
      </View>
      {addingTo !== ADDING_TO.CART && <PlanSelectedItemsBar kind="product" />}
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { backgroundColor: 'white', flex: 1 },
  content: { flex: 1 },
});
