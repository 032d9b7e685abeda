import { client } from '../core/data/client';
import { readNow } from '../core/data/read';
import { answerTo, OFFLINE } from '../core/data/testing';
import { signInForEachTest } from '../core/session/testing';
import { settled } from '../core/store/testing';
import { ToastService } from '../core/toast/toastService';
import '../pantry/boughtItems';
import { SHOPPING_LIST_QUERY } from '../shoppingList/catalog/shoppingListCatalog';
import { CREATE_PURCHASES_FROM_SHOPPING_LIST_MUTATION } from '../shoppingList/catalog/shoppingListChangesCatalog';
import { importFromList } from '../shoppingList/trip';
import {
  INVOICE_LIST_QUERY,
  INVOICE_PURCHASE_QUERY,
  INVOICE_QUERY,
} from './catalog/invoicesCatalog';
import './newReceipts';

jest.spyOn(ToastService, 'showSavedLaterToast').mockReturnValue();
signInForEachTest();

test('without a connection, what was bought has its receipt at once', async () => {
  const item = (id: string, title: string) => ({
    node: { id, title, completed: true, onTheList: true, product: { id, productName: title } },
  });
  answerTo(SHOPPING_LIST_QUERY, {
    shoppingList: { shoppinglistitemSet: { edges: [item('1', 'Milk'), item('2', 'Eggs')] } },
  });
  answerTo(INVOICE_LIST_QUERY, { invoiceList: { edges: [{ node: { id: '5' } }] } });
  answerTo(CREATE_PURCHASES_FROM_SHOPPING_LIST_MUTATION).mockRejectedValue(OFFLINE);
  await readNow(SHOPPING_LIST_QUERY);
  await readNow(INVOICE_LIST_QUERY);

  importFromList();
  await settled();
  const list = client.readQuery({ query: INVOICE_LIST_QUERY, variables: { first: 10 } }, true);
  const [receipt, ...others] = (list?.invoiceList.edges ?? []).map(({ node }) => node);
  expect(receipt).toMatchObject({ storeName: 'Shopping List', itemCount: 2, pantryCount: 2 });
  expect(others).toMatchObject([{ id: '5' }]);
  const { id } = receipt;
  expect(client.readQuery({ query: INVOICE_QUERY, variables: { id } }, true)?.invoice).toBeTruthy();
  const lines = client.readQuery(
    { query: INVOICE_PURCHASE_QUERY, variables: { invoiceId: id } },
    true,
  );
  expect(lines?.invoicePurchases.edges.map(({ node }) => node.product?.productName)).toEqual([
    'Milk',
    'Eggs',
  ]);
});
