import { historyIn, inMood, isExpired, moodFor } from './moods.ts';
import { ordersOf, type ShopOrder } from './orders.ts';
import { type Answer, escaped, page, type Site, signInPage, type Visit } from './site.ts';

export const PAGE_SIZE = 10;

export const json = (body: unknown, status = 200): Answer => ({
  status,
  type: 'application/json',
  body: JSON.stringify(body),
});

/** A token as retailers make them; nobody here checks the signature. */
export const tokenOf = (content: object, lifetimeSeconds = 3600) => {
  const part = (data: object) => Buffer.from(JSON.stringify(data)).toString('base64url');
  const exp = Math.floor(Date.now() / 1000) + lifetimeSeconds;
  return `${part({ alg: 'none' })}.${part({ ...content, exp })}.signature`;
};

/** What is special about a retailer. Signing in, its home page and its moods are the same for all. */
export type Shop = {
  name: string;
  signInPath: string;
  /** The cookies by which the retailer knows who has signed in. */
  session: (account: string) => Record<string, string>;
  /** Whether this visit shows such a session. */
  isSignedIn: (visit: Visit) => boolean;
  /** Whose session it is, where it isn't told by the cookie that all these shops set. */
  accountIn?: (visit: Visit) => string | undefined;
  /** What a question about orders is answered without one. */
  turnAway: (visit: Visit) => Answer;
  /** The page that somebody who has signed in comes to, where it differs from others'. */
  home?: (visit: Visit) => Answer;
  /** Answers what doesn't need a session. */
  forAnybody?: (visit: Visit) => Answer | undefined;
  /** Answers a question about orders; nothing for what isn't one. */
  answer: (visit: Visit, orders: ShopOrder[]) => Answer | undefined;
};

export const first = (orders: ShopOrder[], start: number) => orders.slice(start, start + PAGE_SIZE);

function signIn(shop: Shop, { form, site }: Visit): Answer {
  const account = form.get('email')?.trim().toLowerCase();
  if (!account) return signInPage(shop.name, site);
  if (form.get('password') === 'wrong')
    return signInPage(shop.name, site, 'Your password is not correct.');
  return { redirect: `${site}/`, cookies: { customer: account, ...shop.session(account) } };
}

const without = (cookies: object) =>
  Object.fromEntries(Object.keys(cookies).map(name => [name, null]));

const SIGN_OUT = '/account/logout';

function homePage(shop: Shop, visit: Visit, account?: string): Answer {
  const { site } = visit;
  if (account && shop.home) return shop.home(visit);
  if (!account) return page(shop.name, `<p><a href="${site}${shop.signInPath}">Sign in</a></p>`);
  return {
    ...page(
      shop.name,
      `<p>Signed in as ${escaped(account)}.</p><p><a href="${site}/cart">Your cart</a></p>
       <p><a href="${site}${SIGN_OUT}">Sign out</a></p>`,
    ),
    // Sites renew the session whenever one of their pages is opened.
    cookies: shop.session(account),
  };
}

export const shopSite =
  (shop: Shop): Site =>
  visit => {
    const { path, site, cookies } = visit;
    const account = cookies.get('customer') ?? shop.accountIn?.(visit);
    if (path === shop.signInPath) return signIn(shop, visit);
    if (path === SIGN_OUT) {
      return { redirect: `${site}/`, cookies: without(Object.fromEntries(cookies)) };
    }
    const open = shop.forAnybody?.(visit);
    if (open) return open;
    const isAboutOrders = shop.answer(visit, []);
    if (!isAboutOrders) return homePage(shop, visit, account);
    if (!account || !shop.isSignedIn(visit)) return shop.turnAway(visit);
    const mood = moodFor(account);
    if (isExpired(mood))
      return { ...shop.turnAway(visit), cookies: without(shop.session(account)) };
    const orders = historyIn(mood, ordersOf(`${account} at ${shop.name}`));
    return inMood(mood, shop.answer(visit, orders) ?? isAboutOrders);
  };
