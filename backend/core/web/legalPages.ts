import { readFile } from 'node:fs/promises';
import type { ServerResponse } from 'node:http';
import { join } from 'node:path';
import { settings } from '../settings.ts';

/** The application and the stores link to these pages. */
export const LEGAL_PAGES = ['terms-of-use', 'privacy-policy'];

const MISSING = `<!doctype html>
<html lang="en"><head><meta charset="utf-8"><meta name="viewport" content="width=device-width">
<title>Larderix</title></head><body style="font:16px/24px sans-serif;margin:32px">
<p>Whoever runs this service has not written this page yet.</p></body></html>`;

/** Only whoever runs the service can say what holds for it. */
export async function serveLegalPage(name: string, response: ServerResponse) {
  const page = settings.legalPages
    ? await readFile(join(settings.legalPages, `${name}.html`)).catch(() => undefined)
    : undefined;
  response
    .writeHead(page ? 200 : 404, { 'content-type': 'text/html; charset=utf-8' })
    .end(page ?? MISSING);
}
