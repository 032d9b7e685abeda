import assert from 'node:assert/strict';
import { once } from 'node:events';
import { writeFileSync } from 'node:fs';
import { Agent, type IncomingMessage, request } from 'node:http';
import { connect } from 'node:net';
import { join } from 'node:path';
import { text } from 'node:stream/consumers';
import { test } from 'node:test';
import { createGunzip } from 'node:zlib';
import { today } from './core/dates/localDate.ts';
import { settings } from './core/settings.ts';
import { address, ask, askFrom, newGuest, signIn } from './core/testing/testing.ts';
import { HEADERS } from './schema/headers.ts';

async function answerTo(body: string, headers = {}, agent?: Agent) {
  const sent = request(`${address}/graphql`, {
    agent,
    method: 'POST',
    headers: { 'content-type': 'application/json', ...headers },
  }).end(body);
  const [answer]: IncomingMessage[] = await once(sent, 'response');
  return answer;
}

const statusOf = async (...request: Parameters<typeof answerTo>) =>
  (await answerTo(...request)).resume().statusCode;

const query = (text: string) => JSON.stringify({ query: text });

test('requests that the application never sends are refused', async () => {
  assert.equal(await statusOf(query('{ minVersion }')), 200);
  assert.equal(await statusOf(query('{ minVersion }'), { host: 'no address' }), 400);
  const long = `{ minVersion } # ${'x'.repeat(1_000_000)}`;
  assert.equal(await statusOf(query(long)), 413);
  // Signed-in devices may send more, because they upload pages of retailers.
  const authorization = `Bearer ${await signIn('Nora')}`;
  assert.equal(await statusOf(query(long), { authorization }), 200);
});

test('thousands of requests in a second are refused, but not those of others', async t => {
  // A busy machine needs longer for them than the limit counts.
  const { setTimeout } = globalThis;
  t.mock.method(globalThis, 'setTimeout', (act: () => void, ms?: number) =>
    setTimeout(act, ms === 6000 ? 600_000 : ms),
  );
  const askFromElsewhere = askFrom('203.0.113.200');
  const neighbour = await signIn('Nora');
  await ask(neighbour, '{ me { id } }');
  const agent = new Agent({ keepAlive: true, maxSockets: 50 });
  const statuses = await Promise.all(
    Array.from({ length: 3500 }, () =>
      statusOf(query('{ minVersion }'), { 'x-forwarded-for': '198.51.100.200' }, agent),
    ),
  );
  agent.destroy();
  const count = (status: number) => statuses.filter(answered => answered === status).length;
  assert.deepEqual([count(200), count(429)], [3000, 500]);
  const { errors } = await askFromElsewhere(null, '{ minVersion }');
  assert.equal(errors, undefined);
  const { data } = await askFrom('198.51.100.200')(neighbour, '{ minVersion }');
  assert.ok(data, 'who is signed in behind the same address can go on');
});

test('whoever sends requests without waiting for answers loses the connection, and nobody else waits', async () => {
  const { hostname, port } = new URL(address);
  const body = query('{ minVersion }');
  const post = (connection: string) =>
    `POST /graphql HTTP/1.1\r\nhost: a.example\r\nconnection: ${connection}\r\ncontent-type: application/json\r\ncontent-length: ${body.length}\r\n\r\n${body}`;
  const answersTo = async (requests: number) => {
    const connection = connect(Number(port), hostname);
    connection.on('error', () => {});
    connection.write(post('keep-alive').repeat(requests - 1) + post('close'));
    return (await text(connection).catch(() => '')).split('HTTP/1.1 200 ').length - 1;
  };
  assert.equal(await answersTo(5), 5);
  const before = process.cpuUsage();
  assert(!(await Promise.all(Array.from({ length: 10 }, () => answersTo(2300)))).some(Boolean));
  await ask(null, '{ minVersion }');
  const { user, system } = process.cpuUsage(before);
  assert(user + system < 3_000_000, `${user + system} µs`);
});

test('pages of other sites can’t read the answers or embed the application', async () => {
  const { headers } = await answerTo(query('{ minVersion }'), {
    origin: 'https://elsewhere.example',
  });
  assert.equal(headers['access-control-allow-origin'], undefined);
  assert.match(String(headers['content-security-policy']), /frame-ancestors 'self'/);
});

test('phones learn which application opens the links, if the settings name it', async () => {
  const ask = (name: string) => fetch(`${address}/.well-known/${name}`);
  assert.equal((await ask('assetlinks.json')).status, 404);
  Object.assign(settings, { androidFingerprints: ['AB:CD'], appleTeamId: 'TEAM' });
  const [android] = await (await ask('assetlinks.json')).json();
  assert.deepEqual(android.target.sha256_cert_fingerprints, ['AB:CD']);
  const { applinks } = await (await ask('apple-app-site-association')).json();
  assert.deepEqual(applinks.details[0].appIDs, ['TEAM.com.larderix.app']);
});

test('the privacy page of whoever runs the service replaces the supplied one', async () => {
  const ask = () => fetch(`${address}/privacy-policy`);
  assert.match(await (await ask()).text(), /What you search for/);
  settings.legalPages = settings.dataDir;
  writeFileSync(join(settings.dataDir, 'privacy-policy.html'), 'We sell nothing.');
  assert.equal(await (await ask()).text(), 'We sell nothing.');
});

test('a long answer is compressed if the caller accepts that', async () => {
  const everything = query('{ __schema { types { name description } } }');
  const plain = await text(await answerTo(everything));
  const compressed = await answerTo(everything, { 'accept-encoding': 'gzip, br' });
  assert.equal(compressed.headers['content-encoding'], 'gzip');
  assert.equal(await text(compressed.pipe(createGunzip())), plain);
});

test('a new user’s first plan starts today, on whichever side of the date line they are', async () => {
  for (const timeZone of ['Pacific/Kiritimati', 'Pacific/Pago_Pago']) {
    const { data } = await ask<{ plan: { startedFollowingAt: string } }>(
      await newGuest(),
      '{ plan { startedFollowingAt } }',
      {},
      { 'time-zone': timeZone },
    );
    assert.equal(data.plan.startedFollowingAt, today({ timeZone }));
  }
});

test('a removal that comes late spares what somebody has added again meanwhile', async () => {
  const [nora, sam] = await Promise.all([signIn('Nora'), signIn('Sam')]);
  const add = async () => {
    const { data } = await ask<{ addManualStringShoppingListItem: { itemIds: string[] } }>(
      sam,
      'mutation { addManualStringShoppingListItem(manualString: "Cocoa") { itemIds } }',
    );
    return data.addManualStringShoppingListItem.itemIds;
  };
  const removal = `mutation ($itemIds: [ID], $madeSecondsAgo: Float) {
    deleteShoppingListItems(itemIds: $itemIds, madeSecondsAgo: $madeSecondsAgo) { success }
  }`;
  /** Versions from before 2027 tell the time of a change in an argument. */
  const removeBy =
    (isEarlierVersion: boolean, clockWasSetBy: number) =>
    (itemIds: string[], secondsOnTheWay: number) =>
      ask(
        nora,
        removal,
        isEarlierVersion ? { itemIds, madeSecondsAgo: clockWasSetBy } : { itemIds },
        {
          [HEADERS.serverTime]: String(Date.now() + (clockWasSetBy - secondsOnTheWay) * 1000),
          ...(!isEarlierVersion && { [HEADERS.madeSecondsAgo]: String(clockWasSetBy) }),
        },
      );

  let itemIds = await add();
  for (const isEarlierVersion of [false, true]) {
    for (const clockWasSetBy of [0, -3600, 3600]) {
      const remove = removeBy(isEarlierVersion, clockWasSetBy);
      await remove(itemIds, 5);
      assert.deepEqual(await add(), itemIds);
      await remove(itemIds, 0);
      const added = await add();
      assert.notDeepEqual(added, itemIds);
      itemIds = added;
    }
  }
});

test('a change that is sent again because its answer was lost is only made once', async () => {
  const nora = await signIn('Nora');
  const create = async (changeId: string) => {
    const { data } = await ask<{ createRecipe: { recipe: { id: string } } }>(
      nora,
      'mutation { createRecipe(title: "Lentil Soup") { recipe { id } } }',
      {},
      { 'change-id': changeId },
    );
    return data.createRecipe.recipe.id;
  };
  const [first, again, another] = await Promise.all(['one', 'one', 'two'].map(create));
  assert.equal(again, first);
  assert.notEqual(another, first);
});
