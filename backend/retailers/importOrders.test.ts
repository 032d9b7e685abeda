import assert from 'node:assert/strict';
import { once } from 'node:events';
import { test } from 'node:test';
import { addRow, all, one, run, scalar } from '../core/database/database.ts';
import { daysAgo } from '../core/dates/daysAgo.ts';
import { ask, device, idOf, moveIn, signIn } from '../core/testing/testing.ts';
import { readOrder } from './readOrder.ts';
import { bag, connect, invoicesOf, order, pageOf, rice, upload as uploadPage } from './testing.ts';

const [nora, grace] = await Promise.all([signIn('Nora'), signIn('Grace')]);
const connectionId = await connect(grace);

const upload = (
  token: string,
  orderId: string,
  text: string,
  { id = connectionId, statusCode = 200 } = {},
) => uploadPage(token, id, orderId, text, statusCode);

const invoices = (token = grace) => invoicesOf(token);

const knowsOfPurchases = () =>
  one(
    `SELECT 1 FROM onboardingSteps JOIN storeConnections USING (userId)
     WHERE storeConnections.id = ? AND step = 'PURCHASES_DOWNLOADED'`,
    connectionId,
  ) !== undefined;

test('an order is imported once, and later imports only add its new items', async () => {
  assert.equal(knowsOfPurchases(), false);
  await upload(grace, '1', pageOf({ order: order('1', [rice]) }));
  await upload(grace, '1', pageOf({ order: order('1', [rice]) }));
  assert.equal(knowsOfPurchases(), true);
  assert.deepEqual(await invoices(), [{ ...(await invoices())[0], itemCount: 1, pantryCount: 1 }]);

  await upload(grace, '1', pageOf({ order: order('1', [rice, bag]) }));
  const [invoice] = await invoices();
  const { itemCount, productCount, pantryCount } = invoice;
  assert.deepEqual([itemCount, productCount, pantryCount], [2, 1, 1]);

  await ask(grace, `mutation { deleteInvoice(id: ${invoice.id}) { success } }`);
  await upload(grace, '1', pageOf({ order: order('1', [rice]) }));
  assert.deepEqual(await invoices(), []);
});

test('an order whose receipt somebody has photographed doesn’t come a second time', async () => {
  const purchaseDate = new Date().toISOString().slice(0, 10);
  const householdId = scalar<number>(
    "SELECT householdId FROM users WHERE firstName = 'Grace'",
  ) as number;
  const receipt = {
    householdId,
    importSource: 'RECEIPT_SCAN',
    reviewed: true,
    recordedAt: purchaseDate,
  };
  const id = addRow('invoices', { ...receipt, purchaseDate, total: 8, storeId: 1 });
  const { data } = await ask<{ usersStoreConnections: { edges: { node: object }[] } }>(
    grace,
    '{ usersStoreConnections { edges { node { invoiceInfoPastMonth { invoiceCount totalCost } } } } }',
  );
  assert.deepEqual(
    data.usersStoreConnections.edges[0].node,
    { invoiceInfoPastMonth: { invoiceCount: 1, totalCost: 8 } },
    'the store counts it among its receipts',
  );
  for (const items of [[rice], [rice, bag]]) {
    await upload(grace, 'photographed', pageOf({ order: order('photographed', items) }));
    const [{ itemCount }, ...others] = await invoices();
    assert.deepEqual([itemCount, others], [items.length - 1, []], 'only what was added since');
  }
  await ask(grace, `mutation { deleteInvoice(id: ${id}) { success } }`);
});

for (const [what, orderDate, count, fee, isSame] of [
  ['dated a day later', -1, 4, 0, true],
  ['with a delivery fee', 0, 5, 3.99, true],
  ['for the same lunch on the next day', -1, 2, 0, false],
  ['of the next week', -7, 6, 0, false],
] as const) {
  test(`a photographed receipt and an order ${what} are ${isSame ? 'one purchase' : 'two'}`, async () => {
    const householdId = scalar<number>(
      "SELECT householdId FROM users WHERE firstName = 'Grace'",
    ) as number;
    const recordedAt = new Date().toISOString();
    const items = Array.from({ length: count }, (_, place) => ({
      name: `Thing ${place}`,
      upc: null,
      quantity: 1,
      price: 1.5 + place,
    }));
    const receipt = { householdId, importSource: 'RECEIPT_SCAN', reviewed: true, recordedAt };
    const id = addRow('invoices', {
      ...receipt,
      purchaseDate: recordedAt.slice(0, 10),
      total: 8,
      storeId: 1,
    });
    for (const { price } of items) {
      addRow('purchases', { householdId, invoiceId: id, recordedAt, price, status: 'IN_STOCK' });
    }
    const orderId = `same${orderDate}${count}`;
    const bought = order(orderId, items, daysAgo(orderDate));
    await upload(grace, orderId, pageOf({ order: { ...bought, total: 8 + fee } }));
    const found = await invoices();
    for (const invoice of found) {
      await ask(grace, `mutation { deleteInvoice(id: ${invoice.id}) { success } }`);
    }
    assert.equal(found.length, isSame ? 1 : 2);
  });
}

test('an order replaces its photographed receipt if nobody reviews that', async () => {
  const householdId = scalar<number>(
    "SELECT householdId FROM users WHERE firstName = 'Grace'",
  ) as number;
  const hoursAgo = (hours: number) => new Date(Date.now() - hours * 3_600_000).toISOString();
  const photographed = (recordedAt: string) => {
    const receipt = { householdId, importSource: 'RECEIPT_SCAN', recordedAt, storeId: 1 };
    return addRow('invoices', { ...receipt, purchaseDate: hoursAgo(0).slice(0, 10), total: 8 });
  };
  const send = async () => {
    await upload(grace, 'reviewed', pageOf({ order: order('reviewed', [rice]) }));
    return (await invoices()).map(({ id, itemCount }) => [Number(id), itemCount]);
  };
  const isNew = async (receipt: number) => {
    const [[id, itemCount], ...others] = await send();
    assert.deepEqual([itemCount, others], [1, []]);
    return id !== receipt;
  };
  assert.ok(await isNew(photographed(hoursAgo(2))));
  run("DELETE FROM invoices WHERE orderId = 'reviewed'");

  const inReview = photographed(hoursAgo(0.5));
  assert.deepEqual(await send(), [[inReview, 0]], 'the user is just choosing what comes');
  await ask(grace, `mutation { deleteInvoice(id: ${inReview}, unlessUsed: true) { success } }`);
  assert.ok(await isNew(inReview), 'the photo was discarded, not the order');
  run("DELETE FROM invoices WHERE orderId = 'reviewed'");

  const leftLater = photographed(hoursAgo(0.5));
  assert.deepEqual(await send(), [[leftLater, 0]]);
  run`UPDATE invoices SET recordedAt = ${hoursAgo(2)} WHERE id = ${leftLater}`;
  assert.ok(await isNew(leftLater));
  run("DELETE FROM invoices WHERE orderId = 'reviewed'");
});

test('food that came from the list isn’t in the pantry twice after the store has sent the order', async () => {
  const inPantry = () =>
    all(
      `SELECT availableQuantity, price FROM stock JOIN users USING (householdId)
       WHERE firstName = 'Grace' AND productName = 'Jasmine Rice'`,
    ).map(row => Object.values(row as object));
  const before = inPantry();
  const productId = idOf('products', 'productName', 'Jasmine Rice');
  await ask(
    grace,
    `mutation { addProductsToShoppingList(productIds: [${productId}]) { success } }`,
  );
  await ask(
    grace,
    'mutation { checkUncheckShoppingListItems(checked: true, updateAll: true) { success } }',
  );
  await ask(grace, 'mutation { createPurchasesFromShoppingList { success } }');
  assert.deepEqual(inPantry(), [...before, [1, null]]);
  await upload(grace, 'listed', pageOf({ order: order('listed', [rice]) }));
  const bought = [...before, [rice.quantity, rice.price]];
  assert.deepEqual(inPantry(), bought);
  await ask(
    grace,
    `mutation { removeAllPurchasesMutation(connectionId: ${connectionId}) { success } }`,
  );
  assert.deepEqual(inPantry(), bought, 'only what the store alone has brought leaves with it');
  const [{ id }] = await invoices();
  await ask(grace, `mutation { deleteInvoice(id: ${id}) { success } }`);
});

test('carts are read again after an import, because paid prices count there', async () => {
  const latestChange = async () => (await device(grace)).heard[0].news.changes.carts;
  const before = await latestChange();
  await upload(grace, 'paid', pageOf({ order: order('paid', [rice]) }));
  assert.ok((await latestChange()) > before);
  await ask(grace, `mutation { deleteInvoice(id: ${(await invoices())[0].id}) { success } }`);
});

test('a line without a price or a name is left out, and the order arrives', async () => {
  const odd = [{ name: 'Out of stock', quantity: 1 }, { quantity: 1, price: 2 }, null as never];
  await upload(grace, 'odd', pageOf({ order: order('odd', [...odd, rice]) }));
  assert.equal((await invoices())[0].itemCount, 1);
  await ask(grace, `mutation { deleteInvoice(id: ${(await invoices())[0].id}) { success } }`);
});

test('an old order doesn’t add expired food to the pantry', async () => {
  const milk = scalar<string>("SELECT upc FROM products WHERE productName = 'Whole Milk'");
  const item = { name: 'Milk', upc: milk, quantity: 1, price: 3 };
  await upload(grace, '2', pageOf({ order: order('2', [item], '2026-01-02T10:00:00Z') }));
  const [invoice] = await invoices();
  assert.deepEqual([invoice.itemCount, invoice.pantryCount], [1, 0]);
});

test('a product has the size that the retailer’s title tells', async () => {
  const titles = [
    ['Maple Farms Oat Milk, 32 fl oz (Pack of 6)', 192 * 29.574],
    ['Maple Farms 2% Reduced Fat Milk Half Gallon', 64 * 29.574],
    ['Crunch Peanut Butter 7g Protein, 16 oz Jar', 453.592],
    ['Maple Farms Organic Bananas, 1 Bunch', null],
  ] as const;
  for (const [place, [name, size]] of titles.entries()) {
    const item = { name, upc: null, quantity: 1, price: 3 };
    await upload(grace, `size${place}`, pageOf({ order: order(`size${place}`, [item]) }));
    const [product] = all<{ size: number | null }>(
      'SELECT quantityInGramsOrMl AS size FROM products WHERE productName = ?',
      name,
    );
    assert.ok(Math.abs((product.size ?? 0) - (size ?? 0)) < 1, `${name}: ${product.size}`);
    await ask(grace, `mutation { deleteInvoice(id: ${(await invoices())[0].id}) { success } }`);
  }
});

test('past purchases contain what an order has brought, but not the guesses for a receipt', async () => {
  const keep = (preference: string) =>
    ask(
      grace,
      `mutation { updateStoreConnection(connectionId: ${connectionId}, downloadPreference: "${preference}") { message } }`,
    );
  const pastPurchases = async () => {
    const { data } = await ask<{
      householdPurchases: { edges: { node: { product: { productName: string } } }[] };
    }>(
      grace,
      '{ householdPurchases(pastPurchases: true) { edges { node { product { productName } } } } }',
    );
    return data.householdPurchases.edges.map(({ node }) => node.product.productName);
  };
  await keep('FOOD');
  const towels = { name: 'Paper Towels', upc: null, quantity: 1, price: 5 };
  await upload(grace, 'towels', pageOf({ order: order('towels', [towels]) }));
  const [{ id, pantryCount }] = await invoices();
  assert.equal(pantryCount, 0);
  const soap = { name: 'Hand Soap', upc: null, quantity: 1, price: 5 };
  await upload(grace, 'soap', pageOf({ order: order('soap', [soap], '2025-01-02') }));
  // The order that arrived last is the oldest.
  const bought = await pastPurchases();
  assert.equal(bought[0], 'Paper Towels');
  assert.equal(bought.at(-1), 'Hand Soap');
  run("UPDATE invoices SET importSource = 'RECEIPT_SCAN' WHERE id = ?", id);
  assert.ok(!(await pastPurchases()).includes('Paper Towels'));
  await ask(grace, `mutation { deleteInvoice(id: ${id}) { success } }`);
  await keep('ALL');
});

for (const [what, text] of [
  ['no page data', '<p>Please enable scripts</p>'],
  ['another order', pageOf({ order: order('999', [rice]) })],
  ['amounts that are none', pageOf({ order: order('3', [{ ...rice, quantity: -2 }]) })],
  ['a year that is none', pageOf({ order: order('3', [rice], '+275760-09-13T00:00:00Z') })],
  ['broken data', '<script id="__NEXT_DATA__">{"props":</script>'],
]) {
  test(`a page with ${what} brings nothing and breaks nothing`, async () => {
    const before = await invoices();
    const { errors } = await upload(grace, '3', text);
    assert.equal(errors, undefined);
    assert.deepEqual(await invoices(), before);
  });
}

test('an order keeps its day in every time zone if the retailer tells no time', () => {
  const rawTextResponse = `<span class="order-date-invoice-item">Ordered on December 20, 2026</span>
    <span class="grand-total-price">$8.00</span>`;
  const url = 'https://shop.example/details?orderID=1';
  assert.equal(readOrder('Amazon', { url, rawTextResponse })?.order?.date, '2026-12-20');
});

test('what Kroger has sold is known by the barcode on its package', () => {
  const receiptId = {
    divisionNumber: 701,
    storeNumber: 12,
    transactionDate: '2026-12-20',
    terminalNumber: 4,
    transactionId: 99,
  };
  const url = `https://shop.example/receipts?clOrderId=${Object.values(receiptId).join('~')}`;
  const upcOf = (baseUpc: string) => {
    const receipt = {
      receiptId,
      transactionTime: '2026-12-20T10:00:00Z',
      total: 3,
      items: [{ description: 'Milk', baseUpc, quantity: 1, extendedPrice: 3 }],
    };
    const order = readOrder('Kroger', { url, rawTextResponse: JSON.stringify([receipt]) })?.order;
    return order?.items[0].upc;
  };
  assert.equal(upcOf('0001111041700'), '0011110417008');
  assert.equal(upcOf('0000000004011'), null, 'the number of bananas');
});

test('a page full of opening brackets is read at once', { timeout: 2000 }, () => {
  const rawTextResponse = `<b class="order-date-invoice-item">${'<'.repeat(200_000)}</span>`;
  const url = 'https://shop.example/details?orderID=1';
  assert.equal(readOrder('Amazon', { url, rawTextResponse }), undefined);
});

test('an order that couldn’t be read is requested again, but one that no longer exists isn’t', async () => {
  const { heard, socket } = await device(grace);
  await upload(grace, 'busy', 'Try again later', { statusCode: 503 });
  await upload(grace, 'signed out', 'Sign in', { statusCode: 401 });
  await upload(grace, 'robot', '<script src="/captcha/captcha.js"></script>');
  await upload(grace, 'changed', '<p>Our new page</p>');
  await upload(grace, 'gone', 'We couldn’t find this order', { statusCode: 404 });
  socket.close();
  await once(socket, 'close');
  const processed = heard.flatMap(message =>
    'processed_order_ids' in message ? message.processed_order_ids : [],
  );
  assert.deepEqual(processed, ['gone']);
});

test('an order with several lines of the same product adds each of them, and later only what is new', async () => {
  const purchases = async () => {
    const [{ id }] = await invoices();
    const answer = await ask<{
      invoicePurchases: {
        edges: {
          node: {
            id: string;
            status: string;
            purchasedQuantity: number;
            availableQuantity: number;
          };
        }[];
      };
    }>(
      grace,
      `{ invoicePurchases(invoiceId: ${id}) {
        edges { node { id status purchasedQuantity availableQuantity } }
      } }`,
    );
    const lines = answer.data.invoicePurchases.edges.map(({ node }) => node);
    return lines.filter(({ status }) => status === 'IN_STOCK');
  };
  const quantities = async () =>
    (await purchases()).map(({ purchasedQuantity }) => purchasedQuantity).toSorted();
  const ham = { name: 'HAM BY WEIGHT', upc: null, quantity: 0.52, price: 4 };

  await upload(grace, '5', pageOf({ order: order('5', [rice, rice, ham]) }));
  assert.deepEqual(await quantities(), [0.52, 2, 2]);
  const inPantry = (await purchases()).map(({ availableQuantity }) => availableQuantity);
  assert.deepEqual(inPantry.toSorted(), [1, 2, 2], 'what was weighed is one thing');

  const thrownAway = (await purchases()).find(({ purchasedQuantity }) => purchasedQuantity === 2);
  await ask(grace, `mutation { deletePurchase(purchaseList: [${thrownAway?.id}]) { success } }`);
  const later = [rice, { ...rice, quantity: 3 }, { ...ham, quantity: 0.55 }];
  await upload(grace, '5', pageOf({ order: order('5', later) }));
  assert.deepEqual(await quantities(), [0.52, 1, 2]);
});

test('an order that the store has corrected loses what didn’t come, unless somebody has used it', async () => {
  const names = ['Bosc Pears', 'Oat Milk', 'Rye Bread', 'Feta'];
  const [pears, milk, bread, feta] = names.map(name => ({
    name,
    upc: null,
    quantity: 3,
    price: 6,
  }));
  const send = (...items: object[]) =>
    upload(grace, 'corrected', pageOf({ order: order('corrected', items) }));
  const lines = () =>
    all<{ name: string; left: number; price: number }>(
      `SELECT harvestedName AS name, availableQuantity AS left, price FROM purchases
       WHERE invoiceId = (SELECT id FROM invoices WHERE orderId = 'corrected') ORDER BY name`,
    ).map(({ name, left, price }) => `${left} ${name} ${price}`);

  await send(pears, milk, bread);
  run("UPDATE purchases SET availableQuantity = 1 WHERE harvestedName = 'Rye Bread'");
  const corrected = [{ ...pears, quantity: 1, price: 2 }, feta];
  const { heard, socket } = await device(grace);
  for (let time = 1; time <= 2; time++) {
    await send(...corrected);
    assert.deepEqual(lines(), ['1 Bosc Pears 2', '3 Feta 6', '1 Rye Bread 6']);
  }
  await send(corrected[0], { ...feta, name: undefined });
  assert.deepEqual(
    lines(),
    ['1 Bosc Pears 2', '3 Feta 6', '1 Rye Bread 6'],
    'a line is unreadable',
  );
  await send(corrected[0]);
  assert.deepEqual(lines(), ['1 Bosc Pears 2', '1 Rye Bread 6']);
  await send(...corrected, milk);
  assert.deepEqual(lines(), ['1 Bosc Pears 2', '3 Feta 6', '3 Oat Milk 6', '1 Rye Bread 6']);
  socket.close();
  await once(socket, 'close');
  const news = heard.filter(message => message.payload_type === 'new_recipes');
  assert.equal(news.length, 3, 'each change is shown at once');
});

test('what was cancelled at Albertsons leaves the pantry, although the device doesn’t open it again', async () => {
  const id = await connect(grace, idOf('stores', 'name', 'Albertsons'));
  const site = 'https://shop.example/order-account/api/order';
  const send = (mutation: string, url: string, content: object) =>
    ask(
      grace,
      `mutation ($requests: [SaveWebViewStoreResponseInput]) {
         ${mutation}(storeConnectionId: ${id}, requests: $requests) { success } }`,
      { requests: [{ url, rawTextResponse: JSON.stringify(content), statusCode: 200 }] },
    );
  const items = [{ itemDescription: 'Bosc Pears', quantity: 2, netAmount: 6 }];
  for (const orderNumber of ['kept', 'cancelled']) {
    const content = { orderNumber, purchaseDate: daysAgo(0), totalAmount: 6, items };
    await send('processWebViewInvoiceResponsesMutation', `${site}/${orderNumber}`, content);
  }
  const paid = () =>
    all<{ orderId: string; total: number; lines: number }>(
      `SELECT orderId, total, (SELECT count(*) FROM purchases
      WHERE invoiceId = invoices.id) AS lines
       FROM invoices WHERE storeConnectionId = ? ORDER BY id`,
      id,
    ).map(({ orderId, total, lines }) => [orderId, total, lines]);
  assert.deepEqual(paid(), [
    ['kept', 6, 1],
    ['cancelled', 6, 1],
  ]);
  const orders = [
    { orderNumber: 'kept', event: 'DELIVERED' },
    { orderNumber: 'cancelled', event: 'CANCELLED' },
    { orderNumber: 'never seen', event: 'CANCELLED' },
  ];
  await send('saveWebViewStoreResponsesMutation', site, { orders });
  assert.deepEqual(paid(), [
    ['kept', 6, 1],
    ['cancelled', 0, 0],
  ]);
});

test('an order isn’t imported again after its buyer has moved to another household', async () => {
  const page = (orderId: string) => pageOf({ order: order(orderId, [rice]) });
  await ask(grace, 'mutation { leaveHouseholdMutation { message } }');
  await upload(grace, '5', page('5'));
  assert.deepEqual(await invoices(), []);

  // Nora uses the same account at the retailer.
  await upload(grace, '6', page('6'));
  await upload(nora, '6', page('6'), { id: await connect(nora) });
  const before = await invoices(nora);
  await moveIn(grace, nora);
  assert.deepEqual(await invoices(), before);

  // Grace's former household is treated as if she had deleted this order there.
  const answer = await ask(nora, `mutation { deleteInvoice(id: ${before[0].id}) { success } }`);
  assert.deepEqual(answer.data, { deleteInvoice: { success: true } });
});

test('users can’t import orders into another user’s connection', async () => {
  const { data } = await upload(nora, '4', pageOf({ order: order('4', [rice]) }));
  assert.deepEqual(Object.values(data), [
    { success: false, message: 'Store connection not found' },
  ]);
});

test('an order is offered for review until its products are in the pantry', async () => {
  await ask(
    grace,
    `mutation { updateStoreConnection(connectionId: ${connectionId}, downloadPreference: "MANUAL") { message } }`,
  );
  await upload(grace, 'reviewed', pageOf({ order: order('reviewed', [rice, bag]) }));
  const ordersToReview = async () => {
    const { data } = await ask<{
      usersStoreConnections: { edges: { node: { invoicesToReview: { edges: object[] } } }[] };
    }>(
      grace,
      '{ usersStoreConnections { edges { node { invoicesToReview { edges { node { id } } } } } } }',
    );
    return data.usersStoreConnections.edges.flatMap(({ node }) => node.invoicesToReview.edges);
  };
  const [{ id }] = await invoices();
  assert.deepEqual(await ordersToReview(), [{ node: { id } }]);
  const purchaseId = scalar<number>(
    'SELECT id FROM purchases WHERE invoiceId = ? AND productId',
    id,
  );
  await ask(
    grace,
    `mutation { updatePurchase(purchaseId: ${purchaseId}, status: "In Stock") { message } }`,
  );
  assert.deepEqual(await ordersToReview(), []);
  await ask(
    grace,
    `mutation { deleteInvoice(id: ${id}) { success }
       updateStoreConnection(connectionId: ${connectionId}, downloadPreference: "ALL") { message } }`,
  );
});
