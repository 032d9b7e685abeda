import { fireEvent, screen } from '@testing-library/react-native';
import type { ComponentProps } from 'react';
import { renderWithStore } from '../../components/testing';
import { answerTo } from '../../core/data/testing';
import { settled } from '../../core/store/testing';
import { ToastService } from '../../core/toast/toastService';
import { ADD_MANUAL_STRING_TO_SHOPPING_LIST_MUTATION } from '../../shoppingList/catalog/shoppingListChangesCatalog';
import { EmptyPurchaseList } from './EmptyPurchaseList';

type Props = ComponentProps<typeof EmptyPurchaseList>;

const render = (props: Partial<Props>) =>
  renderWithStore(<EmptyPurchaseList {...(props as Props)} />);

test.each([
  [{ categoryName: 'Dairy' }, `There aren't any items in "Dairy".`, true],
  [{ submittedSearchTerm: 'rye' }, `There aren't any items matching "rye" in your Pantry.`, false],
  [{ historyFilter: true }, 'There are no purchases in your Pantry History.', false],
])('%j', async (props, text, offersProducts) => {
  await render(props);
  expect(screen.getByText(text)).toBeTruthy();
  expect(!!screen.queryByText('Add a new product')).toBe(offersProducts);
});

test.each([
  [true, 'Added', 'Rye bread was added to your list'],
  [false, 'The ingredient is already in your list', 'The ingredient is already in your list'],
])('the term goes to the shopping list: %s, "%s"', async (success, message, told) => {
  const addManualStringShoppingListItem = { success, message, itemIds: ['9'] };
  const send = answerTo(ADD_MANUAL_STRING_TO_SHOPPING_LIST_MUTATION, {
    addManualStringShoppingListItem,
  });
  const toast = jest.spyOn(ToastService, 'showToast').mockReset();
  await render({ submittedSearchTerm: ' rye Bread ' });
  await fireEvent.press(screen.getByRole('button', { name: /to Shopping List$/ }));
  await settled();
  expect(send).toHaveBeenCalledWith(expect.objectContaining({ manualString: 'rye Bread' }));
  expect(toast.mock.calls).toEqual([[told]]);
});
