import { client } from '../../core/data/client';
import { cache } from '../../core/data/inside/requests/client';
import { listedPurchase, ONLY_PAGE } from '../testing';
import { optimisticUpdatePurchases } from './cachedPurchases';
import { PURCHASE_QUERY_WITH_FILTER } from './purchasesCatalog';

// The history screen's variables, which include every filter.
const HISTORY = {
  query: PURCHASE_QUERY_WITH_FILTER,
  variables: {
    historyFilter: true,
    pastPurchases: false,
    searchTerm: '',
    activeProductCategoryFilters: [],
    first: 30,
  },
};

const shownInHistory = () =>
  cache.readQuery(HISTORY, true)?.householdPurchases.edges.map(({ node }) => node);

beforeEach(async () => {
  await client.clearStore();
  cache.writeQuery({
    ...HISTORY,
    data: {
      householdPurchases: {
        edges: ['1', '2', '3'].map(id => ({ node: listedPurchase(id), cursor: id })),
        pageInfo: ONLY_PAGE,
        totalCount: 3,
      },
    },
  });
});

test('removed purchases only disappear from the list in which they were removed', () => {
  optimisticUpdatePurchases(cache, ['1'], { historyFilter: true, searchTerm: 'milk' });
  optimisticUpdatePurchases(cache, ['2'], { historyFilter: true });
  expect(shownInHistory()?.map(({ id }) => id)).toEqual(['1', '3']);
});
