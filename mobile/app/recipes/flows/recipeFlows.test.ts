import { login } from '../../core/actions';
import { WEBSOCKET_EVENT_NEW_RECIPES } from '../../core/actions/actionTypes';
import { client } from '../../core/graphql/client';
import { settled, startFlow } from '../../core/store/testing';
import { PURCHASE_HISTORY_QUERY } from '../../products/catalog/productPurchasesCatalog';
import { rootRecipes } from './recipeFlows';

test('the product that is open is asked again when a housemate has changed the pantry', async () => {
  const asked = jest.spyOn(globalThis, 'fetch').mockImplementation(async (_, request) => {
    const isAboutProduct = String(request?.body).includes('"product_Id":"7"');
    const householdPurchases = { edges: [], pageInfo: { endCursor: null, hasNextPage: false } };
    return new Response(JSON.stringify({ data: isAboutProduct ? { householdPurchases } : null }));
  });
  const timesAsked = () =>
    asked.mock.calls.filter(([, request]) => String(request?.body).includes('"product_Id":"7"'))
      .length;
  const open = client
    .watchQuery({ query: PURCHASE_HISTORY_QUERY, variables: { product_Id: '7' } })
    .subscribe({});
  const store = startFlow(rootRecipes);
  store.dispatch(login());
  await settled();
  expect(timesAsked()).toBe(1);

  store.dispatch({
    type: WEBSOCKET_EVENT_NEW_RECIPES,
    payload: { payload_type: 'new_recipes', refresh_pantry: true },
  });
  await settled();
  open.unsubscribe();
  expect(timesAsked()).toBe(2);
});
