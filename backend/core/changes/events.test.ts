import assert from 'node:assert/strict';
import { once } from 'node:events';
import { connect } from 'node:net';
import { mock, test } from 'node:test';
import type { Area } from '../graphql/contract.d.ts';
import { address, ask, channel, device, signIn } from '../testing/testing.ts';

const putOnList = (token: string, manualString: string) =>
  ask(
    token,
    'mutation ($manualString: String!) { addManualStringShoppingListItem(manualString: $manualString) { success } }',
    { manualString },
  );

test('a change reaches every device of the household, and nobody else', async () => {
  const [nora, sam, grace] = await Promise.all([signIn('Nora'), signIn('Sam'), signIn('Grace')]);
  const devices = await Promise.all([nora, nora, sam, grace].map(device));
  const stranger = devices.pop();
  const messages = devices.map(({ socket }) => once(socket, 'message'));
  await putOnList(nora, 'candles');
  await Promise.all(messages);
  for (const { heard } of devices) {
    const [before, now] = heard;
    assert.deepEqual([before.payload_type, now.payload_type], ['news', 'shopping_list']);
    assert.ok(now.news.changes.list > before.news.changes.list);
  }
  assert.equal(stranger?.heard.length, 1);
});

test('a device that connects again learns what has changed, and every answer contains its change number', async () => {
  const nora = await signIn('Nora');
  const LIST = '{ shoppingList { id } }';
  const read = async () => (await ask(nora, LIST)).extensions.age;

  const before = await read();
  assert.deepEqual(before.areas, ['list']);
  const change = await putOnList(nora, 'matches');
  const { heard } = await device(nora);
  assert.deepEqual(heard[0].news, change.extensions.age.news);
  const { list } = heard[0].news.changes;
  assert.ok(before.number < list && (await read()).number >= list);
});

test('a user’s other devices read the settings again that one of them changes', async () => {
  const nora = await signIn('Nora');
  const read = async () =>
    (await ask(nora, '{ me { id household { id } } allergenFilters { id } }')).extensions.age;
  for (const change of [
    'questionAnswerMutation(questionText: "", questionKey: "ALLERGENS", added: ["Milk"]) { success }',
    'userSettingMutation(unitSystem: "METRIC") { success }',
    'addDislikedIngredients(ingredientIds: [1]) { success }',
    'updateNotificationPreferencesMutation(expiringPurchases: false) { notificationPreferences { id } }',
  ]) {
    const { number, areas } = await read();
    const { age } = (await ask(nora, `mutation { ${change} }`)).extensions;
    const changedAreas = (areas as Area[]).filter(area => age.news.changes[area] > number);
    assert.deepEqual(changedAreas, ['household'], change);
  }
});

test('a device that stays connected overnight connects again, and hears that food may have expired', async () => {
  const nora = await signIn('Nora');
  mock.timers.enable({
    apis: ['Date', 'setInterval'],
    now: new Date().setUTCHours(23, 59, 58),
  });
  const evening = await device(nora);
  const closed = once(evening.socket, 'close');
  mock.timers.tick(4000);
  await closed;
  const morning = await device(nora);
  mock.timers.reset();
  const [before, after] = [evening, morning].map(({ heard }) => heard[0].news.changes.pantry);
  assert.ok(after > before);
});

test('a channel needs a valid token', async () => {
  const [error] = await once(channel('made-up'), 'error');
  assert.match(error.message, /401/);
});

/** Opens a channel without the library, in order to send what no browser would send. */
async function roughCaller(token: string) {
  const socket = connect(Number(new URL(address).port));
  socket.on('error', () => {});
  await once(socket, 'connect');
  socket.write(
    `GET /ws/general/${token}/ HTTP/1.1\r\nHost: localhost\r\nConnection: Upgrade\r\nUpgrade: websocket\r\nSec-WebSocket-Version: 13\r\nSec-WebSocket-Key: dGhlIHNhbXBsZSBub25jZQ==\r\n\r\n`,
  );
  return socket;
}

test('the server survives nonsense from a caller, and callers who disconnect early', async () => {
  const talker = await roughCaller(await signIn('Nora'));
  await once(talker, 'data');
  const withoutMask = Buffer.from([0x81, 0x01, 0x61]);
  talker.write(withoutMask);
  await once(talker, 'close');

  for (let caller = 0; caller < 20; caller++) (await roughCaller('made-up')).resetAndDestroy();
  const { errors } = await ask(null, '{ minVersion }');
  assert.equal(errors, undefined);
});

test('whoever floods a channel with empty frames loses it', async () => {
  const token = await signIn('Nora');
  const frames = { 'empty messages': 0x81, pings: 0x89, 'parts of one message': 0x00 };
  for (const [kind, first] of Object.entries(frames)) {
    const flooder = await roughCaller(token);
    await once(flooder, 'data');
    const beginning = first === 0 ? [0x01, 0x80, 0, 0, 0, 0] : [];
    const flood = Array.from({ length: 200 }, () => [first, 0x80, 0, 0, 0, 0]).flat();
    flooder.resume().write(Buffer.from([...beginning, ...flood]));
    const closed = once(flooder, 'close', { signal: AbortSignal.timeout(5000) });
    await assert.doesNotReject(closed, kind);
  }
});

for (const [change, shownBy] of [
  ['createRecipe(title: "Broth")', '{ userRecipes(createdImportedFilter: true) { totalCount } }'],
  ['setPreferredStore(storeId: 3)', '{ shoppingList { store { id } } }'],
  [
    'updateHouseholdMutation(substitutionLevel: 4)',
    '{ mostCommonMissingIngredients { edges { node { id } } } }',
  ],
  ['createPurchases(productIds: [7])', '{ me { household { pantryCount } } }'],
  ['deleteAllPurchases', '{ invoiceList { edges { node { pantryCount } } } }'],
  ['createPurchases(productIds: [8])', '{ spendByProductCategory { totalSpend } }'],
  [
    'createStoreConnectionMutation(storeId: 1, credentialsStatus: "Verified")',
    '{ newEligibleStoresForHousehold { edges { node { id } } } }',
  ],
  [
    'createProduct(productName: "Mary’s Pickles", createPurchase: true)',
    '{ allProducts(searchTerm: "pickles") { edges { node { id } } } }',
  ],
  [
    'createPurchases(productIds: [9])',
    `{ filteredRecipeSet(singleCookNowSet: true) { edges { node { id } } }
       recipesForFilteredRecipeSet(filteredSetId: 1) { edges { node { title } } } }`,
  ],
  [
    'addDislikedIngredients(ingredientIds: [2])',
    '{ householdRecipeCollections { edges { node { hiddenRecipeCount } } } }',
  ],
  [
    'updateUser(input: { firstName: "Eleanor" })',
    '{ usersStoreConnections { edges { node { user { firstName } } } } }',
  ],
  [
    'questionAnswerMutation(questionText: "", questionKey: "ALLERGENS", added: ["Eggs"])',
    '{ shoppingCarts { edges { node { shoppingcartitemSet { edges { node { allergens } } } } } } }',
  ],
  [
    'favoriteProductMutation(productId: 7)',
    '{ allProducts(userFavorites: true) { edges { node { id } } } }',
  ],
]) {
  test(`after ${change.split('(')[0]}, a housemate’s device reads ${shownBy.split(/[ (]/)[1]} again`, async () => {
    const [nora, sam] = await Promise.all([signIn('Nora'), signIn('Sam')]);
    const { age } = (await ask(sam, shownBy)).extensions;
    const { news } = (await ask(nora, `mutation { ${change} { __typename } }`)).extensions.age;
    const changed = Object.entries(news.changes).filter(([, number]) => number > age.number);
    assert.ok(changed.some(([area]) => age.areas.includes(area)));
  });
}

test('a device that has signed out hears nothing more, but the user’s other ones do', async () => {
  const [here, elsewhere] = [await signIn('Nora'), await signIn('Nora')];
  const [mine, other] = await Promise.all([here, elsewhere].map(device));
  const reading = channel(here, 'receiptprogress');
  await once(reading, 'open');
  const closed = [mine.socket, reading].map(socket => once(socket, 'close'));
  await ask(here, 'mutation { signOut { success } }');
  await Promise.all(closed);

  const heard = once(other.socket, 'message');
  await putOnList(elsewhere, 'candles');
  await heard;
});
