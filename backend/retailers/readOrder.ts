import { roundToCents } from '../core/roundToCents.ts';
import { importedRetailerOf } from '../stores/retailerList.ts';
import { isItem, isOrder, LONGEST_NAME, type Order } from './orders.ts';
import { type OrderRequest, type OrderResponse, READERS, readLines } from './retailerReaders.ts';

type Exchange = {
  url?: string | null;
  requestRawBody?: string | null;
  statusCode?: number | null;
  rawTextResponse?: string | null;
};

/** The device sends this status when a retailer's page has shown no orders many times in a row. */
const NO_ANSWER = 999;
const REFUSALS = [401, 403, NO_ANSWER];
const REFUSAL_TEXTS = ['/captcha/captcha.js', '500.INVALID.TOKEN'];

/**
 * Returns whether the retailer has refused the request because of a missing session or a captcha.
 */
export const isRefusal = ({ statusCode, rawTextResponse }: Exchange) =>
  REFUSALS.includes(statusCode ?? 0) || REFUSAL_TEXTS.some(text => rawTextResponse?.includes(text));

/** Returns whether the request failed in a way that may be temporary. */
export const isPassing = (exchange: Exchange) =>
  isRefusal(exchange) || exchange.statusCode === 429 || (exchange.statusCode ?? 0) >= 500;

const GONE = [404, 410];

function requestIn({ url, requestRawBody }: Exchange): OrderRequest | undefined {
  const address = URL.parse(url ?? '');
  if (!address) return undefined;
  let variables = {};
  try {
    variables = JSON.parse(requestRawBody ?? '').variables ?? {};
  } catch {
    // Requests without GraphQL have no variables.
  }
  return { path: address.pathname, query: address.searchParams, variables };
}

/** Reads amounts such as 1234.5 and "$1,234.50". */
const amountOf = (value: unknown) =>
  typeof value === 'string' && value ? Number(value.replace(/[$,\s]/g, '')) : Number(value);

const dollarsOf = (value: unknown) => roundToCents(amountOf(value));

const TIME = /\d:\d\d/;

/**
 * Some retailers only tell the day. It is stored without a time, because midnight would be another
 * day in most time zones.
 */
function dateOf(told: unknown) {
  const text = String(told);
  return TIME.test(text)
    ? new Date(text).toISOString()
    : new Date(`${text} UTC`).toISOString().slice(0, 10);
}

function orderFrom(id: string, { orderId = id, date, total, items }: OrderResponse): Order {
  const lines = readLines(items, ({ name, upc, quantity, price }) => ({
    name: String(name ?? '')
      .trim()
      .slice(0, LONGEST_NAME),
    upc: upc ? String(upc) : null,
    quantity: amountOf(quantity ?? 1),
    price: dollarsOf(price),
  }));
  const readable = lines.filter(isItem);
  // Lines with a negative price are discounts or refunds.
  const bought = lines.filter(({ price }) => !(price < 0));
  return {
    orderId: String(orderId),
    date: dateOf(date),
    total: dollarsOf(total),
    // If no line can be read, the page has changed.
    items: readable.length > 0 ? readable : bought,
    lacksItems: readable.length < bought.length || lines.length < items.length,
  };
}

/** Returns the ids of the orders that a retailer's list of orders calls cancelled. */
export function readCancelled(storeName: string, { rawTextResponse }: Exchange): string[] {
  const retailer = importedRetailerOf(storeName);
  try {
    const ids = retailer && READERS[retailer].cancelledIn?.(rawTextResponse ?? '');
    return (ids ?? []).map(String);
  } catch {
    // The session has expired, or this is another page.
    return [];
  }
}

/**
 * Returns the order, or only its id if it no longer exists at the retailer. Returns nothing if the
 * answer can't be read, because the session has expired or the page has changed. The device then
 * asks again later.
 */
export function readOrder(
  storeName: string,
  exchange: Exchange,
): { id: string; order?: Order } | undefined {
  const retailer = importedRetailerOf(storeName);
  const reader = retailer && READERS[retailer];
  const request = requestIn(exchange);
  const id = request && reader?.idIn(request);
  if (!reader || !id) return undefined;
  if (GONE.includes(exchange.statusCode ?? 0)) return { id };
  try {
    const response = reader.orderIn(exchange.rawTextResponse ?? '');
    const order = response && orderFrom(id, response);
    return isOrder(order) && order.orderId === id ? { id, order } : undefined;
  } catch {
    return undefined;
  }
}
