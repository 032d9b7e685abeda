import { useApolloClient } from '@apollo/client/react';
import { useEffect, useRef, useState } from 'react';
import { useDispatch } from 'react-redux';
import { optimisticAddRecentSearch } from '../core/actions/searchActions';
import { NavigationService } from '../core/navigation/navigationService';
import { showFailure } from '../core/toast/failures';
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
  /** A value that changes with the filters. */
  hash?: unknown;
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

const NO_FILTERS_YET = {};

const toList = (filter?: readonly string[]) => (filter?.length ? [...filter] : undefined);

/** Searches the products of a cart's store, and adds them to the cart. */
export function useStoreSearch(props: Props) {
  const client = useApolloClient();
  const dispatch = useDispatch();
  const cartProducts = useCartProducts(props.cartId);
  const [searchQuery, setSearchQuery] = useState(props.searchQuery ?? '');
  const [submittedSearchQuery, setSubmitted] = useState('');
  const [candidates, setCandidates] = useState<StoreSearchResult[] | null>(null);
  const [loading, setLoading] = useState(false);
  const [searchActive, setSearchActive] = useState(false);
  /** The number of the latest search. Answers to earlier ones are ignored. */
  const latest = useRef(0);

  const search = async (term: string) => {
    if (!term.trim() || !props.cartId) return;
    latest.current += 1;
    const number = latest.current;
    dispatch(optimisticAddRecentSearch({ searchType: 'STORE_PRODUCTS', query: term }));
    setLoading(true);
    setSubmitted(term);
    setSearchActive(false);
    props.searchTermSubmitted?.(term);
    props.setLoadingFilteredResults?.(true);
    try {
      const { data } = await client.query({
        query: SWAPPABLE_PRODUCTS_QUERY,
        variables: {
          cartId: Number(props.cartId),
          searchQuery: term,
          dietFilters: toList(props.dietFilters),
          allergyFilters: toList(props.allergenFilters),
          nutrientContentFilters: toList(props.nutrientContentFilters),
          otherCertificationsFilters: toList(props.otherCertificationsFilters),
        },
      });
      if (number !== latest.current) return;
      const found = (data?.shoppingCartSwappableProducts.edges ?? []).map(withPackageSize);
      setCandidates(found);
      props.totalCountUpdated?.(found.length);
    } catch (error) {
      if (number === latest.current) showFailure(error);
    } finally {
      if (number === latest.current) setLoading(false);
    }
  };

  // Searches again when the filters have changed.
  const searchedWith = useRef<unknown>(NO_FILTERS_YET);
  useEffect(() => {
    if (searchedWith.current === props.hash) return;
    searchedWith.current = props.hash;
    search(searchQuery);
  });

  return {
    ...cartProducts,
    candidates,
    loading,
    searchActive,
    searchQuery,
    submittedSearchQuery,
    onSearch: () => search(searchQuery),
    submitSearch: (term: string) => {
      setSearchQuery(term);
      return search(term);
    },
    onSearchTermChange: setSearchQuery,
    onSearchActive: () => setSearchActive(true),
    /** Closes the suggestions and returns to the previous results. */
    leaveSuggestions: () => {
      setSearchActive(false);
      setSearchQuery(submittedSearchQuery);
    },
    onResetSearch: () => {
      latest.current += 1;
      setSearchQuery('');
      setSubmitted('');
      setCandidates(null);
      setLoading(false);
      props.searchTermReset?.();
      props.totalCountUpdated?.(0);
    },
    onOpenProduct: (product: { id: string }) =>
      NavigationService.pushStack('ProductContainer', { node: { product } }),
  };
}
