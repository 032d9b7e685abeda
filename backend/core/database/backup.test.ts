import assert from 'node:assert/strict';
import { spawnSync } from 'node:child_process';
import { once } from 'node:events';
import { mkdtempSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { DatabaseSync } from 'node:sqlite';
import { after, test } from 'node:test';
import packageFile from '../../package.json' with { type: 'json' };
import { startServerProcess } from '../testing/testingServerProcess.ts';

const scripts: Record<string, string> = packageFile.scripts;

const root = mkdtempSync(join(tmpdir(), 'larderix-service-'));
after(() => rmSync(root, { recursive: true }));

const env = { DEMO: '0', RUN_DIR: join(root, 'run') };

const startService = (folder: string) => startServerProcess(join(root, folder), { env });

/** Returns what a command of `package.json` prints. */
function command(name: string, argument: string) {
  const { NODE_TEST_CONTEXT, DATA_DIR, ...ownEnv } = process.env;
  const [, ...options] = scripts[name].split(' ');
  const { stdout, stderr } = spawnSync(process.execPath, [...options, argument], {
    cwd: join(import.meta.dirname, '../..'),
    env: { ...ownEnv, ...env },
    encoding: 'utf8',
  });
  return stdout + stderr;
}

test('a service begins without people, and a copy made while it runs holds everything', async () => {
  const { server, output, ask } = await startService('first');
  assert.doesNotMatch(output, /password|larderix\.example/);
  const { data: unknown } = await ask(
    'mutation { loginUser(input: { email: "nora@larderix.example", password: "larder123" }) { ok } }',
  );
  assert.equal(unknown.loginUser.ok, false);

  const { data: registered } = await ask(
    `mutation { registerUser(input: { email: "ada@example.com", password: "correct horse", firstName: "Ada", lastName: "L", isRegistered: true }) { ok user { token } } }`,
  );
  writeFileSync(join(root, 'first', 'files', 'picture'), 'a picture');
  // A photo that is still arriving
  writeFileSync(join(root, 'first', 'files', 'photo.part'), 'half a ph');
  // Without the name of a folder, the command copies the data of the server that runs,
  // whatever others have left.
  writeFileSync(join(env.RUN_DIR, 'killed.txt'), join(root, 'deleted'));
  assert.match(command('backup', join(root, 'copy')), /Everything is in/);
  assert.match(command('backup', join(root, 'copy')), /has files already/);
  assert.match(command('forecast', 'ada@example.com'), /^\n {2}Using the data in .*first\n/);
  assert.deepEqual(readdirSync(join(root, 'copy', 'files')), ['picture']);
  assert.equal(readFileSync(join(root, 'copy', 'files', 'picture'), 'utf8'), 'a picture');

  const data = new DatabaseSync(join(root, 'first', 'larderix.sqlite'));
  const version = () => data.prepare('PRAGMA data_version').get()?.data_version;
  const before = version();
  const { output: refusal } = await startService('first');
  assert.match(refusal, /Another server is using the data/);
  assert.equal(version(), before, 'a refused server hasn’t touched the data');
  data.close();

  await startService('second');
  assert.match(command('backup', join(root, 'other')), /Several servers are running/);

  // After the end of the first server, its main file holds everything.
  server.kill();
  await once(server, 'exit');
  rmSync(join(root, 'first', 'larderix.sqlite-wal'), { force: true });
  const authorization = `Bearer ${registered.registerUser.user.token}`;
  for (const folder of ['first', 'copy']) {
    const restored = await startService(folder);
    const { data } = await restored.ask('{ me { firstName } }', { authorization });
    assert.equal(data.me.firstName, 'Ada', folder);
  }
});
