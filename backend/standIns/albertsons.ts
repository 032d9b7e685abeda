import type { ShopOrder } from './orders.ts';
import { first, json, PAGE_SIZE, shopSite, tokenOf } from './shop.ts';

const ORDERS = '/order-account/api/order';
const RECEIPTS = '/abs/pub/ztp/receipt/getReceipts';

const contentOf = ({ date, total, items }: ShopOrder) => ({
  purchaseDate: date,
  totalAmount: total,
  items: items.map(({ name, upc, quantity, price }) => ({
    itemDescription: name,
    upc,
    quantity,
    netAmount: price,
  })),
});

/**
 * The session's token is in a cookie and is sent with each request. The list of receipts contains
 * their products.
 */
export const albertsons = shopSite({
  name: 'Albertsons',
  signInPath: '/account/sign-in.html',
  session: account => ({
    SWY_SHARED_SESSION: JSON.stringify({ accessToken: tokenOf({ sub: account }) }),
    SWY_SHARED_PII_SESSION_INFO: JSON.stringify({ gid: account }),
  }),
  isSignedIn: ({ cookies }) => cookies.has('SWY_SHARED_SESSION'),
  turnAway: () => json({ error: 'Unauthorized' }, 401),
  answer: ({ path, body }, orders) => {
    if (path === RECEIPTS) {
      const fromShops = orders.filter(({ inStore }) => inStore);
      return json({
        data: fromShops.map(order => ({ transactionId: order.orderId, ...contentOf(order) })),
      });
    }
    if (!path.startsWith(ORDERS)) return undefined;
    const id = path.slice(ORDERS.length + 1);
    const online = orders.filter(({ inStore }) => !inStore);
    if (!id) {
      const start = ((JSON.parse(body).payLoad.pageNo ?? 1) - 1) * PAGE_SIZE;
      return json({
        orders: first(online, start).map(({ orderId }) => ({
          orderNumber: orderId,
          event: 'DELIVERED',
        })),
        loadMore: start + PAGE_SIZE < online.length,
      });
    }
    const order = online.find(({ orderId }) => orderId === id);
    return order ? json({ orderNumber: id, ...contentOf(order) }) : json({}, 404);
  },
});
