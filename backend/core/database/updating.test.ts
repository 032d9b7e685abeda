import assert from 'node:assert/strict';
import { spawnSync } from 'node:child_process';
import { existsSync, mkdirSync, mkdtempSync, readdirSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { DatabaseSync } from 'node:sqlite';
import { after, test } from 'node:test';

const root = mkdtempSync(join(tmpdir(), 'larderix-update-'));
after(() => rmSync(root, { recursive: true }));

const dataDir = join(root, 'data');
const file = join(dataDir, 'larderix.sqlite');
mkdirSync(join(dataDir, 'files'), { recursive: true });
writeFileSync(join(dataDir, 'files', 'picture'), 'a picture');

function inDatabase(statements: string) {
  const database = new DatabaseSync(file);
  database.exec(statements);
  const jars = database.prepare('SELECT label FROM jars').all();
  database.close();
  return jars.map(({ label }) => label);
}

inDatabase(`
  CREATE TABLE databaseSteps (name TEXT PRIMARY KEY);
  CREATE TABLE jars (label TEXT);
  INSERT INTO jars VALUES ('plums');
`);

function command(name: string, argument = '') {
  const { NODE_TEST_CONTEXT, ...env } = process.env;
  const { status, stdout, stderr } = spawnSync(
    process.execPath,
    ['--disable-warning=ExperimentalWarning', join(import.meta.dirname, name), argument],
    { env: { ...env, DATA_DIR: dataDir, RUN_DIR: join(root, 'run') }, encoding: 'utf8' },
  );
  return { status, output: stdout + stderr };
}

/** Makes a folder like that of another version, whose server runs this code. */
function versionWith(code: string) {
  const version = mkdtempSync(join(root, 'version-'));
  mkdirSync(join(version, 'backend'));
  writeFileSync(join(version, 'package.json'), '{ "workspaces": ["backend"] }');
  const scripts = { live: 'node server.cjs' };
  writeFileSync(
    join(version, 'backend/package.json'),
    JSON.stringify({ name: 'backend', scripts }),
  );
  writeFileSync(join(version, 'backend/server.cjs'), code);
  return version;
}

test('a version is tried on a copy of all data, of which nothing is left', () => {
  const before = readdirSync(dataDir).sort();
  const good = versionWith(`
    const { rmSync } = require('node:fs');
    const { DATA_DIR, TRIAL, PORT } = process.env;
    for (const file of ['larderix.sqlite', 'files/picture']) rmSync(DATA_DIR + '/' + file);
    process.exit(TRIAL === '1' && PORT === '0' ? 0 : 1);
  `);
  assert.deepEqual(command('tryVersion.ts', good), { status: 0, output: '' });
  const { status, output } = command('tryVersion.ts', versionWith('throw new Error("no plums");'));
  assert.equal(status, 1);
  assert.match(output, /no plums/);
  assert.deepEqual(readdirSync(dataDir).sort(), before);
  assert.ok(existsSync(join(dataDir, 'files', 'picture')));
  assert.deepEqual(inDatabase(''), ['plums']);
});

test('going back only loses what was stored since if the former version can’t read it', () => {
  const former = (name: string) => command('formerDatabase.ts', name);
  assert.match(former('loss').output, /no copy/);
  former('keep');
  inDatabase("INSERT INTO jars VALUES ('figs')");
  assert.match(former('loss').output, /Nothing will be missing/);
  former('return');
  assert.deepEqual(inDatabase(''), ['plums', 'figs']);

  former('keep');
  inDatabase("ALTER TABLE jars ADD COLUMN lid; INSERT INTO jars (label) VALUES ('pears')");
  assert.match(former('loss').output, /will be missing/);
  former('return');
  assert.deepEqual(inDatabase(''), ['plums', 'figs']);
  // The update can be made once more.
  former('return');
  assert.deepEqual(inDatabase(''), ['plums', 'figs', 'pears']);
});
