import { fireEvent, screen } from '@testing-library/react-native';
import { renderWithStore, SheetHost, screenWith } from '../../components/testing';
import { client } from '../../core/data/client';
import { answerTo } from '../../core/data/testing';
import { STORE_CONNECTIONS_QUERY } from '../../retailers/catalog/storeConnectionsCatalog';
import { refreshStoreConnectionsCache } from '../../retailers/connectionUpdates';
import { INVOICE_PURCHASE_QUERY, INVOICE_QUERY } from '../catalog/invoicesCatalog';
import InvoiceDetailsContainer from './InvoiceDetailsContainer';

const meijer = { id: '4', name: 'Meijer' };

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
  await client.clearStore();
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
