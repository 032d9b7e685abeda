import { act, fireEvent, screen } from '@testing-library/react-native';
import { renderWithStore, SheetHost, screenWith } from '../../components/common/testing';
import { answerTo, OFFLINE } from '../../core/graphql/testing';
import { settled } from '../../core/store/testing';
import { ToastService } from '../../core/toast/toastService';
import { INVOICE_WITH_PURCHASES_QUERY } from '../../invoices/catalog/invoicesCatalog';
import { EDIT_PURCHASE_MUTATION } from '../../pantry/catalog/purchaseChangesCatalog';
import { PRODUCTS_QUERY } from '../../products/catalog/productsCatalog';
import ReviewReceiptContainer from './ReviewReceiptContainer';

test('a line shows its former product if the new one couldn’t be saved', async () => {
  jest.spyOn(ToastService, 'showNetworkErrorToast').mockReturnValue();
  const line = { id: '7', harvestedName: 'MLK', product: { id: '3', productName: 'Milk' } };
  answerTo(INVOICE_WITH_PURCHASES_QUERY, {
    invoice: { id: '1' },
    invoicePurchases: { edges: [{ node: line }] },
  });
  const oatMilk = { id: '4', productName: 'Oat Milk' };
  answerTo(PRODUCTS_QUERY, { allProducts: { edges: [{ node: oatMilk }] } });
  const save = answerTo(EDIT_PURCHASE_MUTATION).mockRejectedValue(OFFLINE);
  const params = { invoiceId: '1' };
  await renderWithStore(
    <>
      {screenWith(ReviewReceiptContainer, { navigation: {}, route: { params } })}
      <SheetHost />
    </>,
  );
  await fireEvent.press(await screen.findByLabelText('Choose another product'));
  await fireEvent.press(await screen.findByLabelText('Choose Oat Milk'));
  await act(settled);
  expect(save).toHaveBeenCalled();
  expect(screen.getByText('Milk')).toBeTruthy();
});
