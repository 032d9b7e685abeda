import assert from 'node:assert/strict';
import { test } from 'node:test';
import { isDeepStrictEqual } from 'node:util';
import { ask, change, signIn } from '../core/testing/testing.ts';

const [nora, grace] = await Promise.all([signIn('Nora'), signIn('Grace')]);

test('scanned barcodes add products to the pantry or remove them, and the last scans are recorded', async () => {
  const { data } = await ask<{ allProducts: { edges: { node: { id: string; upc: string } }[] } }>(
    grace,
    '{ allProducts(first: 1, searchTerm: "tomato soup") { edges { node { id upc } } } }',
  );
  const { upc } = data.allProducts.edges[0].node;
  type Scan = {
    message: string | null;
    purchase: { availableQuantity: number; storeName: string } | null;
  };
  const scan = (mutation: string, code: string) =>
    change<Scan>(
      grace,
      `${mutation}(barcodeUpc: "${code}") { message purchase { availableQuantity storeName } }`,
    );

  const first = { availableQuantity: 1, storeName: 'Barcode Scan' };
  assert.deepEqual((await scan('scanBarcode', upc)).purchase, first);
  assert.deepEqual((await scan('scanBarcode', `0${upc}`)).purchase, first, 'another package');
  assert.match(String((await scan('scanBarcode', '999999999999')).message), /don’t know/);
  await change(grace, `updateScannedBarcode(barcodeUpc: "${upc}") { message }`);
  for (const _ of ['first package', 'second package']) {
    const { message } = await scan('removePurchaseByBarcode', upc);
    assert.match(String(message), /was removed from your pantry/);
  }
  assert.match(String((await scan('removePurchaseByBarcode', upc)).message), /not in your pantry/);

  const history = await ask<{
    barcodeScans: { edges: { node: { scannedUpc: string; matchedProduct: object | null } }[] };
  }>(
    grace,
    '{ barcodeScans(scanType: "PANTRY") { edges { node { scannedUpc matchedProduct { id } } } } }',
  );
  assert.deepEqual(
    history.data.barcodeScans.edges.map(({ node }) => [
      node.scannedUpc,
      node.matchedProduct !== null,
    ]),
    [
      [upc, true],
      ['999999999999', false],
    ],
  );
});

test('what is scanned into a category is in it, even if its product must be described', async () => {
  const KNOWN = '850000000155';
  const UNKNOWN = '200000000035';
  const { categoryId } = await change<{ categoryId: string }>(
    nora,
    'addCategory(name: "Cellar") { categoryId }',
  );
  await change(nora, `scanBarcode(barcodeUpc: "${KNOWN}", categoryId: ${categoryId}) { message }`);
  await change(
    nora,
    `createProduct(
      productName: "Elderflower Wine", barcodeScanUpc: "${UNKNOWN}",
      createPurchase: true, pantryCategoryId: ${categoryId}
    ) { message }`,
  );
  for (const upc of [KNOWN, UNKNOWN]) {
    const { data } = await ask<{
      purchaseByBarcodeUpc: { pantrycategorySet: { edges: object[] } };
    }>(
      nora,
      `{ purchaseByBarcodeUpc(barcodeUpc: "${upc}") { pantrycategorySet { edges { node { name } } } } }`,
    );
    const { edges } = data.purchaseByBarcodeUpc.pantrycategorySet;
    assert.ok(edges.some(edge => isDeepStrictEqual(edge, { node: { name: 'Cellar' } })));
  }
});

test('a scan of an unknown barcode shows the purchase as soon as its product was created', async () => {
  const upc = '850009999998';
  await change(nora, `scanBarcode(barcodeUpc: "${upc}") { message }`);
  await change(
    nora,
    `createProduct(productName: "Oat Moons", barcodeScanUpc: "${upc}", createPurchase: true) { message }`,
  );
  const { data } = await ask<{ barcodeScans: { edges: { node: object }[] } }>(
    nora,
    '{ barcodeScans(scanType: "PANTRY", first: 1) { edges { node { purchase { status } } } } }',
  );
  assert.deepEqual(data.barcodeScans.edges, [{ node: { purchase: { status: 'IN_STOCK' } } }]);
});

test('food that was scanned without a connection is as old as its scan', async () => {
  const WEEK_S = 7 * 86_400;
  const NAVEL_ORANGES = '850000000070';
  const { purchase } = await change<{ purchase: { recordedAt: string } }>(
    grace,
    `scanBarcode(barcodeUpc: "${NAVEL_ORANGES}", madeSecondsAgo: ${WEEK_S}) { purchase { recordedAt } }`,
  );
  const secondsAgo = (Date.now() - Date.parse(purchase.recordedAt)) / 1000;
  assert.ok(Math.abs(secondsAgo - WEEK_S) < 60, purchase.recordedAt);
});

test('one can out of six leaves five', async () => {
  const { data } = await ask<{ allProducts: { edges: { node: { id: string; upc: string } }[] } }>(
    grace,
    '{ allProducts(first: 1, searchTerm: "tomato soup") { edges { node { id upc } } } }',
  );
  const { id, upc } = data.allProducts.edges[0].node;
  const { purchase } = await change<{ purchase: { id: string } }>(
    grace,
    `createPurchase(productId: ${id}) { purchase { id } }`,
  );
  await change(
    grace,
    `updatePurchase(purchaseId: ${purchase.id}, availableQuantity: 6) { message }`,
  );
  const scanned = await change<{ purchase: object }>(
    grace,
    `removePurchaseByBarcode(barcodeUpc: "${upc}") { purchase { id status availableQuantity } }`,
  );
  assert.deepEqual(scanned.purchase, { id: purchase.id, status: 'IN_STOCK', availableQuantity: 5 });
});

test('a scan that arrives late leaves alone what was bought since', async () => {
  const NAVEL_ORANGES = '850000000070';
  const anHourAgo = `barcodeUpc: "${NAVEL_ORANGES}", madeSecondsAgo: 3600`;
  const scanOut = (when: string) =>
    change<{ purchase: object | null }>(
      nora,
      `removePurchaseByBarcode(${when}) { purchase { status } }`,
    );
  await change(nora, `scanBarcode(barcodeUpc: "${NAVEL_ORANGES}") { message }`);
  assert.equal((await scanOut(anHourAgo)).purchase, null);
  assert.ok((await scanOut(`barcodeUpc: "${NAVEL_ORANGES}"`)).purchase);

  const scanToList = (when: string) =>
    change<{ item: { id: string } }>(nora, `scanBarcodeAddToShoppingList(${when}) { item { id } }`);
  const { item } = await scanToList(`barcodeUpc: "${NAVEL_ORANGES}"`);
  await change(
    nora,
    `checkUncheckShoppingListItems(itemIds: [${item.id}], checked: true, updateAll: false) { success }`,
  );
  assert.deepEqual(await scanToList(anHourAgo), { item });
});
