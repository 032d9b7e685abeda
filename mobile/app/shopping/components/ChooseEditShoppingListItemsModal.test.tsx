import { act, screen } from '@testing-library/react-native';
import { renderWithStore } from '../../components/common/testing';
import { openOptionsModal } from '../../core/actions/modalActions';
import { answerTo } from '../../core/graphql/testing';
import { settled } from '../../core/store/testing';
import { DELETE_SHOPPING_LIST_ITEMS_MUTATION } from '../../shoppingList/catalog/shoppingListChangesCatalog';
import { listed } from '../../shoppingList/testing';
import ChooseEditShoppingListItemsModal from './ChooseEditShoppingListItemsModal';

test('the sheet closes with its last item, also when two are deleted at once', async () => {
  answerTo(DELETE_SHOPPING_LIST_ITEMS_MUTATION, { deleteShoppingListItems: { success: true } });
  const ingredient = {
    items: [listed('1', '100'), listed('2', '200')],
    unit: '',
    totalGramsOrMl: 0,
  };
  const store = await renderWithStore(
    <ChooseEditShoppingListItemsModal ingredient={ingredient} shoppingListRecipes={[]} />,
  );
  store.dispatch(openOptionsModal({ content: null }));
  const buttons = screen.getAllByLabelText('Delete Milk');
  // A press would wait until its item is deleted.
  await act(async () => {
    for (const { props } of buttons) props.onClick();
    await settled();
  });
  expect(store.getState().modal.optionsModal.modalVisible).toBe(false);
});
