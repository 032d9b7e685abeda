import { type ReactNode, useRef } from 'react';
import { FlatList, Keyboard, StyleSheet, Text, type TextInputInstance, View } from 'react-native';
import { SetDefaultStoreModal } from '../../carts/components/SetDefaultStoreModal';
import { useStoreSearch } from '../../carts/storeSearch';
import Loading from '../../components/common/Loading';
import { SearchHeader } from '../../components/common/SearchHeader';
import { useCloseOnBack } from '../../components/common/useCloseOnBack';
import { useProductFilters } from '../../core/filters/withProductFilters';
import { ADDING_TO } from '../../core/navigation/withAddingToProp';
import { openSheet } from '../../core/sheets';
import { TEXTS } from '../../core/theme/texts';
import { pluralize } from '../../core/utils/units';
import { RecentSearchesContainer } from '../../products/components/RecentSearchesContainer';
import { useProductColumns } from '../../products/useProductColumns';
import ProductQuantityButtons from '../../shoppingList/components/ProductQuantityButtons';
import { CartLocationHeader } from './CartLocationHeader';
import { StoreCollectionsList } from './StoreCollectionsList';
import { type StoreProduct, StoreProductCard } from './StoreProductCard';

export type ChosenStore = { cartId: string; storeId: string; defaultStore: true };

type Props = {
  cartId?: string;
  /** The cart is the one of the preferred store; another store can be chosen then. */
  isDefaultStore?: boolean;
  onChooseStore: (store: ChosenStore) => void;
  autoFocus?: boolean;
  /** Searched for at once. */
  searchQuery?: string;
  filterReducerName?: string;
  /** Told every term that is searched for. */
  onSearch?: (term: string) => void;
  /** Right under the search field, which may hold a text or have been pressed. */
  renderSubheader?: (isSearching: boolean) => ReactNode;
  /** The store's name scrolls away with the list. */
  scrollLocation?: boolean;
  hideLocationOnSearch?: boolean;
  /** Shows this store's shelves until something is searched for. */
  storeSearchCollectionsStoreId?: string;
  addingTo?: string;
  /** Above each shelf, by its place. */
  renderCustomRows?: (index: number) => ReactNode;
  /** In place of the buttons that put a product into the cart. */
  renderQuantityButtons?: (product: StoreProduct) => ReactNode;
  onOpenProduct?: (product: StoreProduct) => void;
};

/** Searches what the store of a cart offers. Screens embed it under their own tabs. */
export function StoreProductSearch(props: Props) {
  const { cartId, isDefaultStore = false, storeSearchCollectionsStoreId: storeId } = props;
  const filters = useProductFilters(props);
  const search = useStoreSearch({ ...filters, cartId, searchQuery: props.searchQuery });
  const { searchActive, searchQuery, submittedSearchQuery, candidates, cartItemProductIds } =
    search;
  const field = useRef<TextInputInstance | null>(null);
  const columns = useProductColumns();
  const cart = search.shoppingCartQuery.data?.shoppingCart;

  const submit = (term: string) => {
    if (!term.trim()) return;
    props.onSearch?.(term);
    search.submitSearch(term);
  };
  const reset = () => {
    field.current?.focus();
    search.onResetSearch();
  };

  const hasContent = !!storeId || !!submittedSearchQuery;
  const leaveSuggestions = () => {
    Keyboard.dismiss();
    search.leaveSuggestions();
  };
  const leadsBackToContent = searchActive && hasContent;
  useCloseOnBack(leaveSuggestions, leadsBackToContent);

  const isLocationHidden = searchActive && (props.hideLocationOnSearch || !isDefaultStore);
  const location = !isLocationHidden && (
    <CartLocationHeader
      onPress={
        isDefaultStore
          ? () => openSheet(<SetDefaultStoreModal customNav={props.onChooseStore} noAutoSelect />)
          : undefined
      }
      storeImageLink={cart?.store.imageLink}
      storeLocationName={cart?.storeLocation?.name ?? cart?.store.name}
    />
  );

  const renderCartButtons = (product: StoreProduct) => {
    const line = cartItemProductIds[product.id];
    return (
      <ProductQuantityButtons
        addedItem={line}
        addingTo={ADDING_TO.CART}
        addToCart={search.onManuallyAdd}
        isAdded={line?.node.inTheCart}
        item={product}
        noFloat
        removeFromCart={search.onDeleteItem}
        updateCartItem={search.updateCartItem}
        useQuantities
      />
    );
  };
  const renderProduct = (product: StoreProduct) => (
    <StoreProductCard
      line={cartItemProductIds[product.id]}
      onOpen={() => (props.onOpenProduct ?? search.onOpenProduct)(product)}
      product={product}
    >
      {(props.renderQuantityButtons ?? renderCartButtons)(product)}
    </StoreProductCard>
  );

  const found = candidates?.length ?? 0;
  const listHeader = (
    <>
      {props.scrollLocation && location}
      {!!submittedSearchQuery && (
        <Text accessibilityRole="header" style={styles.results}>
          {`${found ? pluralize(found, 'result') : 'No results'} for "${submittedSearchQuery}"`}
        </Text>
      )}
    </>
  );

  const renderContent = () => {
    if (search.loading) return <Loading />;
    if (searchActive) return null;
    if (storeId && !submittedSearchQuery) {
      return (
        <StoreCollectionsList
          addingTo={props.addingTo}
          cart={cart}
          header={listHeader}
          renderCustomRows={props.renderCustomRows}
          renderProduct={renderProduct}
          storeId={storeId}
        />
      );
    }
    return (
      <FlatList
        contentContainerStyle={styles.grid}
        data={candidates ?? []}
        key={columns}
        keyboardShouldPersistTaps="handled"
        keyExtractor={({ node }) => node.id}
        ListHeaderComponent={listHeader}
        numColumns={columns}
        renderItem={({ item }) => (
          <View style={{ width: `${100 / columns}%` }}>{renderProduct(item.node)}</View>
        )}
      />
    );
  };

  return (
    <View style={styles.screen}>
      <SearchHeader
        autoFocus={props.autoFocus ?? true}
        back
        getRef={({ _root }) => {
          field.current = _root;
        }}
        onBack={leadsBackToContent ? leaveSuggestions : undefined}
        onChangeText={search.onSearchTermChange}
        onFocus={search.onSearchActive}
        onResetSearch={reset}
        onSubmit={() => submit(searchQuery)}
        placeholder="Search products"
        value={searchQuery}
      />
      {props.renderSubheader?.(searchActive || !!searchQuery)}
      {!props.scrollLocation && location}
      {searchActive && (
        <RecentSearchesContainer
          fillScreen
          searchTerm={searchQuery}
          searchType="STORE_PRODUCTS"
          submitSearch={submit}
        />
      )}
      {renderContent()}
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { backgroundColor: 'white', flex: 1 },
  grid: { paddingBottom: 60, paddingHorizontal: 12 },
  results: { ...TEXTS.name, paddingHorizontal: 8, paddingVertical: 16 },
});
