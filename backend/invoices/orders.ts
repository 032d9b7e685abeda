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
export const LONGEST_NAME = 200;

const isText = (value: unknown): value is string =>
  typeof value === 'string' && value.length > 0 && value.length <= LONGEST_NAME;
const isAmount = (value: unknown): value is number =>
  typeof value === 'number' && value >= 0 && value < 100_000;

const isItem = (item: OrderItem) =>
  isText(item?.name) &&
  (item.upc === null || isText(item.upc)) &&
  isAmount(item.price) &&
  isAmount(item.quantity) &&
  item.quantity > 0;

/** The device read it on a web page, so anything may stand there. */
export const isOrder = (order?: Order): order is Order =>
  isText(order?.orderId) &&
  isText(order.date) &&
  !Number.isNaN(Date.parse(order.date)) &&
  isAmount(order.total) &&
  Array.isArray(order.items) &&
  order.items.length <= MOST_ITEMS &&
  order.items.every(isItem);
