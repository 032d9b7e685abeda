import { CombinedGraphQLErrors } from '@apollo/client';
import { act, fireEvent, screen } from '@testing-library/react-native';
import { pass, renderWithStore } from '../../components/testing';
import {
  closeProductOptionsCardSingleton,
  openProductOptionsCardSingleton,
} from '../../core/actions/productActions';
import { client } from '../../core/data/client';
import { answerTo, OFFLINE } from '../../core/data/testing';
import { ToastService } from '../../core/toast/toastService';
import * as dialogs from '../../platform/controls/alert';
import { SHOPPING_LIST_QUERY } from '../../shoppingList/catalog/shoppingListCatalog';
import {
  ADD_PRODUCTS_TO_SHOPPING_LIST_MUTATION,
  DELETE_SHOPPING_LIST_ITEMS_MUTATION,
} from '../../shoppingList/catalog/shoppingListChangesCatalog';
import { knowProduct, setList } from '../../shoppingList/testing';
import {
  CREATE_PURCHASES_MUTATION,
  DELETE_ALL_PURCHASES_MUTATION,
  DELETE_PURCHASE_MUTATION,
  UPDATE_PURCHASES,
} from '../catalog/purchaseChangesCatalog';
import { ProductOptionsCardsContainer } from './ProductOptionsCardsContainer';
import { PANTRY_EDIT_CATEGORY_BUTTONS, PAST_PURCHASES_BUTTONS } from './productOptionsButtons';
import type { ProductOptionsCardOptions } from './productOptionsCards';

jest.useFakeTimers();

const update = answerTo(UPDATE_PURCHASES);
const empty = answerTo(DELETE_ALL_PURCHASES_MUTATION, { deleteAllPurchases: { success: true } });
const addToList = answerTo(ADD_PRODUCTS_TO_SHOPPING_LIST_MUTATION);
const removeFromList = answerTo(DELETE_SHOPPING_LIST_ITEMS_MUTATION, {
  deleteShoppingListItems: { success: true },
});
const buy = answerTo(CREATE_PURCHASES_MUTATION);
const deletePurchases = answerTo(DELETE_PURCHASE_MUTATION, { deletePurchase: { success: true } });
const alert = jest.spyOn(dialogs, 'alert');
const toasts: string[] = [];
let pressToast: (() => void) | undefined;

beforeEach(() => {
  toasts.length = 0;
  pressToast = undefined;
  jest.clearAllMocks();
  alert.mockReset();
  const show = (text: string) => {
    toasts.push(text);
  };
  jest.spyOn(ToastService, 'showToast').mockImplementation(show);
  jest.spyOn(ToastService, 'showToastInModal').mockImplementation(show);
  for (const withButton of ['showToastWithAction', 'showToastInModalWithAction'] as const) {
    jest.spyOn(ToastService, withButton).mockImplementation((...[text, , onPress]) => {
      show(text);
      pressToast = onPress;
    });
  }
});

const refusal = new CombinedGraphQLErrors({
  errors: [{ message: 'Not today', extensions: { code: 'BAD_REQUEST' } }],
});

const ids = (count: number) => Array.from({ length: count }, (_, place) => String(place + 1));

async function openCard(options: Partial<ProductOptionsCardOptions>) {
  const store = await renderWithStore(<ProductOptionsCardsContainer />);
  const open = (changes: Partial<ProductOptionsCardOptions> = {}) =>
    act(async () => {
      store.dispatch(
        openProductOptionsCardSingleton({
          options: {
            buttonsSet: PANTRY_EDIT_CATEGORY_BUTTONS,
            ids: ['7', '8'],
            purchaseIds: ['70', '80'],
            ...options,
            ...changes,
          },
        }),
      );
    });
  await open();
  return { store, open };
}

const press = async (name: string) => {
  await fireEvent.press(screen.getByText(name));
  await pass(0);
};

test('nothing is sent if a removal is cancelled in time', async () => {
  await openCard({});
  await press('REMOVE');
  pressToast?.();
  await pass(5000);
  expect(update).not.toHaveBeenCalled();
  expect(toasts).toEqual(['Removing 2 purchases from your pantry']);
});

test.each([
  ['saved', () => {}, '2 purchases were removed from your pantry'],
  ['refused', () => update.mockRejectedValueOnce(refusal), 'Not today'],
  [
    'overtaken in part',
    () => update.mockResolvedValueOnce({ extensions: { overtaken: ['status'] } } as never),
    'Some of this food has been changed since, so it stays as it is',
  ],
])('a removal counts as done when it is: %s', async (_, prepare, told) => {
  prepare();
  await openCard({});
  await press('REMOVE');
  await pass(2999);
  expect(update).not.toHaveBeenCalled();
  await pass(1);
  expect(update.mock.calls).toMatchObject([[{ purchaseList: ['70', '80'], status: 'Consumed' }]]);
  expect(toasts.at(-1)).toBe(told);
});

test('undoing at once removes the products from the shopping list again, but not what was there before', async () => {
  const selectItems = jest.fn();
  await openCard({ selectItems });
  addToList.mockResolvedValueOnce({
    addProductsToShoppingList: {
      success: true,
      createdIds: ['500'],
      items: [
        { id: '500', product: { id: '7' } },
        { id: '300', product: { id: '8' } },
      ],
    },
  });
  jest
    .mocked(ToastService.showToastWithAction)
    .mockImplementation((_text, _button, undo) => undo());
  await press('SHOPPING LIST');
  expect(removeFromList.mock.calls).toMatchObject([[{ itemIds: ['500'] }]]);
  expect(selectItems).toHaveBeenCalledWith(['7', '8'], ['70', '80']);
  expect(toasts).toEqual(['The products were deleted from your shopping list']);
});

test('a whole category is put on the shopping list as selected, but deleted as the question says', async () => {
  alert.mockResolvedValue('Delete All');
  addToList.mockResolvedValueOnce({ addProductsToShoppingList: { success: true } });
  await openCard({ allSelected: true, purchaseCategoryId: '3', purchaseCategoryName: 'Dairy' });
  await press('SHOPPING LIST');
  await press('REMOVE');
  await pass(3000);
  expect(addToList.mock.calls).toMatchObject([[{ productIds: ['7', '8'] }]]);
  expect(empty.mock.calls).toMatchObject([[{ categoryId: '3' }]]);
  expect(update).not.toHaveBeenCalled();
  expect(toasts.at(-1)).toBe('The purchases have been removed');
});

test('without a connection, what was added to the list can be undone, but not what was there before', async () => {
  setList();
  for (const id of ['7', '8']) knowProduct(id);
  addToList.mockRejectedValueOnce(OFFLINE).mockRejectedValueOnce(OFFLINE);
  const unselectAll = jest.fn();
  await openCard({ unselectAll });
  await press('SHOPPING LIST');
  expect(unselectAll).toHaveBeenCalled();
  const listed = () =>
    client
      .readQuery({ query: SHOPPING_LIST_QUERY })
      ?.shoppingList?.shoppinglistitemSet.edges.map(({ node }) => node.product?.id);
  expect(listed()).toEqual(['7', '8']);
  pressToast?.();
  await pass(0);
  expect(listed()).toEqual([]);

  // Meanwhile, a housemate has added one of them.
  addToList.mockResolvedValueOnce({
    addProductsToShoppingList: {
      success: true,
      createdIds: ['500'],
      items: [
        { id: '500', product: { id: '7' } },
        { id: '300', product: { id: '8' } },
      ],
    },
  });
  await pass(5000);
  expect(removeFromList.mock.calls).toMatchObject([[{ itemIds: ['500'] }]]);
});

test('without a connection, what was added to the pantry can be undone', async () => {
  buy.mockRejectedValueOnce(OFFLINE).mockRejectedValueOnce(OFFLINE);
  await openCard({ buttonsSet: PAST_PURCHASES_BUTTONS });
  await press('ADD TO PANTRY');
  expect(toasts.at(-1)).toBe('The products were added to your pantry');
  pressToast?.();
  await pass(0);
  const purchases = ['7', '8'].map(id => ({ id: `${id}00`, product: { id } }));
  buy.mockResolvedValueOnce({
    createPurchases: { added: true, purchaseIds: ['700', '800'], purchases },
  });
  await pass(5000);
  expect(deletePurchases.mock.calls).toMatchObject([[{ purchaseList: ['700', '800'] }]]);
});

test.each([
  [10, {}, undefined],
  [11, { purchaseCategoryName: 'Dairy' }, 'Remove all selected purchases?'],
  [
    2,
    { allSelected: true, purchaseCategoryId: '3', purchaseCategoryName: 'Dairy' },
    'Are you sure you want to delete all purchases from Dairy?',
  ],
])('%d purchases of %j: asks "%s"', async (count, options, question) => {
  alert.mockResolvedValue('Cancel');
  await openCard({ ids: ids(count), purchaseIds: ids(count), ...options });
  await press('REMOVE');
  expect(alert.mock.calls.map(([, message]) => message)).toEqual(question ? [question] : []);
  expect(toasts).toHaveLength(question ? 0 : 1);
});

test('a refusal shows its reason and can’t be undone', async () => {
  const message = 'The products are already in your pantry';
  buy.mockResolvedValueOnce({ createPurchases: { added: false, message } });
  await openCard({ buttonsSet: PAST_PURCHASES_BUTTONS });
  await press('ADD TO PANTRY');
  expect(toasts).toEqual([message]);
  expect(pressToast).toBeUndefined();
});

test('an unused card closes after some time, but never a later one', async () => {
  const unselectAll = jest.fn();
  const { store, open } = await openCard({ timeout: true, unselectAll });
  await open({ ids: ['7'], purchaseIds: ['70'] });
  await pass(4999);
  expect(unselectAll).not.toHaveBeenCalled();
  await pass(1 + 250);
  expect(unselectAll).toHaveBeenCalledTimes(1);
  expect(screen.queryByText('REMOVE')).toBeNull();

  await open();
  await act(async () => {
    store.dispatch(closeProductOptionsCardSingleton());
  });
  await pass(6000);
  expect(unselectAll).toHaveBeenCalledTimes(1);
});
