import assert from 'node:assert/strict';
import { test } from 'node:test';
import { setTimeout as wait } from 'node:timers/promises';
import { count, db, run } from '../core/database/database.ts';
import { settings } from '../core/settings.ts';
import { ask, signIn } from '../core/testing/testing.ts';
import { continueSignIns, importOverdueOrders } from '../retailers/retailerAccounts.ts';

const [nora, sam, grace, hazel] = await Promise.all([
  signIn('Nora'),
  signIn('Sam'),
  signIn('Grace'),
  signIn('Hazel'),
]);

type Connection = { id: string; storeName: string; credentialsStatusForCurrentDevice: string };

async function connectionTo(storeName: string, token: string, deviceUuid: string) {
  const { data } = await ask<{ usersStoreConnections: { edges: { node: Connection }[] } }>(
    token,
    `{ usersStoreConnections(deviceUuid: "${deviceUuid}") {
         edges { node { id storeName credentialsStatusForCurrentDevice } } } }`,
  );
  const found = data.usersStoreConnections.edges.find(({ node }) => node.storeName === storeName);
  assert(found);
  return found.node;
}

const stopImports = (token: string, { id }: Connection) =>
  ask(
    token,
    `mutation { updateStoreConnection(connectionId: ${id}, downloadPreference: "MANUAL") { message } }`,
  );

await ask(
  nora,
  `mutation { createStoreConnectionMutation(storeId: 1, credentialsStatus: "Verified", deviceUuid: "phone") {
     message } }`,
);

test('the purchases of a new connection wait for a review', async () => {
  const { data } = await ask(
    nora,
    '{ usersStoreConnections { edges { node { storeName downloadPreference } } } }',
  );
  const walmart = { storeName: 'Walmart', downloadPreference: 'MANUAL' };
  assert.partialDeepStrictEqual(data, {
    usersStoreConnections: { edges: [{ node: walmart }] },
  });
});

for (const [answer, expected] of [
  ['statusCode: 201, rawTextResponse: "Failed attempt 8"', 'Verified'],
  ['statusCode: 999, rawTextResponse: ""', 'Exception'],
  ['statusCode: 500, rawTextResponse: "500.INVALID.TOKEN"', 'Exception'],
]) {
  test(`after the answer {${answer}}, the sign-in counts as: ${expected}`, async () => {
    const { id } = await connectionTo('Walmart', nora, 'phone');
    await ask(
      nora,
      `mutation {
         updateStoreConnectionCredentialsStatusMutation(
           storeConnectionId: ${id}, credentialsStatus: "Verified", deviceUuid: "phone") { message }
         saveWebViewStoreResponsesMutation(
           storeConnectionId: ${id}, deviceUuid: "phone", requests: [{ ${answer} }]) { message } }`,
    );
    const { credentialsStatusForCurrentDevice } = await connectionTo('Walmart', nora, 'phone');
    assert.equal(credentialsStatusForCurrentDevice, expected);
  });
}

test('every member can manage a connection, except one whose session is on another member’s phone', async () => {
  const { errors } = await stopImports(sam, await connectionTo('Kroger', sam, 'tablet'));
  assert.equal(errors, undefined);
  const refusal = await stopImports(sam, await connectionTo('Walmart', sam, 'tablet'));
  assert.equal(refusal.errors?.[0].message, 'Store connection not found');
});

for (const storeName of ['Kroger', 'Walmart']) {
  test(`unlinked on the phone, ${storeName} stays connected elsewhere`, async () => {
    const before = await connectionTo(storeName, nora, 'tablet');
    await ask(
      nora,
      `mutation { deleteStoreConnection(id: ${before.id}, deviceUuid: "phone") { message } }`,
    );
    const { credentialsStatusForCurrentDevice } = await connectionTo(storeName, nora, 'phone');
    assert.equal(credentialsStatusForCurrentDevice, 'Not Connected');
    assert.deepEqual(await connectionTo(storeName, nora, 'tablet'), before);
  });
}

test('after years with fifty devices, somebody still signs in on the next one', async () => {
  const phones = Array.from({ length: 51 }, (_, year) => `phone ${year}`);
  for (const phone of phones) {
    await ask(
      grace,
      `mutation { createStoreConnectionMutation(
         storeId: 3, credentialsStatus: "Verified", deviceUuid: "${phone}") { message } }`,
    );
  }
  const statuses = [phones[0], phones[1], phones[50]].map(async phone => {
    const { credentialsStatusForCurrentDevice } = await connectionTo('Target', grace, phone);
    return credentialsStatusForCurrentDevice;
  });
  assert.deepEqual(await Promise.all(statuses), ['Not Connected', 'Verified', 'Verified']);
});

test('unlinked on its last device, an account isn’t shown to housemates as connected any more', async () => {
  const link = (device: string) =>
    ask(
      nora,
      `mutation { createStoreConnectionMutation(
         storeId: 3, credentialsStatus: "Verified", deviceUuid: "${device}") { message } }`,
    );
  const seenBySam = async () => {
    const { data } = await ask<{ usersStoreConnections: { edges: { node: object }[] } }>(
      sam,
      '{ usersStoreConnections { edges { node { storeName credentialsStatus } } } }',
    );
    return data.usersStoreConnections.edges.map(({ node }) => Object.values(node).join(': '));
  };
  await link('phone');
  await link('tablet');
  const { id } = await connectionTo('Target', nora, 'phone');
  for (const [device, status] of [
    ['phone', 'Verified'],
    ['tablet', 'Not Connected'],
  ]) {
    await ask(
      nora,
      `mutation { deleteStoreConnection(id: ${id}, deviceUuid: "${device}") { message } }`,
    );
    assert.ok((await seenBySam()).includes(`Target: ${status}`));
  }
  run('DELETE FROM storeConnections WHERE id = ?', id);
});

test('the chosen branch is remembered', async () => {
  const { data } = await ask<{ storeLocations: { edges: { node: { id: string } }[] } }>(
    nora,
    '{ storeLocations(storeId: 1, query: "97214", first: 1) { edges { node { id } } } }',
  );
  const [{ node: branch }] = data.storeLocations.edges;
  const { id } = await connectionTo('Walmart', nora, 'tablet');
  await ask(
    nora,
    `mutation { saveStoreLocationForStoreConnection(
       storeConnectionId: ${id}, storeLocationId: ${branch.id}) { success } }`,
  );
  const stored = await ask<{ usersStoreConnections: { edges: { node: object }[] } }>(
    nora,
    '{ usersStoreConnections { edges { node { id storeLocation { id } } } } }',
  );
  assert.deepEqual(
    stored.data.usersStoreConnections.edges.find(({ node }) => 'id' in node && node.id === id)
      ?.node,
    { id, storeLocation: branch },
  );
});

test('a deletion that arrives late spares a connection that is used again since', async () => {
  const { id } = await connectionTo('Walmart', nora, 'tablet');
  const erase = async (secondsAgo: number) =>
    (
      await ask<{ deleteStoreConnection: { success: boolean } }>(
        nora,
        `mutation { deleteStoreConnection(id: ${id}, madeSecondsAgo: ${secondsAgo}) { success } }`,
      )
    ).data.deleteStoreConnection.success;
  await ask(
    nora,
    `mutation { createStoreConnectionMutation(
       storeId: 1, credentialsStatus: "Verified", deviceUuid: "tablet") { message } }`,
  );
  assert.equal(await erase(3600), false);
  db.exec('SAVEPOINT before');
  assert.equal(await erase(0), true);
  db.exec('ROLLBACK TO before');
  db.exec('RELEASE before');
});

test('a housemate who hasn’t entered a ZIP code finds the branches near the household', async () => {
  const branches = async (token: string) =>
    (
      await ask<{ storeLocations: object }>(
        token,
        '{ storeLocations(storeId: 1, first: 3) { edges { node { id } } } }',
      )
    ).data.storeLocations;
  assert.deepEqual(await branches(sam), await branches(nora));
  assert.notDeepEqual(await branches(sam), await branches(grace));
});

test('only unconnected stores near the household are suggested', async () => {
  const offered = async (token: string) => {
    const { data } = await ask<{
      newEligibleStoresForHousehold: { edges: { node: { name: string } }[] };
    }>(token, '{ newEligibleStoresForHousehold { edges { node { name } } } }');
    return data.newEligibleStoresForHousehold.edges.map(({ node }) => node.name);
  };
  // Grace hasn't entered a ZIP code, and Nora has just connected an account.
  assert.deepEqual(await Promise.all([hazel, grace, nora].map(offered)), [['Target'], [], []]);
});

test('orders arrive without anybody asking, and an import that is over isn’t promised any more', async () => {
  settings.retailerStandIns = true;
  const hasImported = async () => {
    const { data } = await ask<{
      usersStoreConnections: {
        edges: { node: { storeName: string; invoiceInfoPastMonth: object } }[];
      };
    }>(
      hazel,
      '{ usersStoreConnections { edges { node { storeName invoiceInfoPastMonth { hasImportedInvoices } } } } }',
    );
    return data.usersStoreConnections.edges.find(({ node }) => node.storeName === 'Meijer')?.node
      .invoiceInfoPastMonth;
  };
  await ask(
    hazel,
    'mutation { connectStoreMutation(storeId: 4, username: "empty", password: "x") { message } }',
  );
  run("UPDATE storeConnections SET credentialsStatus = 'Verified' WHERE username = 'empty'");
  assert.deepEqual(await hasImported(), { hasImportedInvoices: false });
  importOverdueOrders();
  assert.deepEqual(await hasImported(), { hasImportedInvoices: true });

  run("UPDATE storeConnections SET username = 'hazel' WHERE username = 'empty'");
  const imported = () =>
    count("FROM invoices WHERE importSource = 'STORE' AND storeName = 'Meijer'");
  importOverdueOrders();
  assert.equal(imported(), 0, 'the last import was today');
  run("UPDATE storeConnections SET lastScrapeAt = '2026-01-01' WHERE username = 'hazel'");
  importOverdueOrders();
  assert.ok(imported() > 0);
});

test('a sign-in goes on after the server was restarted', async () => {
  settings.retailerStandIns = true;
  const { id } = await connectionTo('Meijer', hazel, 'tablet');
  run("UPDATE storeConnections SET credentialsStatus = 'Checking' WHERE id = ?", id);
  continueSignIns();
  const isChecking = () =>
    count("FROM storeConnections WHERE id = ? AND credentialsStatus = 'Checking'", id) > 0;
  while (isChecking()) await wait(100);
});

test('an update tries the sign-in again that the retailer hasn’t answered', async () => {
  settings.retailerStandIns = true;
  const { id } = await connectionTo('Meijer', hazel, 'tablet');
  run("UPDATE storeConnections SET credentialsStatus = 'Waiting' WHERE id = ?", id);
  await ask(hazel, `{ eagerStoreConnectionScrapeAt(storeConnectionId: ${id}) { id } }`);
  const has = (status: string) =>
    count`FROM storeConnections WHERE id = ${id} AND credentialsStatus = ${status}` > 0;
  assert.ok(has('Checking'));
  while (!has('Verified')) await wait(100);
});

test('a new sign-in on the retailer’s page forgets the name of the former account', async () => {
  settings.retailerStandIns = true;
  await ask(
    grace,
    'mutation { connectStoreMutation(storeId: 2, username: "grace", password: "x") { message } }',
  );
  const { data } = await ask(
    grace,
    `mutation { createStoreConnectionMutation(
       storeId: 2, credentialsStatus: "Verified", deviceUuid: "phone") { storeConnection { username } } }`,
  );
  assert.deepEqual(data, {
    createStoreConnectionMutation: { storeConnection: { username: null } },
  });
});

test('only whose account it is signs in to it, and decides whether the household sees it', async () => {
  settings.retailerStandIns = true;
  await ask(
    nora,
    'mutation { connectStoreMutation(storeId: 4, username: "nora", password: "x") { message } }',
  );
  const { id } = await connectionTo('Meijer', sam, 'tablet');
  const update = async (token: string, change: string) => {
    const { errors } = await ask(
      token,
      `mutation { updateStoreConnection(connectionId: ${id}, ${change}) { message } }`,
    );
    return errors?.[0].message;
  };
  for (const change of ['username: "nora", password: "new"', 'visibilityPreference: false']) {
    assert.match((await update(sam, change)) ?? '', /whose account/);
    assert.equal(await update(nora, change), undefined);
  }
  await assert.rejects(connectionTo('Meijer', sam, 'tablet'));
});

test('a connection that is deleted while its orders are imported doesn’t end the server', async () => {
  settings.retailerStandIns = true;
  const { id } = await connectionTo('Kroger', nora, 'tablet');
  run(
    "UPDATE storeConnections SET username = 'nora', credentialsStatus = 'Verified' WHERE id = ?",
    id,
  );
  const { errors } = await ask(
    nora,
    `mutation { checkForNewPurchasesMutation { success } deleteStoreConnection(id: ${id}) { success } }`,
  );
  assert.equal(errors, undefined);
});
