import { login } from '../../core/actions';
import { WEBSOCKET_EVENT_SHOPPING_LIST } from '../../core/actions/actionTypes';
import { client } from '../../core/graphql/client';
import { settled, startFlow } from '../../core/store/testing';
import { SHOPPING_LIST_PRODUCT_QUERY } from '../catalog/shoppingListCatalog';
import { rootShopping } from './shoppingFlows';

test('an open product hears that it was taken off the list elsewhere, and put on it', async () => {
  const listItem = { id: '4', product: { id: '7' } };
  let item: typeof listItem | null = listItem;
  jest.spyOn(globalThis, 'fetch').mockImplementation(async () => {
    const data = { shoppingListProduct: item, shoppingList: null };
    return new Response(JSON.stringify({ data }));
  });
  const shown = jest.fn();
  const open = client
    .watchQuery({
      query: SHOPPING_LIST_PRODUCT_QUERY,
      variables: { productId: 7 },
      fetchPolicy: 'network-only',
    })
    .subscribe(({ data }) => shown(data?.shoppingListProduct));
  const store = startFlow(rootShopping);
  store.dispatch(login());
  await settled();

  for (item of [null, listItem]) {
    const payload = { payload_type: 'shopping_list', actions: ['update_shopping_list'] };
    store.dispatch({ type: WEBSOCKET_EVENT_SHOPPING_LIST, payload });
    await settled();
    expect(shown).toHaveBeenLastCalledWith(item && expect.objectContaining(item));
  }
  open.unsubscribe();
});
