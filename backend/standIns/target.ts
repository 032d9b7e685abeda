import type { ShopOrder } from './orders.ts';
import { first, json, PAGE_SIZE, shopSite, tokenOf } from './shop.ts';

const ORDERS = '/api/guest_order_aggregations/v1/';

const numbersOf = ({ orderId, inStore }: ShopOrder) =>
  inStore ? { store_receipt_id: orderId } : { order_number: orderId };

/** The orders come from an API of their own, with receipts from shops and online orders. */
export const target = shopSite({
  name: 'Target',
  signInPath: '/login',
  session: account => ({ idToken: tokenOf({ sub: account, sut: 'R' }) }),
  isSignedIn: ({ cookies }) => cookies.has('idToken'),
  turnAway: () => json({ message: 'Token is expired' }, 401),
  answer: ({ path, query }, orders) => {
    if (!path.startsWith(ORDERS)) return undefined;
    const id = path.slice(ORDERS.length).split('/')[0];
    if (id === 'order_history') {
      const fromShop = query.get('order_purchase_type') === 'STORE';
      const found = orders.filter(({ inStore }) => inStore === fromShop);
      const pageNumber = Number(query.get('page_number'));
      return json({
        total_pages: Math.ceil(found.length / PAGE_SIZE),
        orders: first(found, (pageNumber - 1) * PAGE_SIZE).map(order => ({
          ...numbersOf(order),
          order_lines: [{ grouping: { name: 'DELIVERED' } }],
        })),
      });
    }
    const order = orders.find(({ orderId }) => orderId === id);
    if (!order) return json({ message: 'Order not found' }, 404);
    return json({
      ...numbersOf(order),
      placed_date: order.date,
      grand_total: order.total.toFixed(2),
      order_lines: order.items.map(({ name, upc, quantity, price }) => ({
        item: { description: name, upc },
        original_quantity: quantity,
        total_price: price,
      })),
    });
  },
});
