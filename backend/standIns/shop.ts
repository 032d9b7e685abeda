import { historyIn, inMood, isExpired, isLocked, moodFor } from './moods.ts';
import { ordersOf, type ShopOrder } from './orders.ts';
import {
  type Answer,
  escaped,
  page,
  type Site,
  signInPage,
  type Visit,
  waysToSignIn,
} from './site.ts';

export const PAGE_SIZE = 10;

export const json = (body: unknown, status = 200): Answer => ({
  status,
  type: 'application/json',
  body: JSON.stringify(body),
});

/** Returns a token like those of the retailers. Nothing here checks its signature. */
export const tokenOf = (content: object, lifetimeSeconds = 3600) => {
  const part = (data: object) => Buffer.from(JSON.stringify(data)).toString('base64url');
  const exp = Math.floor(Date.now() / 1000) + lifetimeSeconds;
  return `${part({ alg: 'none' })}.${part({ ...content, exp })}.signature`;
};

/**
 * The differences between the retailers. Signing in, the home page and the moods are the same for
 * all.
 */
export type Shop = {
  name: string;
  signInPath: string;
  /** The cookies that contain the session of an account. */
  session: (account: string) => Record<string, string>;
  /** Returns whether the request contains such a session. */
  isSignedIn: (visit: Visit) => boolean;
  /** Returns the account of the session if it isn't in the cookie that all these sites set. */
  accountIn?: (visit: Visit) => string | undefined;
  /** Answers a request about orders without a session. */
  turnAway: (visit: Visit) => Answer;
  /** The home page for signed-in customers, if it differs from the usual one. */
  home?: (visit: Visit) => Answer;
  /** Answers requests that need no session. */
  forAnybody?: (visit: Visit) => Answer | undefined;
  /** Answers a request about orders, or returns nothing if the request isn't about them. */
  answer: (visit: Visit, orders: ShopOrder[]) => Answer | undefined;
};

export const first = (orders: ShopOrder[], start: number) => orders.slice(start, start + PAGE_SIZE);

function signIn(shop: Shop, { form, site }: Visit): Answer {
  const account = form.get('email')?.trim().toLowerCase();
  if (!account) return signInPage(shop.name, site);
  if (form.get('password') === 'wrong' || isLocked(account))
    return signInPage(shop.name, site, 'Your password is not correct.');
  return { redirect: `${site}/`, cookies: { customer: account, ...shop.session(account) } };
}

const without = (cookies: object) =>
  Object.fromEntries(Object.keys(cookies).map(name => [name, null]));

const SIGN_OUT = '/account/logout';

function homePage(shop: Shop, visit: Visit, account?: string): Answer {
  const { site } = visit;
  if (account && shop.home) return shop.home(visit);
  if (!account) return page(shop.name, waysToSignIn(site + shop.signInPath));
  return {
    ...page(
      shop.name,
      `<p>Signed in as ${escaped(account)}.</p><p><a href="${site}/cart">Your cart</a></p>
       <p><a href="${site}${SIGN_OUT}">Sign out</a></p>`,
    ),
    // The session is renewed whenever one of the pages is opened.
    cookies: shop.session(account),
  };
}

/** A browser opens this as a page. Scripts, and the application, only request its text. */
const isOpenedAsPage = ({ headers }: Visit) => headers['sec-fetch-mode'] === 'navigate';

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
    if (account && isLocked(account)) {
      const refusal = isAboutOrders ? shop.turnAway(visit) : { redirect: site + shop.signInPath };
      return { ...refusal, cookies: without({ customer: account, ...shop.session(account) }) };
    }
    if (!isAboutOrders) return homePage(shop, visit, account);
    const isRenewed = !!account && !shop.isSignedIn(visit) && isOpenedAsPage(visit);
    if (!account || !(isRenewed || shop.isSignedIn(visit))) return shop.turnAway(visit);
    const mood = moodFor(account);
    if (isExpired(mood))
      return { ...shop.turnAway(visit), cookies: without(shop.session(account)) };
    const orders = historyIn(mood, ordersOf(`${account} at ${shop.name}`));
    const answer = inMood(mood, shop.answer(visit, orders) ?? isAboutOrders);
    return isRenewed ? { ...answer, cookies: shop.session(account) } : answer;
  };
