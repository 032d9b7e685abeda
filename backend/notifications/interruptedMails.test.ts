import assert from 'node:assert/strict';
import { execFile, execFileSync } from 'node:child_process';
import { once } from 'node:events';
import { cpSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import type { AddressInfo } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { DatabaseSync } from 'node:sqlite';
import { text } from 'node:stream/consumers';
import { after, test } from 'node:test';
import { setTimeout as wait } from 'node:timers/promises';
import { promisify } from 'node:util';
import { SMTPServer } from 'smtp-server';
import { startServerProcess } from '../core/testing/testingServerProcess.ts';

const folder = mkdtempSync(join(tmpdir(), 'larderix-mails-'));
after(() => rmSync(folder, { recursive: true }));

type Mail = { to: string; messageId?: string };
let received: Mail[] = [];
let accepts = false;

const mailServer = new SMTPServer({
  authOptional: true,
  disabledCommands: ['STARTTLS'],
  async onData(stream, { envelope }, answer) {
    const [messageId] = (await text(stream)).match(/(?<=^Message-ID: )<.+>/m) ?? [];
    received.push({ to: envelope.rcptTo[0].address, messageId });
    if (accepts) answer();
  },
});
mailServer.on('error', () => {});
mailServer.listen(0);
await once(mailServer.server, 'listening');
after(() => mailServer.close());
const { port } = mailServer.server.address() as AddressInfo;

async function receive(count: number) {
  const end = Date.now() + 300_000;
  while (received.length < count) {
    assert(Date.now() < end, `${received.length} of ${count} mails have arrived`);
    await wait(20);
  }
}

/** It is noon for everybody, because nobody gets news at night. */
function letItBeNoon() {
  const data = new DatabaseSync(join(folder, 'larderix.sqlite'));
  const hoursAhead = 12 - new Date().getUTCHours();
  const zone = `Etc/GMT${hoursAhead > 0 ? '-' : '+'}${Math.abs(hoursAhead)}`;
  data.prepare('UPDATE users SET timeZone = ?').run(zone);
  data.close();
}

test('mails that were under way when the server ended reach everybody, and no one twice', async () => {
  cpSync(process.env.SEEDED_DATA as string, folder, { recursive: true });
  letItBeNoon();
  const news = join(folder, 'news.txt');
  writeFileSync(news, 'Plans for two weeks\n\nYou asked for it.');
  // Node's test runner must not be noticed, because tests use a database of their own.
  const env = { ...process.env, DATA_DIR: folder, NODE_TEST_CONTEXT: undefined };
  const queued = execFileSync(process.execPath, ['notifications/sendNews.ts', news], { env });
  const people = Number(String(queued).match(/\d+/));
  assert(people > 1);

  // An update tries the new version, which sends nothing.
  await promisify(execFile)(process.execPath, ['server.ts'], {
    env: { ...env, TRIAL: '1', PORT: '0', RUN_DIR: folder, SMTP_URL: `smtp://localhost:${port}` },
  });
  assert.deepEqual(received, []);

  const start = () =>
    startServerProcess(folder, { env: { SMTP_URL: `smtp://localhost:${port}`, DEV_LEVERS: '' } });
  const first = await start();
  await receive(people);
  const interrupted = received;
  first.server.kill('SIGKILL');
  await once(first.server, 'exit');

  received = [];
  const second = await start();
  await receive(people);
  const stoppedAt = Date.now();
  second.server.kill('SIGTERM');
  await once(second.server, 'exit');
  assert(Date.now() - stoppedAt < 25_000, 'stopping doesn’t wait for a mail server that hangs');

  received = [];
  accepts = true;
  await start();
  await receive(people);
  const sorted = (mails: Mail[]) => mails.map(({ to, messageId }) => `${to} ${messageId}`).sort();
  assert.deepEqual(sorted(received), sorted(interrupted));
});
