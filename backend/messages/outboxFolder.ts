import { mkdirSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { settings } from '../core/settings.ts';

/** Where messages are stored that can't be sent for want of a server, for whoever runs this one. */
export const outboxFolder = join(settings.dataDir, 'outbox');

export function keepInOutbox(text: string, html?: string) {
  mkdirSync(outboxFolder, { recursive: true });
  const path = join(outboxFolder, `${Date.now()}-${process.hrtime.bigint()}`);
  writeFileSync(`${path}.txt`, `${text}\n`, { mode: 0o600 });
  if (html) writeFileSync(`${path}.html`, html, { mode: 0o600 });
}

/** Deletes what was stored before this time. */
export function emptyOutbox(before: number) {
  mkdirSync(outboxFolder, { recursive: true });
  for (const name of readdirSync(outboxFolder)) {
    if (Number.parseInt(name, 10) < before) rmSync(join(outboxFolder, name));
  }
}

/** Returns the texts of all stored messages, the newest last. */
export function keptInOutbox() {
  mkdirSync(outboxFolder, { recursive: true });
  return readdirSync(outboxFolder)
    .filter(name => name.endsWith('.txt'))
    .sort()
    .map(name => readFileSync(join(outboxFolder, name), 'utf8'));
}
