import { searchTermSubmitted } from '../core/actions/productSearchActions';
import { optimisticAddRecentSearch } from '../core/actions/searchActions';
import { track } from '../core/analytics/track';
import { appStore } from '../core/store/appStore';

/** The type under which product searches are stored for the suggestions. */
export const PRODUCT_SEARCH = 'PRODUCT';

export function recordProductSearch(query: string) {
  track('SEARCH', { search_term: query, type: 'product' });
  appStore.dispatch(optimisticAddRecentSearch({ searchType: PRODUCT_SEARCH, query }));
  appStore.dispatch(searchTermSubmitted(query));
}
