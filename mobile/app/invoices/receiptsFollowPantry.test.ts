import { change } from '../core/data/change';
import { client } from '../core/data/client';
import { readNow } from '../core/data/read';
import { answerTo, OFFLINE } from '../core/data/testing';
import { signInForEachTest } from '../core/session/testing';
import { settled } from '../core/store/testing';
import { ToastService } from '../core/toast/toastService';
import { knownUser } from '../core/user/currentUser';
import { USER_QUERY } from '../core/user/userCatalog';
import {
  DELETE_PURCHASE_MUTATION,
  UPDATE_PURCHASES,
} from '../pantry/catalog/purchaseChangesCatalog';
import { changePurchases, restorePurchase, USE_UP } from '../pantry/changePurchases';
import { DELETED_PURCHASES } from '../pantry/deletePurchases';
import '../pantry/stockCounts';
import { INVOICE_LIST_QUERY, INVOICE_WITH_PURCHASES_QUERY } from './catalog/invoicesCatalog';
import { sectionsOf } from './invoiceSections';

jest.spyOn(ToastService, 'showSavedLaterToast').mockReturnValue();

const INVOICE = { id: '5', pantryCount: 2 };
const purchase = (id: string, status: 'IN_STOCK' | 'CONSUMED') => ({
  node: { id, status, product: { id: `product ${id}` }, invoice: INVOICE },
});

signInForEachTest();

test.each([
  ['used up', () => changePurchases(['milk'], USE_UP), '1 In Your Pantry, 2 Consumed', 1],
  ['brought back', () => restorePurchase({ id: 'tea' }), '3 In Your Pantry', 3],
  [
    'used up and deleted',
    () => [
      changePurchases(['milk'], USE_UP),
      change(DELETED_PURCHASES, { ids: ['milk'], fromHistory: true }),
    ],
    '1 In Your Pantry, 1 Consumed, 1 Not Imported to Pantry',
    1,
  ],
])('without a connection, receipts follow what is %s', async (_, act, sections, inPantry) => {
  answerTo(USER_QUERY, { me: { id: '1', household: { id: '7', pantryCount: 2 } } });
  answerTo(INVOICE_LIST_QUERY, { invoiceList: { edges: [{ node: INVOICE }] } });
  answerTo(INVOICE_WITH_PURCHASES_QUERY, {
    invoicePurchases: {
      edges: [
        purchase('milk', 'IN_STOCK'),
        purchase('eggs', 'IN_STOCK'),
        purchase('tea', 'CONSUMED'),
      ],
    },
  });
  answerTo(UPDATE_PURCHASES).mockRejectedValue(OFFLINE);
  answerTo(DELETE_PURCHASE_MUTATION).mockRejectedValue(OFFLINE);
  await readNow(USER_QUERY);
  await readNow(INVOICE_LIST_QUERY);
  const receipt = { query: INVOICE_WITH_PURCHASES_QUERY, variables: { invoiceId: '5' } };
  await readNow(receipt.query, receipt.variables);

  act();
  await settled();
  const edges = client.readQuery(receipt, true)?.invoicePurchases.edges ?? [];
  expect(
    sectionsOf(edges)
      .map(({ title }) => title)
      .join(', '),
  ).toBe(sections);
  const [listed] =
    client.readQuery({ query: INVOICE_LIST_QUERY, variables: { first: 10 } }, true)?.invoiceList
      .edges ?? [];
  expect([listed?.node.pantryCount, knownUser()?.household?.pantryCount]).toEqual([
    inPantry,
    inPantry,
  ]);
});
