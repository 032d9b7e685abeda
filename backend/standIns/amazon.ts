import type { ShopOrder } from './orders.ts';
import { first, PAGE_SIZE, shopSite } from './shop.ts';
import { escaped, page } from './site.ts';

const HISTORY = '/gp/your-account/order-history';
const DETAILS = '/gp/your-account/order-details';
const SESSION = ['at-main', 'sess-at-main', 'x-main'];

const yearOf = ({ date }: ShopOrder) => date.slice(0, 4);

function yearPage(orders: ShopOrder[], year: string, start: number) {
  const found = orders.filter(order => yearOf(order) === year);
  // Also customers without orders can choose a year.
  const years = [...new Set([String(new Date().getFullYear()), ...orders.map(yearOf)])];
  const links = first(found, start).map(
    ({ orderId }) =>
      `<li><a class="a-link-normal yohtmlc-order-details-link" href="${DETAILS}?ie=UTF8&amp;orderID=${orderId}">Order details</a></li>`,
  );
  const next =
    start + PAGE_SIZE < found.length
      ? `<li class="a-last"><a href="${HISTORY}?startIndex=${start + PAGE_SIZE}">Next</a></li>`
      : '<li class="a-disabled a-last">Next</li>';
  const options = years.map(offered => `<option value="year-${offered}">${offered}</option>`);
  return page(
    'Your Orders',
    `<select>${options.join('')}</select><ul>${links.join('')}${next}</ul>`,
  );
}

function orderPage({ date, total, items }: ShopOrder) {
  const day = new Date(date).toLocaleDateString('en-US', { dateStyle: 'long', timeZone: 'UTC' });
  const rows = items.map(
    ({ name, quantity, price }) => `<div class="yohtmlc-item">
      <span class="item-view-qty">${quantity}</span>
      <a class="a-link-normal" href="/gp/product/B0">${escaped(name)}</a>
      <span class="a-color-price">$${price.toFixed(2)}</span></div>`,
  );
  return page(
    'Order Details',
    `<span class="order-date-invoice-item">Ordered on ${day}</span>
     <p>Grand Total: <span class="grand-total-price">$${total.toFixed(2)}</span></p>${rows.join('')}`,
  );
}

/** This site only has HTML pages, with one list of orders for each year. */
export const amazon = shopSite({
  name: 'Amazon',
  signInPath: '/ap/signin',
  session: account =>
    Object.fromEntries(SESSION.map(name => [name, Buffer.from(account).toString('hex')])),
  isSignedIn: ({ cookies }) => SESSION.every(name => cookies.has(name)),
  turnAway: () => page('Please Enable Cookies to Continue', ''),
  answer: ({ path, query }, orders) => {
    if (path === HISTORY) {
      const year = query.get('orderFilter')?.replace('year-', '') ?? '';
      return yearPage(orders, year, Number(query.get('startIndex')));
    }
    if (path !== DETAILS) return undefined;
    const order = orders.find(({ orderId }) => orderId === query.get('orderID'));
    return order ? orderPage(order) : { ...page('We couldn’t find this order', ''), status: 404 };
  },
});
