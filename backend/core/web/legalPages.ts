import { readFile } from 'node:fs/promises';
import type { ServerResponse } from 'node:http';
import { join } from 'node:path';
import { settings } from '../settings.ts';
import { privacyPage } from './privacyPage.ts';

/** The application and the stores link to these pages. */
export const LEGAL_PAGES = ['terms-of-use', 'privacy-policy'];

const MISSING = `<!doctype html>
<html lang="en"><head><meta charset="utf-8"><meta name="viewport" content="width=device-width">
<title>Larderix</title></head><body style="font:16px/24px sans-serif;margin:32px">
<p>Whoever runs this service has not written this page yet.</p></body></html>`;

const SUPPLIED: Record<string, (() => string) | undefined> = { 'privacy-policy': privacyPage };

/**
 * The pages of whoever runs the service replace the supplied ones. Only they can say what
 * people may do there.
 */
export async function serveLegalPage(name: string, response: ServerResponse) {
  const own = settings.legalPages
    ? await readFile(join(settings.legalPages, `${name}.html`)).catch(() => undefined)
    : undefined;
  const page = own ?? SUPPLIED[name]?.();
  response
    .writeHead(page ? 200 : 404, { 'content-type': 'text/html; charset=utf-8' })
    .end(page ?? MISSING);
}
