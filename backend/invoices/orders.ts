export type OrderItem = { name: string; upc: string | null; quantity: number; price: number };

/** What every retailer's order says, in whatever form the retailer writes it. */
export type Order = {
  orderId: string;
  /** ISO 8601. */
  date: string;
  total: number;
  items: OrderItem[];
};

const MOST_ITEMS = 500;
const MOST_CHARACTERS = 200;

const isText = (value: unknown): value is string =>
  typeof value === 'string' && value.length > 0 && value.length <= MOST_CHARACTERS;
const isAmount = (value: unknown): value is number =>
  typeof value === 'number' && value >= 0 && value < 100_000;

const isItem = (item: OrderItem) =>
  isText(item?.name) &&
  (item.upc === null || isText(item.upc)) &&
  isAmount(item.price) &&
  isAmount(item.quantity) &&
  item.quantity > 0;

/** The device read it on a web page, so anything may stand there. */
const isOrder = (order?: Order): order is Order =>
  isText(order?.orderId) &&
  isText(order.date) &&
  !Number.isNaN(Date.parse(order.date)) &&
  isAmount(order.total) &&
  Array.isArray(order.items) &&
  order.items.length <= MOST_ITEMS &&
  order.items.every(isItem);

type Reader = {
  /** The order's number, from the address alone: who asks for an order that is gone gets no other answer. */
  idIn: (url: URL) => string | undefined;
  orderIn: (text: string) => Order | undefined;
};

/** The content of the first script that begins so. Patterns would search long pages over and over. */
function scriptIn(text: string, opening: string) {
  const start = text.indexOf(opening);
  const content = text.indexOf('>', start) + 1;
  const end = text.indexOf('</script>', content);
  return start >= 0 && content > 0 && end >= 0 ? text.slice(content, end) : undefined;
}

/** By the retailer's name. */
const READERS: Record<string, Reader> = {
  Walmart: {
    idIn: ({ pathname }) => pathname.match(/\/orders\/([^/]+)$/)?.[1],
    orderIn: text => {
      const json = scriptIn(text, '<script id="__NEXT_DATA__"');
      return json && JSON.parse(json).props?.pageProps?.order;
    },
  },
};

type Exchange = {
  url?: string | null;
  statusCode?: number | null;
  rawTextResponse?: string | null;
};

const GONE = [404, 410];

/**
 * Returns the order, or only its id when the retailer no longer has it. Nothing for an answer that can't be
 * read: a session may have ended, or a page may have changed, and the device will ask again.
 */
export function readOrder(retailer: string, { url, statusCode, rawTextResponse }: Exchange) {
  const reader = READERS[retailer];
  const address = URL.parse(url ?? '');
  const id = address && reader?.idIn(address);
  if (!id) return undefined;
  if (GONE.includes(statusCode ?? 0)) return { id };
  try {
    const order = reader.orderIn(rawTextResponse ?? '');
    return isOrder(order) && order.orderId === id ? { id, order } : undefined;
  } catch {
    return undefined;
  }
}
