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

export type ProductFilters = {
  dietFilters?: readonly string[];
  allergenFilters?: readonly string[];
  nutrientContentFilters?: readonly string[];
  otherCertificationsFilters?: readonly string[];
};

type Props = ProductFilters & {
  cartId?: string;
  /** Searched for as soon as the screen opens. */
  searchQuery?: string;
  /** Changes with the filters. */
  hash?: unknown;
  searchTermSubmitted?: (term: string) => void;
  setLoadingFilteredResults?: (isLoading: boolean) => void;
  totalCountUpdated?: (count: number) => void;
  searchTermReset?: () => void;
};

/** Adds the size of the package and the price for an ounce of it. */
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

/** Searches what the store of a cart offers, and puts it into the cart. */
export function useStoreSearch(props: Props) {
  const client = useApolloClient();
  const dispatch = useDispatch();
  const cartProducts = useCartProducts(props.cartId);
  const [searchQuery, setSearchQuery] = useState(props.searchQuery ?? '');
  const [submittedSearchQuery, setSubmitted] = useState('');
  const [candidates, setCandidates] = useState<StoreSearchResult[] | null>(null);
  const [loading, setLoading] = useState(false);
  const [searchActive, setSearchActive] = useState(false);
  /** Only the results of the newest search are shown. */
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

  // With other filters the same words find other products.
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
    /** Back from the suggestions to what was shown before. */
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
