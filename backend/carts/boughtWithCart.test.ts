import assert from 'node:assert/strict';
import { beforeEach, test } from 'node:test';
import { all, column, run, scalar } from '../core/database/database.ts';
import { idOf } from '../core/testing/testing.ts';
import { change, krogers, listMilk, nora, sam } from './testing.ts';

beforeEach(listMilk);

const addText = (text: string) =>
  change(`addManualStringShoppingListItem(manualString: "${text}")`);

const pantry = () =>
  all<{ productName: string; quantity: number }>(
    `SELECT productName, availableQuantity AS quantity FROM purchases
     JOIN products ON products.id = productId ORDER BY productName`,
  ).map(({ productName, quantity }) => `${quantity} ${productName}`);

const list = () =>
  all<{ title: string; quantity: number | null }>(
    'SELECT * FROM shoppingListItems WHERE onTheList ORDER BY title COLLATE NOCASE',
  ).map(({ title, quantity }) => `${quantity ?? ''} ${title}`.trim());

const lineOf = async (name: RegExp) => {
  const { id, lines } = await krogers();
  const line = lines.find(({ product }) => name.test(product.productName));
  assert.ok(line, String(name));
  return `cartId: ${id}, itemId: ${line.id}`;
};

/** Moves the items into the pantry as the application does after a cart has been sent. */
async function buy(itemIds: number[], { isOnline = true, token = nora } = {}) {
  const { id, store } = await krogers();
  if (isOnline) {
    await change(`checkoutCartManually(cartId: ${id}, slItemIds: [${itemIds}])`, token);
  }
  const answer = await change(
    `createPurchasesFromShoppingList(storeId: ${store.id}, slItemIds: [${itemIds}], skipTrip: ${!isOnline}, seenSecondsAgo: 60)`,
    token,
  );
  assert.ok(answer.success, String(answer.message));
}

for (const isOnline of [true, false]) {
  test(`the pantry gets what the cart has sent, also ${isOnline ? 'after' : 'without'} a checkout`, async () => {
    for (const text of ['1 can salmon', 'eggs', 'coffee', 'coffee beans']) await addText(text);
    const fillet = idOf('products', 'productName', 'Atlantic Salmon Fillet');
    await change(
      `swapShoppingCartItem(${await lineOf(/Canned Pink Salmon/)}, productId: ${fillet}, price: 1)`,
    );
    await change(`editShoppingCartItem(${await lineOf(/Salmon/)}, quantity: 2)`);
    await change(`deleteShoppingCartItem(${await lineOf(/Eggs/)})`);
    const { id } = await krogers();
    await change(`markCartAsTransferred(cartId: ${id})`);
    // What happens afterwards doesn't change what the store brings.
    const [milk] = column<number>('SELECT id FROM shoppingListItems WHERE productId NOT NULL');
    await change(`updateShoppingListItems(itemIds: [${milk}], quantity: 4)`, sam);
    await change(`editShoppingCartItem(${await lineOf(/Salmon/)}, quantity: 5)`, sam);

    run("UPDATE changeTimes SET changedAt = strftime('%FT%TZ', changedAt, '-2 hours')");
    const sent = column<number>('SELECT itemId FROM sentItems');
    assert.equal(sent.length, 4);
    await buy(sent, { isOnline });
    assert.deepEqual(pantry(), [
      '2 Atlantic Salmon Fillet',
      '2 Medium Roast Coffee',
      '1 Reduced Fat Milk',
    ]);
    assert.deepEqual(list(), ['eggs', '3 Whole Milk']);
    // Kroger's milk has larger packages.
    const left = (await krogers()).lines.map(({ quantity, inTheCart }) => [quantity, inTheCart]);
    assert.deepEqual(left, [
      [2, true],
      [1, false],
    ]);
    assert.equal(scalar('SELECT count(*) FROM sentItems'), 0);
  });
}

test('what was sent but not bought there is bought as the list says', async () => {
  const { id } = await krogers();
  await change(`editShoppingCartItem(${await lineOf(/Milk/)}, quantity: 3)`);
  await change(`markCartAsTransferred(cartId: ${id})`);
  await change('checkUncheckShoppingListItems(checked: true, updateAll: true)');
  await change('createPurchasesFromShoppingList(slItemIds: [])');
  assert.deepEqual(pantry(), ['1 Whole Milk']);
});
