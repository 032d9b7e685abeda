import { FETCH_RECENT_FILTERS, LOGIN, LOGOUT } from '../../core/actions/actionTypes';
import { optimisticAddRecentSearch } from '../../core/actions/searchActions';
import { client } from '../../core/data/client';
import { answerTo, OFFLINE } from '../../core/data/testing';
import {
  RECENT_RECIPE_FILTER_SEARCHES,
  RECENT_SEARCHES_COMBINED_QUERY,
  RECENT_SEARCHES_QUERY,
} from '../../core/searches/searchesCatalog';
import { settled, startFlow } from '../../core/store/testing';
import { rootSearches } from './searchFlows';

const readSearches = answerTo(RECENT_SEARCHES_COMBINED_QUERY);
const readFilters = answerTo(RECENT_RECIPE_FILTER_SEARCHES);

beforeEach(() => jest.clearAllMocks());

describe('recent searches', () => {
  const edge = (searchTerm: string) => ({
    __typename: 'SearchQueryNodeEdge',
    node: { __typename: 'SearchQueryNode', searchTerm, searchType: 'SHOP' },
  });
  const variables = { searchType: 'SHOP' };

  test.each([
    ['Milk', ['Milk', 'eggs', 'bread', 'rice', 'tea']],
    ['oats', ['oats', 'eggs', 'milk', 'bread', 'rice']],
    [' milk', [' milk', 'eggs', 'milk', 'bread', 'rice']],
    ['  ', ['eggs', 'milk', 'bread', 'rice', 'tea']],
  ])('after %j', (searched, expected) => {
    const known = ['eggs', 'milk', 'bread', 'rice', 'tea'].map(edge);
    const recentSearches = { __typename: 'SearchQueryNodeConnection', edges: known };
    client.writeQuery({ query: RECENT_SEARCHES_QUERY, variables, data: { recentSearches } });
    startFlow(rootSearches).dispatch(
      optimisticAddRecentSearch({ searchType: 'SHOP', query: searched }),
    );
    const { edges } =
      client.readQuery({ query: RECENT_SEARCHES_QUERY, variables })?.recentSearches ?? {};
    expect(edges?.map(({ node }) => node.searchTerm)).toEqual(expected);
  });

  test('of a kind that was never read are left alone', () => {
    startFlow(rootSearches).dispatch(
      optimisticAddRecentSearch({ searchType: 'STORE_PRODUCTS', query: 'milk' }),
    );
    const unknown = { query: RECENT_SEARCHES_QUERY, variables: { searchType: 'STORE_PRODUCTS' } };
    expect(client.readQuery(unknown)).toBeNull();
  });

  test('are read once the first screens have what they need, unless the user has gone', async () => {
    jest.useFakeTimers({ doNotFake: ['setImmediate'] });
    const store = startFlow(rootSearches);
    store.dispatch({ type: LOGIN });
    store.dispatch({ type: LOGOUT });
    jest.advanceTimersByTime(6000);
    await settled();
    expect(readSearches).not.toHaveBeenCalled();
    store.dispatch({ type: LOGIN });
    jest.advanceTimersByTime(5500);
    await settled();
    expect(readSearches).toHaveBeenCalledTimes(1);
    jest.useRealTimers();
  });

  test('a failed read of the filters does not end the flow', async () => {
    readFilters.mockRejectedValueOnce(OFFLINE);
    const store = startFlow(rootSearches);
    for (let searches = 0; searches < 2; searches += 1) {
      store.dispatch({ type: FETCH_RECENT_FILTERS });
      await settled();
    }
    expect(readFilters).toHaveBeenCalledTimes(2);
  });

  test('a search that is answered while the filters are being read changes them, too', async () => {
    const { promise, resolve } = Promise.withResolvers();
    readFilters.mockReturnValueOnce(promise as never);
    const store = startFlow(rootSearches);
    for (let searches = 0; searches < 3; searches += 1) {
      store.dispatch({ type: FETCH_RECENT_FILTERS });
      await settled();
    }
    expect(readFilters).toHaveBeenCalledTimes(1);
    resolve({});
    await settled();
    expect(readFilters).toHaveBeenCalledTimes(2);
  });
});
