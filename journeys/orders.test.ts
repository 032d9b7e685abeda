import assert from 'node:assert/strict';
import { test } from 'node:test';
import { Household } from './household.ts';
import {
  chooseNearestBranch,
  goBack,
  labelled,
  openTab,
  shown,
  signInAtShop,
  tap,
  until,
} from './steps.ts';

const household = await Household.open();
const nora = await household.member('nora');

const TARGET = 3;

async function countOrders() {
  const { invoiceList } = await household.ask<{ invoiceList: { edges: object[] } }>(
    'nora',
    `{ invoiceList(storeId: ${TARGET}, first: 50) { edges { node { id } } } }`,
  );
  return invoiceList.edges.length;
}

test('the receipts of one store open above those of all stores', async () => {
  await openTab(nora, 'PROFILE');
  await tap(nora, 'Receipts');
  await tap(nora, 'STORES');
  await nora.getByRole('button', { name: /^Kroger/ }).click();
  await tap(nora, 'Purchase History');
  await labelled(nora, 'Scan a receipt').waitFor();
  await goBack(nora);
  await shown(nora, 'Connection Status').waitFor();
});

test('Nora links Target once, and all she has bought there arrives, though it forgets her half-way', async () => {
  const email = 'nora@larderix.example';
  const before = await countOrders();
  await household.pull('mood', { user: email, mood: 'expired', after: 5 });

  await openTab(nora, 'PROFILE');
  await tap(nora, 'Stores');
  await nora.getByRole('button', { name: /^Target/ }).click();
  await tap(nora, 'OK');
  await signInAtShop(nora, email);
  await chooseNearestBranch(nora);
  await shown(nora, 'Target Connected!').waitFor();

  await until(async () => (await countOrders()) >= before + 12, 'some orders are missing');
  assert.equal(await countOrders(), before + 12);
});
