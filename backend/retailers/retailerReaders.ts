import { mayGoOn } from '../core/presentWork.ts';
import { checkDigitOf } from '../products/globalBarcodes.ts';
import type { ImportedRetailer } from '../stores/retailerList.ts';
import type {
  AlbertsonsOrder,
  AlbertsonsOrders,
  CostcoAnswer,
  GiantEagleOrder,
  HebOrder,
  InstacartOrder,
  KrogerReceipt,
  SamsClubOrder,
  TargetOrder,
} from './retailerResponses.ts';

/** The request that the device sent to the retailer. */
export type OrderRequest = {
  path: string;
  query: URLSearchParams;
  /** The variables of a request in GraphQL. */
  variables: Record<string, unknown>;
};

/** What a retailer's answer contains about an order, before it is checked. */
export type OrderResponse = {
  /** If the answer contains an id, it must be that of the requested order. */
  orderId?: unknown;
  date: unknown;
  total: unknown;
  items: { name: unknown; upc?: unknown; quantity?: unknown; price: unknown }[];
};

type Reader = {
  /**
   * Reads the order's id from the request, because the answer about a deleted order doesn't contain
   * it.
   */
  idIn: (request: OrderRequest) => string | undefined;
  orderIn: (text: string) => OrderResponse | undefined;
  /**
   * Returns the ids of cancelled orders in a list of orders, for retailers whose cancelled orders
   * the device doesn't open again.
   */
  cancelledIn?: (list: string) => unknown[];
};

/**
 * Leaves out lines that have lost their product or price, so that they don't keep the order out.
 */
export const readLines = <Line, Item>(lines: readonly Line[], read: (line: Line) => Item) =>
  lines.flatMap(line => {
    mayGoOn();
    try {
      return [read(line)];
    } catch {
      return [];
    }
  });

const partAfter = (path: string, folder: string) =>
  path.split(folder)[1]?.split('/')[0] || undefined;

const textOf = (value: unknown) => (value == null ? undefined : String(value));

/**
 * Returns the content of the first script that begins with this text. Regular expressions would be
 * slow on long pages.
 */
function scriptIn(text: string, opening: string) {
  const start = text.indexOf(opening);
  const content = text.indexOf('>', start) + 1;
  const end = text.indexOf('</script>', content);
  return start >= 0 && content > 0 && end >= 0 ? text.slice(content, end) : undefined;
}

const ENTITIES: Record<string, string> = { amp: '&', lt: '<', gt: '>', quot: '"', nbsp: ' ' };

/** Longer texts aren't read, since removing their tags can take very long. */
const LONGEST_HTML = 5000;

/** Returns the text between `opening` and the next `closing`, without tags. */
function textBetween(page: string, opening: string, closing: string) {
  const start = page.indexOf(opening);
  if (start < 0) return undefined;
  const content = page.indexOf('>', start) + 1;
  const end = page.indexOf(closing, content);
  return page
    .slice(content, Math.min(end < 0 ? content : end, content + LONGEST_HTML))
    .replace(/<[^<>]*>/g, ' ')
    .replace(/&#(\d+);/g, (_, code) => String.fromCodePoint(Number(code)))
    .replace(/&(\w+);/g, (entity, name) => ENTITIES[name] ?? entity)
    .replace(/\s+/g, ' ')
    .trim();
}

/** The shortest codes are numbers of loose food: 4011 for bananas. */
const DIGITS_OF_LOOSE_FOOD = 5;

/** Kroger leaves out a barcode's last digit, and fills the rest with zeros: "0001111041700". */
function barcodeOfKroger(baseUpc = '') {
  if (!/^0\d{12}$/.test(baseUpc)) return baseUpc;
  const digits = baseUpc.slice(1);
  return String(Number(digits)).length > DIGITS_OF_LOOSE_FOOD ? digits + checkDigitOf(digits) : '';
}

const KROGER_ID = [
  'divisionNumber',
  'storeNumber',
  'transactionDate',
  'terminalNumber',
  'transactionId',
];

/** The readers by the names of the retailers. */
export const READERS: Record<ImportedRetailer, Reader> = {
  Walmart: {
    idIn: ({ path }) => partAfter(path, '/orders/'),
    orderIn: text => {
      const json = scriptIn(text, '<script id="__NEXT_DATA__"');
      return json && JSON.parse(json).props?.pageProps?.order;
    },
  },
  "Sam's Club": {
    idIn: ({ path }) => partAfter(path, '/inclub-details/'),
    orderIn: text => {
      const { orderNo, orderDate, orderTotal, items }: SamsClubOrder = JSON.parse(text);
      return {
        orderId: orderNo,
        date: orderDate,
        total: orderTotal,
        items: readLines(items, ({ productName, linePrice, ...item }) => ({
          ...item,
          name: productName,
          price: linePrice,
        })),
      };
    },
  },
  Amazon: {
    idIn: ({ query }) => query.get('orderID') ?? undefined,
    orderIn: page => {
      const [summary, ...items] = page.split('yohtmlc-item');
      const date = textBetween(summary, 'class="order-date-invoice-item"', '</span>');
      return {
        date: date?.replace(/^Ordered on /, ''),
        total: textBetween(summary, 'class="grand-total-price"', '</span>'),
        items: readLines(items, item => ({
          name: textBetween(item, 'class="a-link-normal"', '</a>'),
          quantity: textBetween(item, 'class="item-view-qty"', '</span>'),
          price: textBetween(item, 'class="a-color-price"', '</span>'),
        })),
      };
    },
  },
  Target: {
    idIn: ({ path }) => partAfter(path, '/guest_order_aggregations/v1/'),
    orderIn: text => {
      const order: TargetOrder = JSON.parse(text);
      return {
        orderId: order.store_receipt_id || order.order_number,
        date: order.placed_date,
        total: order.grand_total,
        items: readLines(order.order_lines, ({ item, original_quantity, total_price }) => ({
          name: item.description,
          upc: item.upc,
          quantity: original_quantity,
          price: total_price,
        })),
      };
    },
  },
  Instacart: {
    idIn: ({ path }) => partAfter(path, '/api/v2/orders/'),
    orderIn: text => {
      const { order }: { order: InstacartOrder } = JSON.parse(text);
      return {
        orderId: order.legacy_id,
        date: order.created_at,
        total: order.total,
        items: readLines(order.order_items, ({ item, qty, total }) => ({
          name: item.name,
          quantity: qty,
          price: total,
        })),
      };
    },
  },
  Kroger: {
    idIn: ({ query }) => query.get('clOrderId') ?? undefined,
    orderIn: text => {
      const [receipt]: KrogerReceipt[] = JSON.parse(text);
      return {
        orderId: KROGER_ID.map(part => receipt.receiptId[part]).join('~'),
        date: receipt.transactionTime,
        total: receipt.total,
        items: readLines(receipt.items, ({ description, baseUpc, quantity, extendedPrice }) => ({
          name: description,
          upc: barcodeOfKroger(baseUpc),
          quantity,
          price: extendedPrice,
        })),
      };
    },
  },
  Albertsons: {
    idIn: ({ path, query }) =>
      query.get('larderixOrderId') ?? partAfter(path, '/order-account/api/order/'),
    orderIn: text => {
      const order: AlbertsonsOrder = JSON.parse(text);
      return {
        orderId: order.orderNumber || order.orderId || order.transactionId,
        date: order.purchaseDate,
        total: order.totalAmount,
        items: readLines(order.items, ({ itemDescription, netAmount, ...item }) => ({
          ...item,
          name: itemDescription,
          price: netAmount,
        })),
      };
    },
    cancelledIn: list => {
      const { orders }: AlbertsonsOrders = JSON.parse(list);
      return (orders ?? []).flatMap(({ orderNumber, event }) =>
        event === 'CANCELLED' ? orderNumber : [],
      );
    },
  },
  'Giant Eagle': {
    idIn: ({ variables }) => textOf(variables.code),
    orderIn: text => {
      const { order }: { order: GiantEagleOrder } = JSON.parse(text).data;
      const items = order.fulfillments.flatMap(({ deliverables }) =>
        deliverables.flatMap(deliverable => deliverable.items),
      );
      return {
        orderId: order.code,
        date: order.placedAt,
        total: order.costBreakdown.totalAmount,
        items: readLines(items, ({ name, qty, totalAmount }) => ({
          name,
          quantity: qty,
          price: totalAmount,
        })),
      };
    },
  },
  Costco: {
    idIn: ({ variables: { barcode, orderNumbers } }) =>
      textOf(barcode ?? (Array.isArray(orderNumbers) ? orderNumbers[0] : undefined)),
    orderIn: text => {
      const { data }: CostcoAnswer = JSON.parse(text);
      const [receipt] = data.receipts ?? [];
      const [order] = data.getOrderDetails ?? [];
      if (receipt) {
        return {
          orderId: receipt.transactionBarcode,
          date: receipt.transactionDateTime,
          total: receipt.total,
          items: readLines(receipt.itemArray, ({ itemDescription01, unit, amount }) => ({
            name: itemDescription01,
            quantity: unit,
            price: amount,
          })),
        };
      }
      const lines = order?.shipToAddress.flatMap(({ orderLineItems }) => orderLineItems);
      return (
        order && {
          orderId: order.orderNumber,
          date: order.orderPlacedDate,
          total: order.orderTotal,
          items: readLines(lines, ({ itemDescription, quantity, merchandiseTotalAmount }) => ({
            name: itemDescription,
            quantity,
            price: merchandiseTotalAmount,
          })),
        }
      );
    },
  },
  'H-E-B': {
    idIn: ({ variables }) => textOf(variables.orderId),
    orderIn: text => {
      const { data }: { data: { orderDetailsRequest: { order: HebOrder } } } = JSON.parse(text);
      const { order } = data.orderDetailsRequest;
      return {
        orderId: order.orderId,
        date: order.orderTimestamp,
        total: order.priceDetails.total.formattedAmount,
        items: readLines(order.orderItems, item => ({
          name: item.product.decodedDisplayName,
          quantity: item.fulfilledWeight || (item.fulfilledQuantity ?? item.quantity),
          price: item.totalLineItemPricePaid?.amount ?? item.totalLineItemPrice?.formattedAmount,
        })),
      };
    },
  },
};
