import assert from 'node:assert/strict';
import { once } from 'node:events';
import { cpSync, mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { DatabaseSync } from 'node:sqlite';
import { after, test } from 'node:test';
import { setTimeout as wait } from 'node:timers/promises';
import { startServerProcess } from '../core/testing/testingServerProcess.ts';

const folder = mkdtempSync(join(tmpdir(), 'larderix-test-'));
after(() => rmSync(folder, { recursive: true }));
cpSync(process.env.SEEDED_DATA as string, folder, { recursive: true });

const PURCHASES = 3500;

/**
 * Runs in the server, and kills it when it stores the first part of a move, or has just done so.
 */
const dying = (moment: 'before' | 'after') => `
  import { DatabaseSync } from 'node:sqlite';
  const { exec } = DatabaseSync.prototype;
  let before;
  DatabaseSync.prototype.exec = function (sql) {
    const moved = () =>
      this.prepare('SELECT count(*) AS number FROM purchases JOIN unfinishedMoves ON householdId = toHousehold')
        .get().number;
    if (sql === 'BEGIN IMMEDIATE') before = moved();
    const isMoving = sql === 'COMMIT' && moved() !== before;
    if (isMoving && '${moment}' === 'before') process.kill(process.pid, 'SIGKILL');
    exec.call(this, sql);
    if (isMoving) process.kill(process.pid, 'SIGKILL');
  };`;

function query<Row>(sql: string, ...values: (string | number)[]) {
  const database = new DatabaseSync(join(folder, 'larderix.sqlite'), { timeout: 5000 });
  try {
    return database.prepare(sql).all(...values) as Row[];
  } finally {
    database.close();
  }
}

const householdOf = (name: string) =>
  query<{ id: number }>('SELECT householdId AS id FROM users WHERE email = ?', emailOf(name))[0].id;
const emailOf = (name: string) => `${name}@larderix.example`;

/** Returns how many of the guest's purchases each household has. */
const places = () =>
  Object.fromEntries(
    query<{ householdId: number; number: number }>(
      "SELECT householdId, count(*) AS number FROM purchases WHERE harvestedName = 'moved' GROUP BY 1",
    ).map(({ householdId, number }) => [householdId, number]),
  );

test('a server that is killed at any moment of a move loses no purchase, and ends the move', async () => {
  const [home, host] = [householdOf('grace'), householdOf('nora')];
  query(
    `WITH RECURSIVE numbers(i) AS (SELECT 1 UNION ALL SELECT i + 1 FROM numbers WHERE i < ?)
     INSERT INTO purchases (householdId, userId, productId, harvestedName, recordedAt)
     SELECT householdId, id, 1, 'moved', '2026' FROM users, numbers WHERE email = ?`,
    PURCHASES,
    emailOf('grace'),
  );

  /** Starts a server that dies, perhaps before it has said where it is. */
  async function live(moment: 'before' | 'after', headers?: Record<string, string>) {
    const started = startServerProcess(folder, { preparation: dying(moment) });
    const { server, ask } = (await started.catch(() => undefined)) ?? {};
    if (!server || !ask) return;
    const isDead = server.exitCode === null && server.signalCode === null && once(server, 'exit');
    if (headers) await assert.rejects(ask(joining, headers));
    await isDead;
  }
  const [{ invitationId }] = query<{ invitationId: number }>(
    'SELECT invitationId FROM households WHERE id = ?',
    host,
  );
  const joining = `mutation { addUserToHouseholdMutation(householdId: ${invitationId}) { message } }`;

  const { server, ask } = await startServerProcess(folder);
  const { data } = await ask(
    `mutation { loginUser(input: { email: "${emailOf('grace')}", password: "larder123" }) { user { token } } }`,
  );
  const headers = { authorization: `Bearer ${data.loginUser.user.token}`, 'change-id': 'join' };
  server.kill();
  await once(server, 'exit');

  await live('before', headers);
  assert.deepEqual(places(), { [home]: PURCHASES }, 'nothing has happened yet');
  assert.equal(householdOf('grace'), home);

  await live('after', headers);
  assert.equal(householdOf('grace'), host);
  for (const moment of ['before', 'after'] as const) {
    const before = places();
    assert.equal(before[home] + before[host], PURCHASES);
    await live(moment);
    assert.equal(places()[host] > before[host], moment === 'after');
  }

  const last = await startServerProcess(folder);
  const repeated = await last.ask(joining, headers);
  assert.equal(repeated.data.addUserToHouseholdMutation.message, null);
  while (query('SELECT 1 FROM unfinishedMoves').length > 0) await wait(20);
  assert.deepEqual(places(), { [host]: PURCHASES });
  assert.deepEqual(query('SELECT 1 FROM households WHERE id = ?', home), []);
});
