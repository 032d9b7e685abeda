import assert from 'node:assert/strict';
import { once } from 'node:events';
import { test } from 'node:test';
import { run, scalar } from '../core/database/database.ts';
import { ask, change, device, signIn } from '../core/testing/testing.ts';
import {
  type Connection,
  categoryNamed,
  grace,
  inPantry,
  nodes,
  nora,
  PURCHASE,
  type Purchase,
  productNames,
  purchases,
  purchasesIn,
} from './testing.ts';

test('a removed purchase is in the history, and restoring it restores its quantity', async () => {
  const { id, availableQuantity: left } = await inPantry(nora, 'whole milk');
  assert.notEqual(left, 1);
  const update = (what: string) =>
    change(nora, `updatePurchase(purchaseId: ${id}, ${what}) { purchase { id } }`);

  await update('status: "Consumed"');
  assert.equal(await inPantry(nora, 'whole milk'), undefined);
  const [newest] = nodes(await purchases(nora, 'historyFilter: true, first: 1'));
  assert.deepEqual([newest.id, newest.availableQuantity], [id, left]);
  assert.ok(newest.consumedAt);

  await update('status: "In Stock"');
  const { availableQuantity, consumedAt } = await inPantry(nora, 'whole milk');
  assert.deepEqual(
    { availableQuantity, consumedAt },
    { availableQuantity: left, consumedAt: null },
  );

  await assert.rejects(update('availableQuantityFloat: -1'), /quantity/);
});

for (const [field, mutation, newer, older, isTold = true] of [
  ['availableQuantity', 'updatePurchase(availableQuantityFloat: ', '3', '1', false],
  ['frozen', 'updatePurchaseFrozenStatus(frozen: ', 'true', 'false'],
  [
    'expirationDate',
    'updatePurchaseExpirationDate(expirationDate: ',
    '"March 5th, 2031"',
    '"March 1st, 2031"',
  ],
] as const) {
  test(`a change of ${field} that waited for a connection doesn’t undo what others have changed since`, async () => {
    const { id } = await inPantry(nora, 'whole milk');
    const set = async (value: string, madeSecondsAgo: number) => {
      const made = `purchaseId: ${id}, madeSecondsAgo: ${madeSecondsAgo}`;
      const late = `mutation { ${mutation}${value}, ${made}) { message } }`;
      const { overtaken } = (await ask(nora, late)).extensions;
      return { stored: (await inPantry(nora, 'whole milk'))[field], overtaken };
    };
    const { stored } = await set(newer, 0);
    // Whoever made the late change reads that it wasn't saved.
    assert.deepEqual(await set(older, 60), { stored, overtaken: isTold ? [field] : [] });
    assert.notEqual((await set(older, 0)).stored, stored);
  });
}

test('a search finds food in the pantry by what it is, but never another food', async () => {
  const searched = async (text: string) =>
    productNames(await purchases(nora, `searchTerm: "${text}"`));
  assert.deepEqual(await searched('2% milk'), ['Whole Milk']);
  assert.deepEqual(await searched('oat milk'), []);
  // Some green onions are called green garlic.
  assert.deepEqual(await searched('garlic'), ['Garlic Bulbs']);
});

test('of a product’s purchases, the one in the pantry comes first, however many are newer', async () => {
  const { id: oldest, product } = await inPantry(nora, 'mozzarella');
  const setStatus = (id: string, status: string) =>
    change(nora, `updatePurchase(purchaseId: ${id}, status: "${status}") { message }`);
  await setStatus(oldest, 'Consumed');
  const buying = `createPurchase(productId: ${product.id}) { purchase { id } }`;
  const { purchase } = await change<{ purchase: { id: string } }>(nora, buying);
  await setStatus(purchase.id, 'Consumed');
  await setStatus(oldest, 'In Stock');
  const [first] = nodes(await purchases(nora, `product_Id: ${product.id}, first: 1`));
  assert.equal(first.id, oldest);
});

test('a product that is already in the pantry isn’t added again, unless somebody has bought it again', async () => {
  const { product } = await inPantry(nora, 'cheddar');
  type Answer = { message: string | null; added: boolean; purchaseIds: string[] };
  const buy = (...ids: string[]) =>
    change<Answer>(
      nora,
      `createPurchases(productIds: [${ids.join()}]) { message added purchaseIds }`,
    );
  assert.deepEqual(await buy(product.id), {
    message: 'The product is already in your pantry',
    added: false,
    purchaseIds: [],
  });
  const buyAgain = `createPurchase(productId: ${product.id}, boughtAgain: true) { purchase { id } }`;
  assert.ok((await change<{ purchase: object | null }>(nora, buyAgain)).purchase);
  const buyGoneProduct = change(nora, 'createPurchase(productId: 99999) { message }');
  await assert.rejects(buyGoneProduct, /Product not found/);
  const { product: bagels } = nodes(
    await purchases(nora, 'historyFilter: true, searchTerm: "bag"'),
  )[0];
  const { purchaseIds } = await buy(product.id, bagels.id);
  assert.equal(purchaseIds.length, 1);
  const bought = await inPantry(nora, 'bagels');
  assert.equal(nodes(bought.pantrycategorySet)[0].name, 'Bakery');
  assert.ok(bought.expirationDate);
});

test('a product that two members have added is there once, and a late removal by one leaves the other’s', async () => {
  const HOUR = 3600;
  type Answer = { added: boolean; purchases: { id: string; purchaseDate: string }[] };
  const buy = (device: string, hoursAgo: number) =>
    change<Answer>(
      grace,
      `createPurchases(productIds: [9], madeSecondsAgo: ${hoursAgo * HOUR}, deviceUuid: "${device}") {
         added purchases { id purchaseDate } }`,
    );
  const consume = async (id: string, device: string, hoursAgo: number) => {
    const made = `madeSecondsAgo: ${hoursAgo * HOUR}, deviceUuid: "${device}"`;
    const { purchase } = await change<{ purchase: { status: string } }>(
      grace,
      `updatePurchase(purchaseId: ${id}, status: "Consumed", ${made}) { purchase { status } }`,
    );
    return purchase.status;
  };
  const first = await buy('phone', 2);
  const [{ id, purchaseDate }] = first.purchases;
  assert.ok(Date.now() - Date.parse(purchaseDate) >= 2 * HOUR * 1000);
  const second = await buy('tablet', 5);
  assert.deepEqual([second.added, second.purchases[0].id], [false, id]);
  assert.equal(await consume(id, 'tablet', 4), 'IN_STOCK');
  assert.equal(await consume(id, 'phone', 1), 'CONSUMED');
  run('DELETE FROM purchases WHERE id = ?', id);
});

test('an "Undo" leaves food in the pantry that a housemate has found in the kitchen since', async () => {
  const made = (device: string, hoursAgo: number) =>
    `madeSecondsAgo: ${hoursAgo * 3600}, deviceUuid: "${device}"`;
  const buy = (device: string, hoursAgo: number) =>
    change<{ purchases: { id: string }[] }>(
      grace,
      `createPurchases(productIds: [9], ${made(device, hoursAgo)}) { purchases { id } }`,
    );
  const { purchases } = await buy('phone', 2);
  const undo = () =>
    change(
      grace,
      `deletePurchase(purchaseList: [${purchases[0].id}], ${made('phone', 2)}) { success }`,
    );
  await buy('tablet', 1);
  assert.deepEqual(await undo(), { success: false });
  run("DELETE FROM changeTimes WHERE changedOn = 'tablet'");
  assert.deepEqual(await undo(), { success: true });
});

test('a line of a receipt isn’t in the pantry before its product is known, and keeps nothing from being bought', async () => {
  const buy = () =>
    change<{ purchase: object | null }>(grace, 'createPurchase(productId: 7) { purchase { id } }');
  const waiting = scalar<number>(
    `INSERT INTO purchases (householdId, status, harvestedName, recordedAt)
     SELECT householdId, 'PENDING', 'GRN THNG', '2026-01-02' FROM users WHERE firstName = 'Grace'
     RETURNING id`,
  );
  const set = (status: string) =>
    change(
      grace,
      `updatePurchase(purchaseId: ${waiting}, status: "${status}") { purchase { status } }`,
    );
  assert.deepEqual(await set('In Stock'), { purchase: { status: 'PENDING' } });
  await set('Consumed');
  assert.deepEqual(await set('In Stock'), { purchase: { status: 'PENDING' } });
  run("UPDATE purchases SET status = 'IN_STOCK' WHERE id = ?", waiting);
  assert.ok((await buy()).purchase);
  run('DELETE FROM purchases WHERE id = ?', waiting);
});

test('food that is taken from an old receipt was recently added, but not recently bought', async () => {
  const { id } = await inPantry(nora, 'jasmine rice');
  const boughtAt = '2026-03-01T12:00:00.000Z';
  run`
    UPDATE purchases SET status = 'PENDING', purchaseDate = NULL, recordedAt = ${boughtAt}
    WHERE id = ${id}`;
  await change(nora, `updatePurchase(purchaseList: [${id}], status: "In Stock") { message }`);
  const [newest] = nodes(await purchasesIn(await categoryNamed(nora, 'Recently Added'), ''));
  assert.equal(newest.id, id);
  assert.equal(scalar('SELECT purchaseDate FROM purchases WHERE id = ?', id), boughtAt);
});

test('a refused change leaves a purchase open for earlier ones', async () => {
  const { id } = await inPantry(nora, 'butter');
  const update = (what: string) =>
    change(nora, `updatePurchase(purchaseId: ${id}, ${what}) { message }`);
  await assert.rejects(update('status: "Lost"'), /"In Stock" or "Consumed"/);
  await update('availableQuantityFloat: 2, madeSecondsAgo: 60');
  assert.equal((await inPantry(nora, 'butter')).availableQuantity, 2);
});

test('recipes use what is in the pantry, and the substitutes that the household accepts', async () => {
  type Held = {
    isSubstitute: boolean;
    substitutionLevel: number;
    ingredient: { id: string; name: string };
    purchase: Purchase;
  };
  const held = async () => {
    const { data } = await ask<{ householdPurchasesForAllCoreIngredients: Connection<Held> }>(
      nora,
      `{ householdPurchasesForAllCoreIngredients { edges { node {
        isSubstitute substitutionLevel ingredient { id name } purchase { ${PURCHASE} }
      } } } }`,
    );
    const list = nodes(data.householdPurchasesForAllCoreIngredients);
    return new Map(list.map(entry => [entry.ingredient.name, entry]));
  };
  const before = await held();
  assert.equal(before.get('rice')?.isSubstitute, false);
  assert.equal(before.get('quinoa')?.purchase.product.productName, 'Jasmine Rice');
  assert.equal(before.get('quinoa')?.substitutionLevel, 3);

  await change(nora, 'updateHouseholdMutation(substitutionLevel: 2) { success }');
  const strict = await held();
  assert.ok(strict.has('penne') && !strict.has('quinoa'));

  const { data } = await ask<{ pantryMatches: Connection<{ isMatchSubstitute: boolean }> }>(
    nora,
    `{ pantryMatches(coreIngredientId: ${before.get('penne')?.ingredient.id}) {
      edges { node { isMatchSubstitute } }
    } }`,
  );
  assert.deepEqual(nodes(data.pantryMatches), [{ isMatchSubstitute: true }]);
});

test('other members’ devices learn which purchases have changed if the lists stay the same', async () => {
  const { socket } = await device(await signIn('Sam'));
  const { id } = await inPantry(nora, 'butter');
  const wholePantry = { payload_type: 'new_recipes', refresh_pantry: true };
  for (const [what, message] of [
    ['availableQuantityFloat: 0.5', { ...wholePantry, purchase_ids: [id] }],
    ['availableQuantityFloat: 0.5, status: "In Stock"', wholePantry],
    // Somebody takes one of two, and a housemate has taken the other one meanwhile.
    ['availableQuantityFloat: 1, shownQuantity: 2', wholePantry],
  ]) {
    const heard = once(socket, 'message');
    await change(nora, `updatePurchase(purchaseId: ${id}, ${what}) { message }`);
    const { news, ...told } = JSON.parse(String((await heard)[0]));
    assert.deepEqual(told, message);
    // A device that was offline has missed the message, so it must read the lists again.
    const [{ news: missed }] = (await device(nora)).heard;
    assert.equal(missed.changes.pantry > news.changes.pantry, message !== wholePantry);
  }
  assert.equal(scalar('SELECT status FROM purchases WHERE id = ?', id), 'CONSUMED');
});

test('devices read their lists again when an opened can begins to expire soon, and when it is full again', async () => {
  const { socket } = await device(await signIn('Sam'));
  const { id } = await inPantry(nora, 'crushed canned tomatoes');
  const threeDays = 3 * 86_400;
  for (const what of [
    // Made on a phone without a connection.
    `availableQuantityFloat: 2.5, madeSecondsAgo: ${threeDays}, deviceUuid: "phone"`,
    'availableQuantityFloat: 3',
  ]) {
    const heard = once(socket, 'message');
    await change(nora, `updatePurchase(purchaseId: ${id}, ${what}) { message }`);
    assert.equal(JSON.parse(String((await heard)[0])).purchase_ids, undefined);
  }
});

test('a user who was asked about expired food isn’t asked again on the same day', async () => {
  const expired = async () => {
    const { data } = await ask<{ promptUpdatePantry: { purchases: Purchase[] } | null }>(
      grace,
      '{ promptUpdatePantry { purchases { id } } }',
    );
    return data.promptUpdatePantry?.purchases.length;
  };
  assert.ok(await expired());
  assert.equal(await expired(), undefined);
  run("UPDATE userSettings SET updatePantryPromptedAt = datetime('now', '-1 day')");
  assert.ok(await expired());
});

test('another household’s purchases and categories can’t be read or changed', async () => {
  const milk = await inPantry(grace, 'milk');
  const herCategory = await categoryNamed(grace, 'Dairy');
  assert.equal(nodes(await purchases(nora, `product_Id: ${milk.product.id}`)).length, 0);
  const { data, errors } = await ask<{ purchases: Connection<Purchase> }>(
    nora,
    `{ purchases(ids: [${milk.id}]) { edges { node { id } } } }`,
  );
  assert.deepEqual([data.purchases.edges, errors], [[], undefined]);

  for (const mutation of [
    `updatePurchase(purchaseId: ${milk.id}, status: "Consumed") { message }`,
    `updatePurchaseFrozenStatus(purchaseId: ${milk.id}, frozen: true) { message }`,
  ]) {
    await assert.rejects(change(nora, mutation), /not found/, mutation);
  }
  await change(nora, `deletePurchase(purchaseList: [${milk.id}]) { success }`);
  for (const mutation of [
    `deleteAllPurchases(categoryId: ${herCategory.id})`,
    `setPurchaseCategories(purchaseId: ${milk.id}, categoryIds: [])`,
  ]) {
    const { success, message } = await change(nora, `${mutation} { success message }`);
    assert.equal(success, false, mutation);
    assert.match(message ?? '', /not found/, mutation);
  }
  assert.deepEqual(await inPantry(grace, 'milk'), milk);
});

test('food that a housemate has put back into the pantry isn’t deleted with the history', async () => {
  const [milk, cheddar] = [await inPantry(nora, 'milk'), await inPantry(nora, 'cheddar')];
  const ids = `purchaseList: [${milk.id}, ${cheddar.id}]`;
  await change(nora, `updatePurchase(${ids}, status: "Consumed") { message }`);
  await change(nora, `updatePurchase(purchaseId: ${milk.id}, status: "In Stock") { message }`);
  await change(nora, `deletePurchase(${ids}, fromHistory: true) { success }`);
  assert.equal((await inPantry(nora, 'milk')).id, milk.id);
  assert.notEqual(scalar('SELECT status FROM purchases WHERE id = ?', cheddar.id), 'CONSUMED');
  await change(nora, `createPurchase(productId: ${cheddar.product.id}) { message }`);
});

test('emptying the pantry leaves what others have added or changed since the user has seen it', async () => {
  const { product } = await inPantry(nora, 'cheddar');
  const milk = await inPantry(grace, 'milk');
  run("UPDATE purchases SET recordedAt = datetime('now', '-1 day')");
  run("UPDATE changeTimes SET changedAt = datetime('now', '-1 day')");
  await change(grace, `createPurchase(productId: ${product.id}) { message }`);
  await change(grace, `updatePurchase(purchaseId: ${milk.id}, availableQuantity: 3) { message }`);
  // Earlier versions are told to look again.
  assert.deepEqual(await change(grace, 'deleteAllPurchases(seenChange: 1) { success }'), {
    success: false,
  });
  await change(grace, 'deleteAllPurchases(seenSecondsAgo: 60, deviceUuid: "phone") { success }');
  const left = nodes(await purchases(grace, 'historyFilter: false'));
  assert.deepEqual(
    left.map(({ id }) => id).sort(),
    [milk.id, (await inPantry(grace, 'cheddar')).id].sort(),
  );
});

test('emptying the pantry and its history leaves every receipt and the spending as they were', async () => {
  const paid = async () => {
    const { data } = await ask<{ invoiceList: Connection<{ id: string }> }>(
      nora,
      `{
        invoiceList { edges { node { id total reviewed itemCount productCount } } }
        invoiceSummary { data } spendByProductCategory { data } spendByStore { data }
      }`,
    );
    const lines = nodes(data.invoiceList).map(({ id }) =>
      ask(nora, `{ invoicePurchases(invoiceId: ${id}) { edges { node { id price } } } }`),
    );
    return [data, ...(await Promise.all(lines)).map(line => line.data)];
  };
  const before = await paid();
  assert.ok(before.length > 3);
  await change(nora, 'deleteAllPurchases { success }');
  const history = nodes(await purchases(nora, 'historyFilter: true'));
  assert.ok(history.length > 0);
  const ids = history.map(({ id }) => id);
  await change(nora, `deletePurchase(purchaseList: [${ids}], fromHistory: true) { success }`);
  assert.deepEqual(await paid(), before);
  for (const filter of ['historyFilter: true', 'historyFilter: false']) {
    assert.equal((await purchases(nora, filter)).totalCount, 0, filter);
  }
});

test('emptying a category keeps the other purchases, and emptying without a category removes all', async () => {
  const dairy = await categoryNamed(grace, 'Dairy');
  const all = await categoryNamed(grace, 'All');
  await change(grace, `deleteAllPurchases(categoryId: ${dairy.id}) { success }`);
  assert.equal((await categoryNamed(grace, 'All')).totalCount, all.totalCount - dairy.totalCount);
  await change(grace, 'deleteAllPurchases { success }');
  assert.equal((await categoryNamed(grace, 'All')).totalCount, 0);
  assert.ok((await purchases(grace, 'historyFilter: true')).totalCount > 0);
});
