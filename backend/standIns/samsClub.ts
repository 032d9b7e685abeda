import { first, json, shopSite, tokenOf } from './shop.ts';

const ORDERS = '/api/node/vivaldi/orders/v3/';

/**
 * The site has purchases in clubs and online orders. The session's token is also sent in a header.
 */
export const samsClub = shopSite({
  name: "Sam's Club",
  signInPath: '/login',
  session: account => ({ authToken: tokenOf({ sub: account }) }),
  isSignedIn: ({ cookies }) => cookies.has('authToken'),
  turnAway: () => json({ errorCode: '401.REQUIRE_TOKEN_REFRESH' }, 401),
  answer: ({ path, query }, orders) => {
    if (!path.startsWith(ORDERS)) return undefined;
    const [question, id] = path.slice(ORDERS.length).split('/');
    if (question !== 'inclub-details') {
      const found = orders.filter(({ inStore }) => inStore === (question === 'inclub-history'));
      if (found.length === 0) return json({ message: 'No order history' }, 404);
      return json({
        totalRecords: found.length,
        orders: first(found, Number(query.get('offset'))).map(({ orderId }) => ({
          orderNo: orderId,
          status: 'Delivered',
        })),
      });
    }
    const order = orders.find(({ orderId }) => orderId === id);
    if (!order) return json({ message: 'Order not found' }, 404);
    return json({
      orderNo: order.orderId,
      orderDate: order.date,
      orderTotal: order.total,
      items: order.items.map(({ name, price, ...item }) => ({
        ...item,
        productName: name,
        linePrice: price,
      })),
    });
  },
});
