import assert from 'node:assert/strict';
import { once } from 'node:events';
import { afterEach, test } from 'node:test';
import { userByEmail } from '../accounts/accounts.ts';
import { run, scalar } from '../core/database/database.ts';
import { storedToday } from '../core/dates/localDate.ts';
import { dayAfter } from '../core/dates/localHours.ts';
import type { User } from '../core/graphql/context.ts';
import { ask, change, device, signIn } from '../core/testing/testing.ts';
import { setFrozen } from './purchaseChanges.ts';
import { computeExpiry } from './purchaseExpiry.ts';

type Category = { id: string; name: string; totalCount: number; updatedAt: string };
type Purchase = {
  id: string;
  status: string;
  availableQuantity: number;
  consumedAt: string | null;
  expirationDate: string | null;
  frozen: boolean;
  product: { id: string; productName: string };
  pantrycategorySet: Connection<Category>;
};
type Connection<Node> = {
  edges: { node: Node }[];
  pageInfo: { endCursor: string; hasNextPage: boolean };
  totalCount: number;
};

const PURCHASE = `id status availableQuantity consumedAt expirationDate frozen
  product { id productName } pantrycategorySet { edges { node { id name } } }`;
const PURCHASES = `edges { node { ${PURCHASE} } } pageInfo { endCursor hasNextPage } totalCount`;

const nodes = <Node>({ edges }: { edges: { node: Node }[] }) => edges.map(({ node }) => node);
const productNames = (list: Connection<Purchase>) =>
  nodes(list).map(({ product }) => product.productName);

const [nora, grace] = await Promise.all([signIn('Nora'), signIn('Grace')]);

const categories = async (token: string, isActive: boolean | null = true) =>
  nodes(
    (
      await ask<{ householdPantryCategories: Connection<Category> }>(
        token,
        `query ($isActive: Boolean) {
          householdPantryCategories(isActive: $isActive) { edges { node { id name totalCount updatedAt } } }
        }`,
        { isActive },
      )
    ).data.householdPantryCategories,
  );

const categoryNamed = async (token: string, name: string) =>
  (await categories(token)).find(category => category.name === name) as Category;

const purchases = async (token: string, filter: string, variables = {}) =>
  (
    await ask<{ householdPurchases: Connection<Purchase> }>(
      token,
      `{ householdPurchases(${filter}) { ${PURCHASES} } }`,
      variables,
    )
  ).data.householdPurchases;

const inPantry = async (token: string, searchTerm: string) =>
  nodes(await purchases(token, `searchTerm: "${searchTerm}"`))[0];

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

for (const [field, mutation, newer, older] of [
  ['availableQuantity', 'updatePurchase(availableQuantityFloat: ', '3', '1'],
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
      await change(nora, `${mutation}${value}, ${made}) { message }`);
      return (await inPantry(nora, 'whole milk'))[field];
    };
    const shown = await set(newer, 0);
    assert.equal(await set(older, 60), shown);
    assert.notEqual(await set(older, 0), shown);
  });
}

test('a search finds food in the pantry by what it is, but never another food', async () => {
  const searched = async (text: string) =>
    productNames(await purchases(nora, `searchTerm: "${text}"`));
  assert.deepEqual(await searched('2% milk'), ['Whole Milk']);
  assert.deepEqual(await searched('oat milk'), []);
  assert.deepEqual(await searched('garlic'), ['Garlic Bulbs', 'Green Onions']);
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

test('a refused change leaves a purchase open for earlier ones', async () => {
  const { id } = await inPantry(nora, 'butter');
  const update = (what: string) =>
    change(nora, `updatePurchase(purchaseId: ${id}, ${what}) { message }`);
  await assert.rejects(update('status: "Lost"'), /"In Stock" or "Consumed"/);
  await update('availableQuantityFloat: 2, madeSecondsAgo: 60');
  assert.equal((await inPantry(nora, 'butter')).availableQuantity, 2);
});

test('a new category gets the chosen position, and default categories can’t be renamed', async () => {
  const names = async () => (await categories(nora)).map(({ name }) => name);
  const before = await names();
  await change(nora, 'addCategory(name: " Garage Fridge ", position: 1) { success }');
  assert.deepEqual(await names(), before.toSpliced(1, 0, 'Garage Fridge'));

  const again = await change(nora, 'addCategory(name: "garage fridge") { success message }');
  assert.deepEqual(again, {
    success: false,
    message: 'There is already a category "garage fridge"',
  });
  // Another member was offline and has added the same one, with food in it.
  const shared = await change<{ categoryId: string }>(
    nora,
    'addCategory(name: "garage fridge", seenSecondsAgo: 60) { categoryId }',
  );
  assert.equal(shared.categoryId, (await categoryNamed(nora, 'Garage Fridge')).id);

  const dairy = await categoryNamed(nora, 'Dairy');
  await change(
    nora,
    `editCategory(categoryId: ${dairy.id}, name: "Cows", isActive: false) { success }`,
  );
  assert.ok(!(await names()).includes('Dairy'));
  const hidden = (await categories(nora, null)).at(-1);
  assert.equal(hidden?.name, 'Dairy');
  assert.notEqual(hidden?.updatedAt, dairy.updatedAt);

  // The application only sends the shown categories when the user moves one. The hidden one must
  // keep its place.
  const shown = await categories(nora);
  await change(
    nora,
    `editCategories(orderedCategoriesIds: [${shown.toReversed().map(({ id }) => id)}]) { success }`,
  );
  assert.deepEqual(await names(), shown.map(({ name }) => name).toReversed());
  assert.equal((await categories(nora, null)).length, shown.length + 1);
  await change(nora, `editCategory(categoryId: ${dairy.id}, isActive: true) { success }`);
  assert.equal((await names())[0], 'Dairy');
});

test('late changes of categories leave what a housemate has decided since', async () => {
  for (const name of ['Cellar', 'Shed'])
    await change(nora, `addCategory(name: "${name}") { success }`);
  const cellar = await categoryNamed(nora, 'Cellar');
  const shed = await categoryNamed(nora, 'Shed');
  const made = (device: string, minutesAgo: number) =>
    `madeSecondsAgo: ${minutesAgo * 60}, deviceUuid: "${device}"`;
  const edit = (what: string) =>
    change(nora, `editCategory(categoryId: ${cellar.id}, ${what}) { success }`);

  await edit(`name: "Vault", ${made('tablet', 10)}`);
  await edit(`name: "Basement", isActive: false, ${made('phone', 20)}`);
  const vault = (await categories(nora, null)).find(({ id }) => id === cellar.id);
  assert.deepEqual(
    [vault?.name, (await categories(nora)).some(({ id }) => id === cellar.id)],
    ['Vault', false],
  );

  const seen = (await categories(nora)).map(({ id }) => id);
  const moveShed = (place: number, device: string, minutesAgo: number) => {
    const others = seen.filter(id => id !== shed.id);
    const order = `orderedCategoriesIds: [${others.toSpliced(place, 0, shed.id)}], shownCategoriesIds: [${seen}]`;
    return change(nora, `editCategories(${order}, ${made(device, minutesAgo)}) { success }`);
  };
  await moveShed(3, 'tablet', 10);
  await moveShed(5, 'phone', 20);
  assert.equal((await categories(nora))[3].name, 'Shed');

  const remove = (device: string, minutesAgo: number) =>
    change<{ success: boolean; message: string | null }>(
      nora,
      `deleteCategory(categoryId: ${shed.id}, ${made(device, minutesAgo)}) { success message }`,
    );
  assert.match((await remove('phone', 15)).message ?? '', /changed the category "Shed" meanwhile/);
  assert.equal((await remove('phone', 5)).success, true);
  await change(nora, `deleteCategory(categoryId: ${cellar.id}) { success }`);
});

test('choosing categories replaces those of one purchase, but adds to those of several', async () => {
  const [snacks, frozen] = await Promise.all(
    ['Snacks', 'Frozen'].map(name => categoryNamed(nora, name)),
  );
  const [apples, bananas] = [await inPantry(nora, 'apples'), await inPantry(nora, 'bananas')];
  const filedUnder = async (searchTerm: string) =>
    nodes((await inPantry(nora, searchTerm)).pantrycategorySet)
      .map(({ name }) => name)
      .sort();

  const file = (what: string, ...ids: string[]) =>
    change(nora, `setPurchaseCategories(${what}, categoryIds: [${ids}]) { success }`);
  await file(`purchaseId: ${apples.id}`, snacks.id);
  assert.deepEqual(await filedUnder('apples'), ['Snacks']);
  await file(`purchaseList: [${apples.id}, ${bananas.id}]`, frozen.id);
  assert.deepEqual(await filedUnder('apples'), ['Frozen', 'Snacks']);
  assert.deepEqual(await filedUnder('bananas'), ['Frozen', 'Fruits & Vegetables']);
  const deletedMeanwhile = '99999';
  await file(`purchaseId: ${apples.id}`, snacks.id, deletedMeanwhile);
  assert.deepEqual(await filedUnder('apples'), ['Snacks']);
  assert.deepEqual(await file(`purchaseId: ${apples.id}`, deletedMeanwhile), { success: false });
  await file(`purchaseId: ${apples.id}`);
  assert.deepEqual(await filedUnder('apples'), []);
  const uncategorized = await categoryNamed(nora, 'Uncategorized');
  assert.ok(productNames(await purchasesIn(uncategorized, 'ALPHABETICAL')).includes('Gala Apples'));
});

const purchasesIn = async (
  { id }: Pick<Category, 'id'>,
  sortType: string,
  after = '',
  first = 500,
) =>
  (
    await ask<{ householdPurchasesForPantryCategory: Connection<Purchase> }>(
      nora,
      `query ($id: ID!, $sortType: String, $after: String, $first: Int) {
        householdPurchasesForPantryCategory(
          categoryId: $id, sortType: $sortType, after: $after, first: $first
        ) { ${PURCHASES} }
      }`,
      { id, sortType, after, first },
    )
  ).data.householdPurchasesForPantryCategory;

test('the pages of a list are complete even if a row is removed between two of them', async () => {
  const everything = await categoryNamed(nora, 'All');
  const whole = await purchasesIn(everything, 'ALPHABETICAL');
  assert.equal(whole.totalCount, everything.totalCount);
  assert.deepEqual(
    productNames(whole),
    productNames(whole).toSorted((a, b) => (a.toLowerCase() < b.toLowerCase() ? -1 : 1)),
  );

  const firstPage = await purchasesIn(everything, 'ALPHABETICAL', '', 10);
  await change(nora, `deletePurchase(purchaseList: [${nodes(firstPage)[3].id}]) { success }`);
  const secondPage = await purchasesIn(
    everything,
    'ALPHABETICAL',
    firstPage.pageInfo.endCursor,
    10,
  );
  assert.deepEqual(
    [...productNames(firstPage), ...productNames(secondPage)],
    productNames(whole).slice(0, 20),
  );

  const end = await purchasesIn(everything, 'ALPHABETICAL', whole.pageInfo.endCursor, 10);
  assert.deepEqual(end.edges, []);
  assert.equal(end.pageInfo.endCursor, whole.pageInfo.endCursor, 'the place is kept at the end');
});

test('the overview sorts each category as the user has chosen, except those with an order of their own', async () => {
  type Overview = Connection<Category & { purchases: Connection<Purchase> }>;
  const overview = async () => {
    const { data } = await ask<{ householdPantryCategories: Overview }>(
      nora,
      `{ householdPantryCategories(isActive: true) { edges { node {
        id name purchases { ${PURCHASES} } } } } }`,
    );
    return nodes(data.householdPantryCategories);
  };
  const before = await overview();
  await change(nora, 'userSettingMutation(purchaseSortType: "ALPHABETICAL") { success }');
  const after = await overview();
  await change(nora, 'userSettingMutation(purchaseSortType: "EXPIRATION_WINDOW") { success }');

  for (const [index, category] of after.entries()) {
    const keepsOrder = ['Expiring Soon', 'Recently Added'].includes(category.name);
    const expected = keepsOrder
      ? before[index].purchases
      : await purchasesIn(category, 'ALPHABETICAL');
    assert.deepEqual(productNames(category.purchases), productNames(expected), category.name);
  }
});

const moveNoraTo = (timeZone: string | null) =>
  run("UPDATE users SET timeZone = ? WHERE firstName = 'Nora'", timeZone);

afterEach(() => moveNoraTo(null));

test('an opened package keeps less long, until the quantity is corrected', async () => {
  const { id, expirationDate } = await inPantry(nora, 'crushed canned tomatoes');
  const keepsUntil = async (quantity: number, madeSecondsAgo = 0) => {
    await change(
      nora,
      `updatePurchase(purchaseId: ${id}, availableQuantityFloat: ${quantity},
         madeSecondsAgo: ${madeSecondsAgo}, deviceUuid: "phone") { message }`,
    );
    return String((await inPantry(nora, 'crushed canned tomatoes')).expirationDate);
  };
  const inAWeek = new Date(Date.now() + 7 * 86_400_000).toISOString();
  const openedNow = await keepsUntil(2.5);
  assert.ok(openedNow < inAWeek);
  assert.equal(await keepsUntil(3), expirationDate);
  // The phone had no connection for two days.
  const openedEarlier = await keepsUntil(2.5, 2 * 86_400);
  assert.equal(openedEarlier.slice(0, 10), dayAfter(openedNow.slice(0, 10), -2));
  await keepsUntil(3);
});

test('food expires when the day begins where the user is', async () => {
  // It is never the same day in both places.
  const later = { timeZone: 'Pacific/Kiritimati' };
  const { id } = await inPantry(nora, 'whole milk');
  run(
    'UPDATE purchases SET expirationDate = ?1, expirationWarning = ?1, frozen = 0 WHERE id = ?2',
    storedToday(later),
    id,
  );
  const isExpiring = async (timeZone: string) => {
    moveNoraTo(timeZone);
    const { id: categoryId, totalCount } = await categoryNamed(nora, 'Expiring Soon');
    const { data } = await ask<{ list: Connection<Purchase> }>(
      nora,
      `{ list: householdPurchasesForPantryCategory(categoryId: "${categoryId}", first: 100) { ${PURCHASES} } }`,
    );
    assert.equal(nodes(data.list).length, totalCount);
    return nodes(data.list).some(purchase => purchase.id === id);
  };
  assert.equal(await isExpiring('Pacific/Pago_Pago'), false);
  assert.equal(await isExpiring(later.timeZone), true);
});

test('how long food keeps is counted from the day on which the user has added it', async () => {
  const { id } = await inPantry(nora, 'whole milk');
  const expiresFor = (timeZone: string) => {
    moveNoraTo(timeZone);
    run('UPDATE purchases SET manualExpiration = 0, frozen = 0, openedAt = NULL WHERE id = ?', id);
    computeExpiry(Number(id));
    return scalar<string>('SELECT expirationDate FROM purchases WHERE id = ?', id);
  };
  // Shopping in the evening: it is the next day in London already.
  run(
    "UPDATE purchases SET recordedAt = '2026-03-06T01:00:00.000Z', purchaseDate = NULL WHERE id = ?",
    id,
  );
  const inLondon = expiresFor('Europe/London') ?? '';
  assert.equal(expiresFor('America/New_York'), `${dayAfter(inLondon, -1)}T00:00:00Z`);
  // Retailers only tell the day.
  run("UPDATE purchases SET purchaseDate = '2026-03-06T00:00:00.000Z' WHERE id = ?", id);
  assert.equal(expiresFor('America/New_York'), inLondon);
});

test('freezing prolongs the expiration date, also one set by the user', async () => {
  const { id, expirationDate } = await inPantry(nora, 'broccoli');
  const freeze = (frozen: boolean) =>
    change<{ purchase: Purchase }>(
      nora,
      `updatePurchaseFrozenStatus(purchaseId: ${id}, frozen: ${frozen}) { purchase { ${PURCHASE} } }`,
    );
  const { purchase } = await freeze(true);
  assert.ok(purchase.frozen && String(purchase.expirationDate) > String(expirationDate));
  assert.equal((await freeze(false)).purchase.expirationDate, expirationDate);

  const setDate = (text: string) =>
    change<{ purchase: Purchase }>(
      nora,
      `updatePurchaseExpirationDate(purchaseId: ${id}, expirationDate: "${text}") {
        purchase { ${PURCHASE} }
      }`,
    );
  assert.equal((await setDate('March 5th, 2031')).purchase.expirationDate, '2031-03-05T00:00:00Z');
  assert.ok(String((await freeze(true)).purchase.expirationDate) > '2031-04');
  assert.equal((await freeze(false)).purchase.expirationDate, '2031-03-05T00:00:00Z');
  await assert.rejects(setDate('soon'), /Write the date/);
});

test('food can be saved in the freezer until its last day ends where the user is', async () => {
  moveNoraTo('America/Los_Angeles');
  const user = userByEmail('nora@larderix.example') as User;
  const { id } = await inPantry(nora, 'whole milk');
  const expiration = () =>
    scalar<string>('SELECT expirationDate FROM purchases WHERE id = ?', id) as string;
  const isSaved = (hoursAfterMidnightInUtc: number, isOwnDate: boolean) => {
    run("DELETE FROM changeTimes WHERE tableName = 'purchases' AND recordId = ?", id);
    run(
      `UPDATE purchases SET frozen = 0, frozenAt = NULL, daysFrozen = 0, openedAt = NULL,
         purchaseDate = '2026-03-01', manualExpiration = ?, expirationDate = '2026-03-06T00:00:00Z'
       WHERE id = ?`,
      isOwnDate,
      id,
    );
    computeExpiry(Number(id));
    const before = expiration();
    const frozenAt = new Date(Date.parse(before) + hoursAfterMidnightInUtc * 3_600_000);
    setFrozen(user, id, true, { at: frozenAt.toISOString(), device: null });
    return expiration() > before;
  };
  for (const isOwnDate of [true, false]) {
    assert.deepEqual([isSaved(2, isOwnDate), isSaved(10, isOwnDate)], [true, false]);
  }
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
  ]) {
    const heard = once(socket, 'message');
    await change(nora, `updatePurchase(purchaseId: ${id}, ${what}) { message }`);
    const { news, ...told } = JSON.parse(String((await heard)[0]));
    assert.deepEqual(told, message);
    // A device that was offline has missed the message, so it must read the lists again.
    const [{ news: missed }] = (await device(nora)).heard;
    assert.equal(missed.changes.pantry > news.changes.pantry, message !== wholePantry);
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

test('emptying the pantry leaves what others have added or changed since the user has seen it', async () => {
  const { product } = await inPantry(nora, 'cheddar');
  const milk = await inPantry(grace, 'milk');
  run("UPDATE purchases SET recordedAt = datetime('now', '-1 day')");
  run("UPDATE changeTimes SET changedAt = datetime('now', '-1 day')");
  await change(grace, `createPurchase(productId: ${product.id}) { message }`);
  await change(grace, `updatePurchase(purchaseId: ${milk.id}, availableQuantity: 3) { message }`);
  await change(grace, 'deleteAllPurchases(seenSecondsAgo: 60, deviceUuid: "phone") { success }');
  const left = nodes(await purchases(grace, 'historyFilter: false'));
  assert.deepEqual(
    left.map(({ id }) => id).sort(),
    [milk.id, (await inPantry(grace, 'cheddar')).id].sort(),
  );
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
