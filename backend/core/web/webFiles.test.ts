import assert from 'node:assert/strict';
import { mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { after, test } from 'node:test';
import { serveApplication } from './webFiles.ts';

const build = mkdtempSync(join(tmpdir(), 'larderix-build-'));
const bundles = join(build, '_expo/static/js');
mkdirSync(bundles, { recursive: true });
writeFileSync(join(build, 'index.html'), '<title>Larderix</title>');
writeFileSync(join(bundles, 'entry-1a2b.js'), 'start();'.repeat(1000));

const server = createServer(serveApplication(build)).listen(0);
after(() => {
  server.close();
  server.closeAllConnections();
  rmSync(build, { recursive: true });
});

const get = (path: string) =>
  fetch(`http://localhost:${(server.address() as AddressInfo).port}${path}`);

test('bundles are compressed and cached forever, but the page itself is requested each time', async () => {
  const bundle = await get('/_expo/static/js/entry-1a2b.js');
  assert.equal(bundle.headers.get('content-encoding'), 'gzip');
  assert.match(bundle.headers.get('cache-control') ?? '', /immutable/);
  assert.equal(await bundle.text(), 'start();'.repeat(1000));

  const screen = await get('/recipes/12?link_type=recipe_detail');
  assert.equal(screen.headers.get('cache-control'), 'no-cache');
  assert.equal(await screen.text(), '<title>Larderix</title>');
});
