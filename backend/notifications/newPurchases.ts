import { all } from '../core/database/database.ts';
import { sql } from '../core/database/sql.ts';
import type { User } from '../core/graphql/context.ts';
import { seenBy } from '../invoices/invoices.ts';
import type { Invoice } from '../invoices/tables.ts';
import { notificationLink } from './applicationLinks.ts';
import { type Kind, untilSwitchedOff } from './kind.ts';
import { formatList, pluralize } from './wording.ts';

type NewInvoice = Pick<Invoice, 'id' | 'storeName' | 'reviewed'> & {
  /** Whether the store's purchases come into the pantry without being chosen. */
  isAutomatic: number;
  inPantry: number;
  toReview: number;
};

/** Returns the imported orders that the user may see, the latest first. */
const importedSince = (user: User, firstInvoice: string) =>
  all<NewInvoice>`
    SELECT id, storeName, reviewed,
      EXISTS (SELECT 1 FROM storeConnections WHERE storeConnections.id = storeConnectionId
        AND downloadPreference IN ('ALL', 'FOOD')) AS isAutomatic,
      (SELECT count(*) FROM purchases
        WHERE invoiceId = invoices.id AND status = 'IN_STOCK') AS inPantry,
      (SELECT count(*) FROM purchases
        WHERE invoiceId = invoices.id AND status = 'PENDING' AND NOT reviewed) AS toReview
    FROM invoices
    WHERE id >= ${Number(firstInvoice)} AND importSource = 'STORE' AND ${seenBy(user)}
    ORDER BY purchaseDate DESC, id DESC`;

/** Says what has come into the pantry by itself, or waits for somebody to review it. */
function arrived(user: User, firstInvoice: string) {
  const imported = importedSince(user, firstInvoice);
  // Whoever has chosen what comes into the pantry knows it, and has seen the other
  // orders in the same list.
  const isChosen = imported.some(({ isAutomatic, reviewed }) => !isAutomatic && reviewed);
  const invoices = imported.filter(({ isAutomatic }) => isAutomatic || !isChosen);
  const told = (count: 'inPantry' | 'toReview') => {
    const orders = invoices.filter(invoice => invoice[count] > 0);
    return {
      number: orders.reduce((total, invoice) => total + invoice[count], 0),
      stores: formatList([...new Set(orders.flatMap(({ storeName }) => storeName ?? []))]),
      data: {
        type: 'PURCHASES_DOWNLOADED',
        invoice_id: String(orders[0]?.id),
        invoice_count: String(orders.length),
      } as const,
    };
  };
  const { number: inPantry, ...added } = told('inPantry');
  if (inPantry > 0) {
    const title = `${pluralize(inPantry, 'new thing is', 'new things are')} in your pantry`;
    return { title, body: `They come from your orders at ${added.stores}.`, data: added.data };
  }
  const { number: toReview, stores, data } = told('toReview');
  if (toReview > 0) {
    const title = `${pluralize(toReview, 'purchase')} to review`;
    return { title, body: `Choose what goes into your pantry from ${stores}.`, data };
  }
  return undefined;
}

export const newPurchases = {
  PURCHASES_DOWNLOADED: { isWanted: sql`newPurchasesEnabled`, writePush: arrived },
  NEW_PURCHASES_MAIL: {
    ...untilSwitchedOff('newPurchasesEmailEnabled'),
    writeMail(user, firstInvoice) {
      const found = arrived(user, firstInvoice);
      if (!found) return undefined;
      const { title, body, data } = found;
      const button = { label: 'See the order', address: notificationLink(data) };
      return { subject: title, title, paragraphs: [body], button };
    },
  },
} satisfies Record<string, Kind>;
