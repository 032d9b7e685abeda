import { first, json, PAGE_SIZE } from './shop.ts';
import { tokenShop } from './tokenShop.ts';

/** All orders are in one list with pages. */
export const giantEagle = tokenShop({
  name: 'Giant Eagle',
  signInPath: '/login',
  identity: { id: { credentialType: 'IdToken', realm: 'larder', secret: 'id' } },
  answer: ({ path, body }, orders) => {
    if (path !== '/api/v2') return undefined;
    const { operationName, variables } = JSON.parse(body);
    if (operationName === 'PaginatedOrders') {
      const start = Number(variables.cursor ?? 0);
      const end = start + PAGE_SIZE;
      const edges = first(orders, start).map(({ orderId }) => ({
        node: { code: orderId, fulfillments: [{ status: 'completed' }] },
      }));
      const pageInfo = { endCursor: String(end), hasNextPage: end < orders.length };
      return json({ data: { orders: { edges, pageInfo } } });
    }
    const order = orders.find(({ orderId }) => orderId === variables.code);
    if (!order) return json({ data: { order: null } }, 404);
    const items = order.items.map(({ name, quantity, price }) => ({
      name,
      qty: quantity,
      totalAmount: price,
    }));
    return json({
      data: {
        order: {
          code: order.orderId,
          placedAt: order.date,
          costBreakdown: { totalAmount: order.total },
          fulfillments: [{ deliverables: [{ items }] }],
        },
      },
    });
  },
});
