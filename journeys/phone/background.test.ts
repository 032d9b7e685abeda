import assert from 'node:assert/strict';
import { test } from 'node:test';
import { Household } from '../household.ts';
import type { Device } from './Device.ts';
import { message, newPhone, signIn } from './openPhone.ts';

const household = await Household.openWithoutBrowser();

type Person = Parameters<typeof household.ask>[0];

type Stores = { allStores: { edges: { node: { id: string; name: string } }[] } };
type Invoices = { invoiceList: { edges: object[] } };

/** Connects the person's account at Target, as if they had signed in there on this phone. */
async function connectTarget(phone: Device, person: Person) {
  const { allStores } = await household.ask<Stores>(
    person,
    '{ allStores { edges { node { id name } } } }',
  );
  const id = allStores.edges.find(({ node }) => node.name === 'Target')?.node.id;
  await household.ask(
    person,
    `mutation { createStoreConnectionMutation(storeId: ${id}, credentialsStatus: "Verified",
       nativeWebviewConnected: true, deviceUuid: "${phone.storage.record('DEVICE_UUID_KEY')}") { storeConnection { id } } }`,
  );
  return id;
}

const countOrders = async (person: Person, storeId?: string) =>
  (
    await household.ask<Invoices>(
      person,
      `{ invoiceList(storeId: ${storeId}, first: 200) { edges { node { id } } } }`,
    )
  ).invoiceList.edges.length;

/** Moves the clocks of this process, so that it is noon. Orders aren't imported at night. */
function makeItNoon() {
  const hoursAhead = 12 - new Date().getUTCHours();
  process.env.TZ = `Etc/GMT${hoursAhead > 0 ? '-' : '+'}${Math.abs(hoursAhead)}`;
}

for (const [system, person] of [
  ['android', 'nora'],
  ['ios', 'grace'],
] as const) {
  test(`after ${system} has ended the application, new orders still arrive`, async () => {
    makeItNoon();
    const phone = await newPhone(household, system);
    phone.open();
    await signIn(phone, `${person}@larderix.example`);
    await phone.see('Expiring Soon');
    const storeId = await connectTarget(phone, person);
    phone.end();
    phone.open();
    await phone.see('Expiring Soon');
    await phone.until(
      () => phone.storage.tasks.size > 0,
      () => 'No background task is registered',
    );
    await phone.until(
      () => String(phone.storage.record('graphql-cache')).includes('"storeName":"Target"'),
      () => 'The phone has not stored the connection',
    );
    phone.leave();
    phone.end();

    const before = await countOrders(person, storeId);
    await phone.visit(
      `${household.address}/sites/target/login`,
      'email=somebody@example.com&password=secret',
    );
    await phone.runTasks();
    // The three newest purchases in its shops, and as many of the online ones.
    assert.equal((await countOrders(person, storeId)) - before, 6);
    // The system plans the next run only for tasks that are still registered.
    assert.equal(phone.storage.tasks.size, 1);

    // A message is opened while the application's process still exists.
    phone.open({ notification: message({ type: 'EXPIRATION_REMINDER', productId: '1' }) });
    await phone.see('Nutrition');

    phone.end();
    await phone.runTasks();
    phone.open({ link: `${household.address}/links/?link_type=recipe_detail&recipe_id=1` });
    await phone.see('Directions');
  });
}

test('a change without a connection reaches the household before the phone is used again', async () => {
  const phone = await newPhone(household);
  phone.open();
  await signIn(phone, 'nora@larderix.example');
  await phone.press('SHOP');
  await phone.see('Birthday candles');
  await phone.until(
    () => phone.storage.tasks.size > 0,
    () => 'No background task is registered',
  );
  phone.leave();
  await phone.until(
    () => String(phone.storage.record('graphql-cache')).includes('"Birthday candles"'),
    () => 'The phone has not stored the list',
  );
  phone.comeBack();
  phone.network.isConnected = false;
  await phone.press('Delete Birthday candles');
  await phone.until(
    () => JSON.stringify(phone.storage.unsentChanges()).includes('remove'),
    () => 'The change is not stored',
  );
  phone.end();

  phone.network.isConnected = true;
  await phone.runTasks();
  const list = await household.ask(
    'nora',
    '{ shoppingList { shoppinglistitemSet { edges { node { title } } } } }',
  );
  assert.doesNotMatch(JSON.stringify(list), /Birthday candles/);

  phone.end();
  phone.network.isConnected = false;
  phone.open();
  await phone.press('SHOP');
  await phone.see('Whole milk');
  assert.ok(!phone.shows('Delete Birthday candles'), 'The list is as old as before the change');
});
