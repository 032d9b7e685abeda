import { login } from '../core/actions/sessionActions';
import { change } from '../core/changes/change';
import { rootChanges } from '../core/changes/changesFlow';
import { client } from '../core/graphql/client';
import { answerTo, OFFLINE } from '../core/graphql/testing';
import { configureStore } from '../core/store/configureStore';
import { pass } from '../core/store/testing';
import { ToastService } from '../core/toast/toastService';
import { knowRosa } from '../core/user/testing';
import { shownPurchases } from '../pantry/catalog/cachedPurchases';
import { UPDATE_PURCHASES } from '../pantry/catalog/purchaseChangesCatalog';
import { PANTRY_OVERVIEW } from '../pantry/catalog/purchasesCatalog';
import { changePurchases } from '../pantry/changePurchases';
import { listedPurchase } from '../pantry/testing';
import { PRODUCT_QUERY } from '../products/catalog/productsCatalog';
import { USED_UP } from '../products/purchaseRecord';
import { SCAN_BARCODE_MUTATION } from './catalog/barcodesCatalog';
import { SCAN_TO_PANTRY, scannedPurchase } from './scans';

test('a known product that is scanned offline is in the pantry, and can be used up before it is sent', async () => {
  jest.useFakeTimers({ doNotFake: ['setImmediate'] });
  jest.spyOn(ToastService, 'showSavedLaterToast').mockReturnValue();
  const milk = { id: '5', productName: 'Milk', upc: '850000000155' };
  answerTo(PRODUCT_QUERY, { product: milk });
  answerTo(PANTRY_OVERVIEW.query, {
    householdPantryCategories: { edges: [{ node: { id: '1', name: 'All', isDefault: true } }] },
  });
  const remove = answerTo(UPDATE_PURCHASES);
  const scan = answerTo(SCAN_BARCODE_MUTATION, {
    scanBarcode: { purchase: { ...listedPurchase('77'), product: milk } },
  });
  scan.mockRejectedValueOnce(OFFLINE);
  configureStore([rootChanges]).dispatch(login());
  knowRosa();
  await client.query({ query: PRODUCT_QUERY, variables: { id: '5' } });
  await client.query(PANTRY_OVERVIEW);

  change(SCAN_TO_PANTRY, scannedPurchase('850000000155'));
  change(SCAN_TO_PANTRY, scannedPurchase('000000000000'));
  await pass(0);
  const [listed, ...others] = shownPurchases();
  expect(listed.product?.productName).toBe('Milk');
  expect(others).toEqual([]);
  changePurchases([listed.id], USED_UP);
  await pass(10_000);
  expect(remove.mock.calls).toMatchObject([[{ purchaseList: ['77'] }]]);
  jest.useRealTimers();
});
