import { type ReactElement, type ReactNode, useRef } from 'react';
import { FlatList, Keyboard, StyleSheet, Text, type TextInputInstance, View } from 'react-native';
import { SetDefaultStoreModal } from '../../carts/components/SetDefaultStoreModal';
import { type StoreSearchResult, useStoreSearch } from '../../carts/useStoreSearch';
import { HeaderFilterButton } from '../../components/buttons/HeaderFilterButton';
import { SearchHeader } from '../../components/headers/SearchHeader';
import { useCloseOnBack } from '../../components/sheets/useCloseOnBack';
import { WhenKnown } from '../../components/waiting/WhenKnown';
import { useProductFilters } from '../../core/filters/useProductFilters';
import { ADDING_TO } from '../../core/navigation/addingTo';
import { NavigationService } from '../../core/navigation/navigationService';
import { openSheet } from '../../core/sheets';
import { FILLS_ROW, TEXTS } from '../../core/theme/texts';
import { pluralize } from '../../core/utils/units';
import { RecentSearchesContainer } from '../../products/components/RecentSearchesContainer';
import { useProductColumns } from '../../products/useProductColumns';
import { ProductQuantityButtons } from '../../shoppingList/components/ProductQuantityButtons';
import { CartLocationHeader } from './CartLocationHeader';
import { StoreCollectionsList } from './StoreCollectionsList';
import { type StoreProduct, StoreProductCard } from './StoreProductCard';

type ChosenStore = { cartId: string; storeId: string; defaultStore: true };

type Props = {
  cartId?: string;
  /** The cart belongs to the preferred store, so the user can choose another store. */
  isDefaultStore?: boolean;
  /**
   * Called with the chosen store, and with the present search text, so that the search can continue
   * there.
   */
  onChooseStore: (store: ChosenStore, searched?: string) => void;
  autoFocus?: boolean;
  /** The first search, which starts when the screen opens. */
  searchQuery?: string;
  filterReducerName?: string;
  /** Called with each term that is searched for, which is empty when the search is cleared. */
  onSearch?: (term: string) => void;
  /**
   * Rendered below the search field. `isSearching` is true while the field contains a text or has
   * the focus.
   */
  renderSubheader?: (isSearching: boolean) => ReactNode;
  /** Lets the store's name scroll with the list. */
  scrollLocation?: boolean;
  hideLocationOnSearch?: boolean;
  /** The store whose categories are shown until the user searches. */
  storeSearchCollectionsStoreId?: string;
  addingTo?: string;
  /** Returns what is shown above the category with this index. */
  renderCustomRows?: (index: number) => ReactNode;
  /** Replaces the buttons that add a product to the cart. */
  renderQuantityButtons?: (product: StoreProduct) => ReactNode;
  onOpenProduct?: (product: StoreProduct) => void;
};

type Search = ReturnType<typeof useStoreSearch>;

const CartButtons = ({ product, search }: { product: StoreProduct; search: Search }) => {
  const line = search.cartItemProductIds[product.id];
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

type LocationProps = Pick<Props, 'isDefaultStore' | 'onChooseStore'> & { search: Search };

/** The branch whose products are searched. */
function Location({ search, isDefaultStore, onChooseStore }: LocationProps) {
  const cart = search.shoppingCartQuery.data?.shoppingCart;
  const chooseStore = () =>
    openSheet(
      <SetDefaultStoreModal
        customNav={store => onChooseStore(store, search.submittedSearchQuery)}
        noAutoSelect
      />,
    );
  return (
    <CartLocationHeader
      onPress={isDefaultStore ? chooseStore : undefined}
      storeImageLink={cart?.store.imageLink}
      storeLocationName={cart?.storeLocation?.name ?? cart?.store.name}
    />
  );
}

type ContentProps = Pick<Props, 'addingTo' | 'renderCustomRows'> & {
  search: Search;
  filters: ReturnType<typeof useProductFilters>;
  storeId?: string;
  /** Scrolls with the products. */
  header?: ReactElement;
  renderProduct: (product: StoreProduct) => ReactNode;
};

function Results({ search, filters, header, renderProduct }: ContentProps) {
  const columns = useProductColumns();
  const { filterCount, filterReducerName } = filters;
  const headingOf = ({ length }: readonly StoreSearchResult[]) =>
    `${length ? pluralize(length, 'result') : 'No results'} for "${search.submittedSearchQuery}"`;
  return (
    <WhenKnown query={search.results}>
      {products => (
        <FlatList
          contentContainerStyle={styles.grid}
          data={products}
          key={columns}
          keyboardShouldPersistTaps="handled"
          keyExtractor={({ node }) => node.id}
          ListHeaderComponent={
            <>
              {header}
              <View style={styles.heading}>
                <Text accessibilityRole="header" style={styles.results}>
                  {headingOf(products)}
                </Text>
                <HeaderFilterButton
                  filterCount={filterCount}
                  onPress={() =>
                    NavigationService.navigate('ProductFilterContainer', { filterReducerName })
                  }
                />
              </View>
            </>
          }
          numColumns={columns}
          renderItem={({ item }) => (
            <View style={{ width: `${100 / columns}%` }}>{renderProduct(item.node)}</View>
          )}
        />
      )}
    </WhenKnown>
  );
}

/** Shows what the search has found, or the store's categories until the user searches. */
function Content(props: ContentProps) {
  const { search, storeId, header } = props;
  if (search.submittedSearchQuery) return <Results {...props} />;
  if (!storeId) return header;
  return (
    <StoreCollectionsList
      addingTo={props.addingTo}
      cart={search.shoppingCartQuery.data?.shoppingCart}
      header={header}
      renderCustomRows={props.renderCustomRows}
      renderProduct={props.renderProduct}
      storeId={storeId}
    />
  );
}

/** Searches the products of a cart's store. Several screens show it below their own tabs. */
export function StoreProductSearch(props: Props) {
  const { cartId, isDefaultStore = false, storeSearchCollectionsStoreId: storeId } = props;
  const filters = useProductFilters(props);
  const search = useStoreSearch({ ...filters, cartId, searchQuery: props.searchQuery });
  const { searchActive, searchQuery, submittedSearchQuery } = search;
  const field = useRef<TextInputInstance | null>(null);

  const submit = (term: string) => {
    if (!term.trim()) return;
    props.onSearch?.(term);
    search.submitSearch(term);
  };
  const reset = () => {
    field.current?.focus();
    search.onResetSearch();
    props.onSearch?.('');
  };

  const leadsBackToContent = searchActive && (!!storeId || !!submittedSearchQuery);
  const leaveSuggestions = () => {
    Keyboard.dismiss();
    search.leaveSuggestions();
  };
  useCloseOnBack(leaveSuggestions, leadsBackToContent);

  const renderProduct = (product: StoreProduct) => (
    <StoreProductCard
      line={search.cartItemProductIds[product.id]}
      onOpen={() => (props.onOpenProduct ?? search.onOpenProduct)(product)}
      product={product}
    >
      {props.renderQuantityButtons?.(product) ?? <CartButtons product={product} search={search} />}
    </StoreProductCard>
  );

  const isLocationHidden = searchActive && (props.hideLocationOnSearch || !isDefaultStore);
  const location = isLocationHidden ? undefined : (
    <Location isDefaultStore={isDefaultStore} onChooseStore={props.onChooseStore} search={search} />
  );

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
      {searchActive ? (
        <RecentSearchesContainer
          fillScreen
          searchTerm={searchQuery}
          searchType="STORE_PRODUCTS"
          submitSearch={submit}
        />
      ) : (
        <Content
          addingTo={props.addingTo}
          filters={filters}
          header={props.scrollLocation ? location : undefined}
          renderCustomRows={props.renderCustomRows}
          renderProduct={renderProduct}
          search={search}
          storeId={storeId}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { backgroundColor: 'white', flex: 1 },
  grid: { paddingBottom: 60, paddingHorizontal: 12 },
  heading: {
    alignItems: 'center',
    flexDirection: 'row',
    paddingHorizontal: 8,
    paddingVertical: 10,
  },
  results: { ...TEXTS.name, ...FILLS_ROW },
});
