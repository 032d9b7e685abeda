import assert from 'node:assert/strict';
import { test } from 'node:test';
import { ask, signIn } from '../core/testing.ts';

const [nora, sam, grace] = await Promise.all([signIn('Nora'), signIn('Sam'), signIn('Grace')]);

type Outcome = { success: boolean; message: string | null; itemIds: string[] };

const add = async (token: string, productIds: string) =>
  (
    await ask<{ addProductsToShoppingList: Outcome }>(
      token,
      `mutation { addProductsToShoppingList(productIds: [${productIds}]) { success message itemIds } }`,
    )
  ).data.addProductsToShoppingList;

const itemOf = async (token: string, productId: number) =>
  (
    await ask<{ shoppingListProduct: { id: string } | null }>(
      token,
      `{ shoppingListProduct(productId: ${productId}) { id } }`,
    )
  ).data.shoppingListProduct;

test('a product stands on the household’s list once, and only members take it off', async () => {
  const { itemIds } = await add(nora, '1, 2');
  assert.equal(itemIds.length, 2);
  assert.equal((await add(sam, '1')).message, 'The product is already in your shopping list');
  assert.equal((await add(sam, '1, 2')).message, 'The products are already in your shopping list');
  assert.equal((await add(sam, '1, 3')).itemIds.length, 1);

  const remove = (token: string) =>
    ask(token, `mutation { deleteShoppingListItems(itemIds: [${itemIds}]) { success } }`);
  await remove(grace);
  assert.ok(await itemOf(sam, 1));
  await remove(sam);
  assert.equal(await itemOf(nora, 1), null);
});
