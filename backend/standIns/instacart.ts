import { first, json, PAGE_SIZE, shopSite } from './shop.ts';

const DETAILS = '/api/v2/orders/';

/** The orders are in HTML pages, and the session is in a cookie that scripts can't read. */
export const instacart = shopSite({
  name: 'Instacart',
  signInPath: '/login',
  session: account => ({ _instacart_session_id: Buffer.from(account).toString('hex') }),
  isSignedIn: ({ cookies }) => cookies.has('_instacart_session_id'),
  turnAway: () => json({ error: 'Please sign in' }, 401),
  answer: ({ path, query }, orders) => {
    if (path === '/v3/orders') {
      const place = Number(query.get('page'));
      const start = (place - 1) * PAGE_SIZE;
      return json({
        orders: first(orders, start).map(({ orderId }) => ({
          legacy_id: orderId,
          status: 'Complete',
        })),
        meta: {
          pagination: { next_page: start + PAGE_SIZE < orders.length ? place + 1 : null },
        },
      });
    }
    if (!path.startsWith(DETAILS)) return undefined;
    const order = orders.find(({ orderId }) => path === DETAILS + orderId);
    if (!order) return json({ error: 'Not found' }, 404);
    return json({
      order: {
        legacy_id: order.orderId,
        created_at: order.date,
        total: `$${order.total.toFixed(2)}`,
        order_items: order.items.map(({ name, quantity, price }) => ({
          item: { name },
          qty: quantity,
          total: `$${price.toFixed(2)}`,
        })),
      },
    });
  },
});
