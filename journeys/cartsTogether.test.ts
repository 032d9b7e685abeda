import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { Household } from './household.ts';
import {
  answerTo,
  goBack,
  labelled,
  listRow,
  openCart,
  openShoppingList,
  scrollTo,
  shown,
  tap,
} from './steps.ts';

const household = await Household.open();
// Kroger doesn't sell this cheese.
await household.addToList('nora', 'Crumbled Feta');
const [nora, sam] = await Promise.all(
  (['nora', 'sam'] as const).map(async name => {
    const page = await openShoppingList(await household.member(name));
    await openCart(page, 'Kroger');
    await tap(page, 'Review Shopping Cart');
    await tap(page, 'Confirm Location');
    return page;
  }),
);

/** Opens the search for another product in place of this one. */
async function openSwap(page: Page, name: string) {
  await labelled(page, `Swap ${name}`).click();
  await shown(page, 'Current selection').waitFor();
}

async function swapTo(page: Page, name: string) {
  const swapped = answerTo(page, 'swapShoppingCartItemMutation');
  await labelled(page, `Swap to ${name}`).click();
  await swapped;
}

/** The household's cart at Kroger, as the database has it. */
async function krogers() {
  type Line = { node: { id: string; inTheCart: boolean; product: { productName: string } } };
  type Cart = {
    node: { id: string; store: { name: string }; shoppingcartitemSet: { edges: Line[] } };
  };
  const { shoppingCarts } = await household.ask<{ shoppingCarts: { edges: Cart[] } }>(
    'nora',
    `{ shoppingCarts { edges { node { id store { name } shoppingcartitemSet { edges { node {
         id inTheCart product { productName } } } } } } } }`,
  );
  const cart = shoppingCarts.edges.find(({ node }) => node.store.name === 'Kroger')?.node;
  assert.ok(cart);
  return { id: cart.id, lines: cart.shoppingcartitemSet.edges.map(({ node }) => node) };
}

/** The names of the products in the cart. */
const inCart = async () =>
  (await krogers()).lines
    .filter(({ inTheCart }) => inTheCart)
    .map(({ product }) => product.productName);

test('a sheet about a replaced product closes when Sam has chosen another one', async () => {
  await labelled(nora, 'Why Fresh Goat Cheese?').click();
  await shown(nora, 'A substitution was made').waitFor();
  await openSwap(sam, 'Fresh Goat Cheese');
  await swapTo(sam, 'Sharp Cheddar');
  await shown(nora, 'A substitution was made').waitFor({ state: 'detached' });
});

test('Nora’s search follows what Sam does to the cart, and her choice replaces his', async () => {
  await openSwap(nora, 'Sharp Cheddar');
  await openSwap(sam, 'Sharp Cheddar');
  await swapTo(sam, 'Fresh Mozzarella');
  await labelled(nora, 'Swap to Fresh Mozzarella').waitFor({ state: 'detached' });
  await shown(nora, 'Fresh Mozzarella').waitFor();

  await tap(sam, 'LOCATION');
  await sam.getByPlaceholder('ZIP code').fill('43215');
  const branch = sam.getByRole('radio').filter({ hasText: ', OH' }).first();
  const [name] = (await branch.innerText()).split('\n');
  await branch.click();
  await labelled(nora, `You're shopping at ${name}`).waitFor();

  await swapTo(nora, 'Grated Parmesan');
  await labelled(nora, 'Swap Grated Parmesan').waitFor();
  const cheeses = (await inCart()).filter(name => /Cheddar|Mozzarella|Parmesan/.test(name));
  assert.deepEqual(cheeses, ['Grated Parmesan']);
});

test('what Nora chooses is in the cart, although Sam has just removed the former product', async () => {
  await openSwap(nora, 'Whole Milk');
  const { id, lines } = await krogers();
  const milk = lines.find(({ product }) => product.productName === 'Whole Milk');
  await household.ask(
    'sam',
    `mutation { deleteShoppingCartItem(cartId: ${id}, itemId: ${milk?.id}) { success } }`,
  );
  await swapTo(nora, 'Reduced Fat Milk');
  await labelled(sam, 'Swap Reduced Fat Milk').waitFor();
  assert((await inCart()).includes('Reduced Fat Milk'));
});

test('Nora’s search closes when Sam has ticked the food', async () => {
  await openSwap(nora, 'Reduced Fat Milk');
  await goBack(sam);
  await scrollTo(sam, listRow(sam, 'Whole milk'));
  await listRow(sam, 'Whole milk').click();
  await shown(nora, 'The item is no longer in your cart').waitFor();
  await labelled(nora, 'Search the store').click({ trial: true });
});
