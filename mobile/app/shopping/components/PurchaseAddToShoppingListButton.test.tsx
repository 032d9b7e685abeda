import { fireEvent, screen } from '@testing-library/react-native';
import { renderWithStore } from '../../components/common/testing';
import { client } from '../../core/graphql/client';
import { settled } from '../../core/store/testing';
import { ToastService } from '../../core/toast/toastService';
import { setList } from '../testing';
import PurchaseAddToShoppingListButton from './PurchaseAddToShoppingListButton';

const mutate = jest.spyOn(client, 'mutate');
const toast = jest.spyOn(ToastService, 'showToastInModal').mockReturnValue();

const answer = (data: object) => mutate.mockResolvedValueOnce({ data } as never);

beforeEach(async () => {
  jest.clearAllMocks();
  setList();
  await renderWithStore(
    <PurchaseAddToShoppingListButton purchase={{ node: { product: { id: '100' } } }} />,
  );
});

const add = () => fireEvent.press(screen.getByText('Shopping List'));

test.each([
  ['new', { success: true, message: null, itemIds: ['9'] }, []],
  [
    'listed already',
    { success: false, message: 'The product is already in your shopping list', itemIds: ['9'] },
    [['The product is already on your shopping list']],
  ],
])(
  '%s: the item can be changed and taken off again',
  async (_, addProductsToShoppingList, toasts) => {
    answer({ addProductsToShoppingList });
    await add();
    await settled();
    expect(screen.getByText('SHOPPING LIST')).toBeTruthy();
    expect(toast.mock.calls).toEqual(toasts);

    answer({ deleteShoppingListItems: { success: true } });
    await fireEvent.press(screen.getByLabelText('Remove'));
    await settled();
    expect(mutate.mock.lastCall?.[0].variables).toEqual({ itemIds: ['9'] });
    expect(screen.getByText('Shopping List')).toBeTruthy();
  },
);

test('what could not be taken off is still there', async () => {
  answer({ addProductsToShoppingList: { success: true, message: null, itemIds: ['9'] } });
  await add();
  await settled();
  answer({ deleteShoppingListItems: { success: false } });
  await fireEvent.press(screen.getByLabelText('Remove'));
  await settled();
  expect(toast).toHaveBeenCalledWith('Could not delete the product. Please, try again later.');
  expect(screen.getByText('SHOPPING LIST')).toBeTruthy();
});
