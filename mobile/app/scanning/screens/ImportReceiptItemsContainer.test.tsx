import { act, fireEvent, screen } from '@testing-library/react-native';
import { renderWithStore, screenWith } from '../../components/common/testing';
import { answerTo } from '../../core/graphql/testing';
import { NavigationService } from '../../core/navigation/navigationService';
import { settled } from '../../core/store/testing';
import { ToastService } from '../../core/toast/toastService';
import {
  INVOICE_WITH_PURCHASES_QUERY,
  UPDATE_INVOICE_MUTATION,
} from '../../invoices/catalog/invoicesCatalog';
import { UPDATE_PURCHASES } from '../../pantry/catalog/purchaseChangesCatalog';
import { STORE_CONNECTIONS_QUERY } from '../../retailers/catalog/storeConnectionsCatalog';
import { ALL_STORES_QUERY } from '../../stores/catalog/storesCatalog';
import ImportReceiptItemsContainer from './ImportReceiptItemsContainer';

test('products that are saved late don’t take the user away from another screen', async () => {
  const beans = { id: '7', product: { id: '3', productName: 'Beans' } };
  answerTo(INVOICE_WITH_PURCHASES_QUERY, {
    invoice: { id: '1' },
    invoicePurchases: { edges: [{ node: beans }] },
  });
  answerTo(STORE_CONNECTIONS_QUERY);
  answerTo(ALL_STORES_QUERY);
  answerTo(UPDATE_PURCHASES);
  answerTo(UPDATE_INVOICE_MUTATION, { updateInvoice: { success: true } });
  const told = jest.spyOn(ToastService, 'showToast').mockReturnValue();
  const navigate = jest.spyOn(NavigationService, 'navigate');
  await renderWithStore(
    screenWith(ImportReceiptItemsContainer, {
      navigation: { isFocused: () => false, pop: jest.fn() },
      route: { params: { invoiceId: '1' } },
    }),
  );
  await fireEvent.press(await screen.findByRole('checkbox'));
  await fireEvent.press(screen.getByText('Add 1 selected item to pantry'));
  await act(settled);
  expect(told).toHaveBeenCalledWith(expect.stringContaining('1 product added'));
  expect(navigate).not.toHaveBeenCalled();
});
