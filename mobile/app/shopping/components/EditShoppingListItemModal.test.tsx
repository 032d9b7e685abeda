import { act, fireEvent, screen } from '@testing-library/react-native';
import type { ReactElement } from 'react';
import { renderSheet, renderWithStore } from '../../components/testing';
import { answerTo } from '../../core/data/testing';
import { ToastService } from '../../core/toast/toastService';
import { ALL_PRODUCT_CATEGORIES_QUERY } from '../../products/catalog/productsCatalog';
import {
  SHOPPING_LIST_QUERY,
  type ShoppingListItemEdge,
  UNITS_QUERY,
} from '../../shoppingList/catalog/shoppingListCatalog';
import { EditShoppingListItemModal } from './EditShoppingListItemModal';

test('the units can be chosen before they have been read, and nobody blames the connection', async () => {
  const showError = jest.spyOn(ToastService, 'showNetworkErrorToast').mockReturnValue();
  const { promise, resolve } = Promise.withResolvers<void>();
  answerTo(SHOPPING_LIST_QUERY);
  answerTo(ALL_PRODUCT_CATEGORIES_QUERY);
  const readUnits = answerTo(UNITS_QUERY).mockImplementation(async () => {
    await promise;
    return { units: { edges: [{ node: { id: '1', name: 'bunch' } }] } };
  });
  const item = { node: { id: '7', title: 'Parsley', itemType: 'MANUAL_STRING' } };
  const store = await renderSheet(
    <EditShoppingListItemModal item={item as ShoppingListItemEdge} />,
  );
  await fireEvent.press(screen.getByText('UNITS'));
  const [picker] = store.getState().modal.additionalModals;
  await renderWithStore(picker.content as ReactElement);
  await act(async () => resolve());
  await screen.findByText('bunch');
  expect(showError).not.toHaveBeenCalled();
  expect(readUnits).toHaveBeenCalledTimes(1);
});
