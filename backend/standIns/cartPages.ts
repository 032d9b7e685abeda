import { randomUUID } from 'node:crypto';
import { all } from '../core/database/database.ts';
import { type Quantities, readCart, tokenFor, writeCart } from './customerCarts.ts';
import {
  type Answer,
  escaped,
  page,
  type Site,
  signInPage,
  siteName,
  type Visit,
  waysToSignIn,
} from './site.ts';

/** A customer without an account also has a cart. */
const customerIn = ({ cookies }: Visit) => cookies.get('customer') ?? cookies.get('guest');

/** The retailer's id of a product ends with the one in this database. */
const namesOf = (offerIds: string[]) =>
  new Map(
    all<{ id: number; productName: string }>`
      SELECT id, productName FROM products
      WHERE id IN ${offerIds.map(id => Number(id.split('-').at(-1)))}`.map(
      ({ id, productName }) => [String(id), productName],
    ),
  );

function linesOf(quantities: Quantities) {
  const names = namesOf(Object.keys(quantities));
  return Object.entries(quantities).map(([offerId, quantity]) => {
    const name = names.get(offerId.split('-').at(-1) ?? '') ?? offerId;
    return `<li>${quantity} × ${escaped(name)}</li>`;
  });
}

function cartPage(name: string, visit: Visit): Answer {
  const customer = customerIn(visit);
  const lines = customer ? linesOf(readCart(name, customer)) : [];
  const branch = visit.cookies.get('pickupStore');
  return page(
    'Your cart',
    `${branch ? `<p>Pickup at store ${escaped(branch)}</p>` : ''}
     ${lines.length > 0 ? `<ul>${lines.join('')}</ul>` : '<p>Your cart is empty.</p>'}
     <p><a href="${visit.site}/">Home</a></p>`,
  );
}

const MOST_OF_ONE = 99;

/** Reads quantities such as "4-17,4-20_3": one of the first product, and three of the second. */
const quantitiesIn = (items: string): Quantities =>
  Object.fromEntries(
    items
      .split(',')
      .filter(Boolean)
      .map(item => {
        const [offerId, quantity = '1'] = item.split('_');
        return [offerId, Math.min(Math.max(Math.trunc(Number(quantity)) || 1, 1), MOST_OF_ONE)];
      }),
  );

/** Adds the products in a link to the cart. Opening the link again only adds what is missing. */
function fillCart(name: string, visit: Visit): Answer {
  const customer = customerIn(visit) ?? randomUUID();
  const items = quantitiesIn(visit.query.get('items') ?? '');
  writeCart(name, customer, { ...readCart(name, customer), ...items });
  const guest = visit.cookies.has('customer') ? undefined : { guest: customer };
  return { redirect: `${visit.site}/cart`, cookies: guest };
}

/** Links on other sites lead through this address, which redirects to the retailer's page. */
function followLink({ query, site }: Visit): Answer {
  const target = query.get('u') ?? '';
  return { redirect: target.startsWith(`${site}/`) ? target : `${site}/cart` };
}

/**
 * Asks the customer whether another program may fill their cart, and gives the program a code if
 * they agree.
 */
async function authorize(name: string, visit: Visit): Promise<Answer> {
  const { form, query, site } = visit;
  const customer = form.get('email')?.trim().toLowerCase();
  const shop = name.charAt(0).toUpperCase() + name.slice(1);
  if (!customer) return signInPage(shop, site);
  if (form.get('password') === 'wrong')
    return signInPage(shop, site, 'Your password is not correct.');
  const back = URL.parse(query.get('redirect_uri') ?? '');
  if (back?.origin !== new URL(site).origin) return { ...page('Unknown program', ''), status: 400 };
  back.searchParams.set('code', await tokenFor(name, customer, 'code'));
  back.searchParams.set('state', query.get('state') ?? '');
  return { redirect: back.href, cookies: { customer, loggedIn: 'yes' } };
}

/** Returns a token for the signed-in customer, as Target's site does for its own pages. */
async function targetToken({ cookies }: Visit): Promise<Answer> {
  const customer = cookies.get('customer');
  if (!customer) return { status: 401 };
  const access_token = await tokenFor('target', customer);
  return { type: 'application/json', body: JSON.stringify({ access_token }) };
}

const tellingGuests = ({ body, ...answer }: Answer, { cookies }: Visit): Answer => {
  const guestType = cookies.has('customer') ? 'R' : 'G';
  return {
    ...answer,
    body: body && `${body}<script>document.cookie="guestType=${guestType}"</script>`,
  };
};

const CART_PATHS = ['/cart', '/grocery', '/shopping/cart', '/co-cart'];

/** Adds the pages of the customer's cart to a retailer's site. */
export const withCart =
  (name: string, site: Site): Site =>
  async visit => {
    const { path } = visit;
    if (path.endsWith('/token_validations')) return targetToken(visit);
    if (CART_PATHS.includes(path)) return cartPage(name, visit);
    if (path === '/cart/0/2') return fillCart(name, visit);
    if (path.startsWith('/c/')) return followLink(visit);
    if (path === '/authorize') return authorize(name, visit);
    const answer = await site(visit);
    return name === 'target' && path === '/' ? tellingGuests(answer, visit) : answer;
  };

/** A retailer of which only the cart is needed. */
export const plainShop =
  (name: string): Site =>
  visit => {
    const { path, form, site, cookies } = visit;
    if (path === '/login') {
      const customer = form.get('email')?.trim().toLowerCase();
      if (!customer) return signInPage(name, site);
      return { redirect: `${site}/`, cookies: { customer } };
    }
    const customer = cookies.get('customer');
    if (!customer) return page(name, waysToSignIn(`${site}/login`));
    const lines = linesOf(readCart(siteName(name), customer));
    return page(
      name,
      `<p>Signed in as ${escaped(customer)}.</p>
       <p><a href="${site}/cart">Your cart</a>: ${lines.length} products</p>`,
    );
  };
