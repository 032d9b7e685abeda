import assert from 'node:assert/strict';
import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { test } from 'node:test';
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
