import { act, fireEvent, screen } from '@testing-library/react-native';
import { renderWithStore } from '../../components/testing';
import { openSheet, SheetContent } from '../../core/sheets';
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
