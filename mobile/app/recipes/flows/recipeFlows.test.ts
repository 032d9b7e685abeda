import { WEBSOCKET_EVENT_NEW_RECIPES } from '../../core/actions/actionTypes';
import { login } from '../../core/actions/sessionActions';
import { settled, startFlow } from '../../core/store/testing';
import { knowRosa, rosasHousehold } from '../../core/user/testing';
import { knownPurchase, listedPurchase, shownPurchase } from '../../pantry/testing';
import { rootRecipes } from './recipeFlows';

const asked = jest.spyOn(globalThis, 'fetch').mockImplementation(async (_, request) => {
  const data = {
    purchasesQuery: {
      purchases: { edges: [{ node: { ...listedPurchase('3'), availableQuantity: 0.5 } }] },
    },
    userRecipes: {
      userRecipes: { totalCount: 0, edges: [], pageInfo: { endCursor: null, hasNextPage: false } },
    },
    userCookedRecipesQuery: { userCookedRecipes: { edges: [] } },
  }[String(JSON.parse(String(request?.body)).operationName)];
  return new Response(JSON.stringify({ data: data ?? null }));
});

const questions = () =>
  asked.mock.calls.map(([, request]) => {
    const { operationName, variables } = JSON.parse(String(request?.body));
    return { operationName, variables };
  });

const store = startFlow(rootRecipes);

const hear = async (change: object = {}) => {
  const payload = { payload_type: 'new_recipes', refresh_pantry: true, ...change };
  store.dispatch({ type: WEBSOCKET_EVENT_NEW_RECIPES, payload });
  await settled();
};

beforeAll(async () => {
  store.dispatch(login());
  await settled();
});
beforeEach(() => asked.mockClear());

test('after a change of a quantity, only this purchase is read again', async () => {
  knownPurchase('3');
  await hear({ purchase_ids: ['3'] });
  expect(shownPurchase('3')).toMatchObject({ status: 'IN_STOCK', availableQuantity: 0.5 });
  expect(questions()).toEqual([{ operationName: 'purchasesQuery', variables: { ids: ['3'] } }]);
});

test('after several changes, the recipes’ matches are read only once', async () => {
  jest.useFakeTimers();
  await hear();
  await hear();
  await hear({ purchase_ids: ['3'] });
  await jest.advanceTimersByTimeAsync(5000);
  await settled();
  jest.useRealTimers();
  const names = questions().map(({ operationName }) => operationName);
  const matches = 'householdPurchasesForAllCoreIngredientsQuery';
  expect(names.filter(name => name === matches)).toHaveLength(1);
});

test.each([
  ['aren’t loaded in advance while the pantry is empty', 0, 0],
  ['are loaded in advance', 3, 1],
])('the first recipes %s', async (_, foods, times) => {
  jest.useFakeTimers();
  knowRosa({ household: { ...rosasHousehold, coreIngredientCount: foods } });
  startFlow(rootRecipes).dispatch(login());
  await jest.advanceTimersByTimeAsync(5000);
  await settled();
  jest.useRealTimers();
  const names = questions().map(({ operationName }) => operationName);
  expect(names.filter(name => name === 'userRecipes')).toHaveLength(times);
});
