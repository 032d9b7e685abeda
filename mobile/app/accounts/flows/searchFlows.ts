import { buffers } from 'redux-saga';
import { actionChannel, all, call, delay } from 'typed-redux-saga';
import { FETCH_RECENT_FILTERS, OPTIMISTIC_ADD_RECENT_SEARCH } from '../../core/actions/actionTypes';
import type { optimisticAddRecentSearch, RecentSearch } from '../../core/actions/searchActions';
import { client } from '../../core/data/client';
import { readNow } from '../../core/data/read';
import { forgetNewSearches, newestOf, noteSearch } from '../../core/searches/newSearches';
import {
  RECENT_RECIPE_FILTER_SEARCHES,
  RECENT_SEARCHES_COMBINED_QUERY,
  RECENT_SEARCHES_QUERY,
} from '../../core/searches/searchesCatalog';
import { duringSession } from '../../core/store/duringSession';
import { onEach } from '../../core/store/onEach';

// Waits until the first screens have loaded their data.
const AFTER_LOGIN_MS = 5500;

function* fetchRecentSearchesFlow() {
  forgetNewSearches();
  yield* delay(AFTER_LOGIN_MS);
  yield* call(() => readNow(RECENT_SEARCHES_COMBINED_QUERY));
}

function* fetchRecentFiltersFlow() {
  // The next search may be answered while these filters are still being read.
  const searches = yield* actionChannel<{ type: string }>(FETCH_RECENT_FILTERS, buffers.sliding(1));
  yield* onEach(searches, () => readNow(RECENT_RECIPE_FILTER_SEARCHES));
}

function addRecentSearch({ searchType, query }: RecentSearch) {
  if (!query?.trim()) return;
  noteSearch(searchType, query);
  client.cache.updateQuery({ query: RECENT_SEARCHES_QUERY, variables: { searchType } }, known => {
    if (!known) return undefined;
    const knownTerms = known.recentSearches.edges.map(({ node }) => node.searchTerm);
    const edges = newestOf([query, ...knownTerms]).map(searchTerm => ({
      __typename: 'SearchQueryNodeEdge',
      node: { __typename: 'SearchQueryNode', searchTerm, searchType },
    }));
    return { ...known, recentSearches: { ...known.recentSearches, edges } };
  });
}

function* optimisticAddRecentSearchFlow() {
  yield* onEach<ReturnType<typeof optimisticAddRecentSearch>>(
    OPTIMISTIC_ADD_RECENT_SEARCH,
    ({ payload }) => addRecentSearch(payload),
  );
}

export function* rootSearches() {
  yield* all([
    call(duringSession, fetchRecentSearchesFlow),
    call(fetchRecentFiltersFlow),
    call(optimisticAddRecentSearchFlow),
  ]);
}
