import assert from 'node:assert/strict';
import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { test } from 'node:test';
import { db, run } from './database.ts';
import { ask, signIn } from './testing.ts';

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

test('where nothing can be written, everybody can still read', async () => {
  const nora = await signIn('Nora');
  run('UPDATE users SET lastSeenAt = 0');
  db.exec('PRAGMA query_only = ON');
  const { errors } = await ask(
    nora,
    '{ me { invitationUrl } allProducts(searchTerm: "milk") { edges { node { dynamicLink } } } }',
  );
  db.exec('PRAGMA query_only = OFF');
  assert.equal(errors, undefined);
});
