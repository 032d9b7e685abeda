import { ApolloProvider } from '@apollo/client/react';
import { act, render } from '@testing-library/react-native';
import { client } from '../../core/graphql/client';
import { ToastService } from '../../core/toast/toastService';
import { listed, setList } from '../testing';
import { type WithProductsOnList, withAddProductsToShoppingList } from './withProductsOnList';

const mutate = jest.spyOn(client, 'mutate');
const toast = jest.spyOn(ToastService, 'showToastInModal').mockReturnValue();
const networkToast = jest.spyOn(ToastService, 'showNetworkErrorToast').mockReturnValue();
const actionToast = jest.spyOn(ToastService, 'showToastWithAction').mockReturnValue();

const answer = (addProductsToShoppingList: object) =>
  mutate.mockResolvedValueOnce({ data: { addProductsToShoppingList } } as never);

let row: WithProductsOnList;
const Row = withAddProductsToShoppingList((props: WithProductsOnList) => {
  row = props;
  return null;
});

beforeEach(async () => {
  jest.clearAllMocks();
  setList(listed('7', '100'), listed('8', '200'), listed('9', '100'));
  await render(
    <ApolloProvider client={client}>
      <Row />
    </ApolloProvider>,
  );
});

test('of two items with one product the later counts', () => {
  expect(row.shoppingListProductIds).toEqual({ 100: '9', 200: '8' });
});

test('a product that was taken off and put on again is held by its new item', async () => {
  await act(async () => setList(listed('10', '100'), listed('8', '200')));
  expect(row.shoppingListProductIds).toEqual({ 100: '10', 200: '8' });
});

test('an added product can be taken back', async () => {
  answer({ success: true, message: null, itemIds: ['12'] });
  await row.onAddToShoppingList('300');
  expect(actionToast.mock.calls[0].slice(0, 2)).toEqual([
    'The product was added to your shopping list',
    'Undo',
  ]);
  mutate.mockResolvedValueOnce({ data: { deleteShoppingListItems: { success: true } } } as never);
  await actionToast.mock.calls[0][2]();
  expect(mutate.mock.lastCall?.[0].variables).toEqual({ itemIds: ['12'] });
  expect(toast).toHaveBeenCalledWith('The product was deleted from your shopping list');
});

test('what went wrong is said', async () => {
  answer({ success: false, message: 'The product is already in your shopping list', itemIds: [] });
  await row.onAddToShoppingList('100');
  expect(toast).toHaveBeenLastCalledWith('The product is already in your shopping list');

  answer({ success: false, message: null, itemIds: [] });
  await row.onAddToShoppingList('300');
  expect(toast).toHaveBeenLastCalledWith('Could not add the product. Please, try again later.');

  mutate.mockRejectedValueOnce(new Error('Network request failed'));
  await row.onAddToShoppingList('300');
  expect(networkToast).toHaveBeenCalledTimes(1);
});
