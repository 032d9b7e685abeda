import { addRow, all, changeRow, one, run, transaction } from '../core/database.ts';
import { changed } from '../core/events.ts';
import { foodOfProduct } from '../foods/productTitles.ts';
import { isPrinted } from '../foods/receipts.ts';
import { coreIngredientOf } from '../foods/storedFoods.ts';
import { addPurchases } from '../pantry/purchases.ts';
import type { Product } from '../products/tables.ts';
import { findOrCreateProduct } from '../shopping/findOrCreateProduct.ts';
import { storeById } from '../stores/stores.ts';
import type { StoreConnection } from '../stores/tables.ts';
import type { Order, OrderItem } from './orders.ts';
import type { Invoice } from './tables.ts';

type Buyer = { id: number; householdId: number };

type Bought = Product & { canExpire: number | null };

const productWhere = (condition: string, ...values: (string | number | null)[]) =>
  one<Bought>(
    `SELECT products.*, canExpire FROM products
     LEFT JOIN productCategories ON productCategories.id = categoryId WHERE ${condition}`,
    ...values,
  );

/** The very product, or one for the food that its name certainly means. What is less sure is asked. */
export function productOf(buyer: Buyer, { upc, name }: Pick<OrderItem, 'name' | 'upc'>) {
  const known = productWhere(
    `upc = ? OR (productName = ? AND (publishedById IS NULL OR publishedById IN (
       SELECT id FROM users WHERE householdId = ?))) ORDER BY upc = ? DESC`,
    upc,
    name,
    buyer.householdId,
    upc,
  );
  const recognised = known ? undefined : foodOfProduct(name);
  if (!recognised?.isSure) return known;
  // Nobody wants to read "GRND TRKY" in their pantry.
  const id = isPrinted(name)
    ? coreIngredientOf(recognised.food)?.defaultProductId
    : findOrCreateProduct(buyer, { productName: name, upc });
  return id ? productWhere('products.id = ?', id) : undefined;
}

const isPastItsDate = (purchaseId: number) =>
  one(
    'SELECT 1 FROM purchases WHERE id = ? AND expirationDate < ?',
    purchaseId,
    new Date().toISOString(),
  ) !== undefined;

/** Adds an item of an order. Old food, and what the household doesn't import, stays on the invoice only. */
function addItem(
  buyer: Buyer,
  invoice: Invoice,
  item: OrderItem,
  preference: StoreConnection['downloadPreference'],
) {
  const product = productOf(buyer, item);
  const isWanted = preference === 'FOOD' ? product?.canExpire : preference === 'ALL';
  const [id] = addPurchases(buyer, [product?.id ?? null], {
    invoiceId: invoice.id,
    storeId: invoice.storeId,
    storeName: invoice.storeName,
    purchaseDate: invoice.purchaseDate,
    harvestedName: item.name,
    availableQuantity: item.quantity,
    purchasedQuantity: item.quantity,
    price: item.price,
    unitPrice: item.price / item.quantity,
    status: product && isWanted ? 'IN_STOCK' : 'PENDING',
  });
  if (isPastItsDate(id)) changeRow('purchases', id, { status: 'PENDING' });
  return id;
}

/** The items of an order, less what an earlier import has brought. */
function newItems(invoiceId: number, items: readonly OrderItem[]) {
  const imported = new Map(
    all<{ name: string; quantity: number }>(
      'SELECT name, quantity FROM importedItems WHERE invoiceId = ?',
      invoiceId,
    ).map(({ name, quantity }) => [name, quantity]),
  );
  return items.flatMap(item => {
    const known = Math.min(imported.get(item.name) ?? 0, item.quantity);
    imported.set(item.name, (imported.get(item.name) ?? 0) - known);
    const quantity = item.quantity - known;
    // What is sold by weight is weighed again when it is packed.
    if (known > 0 && quantity < 1) return [];
    return { ...item, quantity, price: (item.price * quantity) / item.quantity };
  });
}

const rememberItem = (invoiceId: number, { name, quantity }: OrderItem) =>
  run(
    `INSERT INTO importedItems (invoiceId, name, quantity) VALUES (?, ?, ?)
     ON CONFLICT DO UPDATE SET quantity = quantity + excluded.quantity`,
    invoiceId,
    name,
    quantity,
  );

const wasDeleted = ({ householdId, storeId }: StoreConnection, orderId: string) =>
  one(
    'SELECT 1 FROM deletedOrders WHERE householdId = ? AND storeId = ? AND orderId = ?',
    householdId,
    storeId,
    orderId,
  ) !== undefined;

/** Returns the ids of the new purchases: an order that is known already only gives what was added to it. */
function importOrder(connection: StoreConnection, storeName: string, order: Order) {
  if (wasDeleted(connection, order.orderId)) return [];
  const { householdId, storeId, userId } = connection;
  const known = one<Invoice>(
    'SELECT * FROM invoices WHERE householdId = ? AND storeId = ? AND orderId = ?',
    householdId,
    storeId,
    order.orderId,
  );
  const invoiceId =
    known?.id ??
    addRow('invoices', {
      householdId,
      userId,
      storeId,
      storeName,
      storeConnectionId: connection.id,
      storeLocationId: connection.storeLocationId,
      orderId: order.orderId,
      importSource: 'STORE',
      purchaseDate: order.date,
      recordedAt: new Date().toISOString(),
      // Only households that chose to review their receipts see the purchases first.
      reviewed: ['ALL', 'FOOD'].includes(connection.downloadPreference ?? ''),
    });
  // The connection may have been made anew since the order came.
  changeRow('invoices', invoiceId, {
    total: order.total,
    storeConnectionId: known?.storeConnectionId ?? connection.id,
  });
  const invoice = one<Invoice>('SELECT * FROM invoices WHERE id = ?', invoiceId) as Invoice;
  return newItems(invoiceId, order.items).map(item => {
    rememberItem(invoiceId, item);
    return addItem({ id: userId, householdId }, invoice, item, connection.downloadPreference);
  });
}

/** Turns orders into invoices and purchases. One without content is gone at the retailer. */
export async function importOrders(
  connection: StoreConnection,
  orders: readonly { id: string; order?: Order }[],
) {
  if (orders.length === 0) return;
  const { name } = await storeById(connection.storeId);
  const purchaseIds = transaction(() =>
    orders.flatMap(({ order }) => (order ? importOrder(connection, name, order) : [])),
  );
  if (purchaseIds.length > 0) changed(connection.householdId, 'pantry');
  changed(connection.householdId, 'stores', {
    payload_type: 'store_orders_processed',
    store_connection_id: String(connection.id),
    processed_order_ids: orders.map(({ id }) => id),
    still_pending: false,
    purchase_ids: purchaseIds.map(String),
  });
}
