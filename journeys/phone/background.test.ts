import assert from 'node:assert/strict';
import { test } from 'node:test';
import { Household } from '../household.ts';
import type { Device } from './Device.ts';
import { message, newPhone, signIn } from './openPhone.ts';

const household = await Household.openWithoutBrowser();

type Stores = { allStores: { edges: { node: { id: string; name: string } }[] } };
type Invoices = { invoiceList: { edges: object[] } };

/** Connects Nora's account at Target, as if she had signed in there on this phone. */
async function connectTarget(phone: Device) {
  const { allStores } = await household.ask<Stores>(
    'nora',
    '{ allStores { edges { node { id name } } } }',
  );
  const id = allStores.edges.find(({ node }) => node.name === 'Target')?.node.id;
  await household.ask(
    'nora',
    `mutation { createStoreConnectionMutation(storeId: ${id}, credentialsStatus: "Verified",
       nativeWebviewConnected: true, deviceUuid: "${phone.storage.record('DEVICE_UUID_KEY')}") { storeConnection { id } } }`,
  );
  return id;
}

const countOrders = async (storeId?: string) =>
  (
    await household.ask<Invoices>(
      'nora',
      `{ invoiceList(storeId: ${storeId}, first: 200) { edges { node { id } } } }`,
    )
  ).invoiceList.edges.length;

/** Moves the clocks of this process, so that it is noon. Orders aren't imported at night. */
function makeItNoon() {
  const hoursAhead = 12 - new Date().getUTCHours();
  process.env.TZ = `Etc/GMT${hoursAhead > 0 ? '-' : '+'}${Math.abs(hoursAhead)}`;
}

test('after the system has ended the application, new orders still arrive', async () => {
  makeItNoon();
  const phone = await newPhone(household);
  phone.open();
  await signIn(phone, 'nora@larderix.example');
  await phone.see('Expiring Soon');
  const storeId = await connectTarget(phone);
  phone.end();
  phone.open();
  await phone.see('Expiring Soon');
  await phone.until(
    () => phone.storage.tasks.size > 0,
    () => 'No background task is registered',
  );
  phone.leave();
  await phone.until(
    () => String(phone.storage.record('graphql-cache')).includes('"storeName":"Target"'),
    () => 'The phone has not stored the connection',
  );
  phone.end();

  const before = await countOrders(storeId);
  await phone.visit(
    `${household.address}/sites/target/login`,
    'email=nora@larderix.example&password=secret',
  );
  await phone.runTasks();
  // The three newest purchases in its shops, and as many of the online ones.
  assert.equal((await countOrders(storeId)) - before, 6);
  // The system plans the next run only for tasks that are still registered.
  assert.equal(phone.storage.tasks.size, 1);

  // Nora opens a message while the application's process still exists.
  phone.open({ notification: message({ type: 'EXPIRATION_REMINDER', productId: '1' }) });
  await phone.see('Nutrition');
});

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
    () => String(phone.storage.record('changes')).includes('remove'),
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
