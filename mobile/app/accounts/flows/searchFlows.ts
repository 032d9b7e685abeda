import { all, call, delay, take } from 'typed-redux-saga';
import { FETCH_RECENT_FILTERS, OPTIMISTIC_ADD_RECENT_SEARCH } from '../../core/actions/actionTypes';
import type { optimisticAddRecentSearch, RecentSearch } from '../../core/actions/searchActions';
import { getGraphqlClient } from '../../core/graphql/client';
import { logError } from '../../core/logging/log';
import { duringSession } from '../../core/session/duringSession';
import {
  RECENT_RECIPE_FILTER_SEARCHES,
  RECENT_SEARCHES_COMBINED_QUERY,
  RECENT_SEARCHES_QUERY,
} from '../../core/user/userCatalog';

// The first screens have asked for what they show by then.
const AFTER_LOGIN_MS = 5500;
const KEPT_SEARCHES = 5;

function* fetchRecentSearchesFlow() {
  yield* delay(AFTER_LOGIN_MS);
  try {
    yield* call(() =>
      getGraphqlClient().query({
        query: RECENT_SEARCHES_COMBINED_QUERY,
        fetchPolicy: 'network-only',
      }),
    );
  } catch (error) {
    logError(error);
  }
}

function* fetchRecentFiltersFlow() {
  while (true) {
    yield* take(FETCH_RECENT_FILTERS);
    try {
      yield* call(() =>
        getGraphqlClient().query({
          query: RECENT_RECIPE_FILTER_SEARCHES,
          fetchPolicy: 'network-only',
        }),
      );
    } catch (error) {
      logError(error);
    }
  }
}

function addRecentSearch({ searchType, query }: RecentSearch) {
  if (!query?.trim()) return;
  const added = {
    __typename: 'SearchQueryNodeEdge',
    node: { __typename: 'SearchQueryNode', searchTerm: query, searchType },
  };
  const lowerCaseQuery = query.toLowerCase();
  getGraphqlClient().cache.updateQuery(
    { query: RECENT_SEARCHES_QUERY, variables: { searchType } },
    known => {
      if (!known) return undefined;
      const others = known.recentSearches.edges.filter(
        ({ node }) => node.searchTerm.toLowerCase() !== lowerCaseQuery,
      );
      const edges = [added, ...others].slice(0, KEPT_SEARCHES);
      return { ...known, recentSearches: { ...known.recentSearches, edges } };
    },
  );
}

function* optimisticAddRecentSearchFlow() {
  while (true) {
    const { payload } = yield* take<ReturnType<typeof optimisticAddRecentSearch>>(
      OPTIMISTIC_ADD_RECENT_SEARCH,
    );
    try {
      addRecentSearch(payload);
    } catch (error) {
      logError(error);
    }
  }
}

export function* rootSearches() {
  yield* all([
    call(duringSession, fetchRecentSearchesFlow),
    call(fetchRecentFiltersFlow),
    call(optimisticAddRecentSearchFlow),
  ]);
}
