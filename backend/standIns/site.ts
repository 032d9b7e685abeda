import type { IncomingMessage, ServerResponse } from 'node:http';

/** The path under which this server serves the retailers' sites. */
export const STAND_INS = '/sites';

export const siteName = (retailer: string) => retailer.toLowerCase().replace(/[^a-z]+/g, '_');

export const standInFor = (retailer: string, origin: string) =>
  `${origin}${STAND_INS}/${siteName(retailer)}`;

export type Visit = {
  /** The path within the site, without the query. */
  path: string;
  query: URLSearchParams;
  /** The fields of a submitted form. */
  form: URLSearchParams;
  body: string;
  headers: IncomingMessage['headers'];
  cookies: ReadonlyMap<string, string>;
  /** The site's address as the caller knows it. */
  site: string;
};

export type Answer = {
  status?: number;
  type?: 'text/html' | 'application/json' | 'text/javascript';
  body?: string;
  redirect?: string;
  /** Null deletes a cookie. */
  cookies?: Record<string, string | null>;
  delayMs?: number;
};

export type Site = (visit: Visit) => Answer | Promise<Answer>;

export const escaped = (text: string) =>
  text.replace(/[&<>"']/g, character => `&#${character.charCodeAt(0)};`);

/**
 * All sites have the same origin here, so each page gets a storage that contains only the entries
 * of its own site.
 */
const OWN_STORAGE = `{
  const kept = window.localStorage;
  const site = location.pathname.split('/').slice(0, 3).join('/') + ' ';
  const keys = () => Object.keys(kept).filter(key => key.startsWith(site));
  Object.defineProperty(window, 'localStorage', { value: {
    get length() { return keys().length; },
    key: place => keys()[place]?.slice(site.length) ?? null,
    getItem: key => kept.getItem(site + key),
    setItem: (key, text) => kept.setItem(site + key, text),
    removeItem: key => kept.removeItem(site + key),
  } });
}`;

/**
 * Returns a page as on a retailer's site. Its first script does what a phone's web view can do with
 * any page: it receives messages from the page, and runs a script before the page's content.
 */
export const page = (title: string, content: string, scripts = ''): Answer => ({
  type: 'text/html',
  body: `<!doctype html>
<html lang="en"><head>
<script>${OWN_STORAGE} frameElement?.prepare?.(window)</script>
<meta charset="utf-8"><meta name="viewport" content="width=device-width">
<title>${escaped(title)}</title>
<style>
  body { color: #2b3a55; font: 16px/1.5 Lato, sans-serif; margin: 0 auto; max-width: 480px; padding: 24px; position: relative; }
  nav { align-items: center; display: flex; justify-content: space-between; left: 24px; position: absolute; right: 24px; top: 16px; }
  nav a { color: inherit; text-decoration: none; }
  h1 { font-size: 24px; margin-top: 40px; }
  label { display: block; font-size: 14px; margin: 16px 0 4px; }
  input { border: 1px solid #b9c3d6; border-radius: 8px; box-sizing: border-box; font: inherit; padding: 12px; width: 100%; }
  button { background: #2a5fd0; border: 0; border-radius: 24px; color: white; font: bold 16px Lato, sans-serif; margin-top: 24px; padding: 14px; width: 100%; }
  li { border-bottom: 1px solid #e5e9f2; list-style: none; padding: 12px 0; }
  ul { padding: 0; }
  .note { color: #64708a; font-size: 13px; }
  .error { color: #b3261e; }
</style>
${scripts}
</head><body><h1>${escaped(title)}</h1>${content}</body></html>`,
});

/**
 * The top of a page for somebody who isn't signed in. The application's hints name the menu of one
 * retailer and the profile icon of another.
 */
export const waysToSignIn = (address: string) => `
  <nav>
    <a href="${address}">☰ Sign in</a>
    <a href="${address}" aria-label="Profile"><svg width="32" height="32" viewBox="0 0 32 32" fill="currentColor"><circle cx="16" cy="10" r="6"/><path d="M4 28a12 10 0 0 1 24 0z"/></svg></a>
  </nav>`;

export const signInPage = (shop: string, site: string, message = '') =>
  page(
    `Sign in to ${shop}`,
    `${waysToSignIn('')}${message && `<p class="error" role="alert">${escaped(message)}</p>`}
    <p>This page only plays ${escaped(shop)}, so that you can try things out. It needs none of your passwords.</p>
    <form method="post">
      <label for="signInName">Email address</label>
      <input id="signInName" name="email" type="email" autocomplete="username" value="practice@example.com" required>
      <label for="password">Password</label>
      <input id="password" name="password" type="password" autocomplete="current-password" value="practice" required>
      <button id="next">Sign in</button>
    </form>
    <p class="note">Any address signs in; the password "wrong" doesn't. The address also chooses how the store behaves: begin it with slow, broken, expired, changing or empty.</p>
    <p class="note"><a href="${site}/">Home</a></p>`,
  );

const cookiesOf = ({ headers }: IncomingMessage) =>
  new Map(
    (headers.cookie ?? '').split('; ').flatMap(pair => {
      const [name, ...value] = pair.split('=');
      return name ? [[name, decodeURIComponent(value.join('='))] as const] : [];
    }),
  );

const MOST_CHARACTERS = 20_000;

async function bodyOf(request: IncomingMessage) {
  let body = '';
  for await (const part of request) {
    body += part;
    if (body.length > MOST_CHARACTERS) throw new Error('The form is too long');
  }
  return body;
}

const expired = (root: string, cookie: string) => `${cookie}=; Path=${root}; Max-Age=0`;

export async function serveSite(
  name: string,
  site: Site,
  request: IncomingMessage,
  response: ServerResponse,
) {
  const root = `${STAND_INS}/${name}`;
  const address = new URL(request.url ?? '', `http://${request.headers.host}`);
  const path = address.pathname.slice(root.length) || '/';
  const cookies = cookiesOf(request);

  // Scripts can't read all cookies of a site, but a phone's web view gives them to the application.
  if (path === '/cookies') {
    if (request.method === 'DELETE')
      response.setHeader(
        'set-cookie',
        [...cookies.keys()].map(key => expired(root, key)),
      );
    const seen = [...cookies].map(([key, value]) => [key, { name: key, value }]);
    response.writeHead(200, { 'content-type': 'application/json', 'cache-control': 'no-store' });
    return response.end(JSON.stringify(Object.fromEntries(seen)));
  }

  const body = await bodyOf(request);
  const answer = await site({
    path,
    query: address.searchParams,
    form: new URLSearchParams(body),
    body,
    headers: request.headers,
    cookies,
    site: address.origin + root,
  });
  if (answer.delayMs) await new Promise(later => setTimeout(later, answer.delayMs));
  response.setHeader(
    'set-cookie',
    Object.entries(answer.cookies ?? {}).map(([key, value]) =>
      value === null
        ? expired(root, key)
        : `${key}=${encodeURIComponent(value)}; Path=${root}; Max-Age=2592000; HttpOnly; SameSite=Lax`,
    ),
  );
  if (answer.redirect) return response.writeHead(303, { location: answer.redirect }).end();
  response.writeHead(answer.status ?? 200, {
    'content-type': `${answer.type ?? 'text/html'}; charset=utf-8`,
    'cache-control': 'no-store',
  });
  response.end(answer.body ?? '');
}
