import { mkdirSync, readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { settings } from './settings.ts';

const outbox = join(settings.dataDir, 'outbox');

/** Mails aren't sent: each one is stored in a text file that whoever runs the server can read. */
export function sendMail(to: string, subject: string, text: string) {
  mkdirSync(outbox, { recursive: true });
  const name = `${Date.now()}-${process.hrtime.bigint()}.txt`;
  writeFileSync(join(outbox, name), `To: ${to}\nSubject: ${subject}\n\n${text}\n`, { mode: 0o600 });
}

/** Returns all mails, the newest last. */
export function sentMails() {
  mkdirSync(outbox, { recursive: true });
  return readdirSync(outbox)
    .sort()
    .map(name => readFileSync(join(outbox, name), 'utf8'));
}
