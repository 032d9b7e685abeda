import assert from 'node:assert/strict';
import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { test } from 'node:test';
import { countSession, userById } from '../../accounts/accounts.ts';
import type { User } from '../graphql/context.ts';
import { argumentsOf, attempt, operations } from '../testing/testingEveryOperation.ts';
import { nora } from '../testing/testingNora.ts';
import { db, run } from './database.ts';

db.exec('CREATE TABLE jars (id INTEGER PRIMARY KEY)');

test('a change waits until another process has finished its own', async () => {
  const other = spawn(process.execPath, [
    '--input-type=module',
    '--eval',
    `import { DatabaseSync } from 'node:sqlite';
     const db = new DatabaseSync(process.argv[1]);
     db.exec('BEGIN IMMEDIATE');
     console.log('writing');
     setTimeout(() => db.exec('COMMIT'), 300);`,
    db.location() ?? '',
  ]);
  await once(other.stdout, 'data');
  assert.equal(run('INSERT INTO jars DEFAULT VALUES'), 1);
});

test('everything can still be read when the disk can’t be written to', async ({ mock }) => {
  const user = userById(nora.id) as User;
  const readEverything = async () => {
    for (const operation of operations.filter(([kind]) => kind === 'query')) {
      await attempt(user, operation, argumentsOf(operation));
    }
  };
  // Reads everything once, because carts are created when they are first read.
  await readEverything();
  // Each unsaved change is logged.
  mock.method(console, 'error', () => {});
  db.exec('PRAGMA query_only = ON');
  countSession({ ...user, lastSeenAt: 0 });
  await readEverything();
  db.exec('PRAGMA query_only = OFF');
});
