import type { ShopOrder } from './orders.ts';
import { json, shopSite } from './shop.ts';
import { page, type Visit } from './site.ts';

const LIST = '/mypurchases/api/v1/receipt/summary/by-user-id';
const DETAILS = '/atlas/v1/purchase-history/details';

const receiptIdOf = ({ orderId, date }: ShopOrder) => ({
  divisionNumber: '701',
  storeNumber: '00123',
  transactionDate: date.slice(0, 10),
  terminalNumber: '4',
  transactionId: orderId,
});

/** A script opens the menu's link, as on the real site. */
const menu = ({ site }: Visit) => `
  <button data-testid="WelcomeButtonMobile">Your account</button><nav></nav>
  <script>
    document.querySelector('button').onclick = () => {
      document.querySelector('nav').innerHTML = '<a href="/mypurchases">My purchases</a>';
      document.querySelector('a').onclick = event => {
        event.preventDefault();
        location.href = '${site}/mypurchases';
      };
    };
  </script>`;

const purchases = ({ site }: Visit) => `
  <script>
    const request = new XMLHttpRequest();
    request.open('GET', '${site}${LIST}');
    request.send();
  </script>`;

/** Sessions of this site are short, and only its own pages can read the orders. */
export const kroger = shopSite({
  name: 'Kroger',
  signInPath: '/signin',
  session: account => ({ loggedIn: 'yes', sid: Buffer.from(account).toString('hex'), aid: 'a1' }),
  isSignedIn: ({ cookies }) => cookies.get('loggedIn') === 'yes',
  accountIn: ({ cookies }) => Buffer.from(cookies.get('sid') ?? '', 'hex').toString(),
  turnAway: () => ({ status: 403, body: 'Forbidden' }),
  home: visit => {
    const { cookies, path, site } = visit;
    if (cookies.get('loggedIn') !== 'yes') return { redirect: `${site}/signin` };
    return page('Kroger', path === '/mypurchases' ? purchases(visit) : menu(visit));
  },
  answer: ({ path, body }, orders) => {
    if (path === LIST) return json(orders.map(order => ({ receiptId: receiptIdOf(order) })));
    if (path !== DETAILS) return undefined;
    const [asked] = JSON.parse(body);
    const order = orders.find(({ orderId }) => orderId === asked?.transactionId);
    if (!order) return json([], 404);
    return json([
      {
        receiptId: receiptIdOf(order),
        transactionTime: order.date,
        total: order.total,
        items: order.items.map(({ name, upc, quantity, price }) => ({
          description: name,
          baseUpc: upc?.slice(0, -1).padStart(13, '0'),
          quantity,
          extendedPrice: price,
        })),
      },
    ]);
  },
});
