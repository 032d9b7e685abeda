import assert from 'node:assert/strict';
import { test } from 'node:test';
import { one, run, scalar, transaction } from '../core/database/database.ts';
import { withoutLimits } from '../core/database/rowLimits.ts';
import { ask, change, device, idOf, newGuest, signIn } from '../core/testing/testing.ts';
import { addLookedUpProduct } from './newProducts.ts';
import type { Product } from './tables.ts';
import { openLink, share } from './testing.ts';

// What a household says about a product counts for itself, and for nobody else.

const [nora, sam, grace, hazel] = await Promise.all([
  signIn('Nora'),
  signIn('Sam'),
  signIn('Grace'),
  signIn('Hazel'),
]);

type Seen = {
  productName: string;
  coreIngredient: { name: string } | null;
  largeImageFile: string | null;
  productImages: { sourceUrl: string }[];
};
const SEEN = 'productName coreIngredient { name } largeImageFile productImages { sourceUrl }';

const read = async (token: string, id: string) =>
  (await ask<{ product: Seen | null }>(token, `{ product(id: ${id}) { ${SEEN} } }`)).data.product;

type Scanned = { message: string; purchase: { product: Seen & { id: string } } | null };
const scan = async (token: string, barcode: string) => {
  const { purchase, message } = await change<Scanned>(
    token,
    `scanBarcode(barcodeUpc: "${barcode}") { message purchase { product { id ${SEEN} } } }`,
  );
  return purchase?.product ?? message;
};
const nameOn = async (token: string, barcode: string) => {
  const scanned = await scan(token, barcode);
  return typeof scanned === 'string' ? scanned : scanned.productName;
};

async function describe(token: string, productName: string, barcode = '') {
  const { product } = await change<{ product: { id: string } }>(
    token,
    `createProduct(productName: "${productName}", barcodeScanUpc: "${barcode}", createPurchase: true) {
      product { id } }`,
  );
  return product.id;
}

const edit = (token: string, id: string | number, details: string) =>
  change(token, `editProductDetails(productId: ${id}, ${details}) { success message }`);

const idOfFood = (name: string) => idOf('coreIngredients', 'name', name);

test('each household says for itself what a barcode means', async () => {
  const barcode = '4006381333931';
  const id = await describe(nora, 'Your prize waits at www.example.com', barcode);
  assert.match(await nameOn(grace, barcode), /don’t know this barcode/, 'she is asked');
  await describe(grace, 'Plum Jam', barcode);
  assert.equal(await nameOn(sam, barcode), 'Your prize waits at www.example.com');

  await edit(nora, id, 'productName: "Another prize"');
  assert.equal(await read(grace, id), null);
  assert.equal(await nameOn(grace, barcode), 'Plum Jam');
  assert.equal(await nameOn(sam, barcode), 'Another prize');
});

test('a shop’s own code means the same food at any price, in this household only', async () => {
  await describe(nora, 'Pork Chops', '201345007994');
  await describe(nora, 'Gouda', '2112345003999');
  for (const [barcode, name] of [
    ['201345012349', /^Pork Chops$/],
    ['0201345012349', /^Pork Chops$/],
    ['201346007993', /don’t know/],
    ['2112345012342', /^Gouda$/],
    ['2112346012341', /don’t know/],
    // Of eight digits, none is a price.
    ['20134500', /don’t know/],
  ] as const) {
    assert.match(await nameOn(nora, barcode), name, barcode);
  }
  assert.match(await nameOn(grace, '201345007994'), /don’t know/);
});

test('toothpaste can be milk for one household, and stays toothpaste for the others', async () => {
  const { id, upc } = one<Product>(
    "SELECT * FROM products WHERE productName = 'Fresh Mint Toothpaste'",
  ) as Product;
  const asMilk = `productName: "Fresh Mint Toothpaste", coreIngredientId: ${idOfFood('milk')}`;
  assert.equal((await edit(grace, id, asMilk)).success, false, 'she has none');
  await scan(grace, String(upc));
  await scan(hazel, String(upc));
  assert.equal((await edit(grace, id, asMilk)).success, true);
  const foodOn = async (token: string) => {
    const scanned = await scan(token, String(upc));
    return typeof scanned === 'string' ? scanned : scanned.coreIngredient;
  };
  assert.deepEqual(await foodOn(grace), { name: 'milk' });
  assert.equal(await foodOn(hazel), null);
});

const PIXEL = Buffer.from('iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk', 'base64');

async function photograph(token: string, id: string | number, field = 'imageUrls') {
  const { uploadUrl, imageUrl } = await change<{ uploadUrl: string; imageUrl: string }>(
    token,
    `getProductPictureUploadUrl(productId: ${id}, position: 0) { uploadUrl imageUrl }`,
  );
  await fetch(uploadUrl, { method: 'PUT', body: PIXEL });
  const { success } = await change(
    token,
    `editProduct(productId: ${id}, ${field}: "${imageUrl}") { success }`,
  );
  return success && imageUrl;
}

test('a product without a picture shows each household its own photo', async () => {
  const id = String(addLookedUpProduct('5000159407236', { productName: 'Chocolate Bar' }));
  const photo = await photograph(grace, id);
  const label = await photograph(grace, id, 'nutritionImageUrl');
  const seen = await read(grace, id);
  assert.equal(seen?.largeImageFile, photo);
  assert.deepEqual(
    seen?.productImages.map(({ sourceUrl }) => sourceUrl),
    [photo, label],
  );
  const seenByOthers = await read(nora, id);
  assert.notEqual(seenByOthers?.largeImageFile, photo);
  assert.deepEqual(seenByOthers?.productImages, []);
  const another = await photograph(nora, id);
  assert.equal((await read(sam, id))?.largeImageFile, another);
  assert.equal((await read(grace, id))?.largeImageFile, photo);

  const withPicture = idOf('products', 'productName', 'Whole Milk');
  assert.equal(await photograph(grace, withPicture as number), false);
});

test('only who gets the link to a product can read it, and nothing else', async () => {
  const [shared, other] = [await describe(nora, 'Sloe Cake'), await describe(nora, 'Sloe Soap')];
  const link = await share(nora, shared);
  assert.equal(await read(grace, shared), null, 'she counts the ids of products');
  assert.equal((await openLink(grace, link, other)).success, false);
  assert.equal((await openLink(grace, link)).success, true);
  assert.equal((await openLink(grace, link)).success, true);
  assert.equal((await read(grace, shared))?.productName, 'Sloe Cake');
  assert.equal(await read(grace, other), null);
  assert.equal(await read(hazel, shared), null);
});

/** Gives somebody as many products of their own as a household can have. */
const fillWithProducts = (email: string) =>
  transaction(() =>
    withoutLimits(() =>
      run(
        `WITH RECURSIVE numbers(i) AS (SELECT 1 UNION ALL SELECT i + 1 FROM numbers WHERE i < 20000)
         INSERT INTO products (productName, publishedById)
         SELECT 'Product ' || i, users.id FROM numbers JOIN users ON email = ?`,
        email,
      ),
    ),
  );

test('who got a product by a link keeps it as it was when its household changes or deletes it', async () => {
  const [changed, deleted] = [await describe(nora, 'Sloe Gin'), await describe(nora, 'Sloe Jelly')];
  for (const id of [changed, deleted]) {
    await openLink(grace, await share(nora, id));
    await change(grace, `createPurchase(productId: ${id}) { message }`);
  }
  fillWithProducts('grace@larderix.example');
  const { heard } = await device(grace);
  for (const { success, message } of [
    await edit(nora, changed, 'productName: "Buy at www.example.com"'),
    await change(nora, `deleteProduct(productId: ${deleted}) { success message }`),
  ]) {
    assert.ok(success, `a stranger’s full household is in the way: ${message}`);
  }
  const { data } = await ask<{ purchases: { edges: { node: { product: Seen } }[] } }>(
    grace,
    `{ purchases: householdPurchases(searchTerm: "sloe") { edges { node { product { productName } } } } }`,
  );
  assert.deepEqual(data.purchases.edges.map(({ node }) => node.product.productName).sort(), [
    'Sloe Gin',
    'Sloe Jelly',
  ]);
  assert.ok(heard.some(({ payload_type }) => payload_type === 'new_recipes'));
});

/** As many as may come from one address. */
const guests = await Promise.all(Array.from({ length: 20 }, newGuest));

test('a product that very many have shows nobody the photos of other households', async () => {
  const id = await describe(nora, 'Sloe Tonic');
  for (const token of [...guests, hazel]) {
    await openLink(token, await share(nora, id));
    await change(token, `createPurchase(productId: ${id}) { message }`);
  }
  for (const guest of guests) await photograph(guest, id);
  const { success } = await change(sam, `editProduct(productId: ${id}, imageUrls: []) { success }`);
  assert.ok(success);
  assert.deepEqual((await read(hazel, id))?.productImages, []);
  assert.equal((await read(guests[0], id))?.productImages.length, 1);
  const { edges } = (
    await ask<{ householdPurchases: { edges: { node: { product: { id: string } } }[] } }>(
      nora,
      '{ householdPurchases(searchTerm: "sloe tonic") { edges { node { product { id } } } } }',
    )
  ).data.householdPurchases;
  const own = edges[0].node.product.id;
  assert.notEqual(own, id);
  assert.ok((await edit(nora, own, 'productName: "Sloe Water"')).success, 'it is still hers');
});

test('photos of one household stay its own when an account is deleted', async () => {
  const [maker, one, other] = guests;
  const id = await describe(maker, 'Sloe Soda');
  for (const token of [one, other]) {
    await openLink(token, await share(maker, id));
    await change(token, `createPurchase(productId: ${id}) { message }`);
    await photograph(token, id);
  }
  const photos = async (token: string) => (await read(token, id))?.productImages.length;
  await change(maker, 'deleteAccountMutation { success }');
  assert.deepEqual([await photos(one), await photos(other)], [1, 1]);
  await change(one, 'deleteAccountMutation { success }');
  assert.equal(await photos(other), 1);
});

test('no picture of another server is shown', async () => {
  await change(
    grace,
    `addSponsoredProductToShoppingList(productName: "Sparkling Sloe Water",
      productImageUrl: "https://elsewhere.example/who-looks.png") { success }`,
  );
  const cover = scalar<string | null>(
    "SELECT largeImageFile FROM products WHERE productName = 'Sparkling Sloe Water'",
  );
  assert.doesNotMatch(String(cover), /elsewhere/);
});
