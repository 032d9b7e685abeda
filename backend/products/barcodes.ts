import type { User } from '../core/context.ts';
import { addRow, one, run } from '../core/database.ts';
import { refused, success } from '../core/errors.ts';
import { changed } from '../core/events.ts';
import { defineResolvers } from '../core/resolvers.ts';
import { sortedConnection } from '../core/sortedConnection.ts';
import { purchaseInStock, purchaseOf } from '../pantry/purchaseAccess.ts';
import { changePurchases } from '../pantry/purchaseChanges.ts';
import { addPurchases } from '../pantry/purchases.ts';
import { addProductsToList } from '../shopping/additions.ts';
import { listItemById } from '../shopping/listItems.ts';
import type { Product } from './tables.ts';

type Scan = {
  id: number;
  scanType: 'PANTRY' | 'REMOVE_FROM_PANTRY' | 'SHOPPING_LIST';
  scannedUpc: string;
  purchaseId: number | null;
  shoppingListItemId: number | null;
};

declare module '../core/resolvers.ts' {
  interface Rows {
    BarcodeScanNode: Scan;
  }
}

/** Removes a leading 0, because some scanners add one to American codes of 12 digits. */
export const plainBarcode = (text: string) => text.replace(/\D/g, '').replace(/^0(?=\d{12}$)/, '');

export const productByBarcode = (text: string) =>
  one<Product>('SELECT * FROM products WHERE upc = ?', plainBarcode(text));

/** Records a scan. A code that is scanned again moves to the top instead of being listed twice. */
function recordScan(user: User, text: string, scan: Omit<Partial<Scan>, 'id'>) {
  const scannedUpc = plainBarcode(text);
  if (!scannedUpc) return;
  run(
    'DELETE FROM barcodeScans WHERE userId = ? AND scanType = ? AND scannedUpc = ?',
    user.id,
    scan.scanType,
    scannedUpc,
  );
  addRow('barcodeScans', { userId: user.id, scannedUpc, ...scan });
}

/** Called when the product of a barcode that was unknown has been put into the pantry. */
export const fillScans = (userId: number, scannedUpc: string, purchaseId: number) =>
  run(
    `UPDATE barcodeScans SET purchaseId = ?
     WHERE userId = ? AND scannedUpc = ? AND scanType = 'PANTRY' AND purchaseId IS NULL`,
    purchaseId,
    userId,
    scannedUpc,
  );

const unknownProduct = 'We don’t know this barcode yet';

/** Scanning another unit of the same product adds one to its quantity. */
function putIntoPantry(user: User, product: Product) {
  const held = purchaseInStock(user.householdId, product.id);
  if (held) {
    changePurchases(user.householdId, [held.id], { quantity: held.availableQuantity + 1 });
    return held.id;
  }
  const [id] = addPurchases(user, [product.id], { storeName: 'Barcode Scan' });
  changed(user.householdId, 'pantry');
  return id;
}

export const barcodeResolvers = defineResolvers({
  Query: {
    barcodeScans: (_, { scanType, ...page }, context) =>
      sortedConnection<Scan>(
        {
          table: 'barcodeScans',
          sql: 'SELECT id, id AS sortKey FROM barcodeScans WHERE userId = ? AND scanType = ?',
          values: [context.requireUser().id, scanType],
          descending: true,
        },
        page,
      ),
  },
  Mutation: {
    scanBarcode(_, { barcodeUpc }, context) {
      const user = context.requireUser();
      const product = productByBarcode(barcodeUpc ?? '');
      const purchaseId = product && putIntoPantry(user, product);
      recordScan(user, barcodeUpc ?? '', { scanType: 'PANTRY', purchaseId });
      if (!product) return { message: unknownProduct };
      return {
        purchase: purchaseOf(user, purchaseId),
        message: `${product.productName} was added to your pantry`,
      };
    },
    scanBarcodeGetProduct(_, { barcodeUpc, skipSaveScan }, context) {
      const user = context.requireUser();
      if (!skipSaveScan) recordScan(user, barcodeUpc ?? '', { scanType: 'PANTRY' });
      return { product: productByBarcode(barcodeUpc ?? '') };
    },
    removePurchaseByBarcode(_, { barcodeUpc }, context) {
      const user = context.requireUser();
      const product = productByBarcode(barcodeUpc ?? '');
      const held = product && purchaseInStock(user.householdId, product.id);
      if (held) changePurchases(user.householdId, [held.id], { status: 'Consumed' });
      recordScan(user, barcodeUpc ?? '', { scanType: 'REMOVE_FROM_PANTRY', purchaseId: held?.id });
      if (held) {
        return {
          product,
          purchase: purchaseOf(user, held.id),
          message: `${product.productName} was removed from your pantry`,
        };
      }
      return { product, message: product ? 'The product is not in your pantry' : unknownProduct };
    },
    scanBarcodeAddToShoppingList(_, { barcodeUpc }, context) {
      const user = context.requireUser();
      const product = productByBarcode(barcodeUpc);
      const { added, known } = addProductsToList(user, product ? [product.id] : []);
      const [itemId] = [...added, ...known];
      recordScan(user, barcodeUpc, { scanType: 'SHOPPING_LIST', shoppingListItemId: itemId });
      if (!product) return refused(unknownProduct);
      const isNew = added.length > 0;
      return {
        ...success,
        item: listItemById(user.householdId, itemId),
        message: `${product.productName} ${isNew ? 'was added to' : 'is already on'} your shopping list`,
      };
    },
    /** Records the scan of a product that is already in the pantry, without changing the pantry. */
    updateScannedBarcode(_, { barcodeUpc }, context) {
      const user = context.requireUser();
      const product = productByBarcode(barcodeUpc);
      const held = product && purchaseInStock(user.householdId, product.id);
      recordScan(user, barcodeUpc, { scanType: 'PANTRY', purchaseId: held?.id });
      return success;
    },
    clearBarcodeScanHistory(_, { scanType }, context) {
      run(
        'DELETE FROM barcodeScans WHERE userId = ? AND scanType = ?',
        context.requireUser().id,
        scanType,
      );
      return success;
    },
  },
  BarcodeScanNode: {
    matchedProduct: ({ scannedUpc }) => productByBarcode(scannedUpc),
    purchase: ({ purchaseId }, _, context) => purchaseOf(context.requireUser(), purchaseId),
    shoppingListItem: ({ shoppingListItemId }, _, context) =>
      listItemById(context.requireHousehold().id, shoppingListItemId),
  },
});
