import type { ShopOrder } from './orders.ts';
import { first, json, PAGE_SIZE } from './shop.ts';
import { tokenShop } from './tokenShop.ts';

const receiptOf = ({ orderId, date, total, items }: ShopOrder) => ({
  transactionBarcode: orderId,
  transactionDateTime: date,
  total,
  itemArray: [
    ...items.map(({ name, quantity, price }) => ({
      itemDescription01: name,
      unit: quantity,
      amount: price,
    })),
    // Coupons are listed among the items.
    { itemDescription01: '/1234567', unit: 1, amount: -0.5 },
  ],
});

const orderOf = ({ orderId, date, total, items }: ShopOrder) => ({
  orderNumber: orderId,
  orderPlacedDate: date,
  orderTotal: total,
  shipToAddress: [
    {
      orderLineItems: items.map(({ name, quantity, price }) => ({
        itemDescription: name,
        quantity,
        merchandiseTotalAmount: price,
      })),
    },
  ],
});

/** The requests in GraphQL have no names, so they are told apart by their fields. */
export const costco = tokenShop({
  name: 'Costco',
  signInPath: '/LogonForm',
  identity: {
    id: { credentialType: 'IdToken', homeAccountId: '7-b2c_1a_sso.larder', secret: 'id' },
    clientID: 'shop-web',
  },
  menu: '<button id="myaccount-react-m">Account</button>',
  answer: ({ path, body }, orders) => {
    if (!path.endsWith('/orders/graphql')) return undefined;
    const { variables } = JSON.parse(body);
    const fromShops = orders.filter(({ inStore }) => inStore);
    const online = orders.filter(({ inStore }) => !inStore);
    if (variables.barcode) {
      const receipts = fromShops.filter(({ orderId }) => orderId === variables.barcode);
      return json({ data: { receipts: receipts.map(receiptOf) } });
    }
    if (variables.orderNumbers) {
      const found = online.filter(({ orderId }) => variables.orderNumbers.includes(orderId));
      return json({ data: { getOrderDetails: found.map(orderOf) } });
    }
    if (!variables.pageNumber) return json({ data: { receipts: fromShops.map(receiptOf) } });
    const bcOrders = first(online, (variables.pageNumber - 1) * PAGE_SIZE).map(({ orderId }) => ({
      orderNumber: orderId,
      status: 'Delivered',
    }));
    const counts = { totalNumberOfRecords: online.length, pageSize: PAGE_SIZE };
    return json({ data: { getOnlineOrders: [{ ...counts, bcOrders }] } });
  },
});
