/*
 * Tests the sheet that asks what was bought, in both of its modes. Without `slItemIds` it is about
 * the whole list, and its ticks are sent to the back end; with them it is about a cart, and the
 * ticks stay in the sheet. Each test starts from the same three cached items, of which only Milk
 * is ticked, and from a list query that fails as if offline. Tests that replace the list with
 * `setList` play the part of a housemate or of a finished save.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { CHECKOUT_CART_MANUALLY_MUTATION } from '../../carts/catalog/cartChangesCatalog';
import { renderWithStore, SheetHost } from '../../components/testing';
import { change, defineChange } from '../../core/data/change';
import { answerTo, OFFLINE } from '../../core/data/testing';
import { NavigationService } from '../../core/navigation/navigationService';
import { openSheet } from '../../core/sheets';
import { settled } from '../../core/store/testing';
import { ToastService } from '../../core/toast/toastService';
import { knowRosa } from '../../core/user/testing';
import { SHOPPING_LIST_QUERY } from '../../shoppingList/catalog/shoppingListCatalog';
import {
  CHECK_UNCHECK_SHOPPING_LIST_ITEMS_MUTATION,
  COMPLETE_SHOPPING_TRIP_MUTATION,
} from '../../shoppingList/catalog/shoppingListChangesCatalog';
import { getShoppingState } from '../../shoppingList/shoppingState';
import { listed, setList } from '../../shoppingList/testing';
import { CompleteShoppingTripModal } from './CompleteShoppingTripModal';

const checkOut = answerTo(CHECKOUT_CART_MANUALLY_MUTATION, {
  checkoutCartManually: { success: true },
});
const complete = answerTo(COMPLETE_SHOPPING_TRIP_MUTATION);
const tick = answerTo(CHECK_UNCHECK_SHOPPING_LIST_ITEMS_MUTATION, {
  checkUncheckShoppingListItems: { success: true },
});
const navigate = jest.spyOn(NavigationService, 'navigate').mockReturnValue();
jest.spyOn(ToastService, 'showNetworkErrorToast').mockReturnValue();

const item = (id: string, title: string, completed = false) => {
  // Each id leads to a product of its own, so '1' gets product '100', and two items don't count as
  // the same food by accident.
  const { node } = listed(id, `${id}00`);
  return { node: { ...node, title, completed } };
};
/**
 * The labels come in the order of the screen, so this also checks the order of the rows.
 */
const rows = () => screen.getAllByRole('checkbox').map(row => row.props.accessibilityLabel);
// Waits for the row, because the cache updates the screen with a short delay.
const press = async (name: string) => fireEvent.press(await screen.findByText(name));
/**
 * Looks the row up at once, unlike `press`, and throws if it isn't on the screen yet.
 */
const toggle = (name: string) => fireEvent.press(screen.getByLabelText(name));

beforeEach(() => {
  // Clears the recorded calls but keeps the implementations, so the answers and spies set up above
  // still work in each test.
  jest.clearAllMocks();
  knowRosa();
  setList(item('1', 'Milk', true), item('2', 'Bread'), item('3', 'Eggs'));
  answerTo(SHOPPING_LIST_QUERY).mockRejectedValue(OFFLINE);
});

test('the sheet shows which items are ticked, and its rows stay in their order', async () => {
  const store = await renderWithStore(<CompleteShoppingTripModal />);
  expect(screen.getByText('Add 1 Item to Pantry')).toBeTruthy();
  await toggle('Milk');
  await toggle('Eggs');
  await toggle('Bread');
  // Bread and Eggs are ticked now and Milk isn't. Grouping by the present ticks would move Milk to
  // the end, so this order shows that the first grouping is kept.
  expect(rows()).toEqual(['Milk', 'Bread', 'Eggs']);
  expect(tick).toHaveBeenCalled();
  await press('Add 2 Items to Pantry');
  expect(checkOut).not.toHaveBeenCalled();
  // Without a cart, no list of ids is handed on.
  expect(getShoppingState(store.getState()).checkedOutSlItemIds).toBeNull();
});

const GROUP = { __typename: 'ShoppingListItemGroupNode' as const, id: '5' } as never;

test('the button counts the rows, in which items of the same food are one', async () => {
  const eggs = ['3', '4'].map(id => {
    const { node } = item(id, 'Eggs', true);
    return { node: { ...node, group: GROUP } };
  });
  setList(item('1', 'Milk', true), ...eggs);
  await renderWithStore(<CompleteShoppingTripModal />);
  // Three items give two rows, because both eggs share a group, and the button counts the same
  // two.
  expect(rows()).toEqual(['Eggs', 'Milk']);
  screen.getByText('Add 2 Items to Pantry');
});

test('of the items in a cart, only those that were bought are checked out', async () => {
  const store = await renderWithStore(
    <CompleteShoppingTripModal cartId="3" slItemIds={['2', '3']} storeId="8" />,
  );
  // Milk is ticked on the list but isn't in the cart, so it doesn't appear. Bread and Eggs appear
  // ticked although the list has them unticked.
  expect(rows()).toEqual(['Bread', 'Eggs']);
  await toggle('Bread');
  await press('Add 1 Item to Pantry');
  await settled();
  expect(checkOut).toHaveBeenCalledWith({ cartId: '3', slItemIds: ['3'] });
  // Unticking Bread was only an answer to this question and must not change the list itself.
  expect(tick).not.toHaveBeenCalled();
  expect(navigate).toHaveBeenCalledWith('ShoppingListContainer');
  expect(getShoppingState(store.getState()).checkedOutSlItemIds).toEqual(['3']);
});

// The last column is what remains on the list. In the first case both items of the cart are gone;
// in the second Milk is gone, which was the only ticked item.
test.each([
  ['of a cart', { cartId: '3', slItemIds: ['2', '3'] }, [item('1', 'Milk')]],
  ['that are ticked', {}, [item('2', 'Bread'), item('3', 'Eggs')]],
])(
  'the question closes when a housemate has moved the items %s into the pantry',
  async (_, asked, left) => {
    const told = jest.spyOn(ToastService, 'showToast').mockReturnValue();
    // The host is needed here, because the test has to see the sheet disappear.
    await renderWithStore(<SheetHost />);
    await act(async () => void openSheet(<CompleteShoppingTripModal {...asked} />));
    screen.getByText('Did you buy these items?');
    await act(async () => {
      setList(...left);
      await settled();
    });
    expect(screen.queryByText('Did you buy these items?')).toBeNull();
    expect(told).toHaveBeenCalledWith('These items are no longer on your list');
  },
);

// Milk starts under a temporary id and comes back as '9'. If the sheet didn't follow that change,
// '9' would count as unticked at first, the ticked group would look empty, and unticking Milk
// would close the question.
test('the question stays when an item that was ticked before it was saved is unticked', async () => {
  setList(item('new milk', 'Milk', true), item('2', 'Bread'));
  const SAVING = defineChange({
    name: 'saving milk',
    recordIds: () => [],
    send: async () => ({ savedIds: { 'new milk': '9' } }),
  });
  await renderWithStore(<SheetHost />);
  await act(async () => void openSheet(<CompleteShoppingTripModal />));
  await act(async () => {
    await change(SAVING, {});
    setList(item('9', 'Milk', true), item('2', 'Bread'));
    await settled();
  });
  await toggle('Milk');
  await act(settled);
  expect(rows()).toEqual(['Milk', 'Bread']);
  screen.getByText('Did you buy these items?');
});

test('without a bought item, nothing can be added to the pantry', async () => {
  await renderWithStore(<CompleteShoppingTripModal cartId="3" slItemIds={['3']} />);
  // Eggs is the only item of the cart, so nothing is left to add and the button has to ignore the
  // press.
  await toggle('Eggs');
  await press('Please, select items to add');
  expect(checkOut).not.toHaveBeenCalled();
});

test.each([
  ['about the list, the household is not asked again', {}, [[{ confirmed: false }]]],
  ['about a cart, the list’s own question may still come', { cartId: '3', storeId: '8' }, []],
])('"Nope" %s', async (_, asked, sent) => {
  await renderWithStore(<CompleteShoppingTripModal {...asked} />);
  await press('Nope');
  await settled();
  // Comparing the whole record of calls also rules out a second request.
  expect(complete.mock.calls).toEqual(sent);
});
