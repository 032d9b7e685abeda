/*
 * Renders the receipt review with prepared answers to its queries and checks how it copes with
 * trouble: products that can't be saved, a receipt that no longer exists, and the way back from
 * the second pass. The screen gets an empty navigation object, so none of these tests may reach
 * the step that opens the import screen.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { renderWithStore, SheetHost, screenWith } from '../../components/testing';
import { answerTo, OFFLINE } from '../../core/data/testing';
import * as closing from '../../core/navigation/closeScreen';
import * as navigationState from '../../core/navigation/navigationState';
import { settled } from '../../core/store/testing';
import { ToastService } from '../../core/toast/toastService';
import { INVOICE_WITH_PURCHASES_QUERY } from '../../invoices/catalog/invoicesCatalog';
import { EDIT_PURCHASE_MUTATION } from '../../pantry/catalog/purchaseChangesCatalog';
import * as backButton from '../../platform/keysAndFocus/backButton';
import { PRODUCTS_QUERY } from '../../products/catalog/productsCatalog';
import ReviewReceiptContainer from './ReviewReceiptContainer';

/**
 * Assigns a product through the user interface, as a user would. The first label must occur only
 * once on the screen, since `findByLabelText` fails on several matches. Waiting within `act` lets
 * the outcome of the save be rendered before the test goes on.
 */
async function choose(name: string) {
  await fireEvent.press(await screen.findByLabelText('Choose another product'));
  await fireEvent.press(await screen.findByLabelText(`Choose ${name}`));
  await act(settled);
}

test('tells that lines may be missing, and what is stored if a product couldn’t be saved', async () => {
  jest.spyOn(ToastService, 'showNetworkErrorToast').mockReturnValue();
  const line = { id: '7', harvestedName: 'MLK', product: { id: '3', productName: 'Milk' } };
  answerTo(INVOICE_WITH_PURCHASES_QUERY, {
    invoice: { id: '1', mayLackLines: true },
    invoicePurchases: { edges: [{ node: line }] },
  });
  const found = ['Oat Milk', 'Soy Milk'].map(productName => ({ node: { productName } }));
  answerTo(PRODUCTS_QUERY, { allProducts: { edges: found } });
  const save = answerTo(EDIT_PURCHASE_MUTATION, {
    editPurchaseMutation: { purchase: { id: '7' } },
  });
  const params = { invoiceId: '1' };
  await renderWithStore(
    <>
      {screenWith(ReviewReceiptContainer, { navigation: {}, route: { params } })}
      <SheetHost />
    </>,
  );

  expect(await screen.findByText(/^Some lines may be missing/)).toBeTruthy();

  // Only the next save fails; later ones get the prepared answer again. The line must then show
  // the stored product, Milk.
  save.mockRejectedValueOnce(OFFLINE);
  await choose('Oat Milk');
  expect(screen.getByText('Milk')).toBeTruthy();

  // This save stays pending until the test rejects it, so that the second choice is made while the
  // first is still being saved.
  const slow = Promise.withResolvers<never>();
  save.mockReturnValueOnce(slow.promise);
  await choose('Oat Milk');
  await choose('Soy Milk');
  // The older save fails last. It may only take back its own choice, so Soy Milk has to stay.
  slow.reject(OFFLINE);
  await act(settled);
  expect(screen.getByText('Soy Milk')).toBeTruthy();
});

test('a receipt that a housemate has discarded closes, and the user is told', async () => {
  // The screen closes itself only if it is still open, and this rendering has no real navigation
  // state to tell that.
  jest.spyOn(navigationState, 'isScreenOpen').mockReturnValue(true);
  const closeScreen = jest.spyOn(closing, 'closeScreen').mockReturnValue();
  const told = jest.spyOn(ToastService, 'showToast').mockReturnValue();
  // A null invoice means that it is gone, whereas a missing answer would mean that it is still
  // loading.
  answerTo(INVOICE_WITH_PURCHASES_QUERY, { invoice: null });
  const route = { params: { invoiceId: '2' } };
  await renderWithStore(screenWith(ReviewReceiptContainer, { navigation: {}, route }));
  await act(settled);
  expect(closeScreen).toHaveBeenCalledWith(route);
  expect(told).toHaveBeenCalledTimes(1);
});

test('the device’s back button leads from the unknown lines to all of them', async () => {
  // The spy leaves the function working and merely records the handlers, so that the test can call
  // the latest one itself.
  const listen = jest.spyOn(backButton, 'onBackButton');
  const lines = [
    { id: '7', harvestedName: 'MLK', product: { id: '3', productName: 'Milk' } },
    { id: '8', harvestedName: 'XZQ', product: null },
  ];
  answerTo(INVOICE_WITH_PURCHASES_QUERY, {
    invoice: { id: '3' },
    invoicePurchases: { edges: lines.map(node => ({ node })) },
  });
  const route = { params: { invoiceId: '3' } };
  await renderWithStore(screenWith(ReviewReceiptContainer, { navigation: {}, route }));
  await screen.findByText('Milk');
  await fireEvent.press(screen.getByText('Next'));
  expect(screen.queryByText('Milk')).toBeNull();
  // Calls the handler that was registered last, in place of a real key press. The optional
  // chaining makes the test fail on the expected value if nothing was registered.
  await act(async () => expect(listen.mock.lastCall?.[0]()).toBe(true));
  expect(screen.getByText('Milk')).toBeTruthy();
});
