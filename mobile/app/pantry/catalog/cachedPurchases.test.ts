import { UPDATED_HOUSEHOLD_CORE_INGREDIENTS } from '../../core/actions/actionTypes';
import { client } from '../../core/data/client';
import { cache } from '../../core/data/inside/requests/client';
import { type AppStore, setAppStore } from '../../core/store/appStore';
import { HOUSEHOLD_PURCHASES_FOR_ALL_CORE_INGREDIENTS_QUERY } from '../../products/catalog/ingredientsCatalog';
import { listedPurchase, ONLY_PAGE } from '../testing';
import { optimisticUpdatePurchases, refreshHeldIngredients } from './cachedPurchases';
import { PURCHASE_QUERY_WITH_FILTER } from './purchasesCatalog';

const dispatch = jest.fn();
setAppStore({ dispatch } as unknown as AppStore, {
  purge: async () => {},
  whenRestored: async () => {},
  whenWorkIsStored: async () => {},
  forgetWork: async () => {},
});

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
  dispatch.mockClear();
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

const covering = (ingredientId: string, purchaseId: string) => ({
  node: {
    __typename: 'HouseholdCoreIngredientWithPurchaseNode',
    id: ingredientId,
    ingredient: {
      id: ingredientId,
      name: 'food',
      recipeIngredientCount: 0,
      defaultCategory: null,
    },
    isSubstitute: false,
    substitutionLevel: 1,
    exactMatchCount: 1,
    substitutionMatchCount: 0,
    purchase: listedPurchase(purchaseId),
  },
});

test('changing a purchase’s quantity updates what recipes can use', () => {
  cache.writeQuery({
    query: HOUSEHOLD_PURCHASES_FOR_ALL_CORE_INGREDIENTS_QUERY,
    data: {
      householdPurchasesForAllCoreIngredients: {
        edges: [covering('milk', '1'), covering('cream', '2')],
      },
    },
  });
  cache.updateRecords(new Map([['PurchaseNode:2', { status: 'CONSUMED' }]]));
  refreshHeldIngredients(['unknown']);
  expect(dispatch).not.toHaveBeenCalled();

  refreshHeldIngredients(['2']);
  const [{ type, payload }] = dispatch.mock.calls[0];
  expect(type).toBe(UPDATED_HOUSEHOLD_CORE_INGREDIENTS);
  expect(payload.householdPurchasesForAllCoreIngredients.edges).toMatchObject([
    { node: { ingredient: { id: 'milk' }, purchase: { status: 'IN_STOCK' } } },
    { node: { ingredient: { id: 'cream' }, purchase: { id: '2', status: 'CONSUMED' } } },
  ]);
});
