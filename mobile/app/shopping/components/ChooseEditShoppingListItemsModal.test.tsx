import { act, fireEvent, screen } from '@testing-library/react-native';
import { renderWithStore } from '../../components/testing';
import { unsentChanges } from '../../core/data/unsent';
import { openSheet, SheetContent } from '../../core/sheets';
import { LIST_CHANGE } from '../../shoppingList/changes/listChange';
import { listed, setList } from '../../shoppingList/testing';
import { ChooseEditShoppingListItemsModal } from './ChooseEditShoppingListItemsModal';

test('the sheet closes when its last item has been removed', async () => {
  jest.useFakeTimers();
  const items = [listed('1', '100'), listed('2', '200')];
  setList(...items);
  const ingredient = { items, unit: '', totalGramsOrMl: 0 };
  const sheet = <ChooseEditShoppingListItemsModal ingredient={ingredient} />;
  const store = await renderWithStore(<SheetContent value={sheet}>{sheet}</SheetContent>);
  await act(async () => openSheet(sheet));
  const press = async () => {
    fireEvent.press(screen.getAllByLabelText('Delete Milk')[0]);
    await jest.advanceTimersByTimeAsync(10);
  };
  await act(press);
  expect(store.getState().modal.optionsModal.modalVisible).toBe(true);
  await act(press);
  expect(store.getState().modal.optionsModal.modalVisible).toBe(false);
});

test('"Delete all items" leaves what was ticked, because the sheet doesn’t show it', async () => {
  const bought = listed('3', '300');
  const items = [listed('4', '400'), listed('5', '500')];
  bought.node.completed = true;
  setList(...items, bought);
  const ingredient = { items: [...items, bought], unit: '', totalGramsOrMl: 0 };
  await renderWithStore(<ChooseEditShoppingListItemsModal ingredient={ingredient} />);
  await fireEvent.press(screen.getByText('Delete all items'));
  const removed = unsentChanges(LIST_CHANGE).map(({ itemIds }) => itemIds);
  expect(removed.at(-1)).toEqual(['4', '5']);
});

test('the sheet tells how many packages of which size are wanted', async () => {
  const items = [listed('6', '600', 2), listed('7', '700')];
  for (const { node } of items) Object.assign(node.product, { quantityInGramsOrMl: 1361 });
  setList(...items);
  const ingredient = { items, unit: '', totalGramsOrMl: 0 };
  await renderWithStore(<ChooseEditShoppingListItemsModal ingredient={ingredient} />);
  expect(screen.getByText('2 × 3 lbs')).toBeTruthy();
  expect(screen.getByText('3 lbs')).toBeTruthy();
});
