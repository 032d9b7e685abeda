import assert from 'node:assert/strict';
import { once } from 'node:events';
import { mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { after, test } from 'node:test';
import { changeRow, one } from '../core/database/database.ts';
import { settings } from '../core/settings.ts';
import { ask, askFrom, change, newGuest, signIn } from '../core/testing/testing.ts';
import { checkDigitOf, isGlobalBarcode } from '../products/globalBarcodes.ts';
import { mendPackageTexts, SOURCE } from './packageTexts.ts';
import { readPackages } from './readPackages.ts';

/** Answers in the form of Open Food Facts, by barcode. */
const PACKAGES: Record<string, object> = {
  '041220576371': {
    product_name: 'ORGANIC CRUNCHY PEANUT BUTTER',
    brands: 'Hill Country Fare,H-E-B',
    quantity: 'NET WT 16 OZ (454 g)',
    product_quantity: '454',
    ingredients_text_en:
      'Organic _peanuts_, &quot;sea&quot; salt. Made on lines that handle _sesame_.',
    categories_tags: ['en:spreads', 'en:nut-butters', 'en:peanut-butters'],
    serving_quantity: '32',
    nutriments: { 'energy-kcal_100g': 594, fat_100g: 50, proteins_100g: 25, sodium_100g: 0.35 },
  },
  // A name of its own says nothing, but its category does.
  '3017624010701': {
    product_name: 'fjällbrynt',
    quantity: '6 x 250 ml',
    product_quantity: 1500,
    ingredients_text: 'lait entier',
    categories_tags: ['en:dairies', 'en:milks', 'en:whole-milks'],
  },
};

const asked: string[] = [];
let isBroken = false;
const openFoodFacts = createServer((request, response) => {
  const barcode = request.url?.match(/^\/api\/v2\/product\/(\d+)\?fields=/)?.[1] ?? '';
  asked.push(barcode);
  assert.match(request.headers['user-agent'] ?? '', /^Larderix\//);
  const product = PACKAGES[barcode];
  response.writeHead(isBroken ? 503 : product ? 200 : 404).end(
    JSON.stringify({
      code: barcode,
      ...(product && { product }),
      status: product ? 1 : 0,
      status_verbose: product ? 'product found' : 'product not found',
    }),
  );
}).listen(0);
after(() => openFoodFacts.close());
await once(openFoodFacts, 'listening');
settings.openFoodFactsUrl = `http://localhost:${(openFoodFacts.address() as AddressInfo).port}`;

const grace = await signIn('Grace');

const scan = async (barcode: string) => {
  const { message, purchase } = await change<{
    message: string;
    purchase: { product: Record<string, unknown> } | null;
  }>(
    grace,
    `scanBarcode(barcodeUpc: "${barcode}") {
      message purchase { product { id productName brand weight coreIngredient { name }
        defaultUnit { name } ingredients servingSizeInGrams
        productnutrientSet { edges { node { value nutrient { name } } } } } }
    }`,
  );
  return purchase?.product ?? message;
};

test('a package that nobody has had yet is looked up once, and understood', async () => {
  const [butter] = await Promise.all([scan('041220576371'), scan('0041220576371')]);
  assert(typeof butter === 'object');
  const { productnutrientSet, id, ...facts } = butter;
  assert.deepEqual(facts, {
    productName: 'Organic Crunchy Peanut Butter',
    brand: 'Hill Country Fare',
    weight: 16,
    defaultUnit: { name: 'ounce' },
    coreIngredient: { name: 'peanut butter' },
    ingredients: 'Organic peanuts, "sea" salt. Made on lines that handle sesame.',
    servingSizeInGrams: 32,
  });
  assert.match(JSON.stringify(productnutrientSet), /"value":190,"nutrient":\{"name":"Calories"/);

  asked.length = 0;
  await scan('041220576371');
  assert.deepEqual(asked, []);

  const milk = await scan('3017624010701');
  assert(typeof milk === 'object');
  assert.deepEqual(
    [milk.productName, milk.coreIngredient, milk.weight, milk.ingredients],
    ['Fjällbrynt', { name: 'milk' }, 1500, null],
    'ingredients in another language aren’t taken for a list without allergens',
  );
});

test('texts that earlier versions stored with their markup are mended', async () => {
  const butter = await scan('041220576371');
  assert(typeof butter === 'object');
  const id = Number(butter.id);
  changeRow('products', id, {
    description:
      'What is written here comes from <a href="https://world.openfoodfacts.org">Open Food Facts</a>, a free database.',
    ingredients: 'Organic _peanuts_',
  });
  mendPackageTexts();
  assert.deepEqual(
    { ...one<object>('SELECT description, ingredients FROM products WHERE id = ?', id) },
    { description: SOURCE, ingredients: 'Organic peanuts' },
  );
});

test('an unknown package and a shop’s own code are unknown', async () => {
  asked.length = 0;
  for (const barcode of ['850009999993', '200000000011', '123']) {
    assert.match(String(await scan(barcode)), /don’t know this barcode/);
  }
  assert.deepEqual(asked, ['850009999993']);
});

test('a package that can’t be looked up isn’t called unknown, and is found by the same scan later', async () => {
  const query = `mutation {
    scanBarcode(barcodeUpc: "5000159407236") { lookUpFailed message purchase { id } } }`;
  /** The same change, as a device sends it until it is answered. */
  const send = async () => {
    type Answer = { scanBarcode: Record<string, unknown> };
    const { data } = await ask<Answer>(grace, query, {}, { 'change-id': 'scan' });
    return data.scanBarcode;
  };
  isBroken = true;
  const { lookUpFailed, message } = await send();
  assert.equal(lookUpFailed, true);
  assert.match(String(message), /can’t look up this barcode just now/);
  isBroken = false;
  PACKAGES['5000159407236'] = { product_name: 'Caramel Bar' };
  assert.ok((await send()).purchase);
});

test('a package with senseless facts is known by the others', async () => {
  PACKAGES['7622210449283'] = {
    product_name: 'Butter Biscuits',
    product_name_en: null,
    brands: ['Lu'],
    quantity: null,
    product_quantity: '9999999999',
    ingredients_text_en: 7,
    categories_tags: null,
    serving_quantity: -3,
    nutriments: { 'energy-kcal_100g': 460, fat_100g: 99999, proteins_100g: null },
    image_front_url: {},
  };
  PACKAGES['4006381333931'] = { product_name: 'Salt', quantity: '9000000 kg', nutriments: null };
  const biscuits = await scan('7622210449283');
  assert(typeof biscuits === 'object');
  assert.deepEqual([biscuits.productName, biscuits.weight], ['Butter Biscuits', null]);
  assert.doesNotMatch(JSON.stringify(biscuits.productnutrientSet), /Fat/);
  assert(typeof (await scan('4006381333931')) === 'object');
});

test('what was looked up is the same for everybody, and is listed for those who have it', async () => {
  const nora = await signIn('Nora');
  const butter = await scan('041220576371');
  assert(typeof butter === 'object');
  const found = async (token: string) => {
    const { data } = await ask<{ allProducts: { edges: { node: { id: string } }[] } }>(
      token,
      '{ allProducts(searchTerm: "organic crunchy peanut butter") { edges { node { id } } } }',
    );
    return data.allProducts.edges.some(({ node }) => node.id === butter.id);
  };
  assert.deepEqual([await found(grace), await found(nora)], [true, false]);
  const rename = `editProductDetails(productId: ${butter.id}, productName: "Mine") { success }`;
  assert.equal((await change(grace, rename)).success, false);
  const { purchase } = await change<{ purchase: { product: object } }>(
    nora,
    'scanBarcode(barcodeUpc: "041220576371") { purchase { product { id productName } } }',
  );
  assert.deepEqual(purchase.product, {
    id: butter.id,
    productName: 'Organic Crunchy Peanut Butter',
  });
});

test('who makes up barcodes by the hundred, in several networks, leaves look-ups for the others', async () => {
  const lookUp = async (token: string, network: string, barcode: string) => {
    const { data } = await askFrom(network)<{
      scanBarcodeGetProduct: { product: { productName: string } | null };
    }>(
      token,
      `mutation { scanBarcodeGetProduct(barcodeUpc: "${barcode}") { product { productName } } }`,
    );
    return data.scanBarcodeGetProduct.product?.productName;
  };
  asked.length = 0;
  for (const network of ['2001:db8:1::7', '2001:db8:2::7', '198.51.100.7']) {
    const guest = await newGuest();
    for (let number = 0; number < 100; number += 1) {
      const digits = `7000${String(number).padStart(7, '0')}`;
      await lookUp(guest, network, digits + checkDigitOf(digits));
    }
  }
  assert.ok(asked.length > 30, `${asked.length} look-ups`);
  PACKAGES['7613035974685'] = { product_name: 'Hazelnut Wafers' };
  const nora = await signIn('Nora');
  assert.equal(await lookUp(nora, '203.0.113.7', '7613035974685'), 'Hazelnut Wafers');
});

test('the table of all packages answers without a connection', async () => {
  const folder = mkdtempSync(join(tmpdir(), 'larderix-packages-'));
  after(() => rmSync(folder, { recursive: true }));
  const file = join(folder, 'products.csv');
  const columns = ['code', 'product_name', 'countries_tags', 'ingredients_text', 'fat_100g'];
  writeFileSync(
    file,
    [
      columns,
      ['0038000138416', 'Original Potato Crisps', 'en:united-states', 'Potatoes, oil', '32'],
      ['3168930010265', 'Biscottes', 'en:france', 'Farine de blé', '6'],
    ]
      .map(row => row.join('\t'))
      .join('\n'),
  );
  assert.equal(await readPackages(file, 'united-states'), 1);
  const crisps = await scan('038000138416');
  assert(typeof crisps === 'object');
  assert.equal(crisps.ingredients, 'Potatoes, oil');
});

test('only codes that makers print are looked up', () => {
  assert.deepEqual(
    ['041220576371', '3017624010701', '96385074', '041220576372', '0212345678992', '12345'].filter(
      isGlobalBarcode,
    ),
    ['041220576371', '3017624010701', '96385074'],
  );
});
