import { useEffect, useEffectEvent, useMemo, useState } from 'react';
import { useDispatch } from 'react-redux';
import { optimisticAddRecentSearch } from '../core/actions/searchActions';
import { useQuery } from '../core/data/read';
import { NavigationService } from '../core/navigation/navigationService';
import { convertQuantityInGramsOrMl } from '../core/utils/units';
import { withSlItemUnits } from './cartItems';
import { useCartProducts } from './cartProducts';
import { type StoreProductEdge, SWAPPABLE_PRODUCTS_QUERY } from './catalog/cartsCatalog';

type ProductFilters = {
  dietFilters?: readonly string[];
  allergenFilters?: readonly string[];
  nutrientContentFilters?: readonly string[];
  otherCertificationsFilters?: readonly string[];
};

type Props = ProductFilters & {
  cartId?: string;
  /** The first search, which starts when the screen opens. */
  searchQuery?: string;
  searchTermSubmitted?: (term: string) => void;
  setLoadingFilteredResults?: (isLoading: boolean) => void;
  totalCountUpdated?: (count: number) => void;
  searchTermReset?: () => void;
};

/** Adds the package's size and its price per ounce. */
export function withPackageSize(edge: StoreProductEdge) {
  const { quantityInGramsOrMl, defaultUnit, price, targetPrice } = edge.node;
  const size = convertQuantityInGramsOrMl(
    quantityInGramsOrMl,
    defaultUnit?.name,
    defaultUnit?.unitType,
    true,
  );
  return withSlItemUnits(size, edge, price || targetPrice);
}
export type StoreSearchResult = ReturnType<typeof withPackageSize>;

const toList = (filter?: readonly string[]) => (filter?.length ? [...filter] : undefined);

/** Reads the products that a cart's store has for a search. */
function useResults({ cartId, ...filters }: Props, term: string) {
  const isSearching = !!cartId && !!term;
  const { data, error, refetch } = useQuery(SWAPPABLE_PRODUCTS_QUERY, {
    skip: !isSearching,
    variables: {
      cartId: Number(cartId),
      searchQuery: term,
      dietFilters: toList(filters.dietFilters),
      allergyFilters: toList(filters.allergenFilters),
      nutrientContentFilters: toList(filters.nutrientContentFilters),
      otherCertificationsFilters: toList(filters.otherCertificationsFilters),
    },
  });
  const edges = isSearching ? data?.shoppingCartSwappableProducts.edges : undefined;
  const found = useMemo(() => edges?.map(withPackageSize), [edges]);

  const { setLoadingFilteredResults, totalCountUpdated } = filters;
  const count = found?.length;
  const hasFailed = !!error;
  const report = useEffectEvent(() => {
    if (count !== undefined) totalCountUpdated?.(count);
    else if (isSearching) setLoadingFilteredResults?.(!hasFailed);
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: runs when there are other results
  useEffect(() => report(), [isSearching, count, hasFailed]);
  return { data: found, error, refetch };
}

/** Searches the products of a cart's store, and adds them to the cart. */
export function useStoreSearch(props: Props) {
  const dispatch = useDispatch();
  const cartProducts = useCartProducts(props.cartId);
  const [searchQuery, setSearchQuery] = useState(props.searchQuery ?? '');
  const [submittedSearchQuery, setSubmitted] = useState(searchQuery.trim() && searchQuery);
  const [searchActive, setSearchActive] = useState(false);
  const results = useResults(props, submittedSearchQuery);

  const remember = useEffectEvent((query: string) => {
    dispatch(optimisticAddRecentSearch({ searchType: 'STORE_PRODUCTS', query }));
    props.searchTermSubmitted?.(query);
  });
  useEffect(() => {
    if (submittedSearchQuery) remember(submittedSearchQuery);
  }, [submittedSearchQuery]);

  return {
    ...cartProducts,
    /** The products found; without data while nothing was searched for. */
    results,
    searchActive,
    searchQuery,
    submittedSearchQuery,
    submitSearch: (term: string) => {
      if (!term.trim()) return;
      setSearchQuery(term);
      setSubmitted(term);
      setSearchActive(false);
    },
    onSearchTermChange: setSearchQuery,
    onSearchActive: () => setSearchActive(true),
    /** Closes the suggestions and returns to the previous results. */
    leaveSuggestions: () => {
      setSearchActive(false);
      setSearchQuery(submittedSearchQuery);
    },
    onResetSearch: () => {
      setSearchQuery('');
      setSubmitted('');
      props.searchTermReset?.();
      props.totalCountUpdated?.(0);
    },
    onOpenProduct: (product: { id: string }) =>
      NavigationService.pushStack('ProductContainer', { node: { product } }),
  };
}
