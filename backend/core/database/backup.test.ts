import assert from 'node:assert/strict';
import { type ChildProcess, spawn } from 'node:child_process';
import { once } from 'node:events';
import { mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { DatabaseSync } from 'node:sqlite';
import { after, test } from 'node:test';
import { backUp } from './backup.ts';

const root = mkdtempSync(join(tmpdir(), 'larderix-service-'));
const servers: ChildProcess[] = [];
after(() => {
  for (const server of servers) server.kill('SIGKILL');
  rmSync(root, { recursive: true });
});

/** Starts a service for real households, and resolves with its address or what it complains about. */
async function startService(folder: string) {
  const server = spawn(process.execPath, ['--disable-warning=ExperimentalWarning', 'server.ts'], {
    cwd: new URL('../..', import.meta.url),
    env: {
      ...process.env,
      NODE_TEST_CONTEXT: undefined,
      DEMO: '0',
      DATA_DIR: join(root, folder),
      PORT: '0',
    },
  });
  servers.push(server);
  let output = '';
  const words = new Promise<string>(found => {
    for (const stream of [server.stdout, server.stderr]) {
      stream.on('data', text => {
        output += text;
        if (/is at|Another server/.test(output)) found(output);
      });
    }
  });
  return { server, said: await words };
}

async function ask(said: string, query: string, token?: string) {
  const address = said.match(/http:\S+/)?.[0];
  const response = await fetch(`${address}/graphql`, {
    method: 'POST',
    headers: {
      'content-type': 'application/json',
      ...(token && { authorization: `Bearer ${token}` }),
    },
    body: JSON.stringify({ query }),
  });
  return (await response.json()).data;
}

test('a service begins without people, and a copy made while it runs holds everything', async () => {
  const { server, said } = await startService('first');
  assert.doesNotMatch(said, /password|larderix\.example/);
  const { loginUser } = await ask(
    said,
    'mutation { loginUser(input: { email: "nora@larderix.example", password: "larder123" }) { ok } }',
  );
  assert.equal(loginUser.ok, false);

  const { registerUser } = await ask(
    said,
    `mutation { registerUser(input: { email: "ada@example.com", password: "correct horse", firstName: "Ada", lastName: "L", isRegistered: true }) { ok user { token } } }`,
  );
  writeFileSync(join(root, 'first', 'files', 'picture'), 'a picture');
  await backUp(join(root, 'first'), join(root, 'copy'));
  await assert.rejects(backUp(join(root, 'first'), join(root, 'copy')), /has files already/);
  assert.equal(readFileSync(join(root, 'copy', 'files', 'picture'), 'utf8'), 'a picture');

  const data = new DatabaseSync(join(root, 'first', 'larderix.sqlite'));
  const version = () => data.prepare('PRAGMA data_version').get()?.data_version;
  const before = version();
  const { said: refusal } = await startService('first');
  assert.match(refusal, /Another server is using the data/);
  assert.equal(version(), before, 'a refused server hasn’t touched the data');
  data.close();

  // After the end of the first server, its main file holds everything.
  server.kill();
  await once(server, 'exit');
  rmSync(join(root, 'first', 'larderix.sqlite-wal'), { force: true });
  for (const folder of ['first', 'copy']) {
    const restored = await startService(folder);
    const { me } = await ask(restored.said, '{ me { firstName } }', registerUser.user.token);
    assert.equal(me.firstName, 'Ada', folder);
  }
});
