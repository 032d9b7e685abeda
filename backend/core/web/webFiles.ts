import { createHash } from 'node:crypto';
import { existsSync, readFileSync, realpathSync } from 'node:fs';
import type { IncomingMessage, ServerResponse } from 'node:http';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import sirv from 'sirv';
import { settings } from '../settings.ts';
import { CONTENT_MARK } from './staticPictures.ts';

type Serve = (request: IncomingMessage, response: ServerResponse, next?: () => void) => void;

const folder = (path: string, from = import.meta.url) => fileURLToPath(new URL(path, from));

const emojiPackage = import.meta.resolve('@lobehub/fluent-emoji-3d/package.json');

const DAY = 24 * 3600;

/** With `dev`, thousands of files needn't be listed when the server starts. */
const serveFiles = (path: string, caching: string) =>
  sirv(path, {
    dev: true,
    etag: true,
    setHeaders: response => response.setHeader('cache-control', caching),
  });

/**
 * The pictures that the application loads from its bucket address; `emoji/` holds those of the
 * seeds.
 */
const pictures = serveFiles(folder('../../static'), `public, max-age=${DAY}`);
const FOR_EVER = `public, max-age=${365 * DAY}, immutable`;
const markedPictures = serveFiles(folder('../../static'), FOR_EVER);
const emoji = serveFiles(folder('assets', emojiPackage), FOR_EVER);

export const serveStatic: Serve = (request, response) => {
  const notFound = () => {
    response.writeHead(404).end();
  };
  const path = request.url?.replace(/^\/static(\/default_product_images)?/, '') ?? '';
  const isEmoji = path.startsWith('/emoji/');
  const isMarked = CONTENT_MARK.test(path);
  request.url = path.replace(isEmoji ? '/emoji' : CONTENT_MARK, '');
  const serve = isEmoji ? emoji : isMarked ? markedPictures : pictures;
  serve(request, response, notFound);
};

/** Names the scripts inside the page by their contents, so that it can run no others. */
const hashesOfScripts = (page: string) =>
  [...page.matchAll(/<script>(.*?)<\/script>/gs)].map(([, script = '']) => {
    const hash = createHash('sha256').update(script).digest('base64');
    return `'sha256-${hash}'`;
  });

/**
 * The Content Security Policy of the application's page. It doesn't restrict styles, pictures and
 * requests, because these have more sources.
 */
const sourcesFor = (page: string) =>
  [
    ["script-src 'self' 'wasm-unsafe-eval'", ...hashesOfScripts(page)].join(' '),
    "worker-src 'self' blob:",
    "object-src 'none'",
    "base-uri 'self'",
    "frame-ancestors 'self'",
  ].join('; ');

/** Serves one build of the application for browsers. */
function serveBuild(build: string): Serve {
  const sources = sourcesFor(readFileSync(join(build, 'index.html'), 'utf8'));
  return sirv(build, {
    // Looks for the files at each request, because a new build may have replaced this one.
    dev: true,
    single: true,
    // The build has compressed its files.
    brotli: true,
    gzip: true,
    etag: true,
    setHeaders(response, path) {
      // The names of bundles and assets change with their contents, so these can be cached. The
      // page that refers to them must be requested each time.
      const changesName = /^\/(_expo|assets)\//.test(path);
      const caching = changesName ? 'public, max-age=31536000, immutable' : 'no-cache';
      response.setHeader('cache-control', caching);
      response.setHeader('content-security-policy', sources);
    },
  });
}

/** While the application is developed, another server has its latest form. */
const redirectTo =
  (server: string): Serve =>
  ({ url = '/' }, response) => {
    response.writeHead(302, { location: server + url }).end();
  };

/** Serves the latest build, also if it was completed after the start of the server. */
export function serveApplication(link = settings.webBuild): Serve {
  if (URL.canParse(link)) return redirectTo(link);
  let served = '';
  let serve: Serve;
  return (request, response) => {
    const latest = existsSync(join(link, 'index.html')) && realpathSync(link);
    if (latest && latest !== served) {
      serve = serveBuild(latest);
      served = latest;
    }
    if (served) return serve(request, response);
    response.writeHead(404).end('The application has not been built: npm run build');
  };
}
