import type { ShopOrder } from './orders.ts';
import { first, json, PAGE_SIZE, shopSite, tokenOf } from './shop.ts';
import { page } from './site.ts';

const ORDERS = '/my-account/your-orders';

function listPage(orders: ShopOrder[], place: number) {
  const count = Math.ceil(orders.length / PAGE_SIZE);
  const data = {
    props: {
      pageProps: {
        phone: '(800) 555-0143',
        orders: first(orders, (place - 1) * PAGE_SIZE).map(({ orderId }) => ({ orderId })),
        pages: Array.from({ length: count }, (_, index) => ({ to: `?page=${index + 1}` })),
      },
    },
  };
  const text = JSON.stringify(JSON.stringify(data)).replaceAll('<', '\\u003c');
  return page('Your orders', '', `<script>window.__EXO_DATA__ = JSON.parse(${text});</script>`);
}

/** The list of orders is data within the page, and their details are read with GraphQL. */
export const heb = shopSite({
  name: 'H-E-B',
  signInPath: '/my-account/login',
  session: account => ({ sat: tokenOf({ sub: account }) }),
  isSignedIn: ({ cookies }) => cookies.has('sat'),
  turnAway: () => page('Log in', ''),
  answer: ({ path, query, body }, orders) => {
    if (path === ORDERS) return listPage(orders, Number(query.get('page') ?? 1));
    if (path !== '/graphql') return undefined;
    const id = JSON.parse(body).variables.orderId;
    const order = orders.find(({ orderId }) => orderId === id);
    if (!order) return json({ data: { orderDetailsRequest: null } }, 404);
    const { date, total, items } = order;
    return json({
      data: {
        orderDetailsRequest: {
          order: {
            orderId: id,
            orderTimestamp: date,
            priceDetails: { total: { formattedAmount: `$${total.toFixed(2)}` } },
            orderItems: items.map(({ name, quantity, price }) => ({
              quantity,
              fulfilledQuantity: quantity,
              totalLineItemPricePaid: { amount: price },
              product: { decodedDisplayName: name },
            })),
          },
        },
      },
    });
  },
});
