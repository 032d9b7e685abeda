import { login } from '../../core/actions';
import { WEBSOCKET_EVENT_NEW_RECIPES } from '../../core/actions/actionTypes';
import { client } from '../../core/graphql/client';
import { settled, startFlow } from '../../core/store/testing';
import { PURCHASE_HISTORY_QUERY } from '../../products/catalog/productPurchasesCatalog';
import { rootRecipes } from './recipeFlows';

const asked = jest.spyOn(globalThis, 'fetch').mockImplementation(async (_, request) => {
  const isFewPurchases = /"product_Id":"7"|purchasesQuery/.test(String(request?.body));
  const none = { edges: [], pageInfo: { endCursor: null, hasNextPage: false } };
  const data = isFewPurchases ? { householdPurchases: none, purchases: none } : null;
  return new Response(JSON.stringify({ data }));
});

const questions = () =>
  asked.mock.calls.map(([, request]) => {
    const { operationName, variables } = JSON.parse(String(request?.body));
    return { operationName, variables };
  });

test('a housemate’s change has the open product asked again; another quantity only its purchase', async () => {
  const open = client
    .watchQuery({ query: PURCHASE_HISTORY_QUERY, variables: { product_Id: '7' } })
    .subscribe({});
  const store = startFlow(rootRecipes);
  const hear = async (change: object) => {
    const payload = { payload_type: 'new_recipes', refresh_pantry: true, ...change };
    store.dispatch({ type: WEBSOCKET_EVENT_NEW_RECIPES, payload });
    await settled();
  };
  store.dispatch(login());
  await settled();

  asked.mockClear();
  await hear({});
  expect(questions()).toContainEqual(
    expect.objectContaining({ variables: expect.objectContaining({ product_Id: '7' }) }),
  );

  asked.mockClear();
  await hear({ purchase_ids: ['3'] });
  open.unsubscribe();
  expect(questions()).toEqual([{ operationName: 'purchasesQuery', variables: { ids: ['3'] } }]);
});
