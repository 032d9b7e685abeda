import type { ShopOrder } from './orders.ts';
import { json, shopSite } from './shop.ts';
import { type Answer, escaped, page, type Site, signInPage, type Visit } from './site.ts';

const QUERY_HASH = '2c3d5a832b56671dca1ed0ec84940f274d0bc80821db4ad7481e496c0ad5847e';
const SCRIPT =
  '/dfw/4ff9c6c9-1a2b/v2/en-US/_next/static/chunks/node_modules_.pnpm_use-sync-external-store_orders.js';
const orderListAddress = ({ site }: Visit) =>
  `${site}/orchestra/cph/graphql/PurchaseHistory/${QUERY_HASH}?variables=%7B%7D`;

function ordersPage(visit: Visit, orders: ShopOrder[], account: string) {
  const rows = orders
    .map(({ orderId, date, total }) => {
      const day = new Date(date).toLocaleDateString('en-US', {
        dateStyle: 'long',
        timeZone: 'UTC',
      });
      return `<li><a href="${visit.site}/orders/${orderId}">${day}</a>, $${total.toFixed(2)}</li>`;
    })
    .join('');
  // For an account that begins with "hidden", no script contains the hash, so that it can only be
  // found in the page's own request.
  const scripts = account.startsWith('hidden')
    ? `<script>fetch(${JSON.stringify(orderListAddress(visit))})</script>`
    : `<script defer src="${visit.site}_static${SCRIPT}"></script>`;
  return page('Purchase history', `<ul>${rows}</ul>`, scripts);
}

function orderList({ path, query }: Visit, orders: ShopOrder[]): Answer {
  if (!path.endsWith(QUERY_HASH))
    return json({ errors: [{ message: 'PersistedQueryNotFound' }] }, 400);
  const { input } = JSON.parse(query.get('variables') ?? '{}');
  const start = Number(input?.cursor || 0);
  const end = start + (input?.limit ?? 10);
  return json({
    data: {
      orderHistory: {
        orders: orders
          .slice(start, end)
          .map(({ orderId, inStore }) => ({ id: orderId, type: inStore ? 'IN_STORE' : 'GLASS' })),
        pageInfo: { nextPageCursor: end < orders.length ? String(end) : null },
      },
    },
  });
}

function orderPage({ path }: Visit, orders: ShopOrder[]): Answer {
  const order = orders.find(({ orderId }) => path.endsWith(`/${orderId}`));
  if (!order) return { ...page('We couldn’t find this order', ''), status: 404 };
  const items = order.items.map(({ name, quantity }) => `<li>${quantity} × ${escaped(name)}</li>`);
  const data = JSON.stringify({ props: { pageProps: { order } } }).replaceAll('<', '\\u003c');
  return page(
    'Your order',
    `<ul>${items.join('')}</ul><script id="__NEXT_DATA__" type="application/json">${data}</script>`,
  );
}

const PICKUP_STORE = 'pickupStore';

/**
 * The site's own pages ask for the customer's cart and choose the branch at which it is picked up.
 */
function answerCart({ body, cookies }: Visit): Answer {
  const { query, variables } = JSON.parse(body);
  const chosen = { id: 'cart', fulfillment: { storeId: cookies.get(PICKUP_STORE) ?? null } };
  if (query.startsWith('mutation MergeAndGetCart'))
    return json({ data: { mergeAndGetCart: chosen } });
  const storeId = String(variables.input.storeId);
  return {
    ...json({ data: { setFulfillment: { id: 'cart', fulfillment: { storeId } } } }),
    cookies: { [PICKUP_STORE]: storeId },
  };
}

/** The list of orders is read by a stored query, whose hash is in a script of the orders page. */
export const walmart = shopSite({
  name: 'Walmart',
  signInPath: '/account/login',
  session: () => ({ type: 'REGISTERED' }),
  isSignedIn: ({ cookies }) => cookies.get('type') === 'REGISTERED',
  turnAway: ({ site }) => ({ ...signInPage('Walmart', site), status: 401 }),
  forAnybody: visit => (visit.path === '/orchestra/home/graphql' ? answerCart(visit) : undefined),
  answer: (visit, orders) => {
    const { path, cookies } = visit;
    if (path === '/orders') return ordersPage(visit, orders, cookies.get('customer') ?? '');
    if (path.startsWith('/orchestra/')) return orderList(visit, orders);
    return path.startsWith('/orders/') ? orderPage(visit, orders) : undefined;
  },
});

/** The site's static files, which are on another host. */
export const walmartStatic: Site = ({ path }) =>
  path === SCRIPT
    ? {
        type: 'text/javascript',
        body: `queries.set("PurchaseHistory",{kind:"query",hash: "${QUERY_HASH}"});queries.get("PurchaseHistory");`,
      }
    : { status: 404 };
