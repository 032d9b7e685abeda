import { change } from '../core/data/change';
import { client } from '../core/data/client';
import { answerTo, OFFLINE } from '../core/data/testing';
import { unsentChanges } from '../core/data/unsent';
import { signInForEachTest } from '../core/session/testing';
import { pass } from '../core/store/testing';
import { ToastService } from '../core/toast/toastService';
import { shownPurchases } from '../pantry/catalog/cachedPurchases';
import { UPDATE_PURCHASES } from '../pantry/catalog/purchaseChangesCatalog';
import { PANTRY_OVERVIEW } from '../pantry/catalog/purchasesCatalog';
import { changePurchases, USE_UP } from '../pantry/changePurchases';
import { emptyPantry } from '../pantry/deletePurchases';
import { filePurchases } from '../pantry/filePurchases';
import { listedPurchase } from '../pantry/testing';
import { PRODUCT_QUERY } from '../products/catalog/productsCatalog';
import { BARCODE_SCANS_QUERY, SCAN_BARCODE_MUTATION } from './catalog/barcodesCatalog';
import { forgetScans, LOOK_UP_FAILED, SCAN_TO_PANTRY, scannedPurchase } from './scans';

jest.spyOn(ToastService, 'showSavedLaterToast').mockReturnValue();
answerTo(PANTRY_OVERVIEW.query, {
  householdPantryCategories: { edges: [{ node: { id: '1', name: 'All', isDefault: true } }] },
});
answerTo(BARCODE_SCANS_QUERY);
const remove = answerTo(UPDATE_PURCHASES);
const scan = answerTo(SCAN_BARCODE_MUTATION);

signInForEachTest();

beforeEach(async () => {
  await client.query(PANTRY_OVERVIEW);
});

test('a known product that is scanned offline is in the pantry, and can be used up before it is sent', async () => {
  const milk = { id: '5', productName: 'Milk', upc: '850000000155' };
  answerTo(PRODUCT_QUERY, { product: milk });
  await client.query({ query: PRODUCT_QUERY, variables: { id: '5' } });
  scan.mockRejectedValueOnce(OFFLINE).mockResolvedValueOnce({
    scanBarcode: { purchase: { ...listedPurchase('77'), product: milk } },
  });
  change(SCAN_TO_PANTRY, scannedPurchase('850000000155'));
  await pass(0);
  const [listed] = shownPurchases();
  expect(listed.product?.productName).toBe('Milk');
  changePurchases([listed.id], USE_UP);
  await pass(10_000);
  expect(remove.mock.calls).toMatchObject([[{ purchaseList: ['77'] }]]);
});

test('a scan tells into which category it goes', async () => {
  const scanned = scannedPurchase('850000000155', '9');
  scan.mockClear();
  change(SCAN_TO_PANTRY, scanned);
  await pass(0);
  expect(scan.mock.calls).toMatchObject([[{ barcodeUpc: '850000000155', categoryId: '9' }]]);
});

test('a barcode that the device doesn’t know waits in the pantry, and the user reads what became of it', async () => {
  const told = jest.spyOn(ToastService, 'showToastInModal').mockReturnValue();
  const offered = jest.spyOn(ToastService, 'showToastInModalWithAction').mockReturnValue();
  const names = () => shownPurchases().map(({ product }) => product?.productName);
  scan.mockRejectedValueOnce(OFFLINE).mockImplementation(async ({ barcodeUpc }) => ({
    scanBarcode:
      barcodeUpc === '850000000070'
        ? {
            message: 'Oranges were added',
            purchase: { ...listedPurchase('78'), product: { id: '6', productName: 'Oranges' } },
          }
        : { message: 'We don’t know this barcode yet' },
  }));
  for (const code of ['850000000070', '200000000011'])
    change(SCAN_TO_PANTRY, scannedPurchase(code));
  await pass(0);
  expect(names()).toEqual(['Barcode 200000000011', 'Barcode 850000000070']);
  const [unknown] = shownPurchases();
  changePurchases([unknown.id], { kind: 'freeze', frozen: true });

  await pass(10_000);
  expect(names()).toEqual(['Oranges']);
  expect(told.mock.calls).toEqual([['Oranges were added']]);
  expect(offered.mock.calls.map(([text]) => text)).toEqual([
    'We don’t know the barcode 200000000011 yet',
  ]);
});

test('a package that can’t be looked up just now is looked up again, and others aren’t held up', async () => {
  const told = jest.spyOn(ToastService, 'showToastInModal').mockReturnValue();
  const offered = jest.spyOn(ToastService, 'showToastInModalWithAction').mockReturnValue();
  for (const toast of [told, offered]) toast.mockClear();
  let isLookUpWorking = false;
  scan.mockImplementation(async ({ barcodeUpc: id = '' }) => ({
    scanBarcode:
      id === '850000000070' || isLookUpWorking
        ? {
            message: `${id} was added`,
            purchase: { ...listedPurchase(String(id)), product: { id: String(id) } },
          }
        : { message: 'Later', lookUpFailed: true },
  }));
  for (const code of ['5000159407236', '850000000070']) {
    change(SCAN_TO_PANTRY, scannedPurchase(code));
  }
  await pass(0);
  expect(told.mock.calls.flat()).toEqual([
    `${LOOK_UP_FAILED}. We’ll keep trying.`,
    '850000000070 was added',
  ]);
  expect(unsentChanges(SCAN_TO_PANTRY)).toMatchObject([{ barcodeUpc: '5000159407236' }]);

  isLookUpWorking = true;
  await pass(60_000);
  expect(told).toHaveBeenLastCalledWith('5000159407236 was added');
  expect(offered).not.toHaveBeenCalled();
});

test('who describes the product of such a package doesn’t get it twice', async () => {
  scan.mockResolvedValue({ scanBarcode: { message: 'Later', lookUpFailed: true } });
  change(SCAN_TO_PANTRY, scannedPurchase('5000159407236'));
  await pass(0);
  forgetScans('PANTRY', '5000159407236');
  scan.mockClear();
  await pass(60_000);
  expect(scan).not.toHaveBeenCalled();
  expect(shownPurchases()).toEqual([]);
});

test('what was scanned offline can be moved to another category, and deleted there', async () => {
  const names = ['All', 'Uncategorized', 'Snacks'];
  const edges = names.map(name => ({ node: { id: name, name, isDefault: true } }));
  answerTo(PANTRY_OVERVIEW.query, { householdPantryCategories: { edges } });
  await client.query({ ...PANTRY_OVERVIEW, fetchPolicy: 'network-only' });
  const sizes = () => names.map(id => shownPurchases(id).length);
  scan.mockRejectedValue(OFFLINE);
  change(SCAN_TO_PANTRY, scannedPurchase('200000000011'));
  const [{ id }] = shownPurchases();
  filePurchases([id], [{ node: { id: 'Snacks', name: 'Snacks' } }], []);
  expect(sizes()).toEqual([1, 0, 1]);
  emptyPantry('Snacks');
  expect(sizes()).toEqual([0, 0, 0]);
});
