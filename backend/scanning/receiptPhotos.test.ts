import assert from 'node:assert/strict';
import { on } from 'node:events';
import { readFile } from 'node:fs/promises';
import { test } from 'node:test';
import sharp from 'sharp';
import { WebSocket } from 'ws';
import { addRow, changeRow, one, run, scalar } from '../core/database/database.ts';
import { daysAgo } from '../core/dates/daysAgo.ts';
import { address, ask, idOf, signIn } from '../core/testing/testing.ts';
import { piecesBought } from '../pantry/purchases.ts';
import { readLeftPhotos } from '../photos/photosToRead.ts';
import { receiptOf } from '../standIns/sampleReceipt.ts';

const [nora, sam] = await Promise.all([signIn('Nora'), signIn('Sam')]);
const household = one<{ householdId: number }>(
  "SELECT householdId FROM users WHERE firstName = 'Nora'",
) as { householdId: number };

const sample = (name: string) => readFile(new URL(`../static/samples/${name}`, import.meta.url));

type Upload = { uploadUrl: string; imageUrl: string };

async function send(operation: string, photo: Buffer, user = nora) {
  const { data } = await ask<Record<string, Upload>>(
    user,
    `mutation { ${operation} { uploadUrl imageUrl } }`,
  );
  const { uploadUrl, imageUrl } = data[operation];
  await fetch(uploadUrl, { method: 'PUT', body: new Uint8Array(photo) });
  return imageUrl;
}

async function messageOn(
  channel: string,
  user: string,
  isIt: (message: { step?: string }) => boolean,
) {
  const socket = new WebSocket(`${address.replace('http', 'ws')}/ws/${channel}/${user}/`);
  for await (const [text] of on(socket, 'message')) {
    const message = JSON.parse(String(text));
    if (!isIt(message)) continue;
    socket.close();
    return message;
  }
}

const resultOn = (channel: string, user = nora) => messageOn(channel, user, ({ step }) => !step);

async function photographReceipt(photo: Buffer, user = nora) {
  const imageUrl = await send('getReceiptUploadUrlMutation', photo, user);
  await ask(
    user,
    'mutation ($imageUrls: [String]) { saveBlinkReceiptMutation(imageUrls: $imageUrls) { success } }',
    { imageUrls: [imageUrl] },
  );
  const { invoice_id: invoiceId, is_reviewed: isReviewed } = await resultOn(
    'receiptprogress',
    user,
  );
  return { imageUrl, invoiceId, isReviewed };
}

test('a photographed receipt becomes an invoice that waits for a review, once in a household', async () => {
  const photo = await receiptOf(new Date());
  const { imageUrl, invoiceId } = await photographReceipt(photo);

  const { data } = await ask<{
    invoiceToReview: object;
    invoicePurchases: {
      edges: {
        node: {
          harvestedName: string;
          status: string;
          price: number;
          unitType: string | null;
          availableQuantity: number;
          product: object | null;
        };
      }[];
    };
  }>(
    nora,
    `{ invoiceToReview { id total importSource reviewed purchaseDate }
    invoicePurchases(invoiceId: ${invoiceId}) { edges { node { harvestedName status price unitType availableQuantity product { id } } } } }`,
  );
  assert.deepEqual(data.invoiceToReview, {
    id: String(invoiceId),
    total: 31.31,
    importSource: 'RECEIPT_SCAN',
    reviewed: false,
    purchaseDate: new Date(Date.now() - 86_400_000).toISOString().slice(0, 10),
  });
  const purchases = data.invoicePurchases.edges.map(({ node }) => node);
  assert.equal(purchases.length, 9);
  assert(purchases.every(({ status }) => status === 'PENDING'));
  const beans = purchases.find(({ harvestedName }) => harvestedName.startsWith('BLACK BEANS'));
  assert.equal(beans?.price, 2.37);
  assert(beans?.product);
  const weighed = purchases.filter(({ unitType }) => unitType === 'lb');
  assert.deepEqual(
    weighed.map(({ availableQuantity }) => availableQuantity),
    [1],
  );
  assert.equal((await fetch(imageUrl)).status, 404, 'the photo is not kept');

  const again = await sharp(photo).modulate({ brightness: 0.9 }).jpeg({ quality: 80 }).toBuffer();
  const readBefore = [
    { reviewed: false },
    { reviewed: true, purchaseDate: null },
    { reviewed: true, purchaseDate: null, recordedAt: daysAgo(2) },
    { reviewed: true, total: 3.13 },
    // A connected store has sent it as an order.
    { reviewed: true, total: 31.31, purchaseDate: daysAgo(1), importSource: 'STORE' },
  ];
  for (const { reviewed, ...misread } of readBefore) {
    changeRow('invoices', invoiceId, { reviewed, ...misread });
    const known = await photographReceipt(again, sam);
    assert.deepEqual([known.invoiceId, known.isReviewed], [invoiceId, reviewed]);
  }
});

test('a weight is one thing in the pantry, also if the receipt prints no unit', () => {
  const pieces = [
    piecesBought(0.76),
    piecesBought(1.65, 'lb'),
    piecesBought(2, 'lb'),
    piecesBought(3),
  ];
  assert.deepEqual(pieces, [1, 1, 1, 3]);
});

test('nobody is led into the receipt that a housemate is reviewing, or into an earlier one', async () => {
  run('UPDATE invoices SET reviewed = 1');
  const recordedAt = new Date().toISOString();
  const userId = idOf('users', 'firstName', 'Nora');
  const receipt = { ...household, userId, importSource: 'RECEIPT_SCAN', recordedAt };
  const id = addRow('invoices', receipt);
  const found = async (user: string) => {
    const { data } = await ask<{ invoiceToReview: { id: string } | null }>(
      user,
      '{ invoiceToReview { id } }',
    );
    return Number(data.invoiceToReview?.id);
  };
  assert.deepEqual([await found(nora), await found(sam)], [id, Number.NaN]);

  const unread = addRow('photosToRead', { userId, channel: 'receiptprogress', paths: '[]' });
  assert.deepEqual(await found(nora), Number.NaN);
  run('DELETE FROM photosToRead WHERE id = ?', unread);

  const twoHoursAgo = new Date(Date.now() - 2 * 3_600_000).toISOString();
  run`UPDATE invoices SET recordedAt = ${twoHoursAgo} WHERE id = ${id}`;
  assert.equal(await found(sam), id);

  addRow('purchases', { ...household, invoiceId: id, recordedAt, status: 'IN_STOCK' });
  assert.deepEqual(await found(nora), Number.NaN);
});

test('a discarded receipt is kept while others need it: a housemate, the pantry or a store’s own order', async () => {
  const recordedAt = new Date().toISOString();
  const userId = idOf('users', 'firstName', 'Sam');
  const receipt = { ...household, userId, importSource: 'RECEIPT_SCAN', recordedAt };
  const invoiceId = addRow('invoices', receipt);
  const productId = scalar<number>('SELECT id FROM products');
  const purchase = { ...household, invoiceId, productId, recordedAt };
  const discard = async () => {
    const { data } = await ask<{ deleteInvoice: { success: boolean } }>(
      nora,
      `mutation { deleteInvoice(id: ${invoiceId}, unlessUsed: true) { success } }`,
    );
    return data.deleteInvoice.success;
  };

  assert.equal(await discard(), false);
  changeRow('invoices', invoiceId, { recordedAt: daysAgo(1) });
  const purchaseId = addRow('purchases', { ...purchase, status: 'IN_STOCK' });
  assert.equal(await discard(), false);
  run("UPDATE purchases SET status = 'PENDING' WHERE id = ?", purchaseId);
  changeRow('invoices', invoiceId, { importSource: 'STORE' });
  assert.equal(await discard(), false);
  changeRow('invoices', invoiceId, { importSource: 'RECEIPT_SCAN' });
  assert.equal(await discard(), true);
});

test('products that were only made for a line go with it, or when it is corrected, but none that is used', async () => {
  const recordedAt = new Date().toISOString();
  const userId = idOf('users', 'firstName', 'Nora');
  const receipt = { ...household, userId, importSource: 'RECEIPT_SCAN', recordedAt };
  const invoiceId = addRow('invoices', receipt);
  const names = ['Mangoes 160', 'Bananas 3EA', 'Whole Strawberries', 'Jam'];
  const lines = names.map(productName => {
    const productId = addRow('products', { productName, publishedById: userId });
    const harvestedName = productName === 'Jam' ? 'GRANDMAS' : productName.toUpperCase();
    const line = { ...household, invoiceId, productId, harvestedName, recordedAt };
    return { productId, purchaseId: addRow('purchases', line) };
  });
  const left = () =>
    names.filter((_, place) => one('SELECT 1 FROM products WHERE id = ?', lines[place].productId));
  const listed = lines[2].productId;
  await ask(nora, `mutation { addProductsToShoppingList(productIds: [${listed}]) { success } }`);
  const mangoes = idOf('products', 'productName', 'Mangoes');
  await ask(
    nora,
    `mutation { editPurchaseMutation(purchaseId: ${lines[0].purchaseId}, productId: ${mangoes}) { message } }`,
  );
  assert.deepEqual(left(), names.slice(1));
  await ask(nora, `mutation { deleteInvoice(id: ${invoiceId}) { success } }`);
  assert.deepEqual(left(), names.slice(2));
});

test('a photo without a receipt ends with a message, and a photo that wasn’t uploaded is refused', async () => {
  const picture = await readFile(new URL('../static/recipes/cherry-pie.webp', import.meta.url));
  const save =
    'mutation ($imageUrls: [String]) { saveBlinkReceiptMutation(imageUrls: $imageUrls) { success } }';
  const imageUrl = await send('getReceiptUploadUrlMutation', picture);
  await ask(nora, save, { imageUrls: [imageUrl] });
  assert.match((await resultOn('receiptprogress')).error, /No products were found/);
  const { data } = await ask(nora, save, { imageUrls: [`${address}/files/other`] });
  assert.deepEqual(data, { saveBlinkReceiptMutation: { success: false } });
});

test('a photo is kept while no reader can be started', async () => {
  const imageUrl = await send('getReceiptUploadUrlMutation', await receiptOf(new Date()), sam);
  const { execPath } = process;
  process.execPath = '/missing';
  await ask(
    sam,
    'mutation ($imageUrls: [String]) { saveBlinkReceiptMutation(imageUrls: $imageUrls) { success } }',
    { imageUrls: [imageUrl] },
  );
  await messageOn('receiptprogress', sam, ({ step }) => /will be read/.test(step ?? ''));
  process.execPath = execPath;
  // The server starts again.
  readLeftPhotos();
  assert.equal((await resultOn('receiptprogress', sam)).success, true);
});

test('nobody can have more than 30 photos waiting', async () => {
  const imageUrl = await send('getReceiptUploadUrlMutation', await sample('receipt.jpg'));
  const userId = idOf('users', 'firstName', 'Nora');
  const paths = JSON.stringify(Array(30).fill('/files/other'));
  const id = addRow('photosToRead', { userId, channel: 'receiptprogress', paths });
  const { data } = await ask(
    nora,
    'mutation ($imageUrls: [String]) { saveBlinkReceiptMutation(imageUrls: $imageUrls) { success message } }',
    { imageUrls: [imageUrl] },
  );
  const message = 'Please wait until your other photos have been read';
  assert.deepEqual(data, { saveBlinkReceiptMutation: { success: false, message } });
  run('DELETE FROM photosToRead WHERE id = ?', id);
});

test('a photographed page of a cookbook becomes a recipe in "Imported"', async () => {
  const fromTheSide = await sharp(await sample('cookbook-page.jpg'))
    .rotate(90)
    .toBuffer();
  const page = await send('getRecipeFromImageUploadUrlMutation', fromTheSide);
  await ask(
    nora,
    'mutation ($imageUrls: [String]) { saveRecipeByImageMutation(imageUrls: $imageUrls, fastImport: true) { success } }',
    { imageUrls: [page] },
  );
  const { recipe_id: recipeId } = await resultOn('recipeimageimportprogress');
  const { data } = await ask(
    nora,
    `{ recipe(id: ${recipeId}) { title servings published importType ingredientCount directionCount } }`,
  );
  assert.deepEqual(data, {
    recipe: {
      title: 'Lemon Chicken with White Beans',
      servings: 4,
      published: false,
      importType: 'PHOTO',
      ingredientCount: 10,
      directionCount: 5,
    },
  });
});
