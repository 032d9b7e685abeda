export type OrderItem = { name: string; upc: string | null; quantity: number; price: number };

/** An order, in the same form for all retailers. */
export type Order = {
  orderId: string;
  /** In the form of ISO 8601, without a time if the retailer only tells the day. */
  date: string;
  total: number;
  items: OrderItem[];
  /** Some lines couldn't be read. */
  lacksItems?: boolean;
};

const MOST_ITEMS = 500;
export const LONGEST_NAME = 200;

const isText = (value: unknown): value is string =>
  typeof value === 'string' && value.length > 0 && value.length <= LONGEST_NAME;
/** Other years are misread, and the dates that follow from them couldn't be stored. */
const isDate = (value: unknown) =>
  isText(value) && /^20\d\d-/.test(value) && !Number.isNaN(Date.parse(value));
const isAmount = (value: unknown): value is number =>
  typeof value === 'number' && value >= 0 && value < 100_000;

export const isItem = (item: OrderItem) =>
  isText(item?.name) &&
  (item.upc === null || isText(item.upc)) &&
  isAmount(item.price) &&
  isAmount(item.quantity) &&
  item.quantity > 0;

/** Checks an order before it is stored, because its values come from a web page. */
export const isOrder = (order?: Order): order is Order =>
  isText(order?.orderId) &&
  isDate(order.date) &&
  isAmount(order.total) &&
  Array.isArray(order.items) &&
  order.items.length <= MOST_ITEMS &&
  order.items.every(isItem);
