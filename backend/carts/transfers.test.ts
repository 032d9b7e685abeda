import assert from 'node:assert/strict';
import { beforeEach, test } from 'node:test';
import { addRow, column, run, scalar } from '../core/database/database.ts';
import { settings } from '../core/settings.ts';
import { address, ask, idOf, signIn } from '../core/testing/testing.ts';
import { readCart, tokenFor, writeCart } from '../standIns/customerCarts.ts';
import { siteName } from '../standIns/site.ts';

settings.retailerStandIns = true;
const nora = await signIn('Nora');
const userId = idOf('users', 'firstName', 'Nora');
const storeId = (name: string) => idOf('stores', 'name', name);

const cartId = async (store: string) => {
  const { data } = await ask<{
    shoppingCarts: { edges: { node: { id: string; store: { name: string } } }[] };
  }>(nora, '{ shoppingCarts { edges { node { id store { name } } } } }');
  return data.shoppingCarts.edges.find(({ node }) => node.store.name === store)?.node.id;
};

async function tokenAt(store: string, webToken?: string) {
  const { data } = await ask<{ accessToken: string | null }>(
    nora,
    'query ($storeId: ID!, $webToken: String) { accessToken(storeId: $storeId, webToken: $webToken) }',
    { storeId: storeId(store), webToken },
  );
  return data.accessToken;
}

type Outcome = {
  success: boolean;
  message: string | null;
  itemsNotTransferred: { product: { productName: string } }[] | null;
};

async function transfer(store: string, accessToken: string | null, keepItems = false) {
  const { data } = await ask<{ transferCart: Outcome }>(
    nora,
    `mutation ($accessToken: String!, $cartId: ID!, $keepItems: Boolean) {
      transferCart(accessToken: $accessToken, cartId: $cartId, keepItems: $keepItems) {
        success message itemsNotTransferred { id product { productName } } } }`,
    { accessToken, cartId: await cartId(store), keepItems },
  );
  return data.transferCart;
}

async function countThere(accessToken: string | null) {
  const { data } = await ask<{ retailerCartItemsCount: number }>(
    nora,
    'query ($cartId: ID!, $accessToken: String!) { retailerCartItemsCount(cartId: $cartId, accessToken: $accessToken) }',
    { cartId: await cartId('Albertsons'), accessToken },
  );
  return data.retailerCartItemsCount;
}

const connect = (username: string) =>
  addRow('storeConnections', {
    householdId: scalar<number>('SELECT householdId FROM users WHERE id = ?', userId) as number,
    userId,
    storeId: storeId('Albertsons'),
    username,
    credentialsStatus: 'Verified',
    connectionCreated: new Date().toISOString(),
  });

const product = (name: string) => idOf('products', 'productName', name);
const eggs = product('Free Range Eggs');
const soap = product('Lemon Dish Soap');
const offer = (id: number) => `${storeId('Albertsons')}-${id}`;

beforeEach(async () => {
  for (const table of [
    'shoppingListItems',
    'listRecipes',
    'carts',
    'storeConnections',
    'shopCarts',
  ])
    run(`DELETE FROM ${table}`);
  await ask(nora, 'mutation { locationMutation(zipCode: "97214") { success } }');
  await ask(
    nora,
    `mutation { addProductsToShoppingList(productIds: [${eggs}, ${soap}]) { success } }`,
  );
});

test('a repeated transfer doesn’t double the products, and keeps what the customer had in the cart', async () => {
  connect('nora');
  const token = await tokenAt('Albertsons');
  writeCart('albertsons', 'nora', { [offer(eggs)]: 2, apron: 1 });
  assert.equal(await countThere(token), 2);

  // The device sends the same again if it hasn't received an answer.
  for (const _ of [1, 2, 3]) {
    assert.equal((await transfer('Albertsons', token, true)).success, true);
    assert.deepEqual(readCart('albertsons', 'nora'), {
      [offer(eggs)]: 3,
      [offer(soap)]: 1,
      apron: 1,
    });
  }
  await transfer('Albertsons', token);
  assert.deepEqual(readCart('albertsons', 'nora'), { [offer(eggs)]: 1, [offer(soap)]: 1 });
  assert.equal(await countThere(token), 0);
});

test('products that the retailer doesn’t have are reported, and aren’t offered as bought', async () => {
  connect('soldout');
  const { itemsNotTransferred } = await transfer('Albertsons', await tokenAt('Albertsons'));
  assert.equal(itemsNotTransferred?.length, 1);
  assert.equal(Object.keys(readCart('albertsons', 'soldout')).length, 1);
  const { data } = await ask<{ transferredSlItemsForCart: { totalCount: number } }>(
    nora,
    `{ transferredSlItemsForCart(cartId: ${await cartId('Albertsons')}) { totalCount } }`,
  );
  assert.equal(data.transferredSlItemsForCart.totalCount, 1);
});

test('a cart counts as sent until everything has been bought, wherever that was', async () => {
  connect('nora');
  const isSent = async () => {
    const { data } = await ask<{ shoppingCart: { transferedToRetailer: boolean } }>(
      nora,
      `{ shoppingCart(cartId: ${await cartId('Albertsons')}) { transferedToRetailer } }`,
    );
    return data.shoppingCart.transferedToRetailer;
  };
  await transfer('Albertsons', await tokenAt('Albertsons'));
  await ask(nora, 'mutation { addManualStringShoppingListItem(manualString: "rice") { success } }');
  assert.equal(await isSent(), true);
  const items = column('SELECT id FROM shoppingListItems WHERE productId NOT NULL');
  await ask(
    nora,
    `mutation { checkUncheckShoppingListItems(itemIds: [${items}], checked: true, updateAll: false) { success } }`,
  );
  await ask(nora, 'mutation { createPurchasesFromShoppingList { success } }');
  assert.equal(await isSent(), false);
});

test('only a valid token of the same retailer opens a customer’s cart', async () => {
  connect('expired');
  const expired = {
    success: false,
    message: 'Your session has expired',
    itemsNotTransferred: null,
  };
  for (const token of [
    await tokenAt('Albertsons'),
    await tokenFor('target', 'nora'),
    await tokenFor('albertsons', 'nora', 'code'),
    'nora',
  ]) {
    assert.deepEqual(await transfer('Albertsons', token), expired);
  }
  assert.deepEqual(readCart('albertsons', 'nora'), {});
});

const SHOPPING = [
  ...[
    '2 gallons whole milk',
    'milk',
    'lactose free milk',
    'a dozen eggs',
    'butter',
    'salted butter',
  ],
  ...[
    'coffee',
    'coffee beans',
    '6 cans coca cola',
    '2 cans coke',
    'diet coke',
    'oj',
    'sparkling water',
  ],
  ...[
    '3 lb ground beef',
    'half a pound of ham',
    '2 lbs chicken breasts',
    'bacon',
    'salmon',
    'shrimp',
  ],
  ...[
    'bread',
    '2 loaves whole wheat bread',
    'bagels',
    'rice',
    'brown rice',
    'pasta',
    '2 boxes spaghetti',
  ],
  ...[
    'yellow onions 3',
    'red onion',
    'scallions',
    'garlic',
    '5 apples',
    'honeycrisp apples',
    'bananas',
  ],
  ...[
    'cherry tomatoes',
    'spinach',
    'toilet paper',
    '2 bottles dish soap',
    'toothpaste',
    'ice cream',
  ],
];

test('every retailer gets exactly what its cart shows', async () => {
  run('DELETE FROM shoppingListItems');
  for (const text of SHOPPING) {
    await ask(
      nora,
      `mutation { addManualStringShoppingListItem(manualString: "${text}") { success } }`,
    );
  }
  const seen = new Set<string>();
  for (const zipCode of ['97214', '43215', '27601']) {
    await ask(nora, `mutation { locationMutation(zipCode: "${zipCode}") { success } }`);
    type Line = { quantity: number; retailerOfferid: string };
    type Cart = { store: { name: string }; shoppingcartitemSet: { edges: { node: Line }[] } };
    const { data } = await ask<{ shoppingCarts: { edges: { node: Cart }[] } }>(
      nora,
      `{ shoppingCarts { edges { node { store { name }
         shoppingcartitemSet { edges { node { quantity retailerOfferid } } } } } } }`,
    );
    for (const { node } of data.shoppingCarts.edges) {
      const { name } = node.store;
      seen.add(name);
      const shown: Record<string, number> = {};
      for (const { node: line } of node.shoppingcartitemSet.edges) {
        shown[line.retailerOfferid] = (shown[line.retailerOfferid] ?? 0) + line.quantity;
      }
      assert.equal((await transfer(name, await tokenFor(siteName(name), 'nora'))).success, true);
      assert.deepEqual(readCart(siteName(name), 'nora'), shown, name);
    }
  }
  assert.deepEqual([...seen].toSorted(), [
    'Albertsons',
    'Food Lion',
    'Kroger',
    'Meijer',
    'Target',
    'Walmart',
  ]);
});

test('without access to the retailers, only Walmart’s link takes carts', async () => {
  settings.retailerStandIns = false;
  const { data } = await ask<{
    shoppingCarts: {
      edges: { node: { store: { name: string; nativeCheckoutEnabled: boolean } } }[];
    };
  }>(nora, '{ shoppingCarts { edges { node { store { name nativeCheckoutEnabled } } } } }');
  settings.retailerStandIns = true;
  const open = data.shoppingCarts.edges.filter(({ node }) => node.store.nativeCheckoutEnabled);
  assert.deepEqual(
    open.map(({ node }) => node.store.name),
    ['Walmart'],
  );
});

/** Opens the retailer's page for a user, and returns the state in its address. */
async function stateFor(user: string) {
  const { data } = await ask<{
    allStores: { edges: { node: { authorizationUrl: string | null } }[] };
  }>(user, '{ allStores { edges { node { authorizationUrl } } } }');
  const url = data.allStores.edges.map(({ node }) => node.authorizationUrl).find(Boolean);
  return new URL(url ?? '').searchParams.get('state') ?? '';
}

/** What the retailer does after the customer has agreed. */
const comeBack = async (code: string, state = '') =>
  (await fetch(`${address}/authorized?${new URLSearchParams({ code, state })}`)).status;

test('Kroger’s customers have to give their consent, and the code for it is only valid for Kroger', async () => {
  assert.equal(await tokenAt('Kroger'), null);
  const foreign = await tokenFor('target', 'nora', 'code');
  assert.equal(await comeBack(foreign, await stateFor(nora)), 200);
  assert.equal(await tokenAt('Kroger', foreign), null);
  const code = await tokenFor('kroger', 'nora', 'code');
  assert.equal(await comeBack(code, await stateFor(nora)), 200);
  const token = await tokenAt('Kroger', code);
  assert.equal((await transfer('Kroger', token)).success, true);
  assert.equal((await transfer('Kroger', 'old')).message, 'Unauthorized');
  // After the retailer has refused a token, the user has to give their consent again.
  assert.equal(await tokenAt('Kroger'), null);
});

test('no page can send the cart to another account, with a code of its own', async () => {
  const stranger = () => tokenFor('kroger', 'stranger', 'code');
  const [sam, mine] = [await signIn('Sam'), await stateFor(nora)];
  const cases: [string, string, number][] = [
    ['without a state', '', 400],
    ['a guess', 'x'.repeat(mine.length), 400],
    ['another user’s state', await stateFor(sam), 200],
  ];
  for (const [name, state, status] of cases) {
    const code = await stranger();
    assert.equal(await comeBack(code, state), status, name);
    assert.equal(await tokenAt('Kroger', code), null, name);
  }

  const own = await tokenFor('kroger', 'nora', 'code');
  assert.equal(await comeBack(own, mine), 200);
  // The page may load twice, but a state that has its code takes no other.
  assert.equal(await comeBack(own, mine), 200);
  assert.equal(await comeBack(await stranger(), mine), 400);
  assert.ok(await tokenAt('Kroger', own));
  run('DELETE FROM cartCustomers');
  assert.equal(await tokenAt('Kroger', own), null, 'the code was used');
  assert.equal(await comeBack(own, mine), 400, 'the state was used');

  const late = await stateFor(nora);
  run("UPDATE authorizations SET expiresAt = '2020-01-01'");
  assert.equal(await comeBack(own, late), 400, 'too late');
});
