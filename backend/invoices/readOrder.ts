import { retailerOf } from '../stores/banners.ts';
import { isOrder, LONGEST_NAME, type Order } from './orders.ts';
import { type Asked, READERS, type Told } from './retailerReaders.ts';

type Exchange = {
  url?: string | null;
  requestRawBody?: string | null;
  statusCode?: number | null;
  rawTextResponse?: string | null;
};

const GONE = [404, 410];

function asked({ url, requestRawBody }: Exchange): Asked | undefined {
  const address = URL.parse(url ?? '');
  if (!address) return undefined;
  let variables = {};
  try {
    variables = JSON.parse(requestRawBody ?? '').variables ?? {};
  } catch {
    // Only questions in GraphQL have variables.
  }
  return { path: address.pathname, query: address.searchParams, variables };
}

/** Retailers write "$1,234.50" as well as 1234.5. */
const amountOf = (value: unknown) =>
  typeof value === 'string' && value ? Number(value.replace(/[$,\s]/g, '')) : Number(value);

const inCents = (value: unknown) => Math.round(amountOf(value) * 100) / 100;

function orderFrom(id: string, { orderId = id, date, total, items }: Told): Order {
  const lines = items.map(({ name, upc, quantity, price }) => ({
    name: String(name ?? '')
      .trim()
      .slice(0, LONGEST_NAME),
    upc: upc ? String(upc) : null,
    quantity: amountOf(quantity ?? 1),
    price: inCents(price),
  }));
  return {
    orderId: String(orderId),
    date: date === undefined ? '' : new Date(String(date)).toISOString(),
    total: inCents(total),
    // Discounts and what was given back have lines of their own.
    items: lines.filter(({ price }) => !(price < 0)),
  };
}

/**
 * Returns the order, or only its id when the retailer no longer has it. Nothing for an answer that can't be
 * read: a session may have ended, or a page may have changed, and the device will ask again.
 */
export function readOrder(
  storeName: string,
  exchange: Exchange,
): { id: string; order?: Order } | undefined {
  const reader = READERS[retailerOf(storeName)];
  const question = asked(exchange);
  const id = question && reader?.idIn(question);
  if (!id) return undefined;
  if (GONE.includes(exchange.statusCode ?? 0)) return { id };
  try {
    const told = reader.orderIn(exchange.rawTextResponse ?? '');
    const order = told && orderFrom(id, told);
    return isOrder(order) && order.orderId === id ? { id, order } : undefined;
  } catch {
    return undefined;
  }
}
