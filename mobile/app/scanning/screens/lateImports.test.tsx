import { act, fireEvent, screen } from '@testing-library/react-native';
import { renderWithStore, screenWith } from '../../components/testing';
import { client } from '../../core/data/client';
import { answerTo } from '../../core/data/testing';
import { NavigationService } from '../../core/navigation/navigationService';
import { settled } from '../../core/store/testing';
import { Refusal } from '../../core/toast/failures';
import { ToastService } from '../../core/toast/toastService';
import {
  INVOICE_WITH_PURCHASES_QUERY,
  UPDATE_INVOICE_MUTATION,
} from '../../invoices/catalog/invoicesCatalog';
import { cacheIdOf } from '../../pantry/catalog/cachedPurchases';
import { UPDATE_PURCHASES } from '../../pantry/catalog/purchaseChangesCatalog';
import { PURCHASES_BY_IDS_QUERY } from '../../products/catalog/productPurchasesCatalog';
import { STORE_CONNECTIONS_QUERY } from '../../retailers/catalog/storeConnectionsCatalog';
import { ALL_STORES_QUERY } from '../../stores/catalog/storesCatalog';
import ImportPurchasesContainer from './ImportPurchasesContainer';
import ImportReceiptItemsContainer from './ImportReceiptItemsContainer';

const beans = {
  id: '7',
  status: 'PENDING' as const,
  recordedAt: '2031-03-03T12:00:00Z',
  product: { id: '3', productName: 'Beans' },
};
const purchases = { edges: [{ node: beans }] };
answerTo(INVOICE_WITH_PURCHASES_QUERY, { invoice: { id: '1' }, invoicePurchases: purchases });
answerTo(PURCHASES_BY_IDS_QUERY, { purchases });
answerTo(STORE_CONNECTIONS_QUERY);
answerTo(ALL_STORES_QUERY);
answerTo(UPDATE_PURCHASES);
answerTo(UPDATE_INVOICE_MUTATION, { updateInvoice: { success: true } });

const housemateMakesIt = (status: string) =>
  client.cache.modify({ id: cacheIdOf('7'), fields: { status: () => status } });
beforeEach(() => housemateMakesIt('PENDING'));

test.each([
  ['a receipt', ImportReceiptItemsContainer, { invoiceId: '1' }],
  ['an order', ImportPurchasesContainer, { purchaseIds: ['7'] }],
])(
  'products of %s that are saved late don’t take the user away from another screen',
  async (_, Screen, params) => {
    const told = jest.spyOn(ToastService, 'showToast').mockReturnValue();
    const navigate = jest.spyOn(NavigationService, 'navigate');
    const goBack = jest.fn();
    const navigation = { isFocused: () => false, pop: goBack, goBack };
    await renderWithStore(screenWith<object>(Screen as never, { navigation, route: { params } }));
    await fireEvent.press(await screen.findByRole('checkbox'));
    await fireEvent.press(screen.getByText('Add 1 selected item to pantry'));
    await act(settled);
    expect(told).toHaveBeenLastCalledWith(expect.stringContaining('1 product added'));
    expect(navigate).not.toHaveBeenCalled();
    expect(goBack).not.toHaveBeenCalled();
  },
);

test('after a refusal, the selected products can be added again', async () => {
  answerTo(UPDATE_PURCHASES).mockRejectedValueOnce(new Refusal('Somebody has deleted it'));
  const route = { params: { purchaseIds: ['7'] } };
  await renderWithStore(screenWith<object>(ImportPurchasesContainer as never, { route }));
  await fireEvent.press(await screen.findByRole('checkbox'));
  await fireEvent.press(screen.getByText('Add 1 selected item to pantry'));
  await act(settled);
  expect(screen.getByText('Add 1 selected item to pantry')).toBeTruthy();
});

test('what a housemate has added and used up meanwhile doesn’t come back', async () => {
  const route = { params: { invoiceId: '1' } };
  await renderWithStore(screenWith<object>(ImportReceiptItemsContainer as never, { route }));
  await fireEvent.press(await screen.findByRole('checkbox'));
  housemateMakesIt('CONSUMED');
  await screen.findByText('Select the items you want to import');
});

test('what a housemate has added meanwhile isn’t told as added once more', async () => {
  const told = jest.spyOn(ToastService, 'showToast').mockReturnValue();
  const route = { params: { purchaseIds: ['7'] } };
  await renderWithStore(screenWith<object>(ImportPurchasesContainer as never, { route }));
  await fireEvent.press(await screen.findByRole('checkbox'));
  housemateMakesIt('IN_STOCK');
  await fireEvent.press(screen.getByText('Add 1 selected item to pantry'));
  await act(settled);
  expect(told).toHaveBeenLastCalledWith('The products are already in your pantry');
});
