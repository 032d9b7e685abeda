// What the retailers' servers answer about an order, as far as it is read here.

export type SamsClubOrder = {
  orderNo: string;
  orderDate: string;
  orderTotal: number;
  items: { productName: string; upc?: string; quantity: number; linePrice: number }[];
};

export type TargetOrder = {
  store_receipt_id?: string;
  order_number?: string;
  placed_date: string;
  grand_total: string | number;
  order_lines: {
    item: { description: string; upc?: string };
    original_quantity: number;
    total_price: string | number;
  }[];
};

export type InstacartOrder = {
  legacy_id: string;
  created_at: string;
  total: string;
  order_items: { qty: number; total: string; item: { name: string } }[];
};

export type HebOrder = {
  orderId: string;
  orderTimestamp: string;
  priceDetails: { total: { formattedAmount: string } };
  orderItems: {
    quantity: number;
    fulfilledQuantity?: number | null;
    fulfilledWeight?: number | null;
    totalLineItemPricePaid?: { amount: number } | null;
    totalLineItemPrice?: { formattedAmount: string } | null;
    product: { decodedDisplayName: string };
  }[];
};

export type KrogerReceipt = {
  receiptId: Record<string, string | number>;
  transactionTime: string;
  total: number;
  items: { description: string; baseUpc?: string; quantity: number; extendedPrice: number }[];
};

/** An online order, or a receipt in the list of receipts. */
export type AlbertsonsOrder = {
  orderNumber?: string;
  orderId?: string;
  transactionId?: string;
  purchaseDate: string;
  totalAmount: number;
  items: { itemDescription: string; upc?: string; quantity: number; netAmount: number }[];
};

export type AlbertsonsOrders = { orders?: { orderNumber: string; event?: string }[] | null };

export type GiantEagleOrder = {
  code: string;
  placedAt: string;
  costBreakdown: { totalAmount: number };
  fulfillments: {
    deliverables: { items: { name: string; qty: number; totalAmount: number }[] }[];
  }[];
};

export type CostcoAnswer = {
  data: {
    receipts?: {
      transactionBarcode: string;
      transactionDateTime: string;
      total: number;
      itemArray: { itemDescription01: string; unit: number; amount: number }[];
    }[];
    getOrderDetails?: {
      orderNumber: string;
      orderPlacedDate: string;
      orderTotal: number;
      shipToAddress: {
        orderLineItems: {
          itemDescription: string;
          quantity: number;
          merchandiseTotalAmount: number;
        }[];
      }[];
    }[];
  };
};
