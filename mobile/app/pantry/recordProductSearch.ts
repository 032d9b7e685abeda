import { optimisticAddRecentSearch } from '../core/actions/searchActions';
import { track } from '../core/analytics/track';
import { appStore } from '../core/store/appStore';

/** What suggestions call a search for products. */
export const PRODUCT_SEARCH = 'PRODUCT';

export function recordProductSearch(query: string) {
  track('SEARCH', { search_term: query, type: 'product' });
  appStore.dispatch(optimisticAddRecentSearch({ searchType: PRODUCT_SEARCH, query }));
}
