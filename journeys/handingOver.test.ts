import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Page, Route } from 'playwright-core';
import { Household } from './household.ts';
import {
  goBack,
  labelled,
  openCart,
  openShoppingList,
  shopPage,
  shown,
  signInAtShop,
  tap,
  writeListItem,
} from './steps.ts';

const household = await Household.open();
// This ZIP code in Columbus has a Meijer, a Kroger and a Walmart nearby.
await household.ask('nora', 'mutation { locationMutation(zipCode: "43215") { success } }');
// Some of these lead to the same product, and others to one that Nora has to check.
for (const text of ['coffee', 'coffee beans', '2 cans coke', 'diet coke', '3 lb ground beef']) {
  await household.ask(
    'nora',
    `mutation { addManualStringShoppingListItem(manualString: "${text}") { success } }`,
  );
}
const nora = await openShoppingList(await household.member('nora'));

const startTransfer = (store: string) => tap(nora, `Transfer items to your ${store} account`);

/** Returns the products in her cart at the retailer. */
async function cartAt(shop: string, page: Page) {
  await page.goto(`${household.address}/sites/${shop}/cart`);
  return (await page.getByRole('listitem').allTextContents()).toSorted();
}

async function cartBeside(shop: string) {
  const tab = await nora.context().newPage();
  const lines = await cartAt(shop, tab);
  await tab.close();
  // The sheet of the transfer leaves late on a page in the background.
  await shown(nora, 'Transferring your cart...').waitFor({ state: 'hidden' });
  return lines;
}

/**
 * Returns the names and quantities in the application's cart, in a fixed order. The retailer has
 * one line for each product.
 */
async function expectedAt(store: string) {
  type Line = { inTheCart: boolean; quantity: number; product: { productName: string } };
  type Cart = { store: { name: string }; shoppingcartitemSet: { edges: { node: Line }[] } };
  const { shoppingCarts } = await household.ask<{ shoppingCarts: { edges: { node: Cart }[] } }>(
    'nora',
    `{ shoppingCarts { edges { node { store { name } shoppingcartitemSet { edges { node {
       inTheCart quantity product { productName } } } } } } } }`,
  );
  const cart = shoppingCarts.edges.find(({ node }) => node.store.name === store)?.node;
  const quantities = new Map<string, number>();
  for (const { node } of cart?.shoppingcartitemSet.edges ?? []) {
    const { productName } = node.product;
    if (!node.inTheCart) continue;
    quantities.set(productName, (quantities.get(productName) ?? 0) + node.quantity);
  }
  return [...quantities].map(([name, quantity]) => `${quantity} × ${name}`).toSorted();
}

test('Nora signs in at Meijer on the way, and finds her groceries in its cart', async () => {
  await openCart(nora, 'Meijer');
  await tap(nora, 'Review Shopping Cart');
  await tap(nora, 'Confirm Location');
  await startTransfer('Meijer');
  await nora.getByLabel('Email', { exact: true }).fill('nora@meijer.example');
  await nora.getByLabel('Password', { exact: true }).fill('larder123');
  await tap(nora, 'Link Account');

  await shown(nora, 'Login To Your Account').waitFor();
  await tap(nora, 'OK');
  await shopPage(nora).getByText('Sign in').click();
  await signInAtShop(nora, 'nora@meijer.example');
  await shopPage(nora).getByText('Signed in as').waitFor();
  const sent = await cartBeside('meijer');
  assert.ok(sent.length > 3);
  assert.deepEqual(sent, await expectedAt('Meijer'));
});

test('a user who comes back from the retailer’s page is asked what they have bought', async () => {
  await labelled(nora, 'Close').click();
  await shown(nora, 'Did you buy these items?').waitFor();
  await tap(nora, 'Nope');
});

test('sending a cart again after a lost answer doesn’t double anything, and keeps the customer’s own products', async () => {
  const tab = await nora.context().newPage();
  await tab.goto(`${household.address}/sites/meijer/cart/0/2?items=flowers_2`);
  await tab.close();
  let isLost = false;
  await nora.route('**/graphql', async route => {
    const operation = route.request().postDataJSON()?.operationName;
    // The sheet opens late then, and still slides in below the question.
    if (operation === 'shoppingCartQuery' && !isLost) await nora.waitForTimeout(300);
    if (isLost || operation !== 'transferCart') return route.fallback();
    isLost = true;
    await route.fetch();
    await route.abort();
  });

  await startTransfer('Meijer');
  await tap(nora, 'Transfer');
  await tap(nora, 'Keep');
  await shown(nora, "Couldn't transfer your cart").waitFor();
  await tap(nora, 'Try again');
  await tap(nora, 'Keep');
  await tap(nora, 'OK');
  assert.deepEqual(
    await cartBeside('meijer'),
    [...(await expectedAt('Meijer')), '2 × flowers'].toSorted(),
  );
  await labelled(nora, 'Close').click();
  await tap(nora, 'Nope');
});

test('a user whose session at the retailer has expired signs in, and the cart is sent then', async () => {
  await startTransfer('Meijer');
  await tap(nora, 'Transfer');
  // The search for new orders would notice it, too, and renew the session.
  await household.pull('mood', { user: 'nora@meijer.example', mood: 'expired' });
  await tap(nora, 'Keep');
  await shown(nora, 'Session expired.').waitFor();
  await tap(nora, 'Continue');
  await nora.getByLabel('Email', { exact: true }).fill('soldout@meijer.example');
  await nora.getByLabel('Password', { exact: true }).fill('larder123');
  await tap(nora, 'Update Connection');
  await tap(nora, 'OK');

  // This customer's first product is sold out, and the message names it.
  await shown(nora, 'Transfer error').waitFor();
  await nora.getByText(/^1 item failed to transfer to Meijer\./).waitFor();
  await tap(nora, 'Continue');
  await labelled(nora, 'Close').click();
  await tap(nora, 'Nope');
  await goBack(nora);
});

test('on a bad line, nothing is ordered without what Nora has just written. Then Kroger asks on its own page whether the application may fill the cart', async () => {
  const requests = '**/graphql';
  const loseAdditions = (route: Route) =>
    route.request().postData()?.includes('mutation add') ? route.abort() : route.fallback();
  await nora.route(requests, loseAdditions);
  const field = await writeListItem(nora);
  await field.fill('Lemons');
  await field.press('Enter');
  await goBack(nora);
  await openCart(nora, 'Kroger');
  await startTransfer('Kroger');
  await shown(nora, 'No connection').waitFor();
  await nora.unroute(requests, loseAdditions);
  await tap(nora, 'Try again');
  // Kroger's home page opens first, and it has a sign-in form too.
  await nora.locator('iframe[src*="/authorize"]').waitFor();
  await signInAtShop(nora, 'nora@kroger.example');
  await shopPage(nora).getByRole('heading', { name: 'Your cart' }).waitFor();
  const sent = await cartBeside('kroger');
  assert.deepEqual(sent, await expectedAt('Kroger'));
  assert.ok(sent.includes('1 × Organic Lemons'));
  await labelled(nora, 'Close').click();
  await tap(nora, 'Nope');
  await goBack(nora);
});

test('Walmart gets the cart as it is after Nora’s sign-in, during which Sam has changed the list', async () => {
  await openCart(nora, 'Walmart');
  await startTransfer('Walmart');
  const opened = nora.context().waitForEvent('page');
  await shopPage(nora).getByLabel('Email address').waitFor();
  const { shoppingList } = await household.ask<{
    shoppingList: { shoppinglistitemSet: { edges: { node: { id: string } }[] } };
  }>('sam', '{ shoppingList { shoppinglistitemSet { edges { node { id } } } } }');
  const [{ node: first }] = shoppingList.shoppinglistitemSet.edges;
  await household.ask(
    'sam',
    `mutation {
       deleteShoppingListItems(itemIds: [${first.id}]) { success }
       addManualStringShoppingListItem(manualString: "3 jars peanut butter") { success } }`,
  );
  await signInAtShop(nora, 'nora@walmart.example');
  const walmart = await opened;
  await walmart.getByRole('heading', { name: 'Your cart' }).waitFor();
  const sent = await cartAt('walmart', walmart);
  assert.deepEqual(sent, await expectedAt('Walmart'));
  assert.ok(sent.includes('3 × Creamy Peanut Butter'));
  await walmart.close();
  await tap(nora, 'Nope');
});

test('at Target, Nora signs in on the retailer’s own page and the cart is sent then', async () => {
  await household.ask('nora', 'mutation { locationMutation(zipCode: "97214") { success } }');
  await goBack(nora);
  await openCart(nora, 'Target');
  const targetsPages = '**/sites/target/**';
  await nora.route(targetsPages, route => route.abort());
  await startTransfer('Target');
  await nora.getByText('Lost network connection. Please, try again later.').waitFor();
  await nora.unroute(targetsPages);
  await startTransfer('Target');
  await nora.getByText('The items will transfer after you are logged in').waitFor();
  await tap(nora, 'OK');
  await shopPage(nora).getByText('Sign in').click();
  await signInAtShop(nora, 'nora@target.example');
  await shopPage(nora).getByRole('heading', { name: 'Your cart' }).waitFor();
  assert.deepEqual(await cartBeside('target'), await expectedAt('Target'));
});

test('if the application ends while she orders there, it asks at its next start what she has bought', async () => {
  await nora.reload();
  await shown(nora, 'Did you buy these items?').waitFor();
  await tap(nora, 'Nope');
});
