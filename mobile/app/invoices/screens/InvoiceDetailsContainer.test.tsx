import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { renderWithStore, SheetHost, screenWith } from '../../components/testing';
import { client } from '../../core/data/client';
import { invalidateAnswers } from '../../core/data/connection';
import { answerTo } from '../../core/data/testing';
import { getVisibleOptions } from '../../pantry/selection/productOptionsCards';
import { STORE_CONNECTIONS_QUERY } from '../../retailers/catalog/storeConnectionsCatalog';
import { refreshStoreConnectionsCache } from '../../retailers/connectionUpdates';
import { INVOICE_PURCHASE_QUERY, INVOICE_QUERY } from '../catalog/invoicesCatalog';
import InvoiceDetailsContainer from './InvoiceDetailsContainer';

const meijer = { id: '4', name: 'Meijer' };

beforeEach(async () => {
  await client.clearStore();
});

test.each([
  ['a connected store', meijer, 'StoreSettingsContainer', { storeConnectionId: '7' }],
  [
    'another store',
    { id: '5', name: 'Albertsons' },
    'ConnectStoreContainer',
    { store: expect.objectContaining({ id: '5' }) },
  ],
  ['an unknown store', null, 'SearchStoreContainer', undefined],
])('the import setting of a photographed receipt from %s', async (_, store, ...opened) => {
  const connection = { node: { id: '7', store: meijer } };
  answerTo(STORE_CONNECTIONS_QUERY, { usersStoreConnections: { edges: [connection] } });
  await refreshStoreConnectionsCache();
  answerTo(INVOICE_QUERY, { invoice: { id: '1', importSource: 'RECEIPT_SCAN', store } });
  const soap = {
    node: { id: '2', status: 'PENDING' as const, product: { id: '3', productName: 'Soap' } },
  };
  answerTo(INVOICE_PURCHASE_QUERY, { invoicePurchases: { edges: [soap] } });
  const navigate = jest.fn();
  const route = { params: { invoice: { id: '1' } } };
  await renderWithStore(
    <>
      {screenWith(InvoiceDetailsContainer, { navigation: { navigate }, route })}
      <SheetHost />
    </>,
  );
  await fireEvent.press(await screen.findByLabelText('Why these were not imported'));
  await fireEvent.press(screen.getByText('Change the store import setting'));
  expect(navigate.mock.calls).toEqual([opened.filter(Boolean)]);
});

test('what a housemate has added to the pantry meanwhile is no longer selected to be added', async () => {
  const line = (id: string, status: 'PENDING' | 'IN_STOCK') => ({
    node: { id, status, product: { id: `p${id}`, productName: `Soap ${id}` } },
  });
  answerTo(INVOICE_QUERY, { invoice: { id: '1', store: meijer } });
  const read = answerTo(INVOICE_PURCHASE_QUERY, {
    invoicePurchases: { edges: [line('1', 'PENDING'), line('2', 'PENDING')] },
  });
  const route = { params: { invoice: { id: '1' } } };
  const store = await renderWithStore(screenWith(InvoiceDetailsContainer, { route }));
  for (const name of ['Select Soap 1', 'Select Soap 2']) {
    await fireEvent.press(await screen.findByLabelText(name));
  }
  const selected = () => getVisibleOptions(store.getState()).singleton?.purchaseIds;
  expect(selected()).toEqual(['1', '2']);
  const edges = [line('1', 'IN_STOCK'), line('2', 'PENDING')];
  read.mockResolvedValue({ invoicePurchases: { edges } });
  invalidateAnswers();
  await waitFor(() => expect(selected()).toEqual(['2']));
});
