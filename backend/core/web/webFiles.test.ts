import assert from 'node:assert/strict';
import { createHash } from 'node:crypto';
import { mkdirSync, mkdtempSync, renameSync, rmSync, symlinkSync, writeFileSync } from 'node:fs';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { after, test } from 'node:test';
import { brotliCompressSync, gzipSync } from 'node:zlib';
import { serveApplication } from './webFiles.ts';

const builds = mkdtempSync(join(tmpdir(), 'larderix-builds-'));
const current = join(builds, 'current');
const build = join(builds, 'first');
const bundles = join(build, '_expo/static/js');
mkdirSync(bundles, { recursive: true });
const page = '<title>Larderix</title><script>greet();</script><script src="/app.js"></script>';
writeFileSync(join(build, 'index.html'), page);
const script = 'start();'.repeat(1000);
writeFileSync(join(bundles, 'entry-1a2b.js'), script);
writeFileSync(join(bundles, 'entry-1a2b.js.br'), brotliCompressSync(script));
writeFileSync(join(bundles, 'entry-1a2b.js.gz'), gzipSync(script));

symlinkSync('first', current);
const server = createServer(serveApplication(current)).listen(0);
after(() => {
  server.close();
  server.closeAllConnections();
  rmSync(builds, { recursive: true });
});

const get = (path: string, encodings = 'gzip') =>
  fetch(`http://localhost:${(server.address() as AddressInfo).port}${path}`, {
    headers: { 'accept-encoding': encodings },
  });

test('bundles come as small as the browser accepts them', async () => {
  for (const [accepted, used] of [
    ['gzip, deflate, br', 'br'],
    ['gzip, deflate', 'gzip'],
    ['identity', null],
  ] as const) {
    const bundle = await get('/_expo/static/js/entry-1a2b.js', accepted);
    assert.equal(bundle.headers.get('content-encoding'), used);
    assert.match(bundle.headers.get('content-type') ?? '', /javascript/);
    assert.equal(await bundle.text(), script);
  }
});

test('bundles are cached forever, but the page itself is requested each time', async () => {
  const bundle = await get('/_expo/static/js/entry-1a2b.js');
  assert.match(bundle.headers.get('cache-control') ?? '', /immutable/);

  const screen = await get('/recipes/12?link_type=recipe_detail');
  assert.equal(screen.headers.get('cache-control'), 'no-cache');
  assert.equal(await screen.text(), page);
});

test('the page runs its own inline script, and no other', async () => {
  const policy = (await get('/')).headers.get('content-security-policy') ?? '';
  assert.deepEqual(
    policy
      .match(/script-src [^;]*/)?.[0]
      .split(' ')
      .slice(1),
    [
      "'self'",
      "'wasm-unsafe-eval'",
      // The hash of `greet();`
      "'sha256-dOsYhBPJMUIGncdKLHxevfURhUaM4FWABEI6Q/4esvY='",
    ],
  );
});

test('a build that is completed while the server runs is served at once, with its own script', async () => {
  mkdirSync(join(builds, 'second'));
  writeFileSync(join(builds, 'second/index.html'), '<script>welcome();</script>');
  symlinkSync('second', `${current}.new`);
  renameSync(`${current}.new`, current);

  const answer = await get('/');
  const hash = createHash('sha256').update('welcome();').digest('base64');
  assert.ok(answer.headers.get('content-security-policy')?.includes(hash));
  assert.equal(await answer.text(), '<script>welcome();</script>');
});
