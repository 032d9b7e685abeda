import assert from 'node:assert/strict';
import { spawnSync } from 'node:child_process';
import { once } from 'node:events';
import { cpSync, mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { after, mock, test } from 'node:test';
import packageFile from '../../package.json' with { type: 'json' };
import { assembleSchema } from '../graphql/schema.ts';
import { startServerProcess } from '../testing/testingServerProcess.ts';
import { column, db, run, scalar } from './database.ts';
import { skipLostNumbers } from './unusedNumbers.ts';

// Defines all tables.
await assembleSchema();

const root = mkdtempSync(join(tmpdir(), 'larderix-restored-'));
after(() => rmSync(root, { recursive: true }));

type Service = Awaited<ReturnType<typeof startServerProcess>>;

async function stop({ server }: Service) {
  server.kill();
  await once(server, 'exit');
}

const start = (folder: string) => startServerProcess(join(root, folder), { env: { DEMO: '0' } });

async function register({ ask }: Service) {
  const { data } = await ask(
    'mutation { registerUser(input: { isRegistered: false }) { user { id token } } }',
  );
  const { id, token } = data.registerUser.user;
  return { id, headers: { authorization: `Bearer ${token}` } };
}

type Guest = Awaited<ReturnType<typeof register>>;

async function addItem({ ask }: Service, { headers }: Guest, text: string) {
  const { data, extensions } = await ask(
    `mutation { addManualStringShoppingListItem(manualString: "${text}") { itemIds } }`,
    headers,
  );
  const [id] = data.addManualStringShoppingListItem.itemIds as string[];
  return { id, version: extensions.age.number as number };
}

function backUp(folder: string, copy: string) {
  const [, ...options] = packageFile.scripts.backup.split(' ');
  const { NODE_TEST_CONTEXT, ...env } = process.env;
  spawnSync(process.execPath, [...options, join(root, copy)], {
    cwd: join(import.meta.dirname, '../..'),
    env: { ...env, DATA_DIR: join(root, folder) },
  });
}

const copies: [string, (folder: string, copy: string) => void][] = [
  ['our backup', backUp],
  [
    'a copied folder',
    (folder, copy) => cpSync(join(root, folder), join(root, copy), { recursive: true }),
  ],
];

for (const [name, copy] of copies) {
  test(`after ${name} was restored, even twice, nobody gets what belongs to others`, async () => {
    const first = await start(name);
    const ada = await register(first);
    await addItem(first, ada, 'Candles');
    // A folder is only copied while nobody uses it.
    if (copy !== backUp) await stop(first);
    copy(name, `${name} 1`);
    copy(name, `${name} 2`);

    const lost: { guest: Guest; item: string }[] = [];
    let latest = 0;
    for (const folder of [name, `${name} 1`, `${name} 2`]) {
      const service = folder === name && copy === backUp ? first : await start(folder);
      for (const { guest } of lost) {
        const { errors } = await service.ask('{ me { id } }', guest.headers);
        assert.match(errors[0].message, /expired/i);
      }
      const guest = await register(service);
      const own = await addItem(service, ada, 'Matches');
      assert.ok(own.version > latest, 'devices notice what has changed since');
      latest = own.version;
      assert.ok(!lost.some(({ guest: { id }, item }) => id === guest.id || item === own.id));
      lost.push({ guest, item: own.id });
      await stop(service);
    }
  });
}

test('a token isn’t accepted for another account with the same id', async () => {
  const { sessionOf, sessionToken } = await import('../../accounts/tokens.ts');
  const { createUser, userById } = await import('../../accounts/accounts.ts');
  const lost = createUser({});
  const token = await sessionToken(lost);
  assert.equal((await sessionOf(token)).user.id, lost.id);
  run`UPDATE users SET accountKey = ${'another'} WHERE id = ${lost.id}`;
  await assert.rejects(sessionOf(token));

  // Sessions from before the accounts had keys.
  run('UPDATE users SET accountKey = NULL WHERE id = ?', lost.id);
  const { accountKey, ...earlier } = userById(lost.id) ?? lost;
  const earlierToken = await sessionToken(earlier as typeof lost);
  assert.equal((await sessionOf(earlierToken)).user.id, lost.id);
  await assert.rejects(sessionOf(token));
});

test('numbers stay within GraphQL’s integers, however often and late a copy is restored', () => {
  const next = () => scalar<number>("SELECT seq FROM sqlite_sequence WHERE name = 'users'") ?? 0;
  const start = Date.now();
  mock.timers.enable({ apis: ['Date'], now: start });
  for (let restore = 1; restore <= 300; restore += 1) {
    const before = next();
    db.exec(`PRAGMA user_version = ${Math.floor(start / 1000)}`);
    // Now and then, the clock is set back.
    mock.timers.setTime(start + (restore % 7) * 86_400_000 - (restore % 5 ? 0 : 1e10));
    skipLostNumbers();
    assert.ok(next() > before + 1000 && next() < 2 ** 31, `${restore}: ${before} to ${next()}`);
  }
  mock.timers.reset();
});

/** Their rows come with the application, or have the ids of other rows. */
const WITHOUT_OWN_NUMBERS = [
  'boughtItems',
  'coreIngredients',
  'courses',
  'cuisines',
  'deletedRecipes',
  'households',
  'notificationPreferences',
  'nutrients',
  'planCategories',
  'productCategories',
  'queuedHours',
  'recipeSets',
  'resetCodes',
  'silencedAuthors',
  'stores',
  'units',
  'userSettings',
];

test('a table that people add rows to never uses a number again', () => {
  const others = column<string>(
    `SELECT name FROM sqlite_schema
     WHERE type = 'table' AND sql LIKE '%INTEGER PRIMARY KEY%' AND sql NOT LIKE '%AUTOINCREMENT%'
       AND name NOT IN (SELECT name FROM pragma_table_list WHERE type = 'shadow')
     ORDER BY name`,
  );
  assert.deepEqual(
    others,
    WITHOUT_OWN_NUMBERS,
    'Write INTEGER PRIMARY KEY AUTOINCREMENT, unless its ids are given by the code',
  );
});
