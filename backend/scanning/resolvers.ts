import type { ChangeTime } from '../core/changes/changeTimes.ts';
import { storeWithAnswer } from '../core/changes/repeatedChanges.ts';
import { run } from '../core/database/database.ts';
import { sql } from '../core/database/sql.ts';
import type { User } from '../core/graphql/context.ts';
import { defineResolvers } from '../core/graphql/resolvers.ts';
import { sortedConnection } from '../core/graphql/sortedConnection.ts';
import { refused } from '../core/refusals/errors.ts';
import { putInto } from '../pantry/keeping.ts';
import { nextPurchaseToUse, purchaseInStock, purchaseOf } from '../pantry/purchaseAccess.ts';
import { changePurchases } from '../pantry/purchaseChanges.ts';
import { putIntoPantry } from '../pantry/purchases.ts';
import type { Purchase } from '../pantry/tables.ts';
import { identifyScanned } from '../pantry/tripPurchases.ts';
import { productByBarcode } from '../products/barcodes.ts';
import { changeStock } from '../products/stockChange.ts';
import type { Product } from '../products/tables.ts';
import { addProductsToList } from '../shopping/additions.ts';
import { listItemById } from '../shopping/listItems.ts';
import { identifyPurchase } from './identifyPurchase.ts';
import { productOfPackage } from './newProduct.ts';
import { receiptPhotoResolvers } from './receiptPhotos.ts';
import { recordScan } from './scans.ts';
import type { Scan } from './tables.ts';

const UNKNOWN_PRODUCT = 'We don’t know this barcode yet';
const LOOK_UP_FAILED = 'We can’t look up this barcode just now. Please try again later.';

/** Neither answer is kept: a scan that is sent again may find the product. */
const withoutProduct = (lookUpFailed: boolean) => ({
  ...refused(lookUpFailed ? LOOK_UP_FAILED : UNKNOWN_PRODUCT),
  lookUpFailed,
});

/** Each package is a purchase of its own, because it has its own date. */
function addPackage(user: User, product: Product, { at }: ChangeTime) {
  const known = changeStock(user.householdId, () => identifyScanned(user, product.id, at));
  if (known) return known;
  const [id] = putIntoPantry(user, [product.id], {
    storeName: 'Barcode Scan',
    recordedAt: at,
  });
  return id;
}

/** Takes one package out of the pantry, of which a purchase can contain several. */
function takeOut(user: User, { id, availableQuantity }: Purchase) {
  const shownQuantity = availableQuantity;
  const quantity = shownQuantity - 1;
  const change = quantity > 0 ? { quantity, shownQuantity } : { status: 'Consumed' };
  changePurchases(user.householdId, [id], change);
}

const scanResolvers = defineResolvers({
  Query: {
    barcodeScans: (_, { scanType, ...page }, context) =>
      sortedConnection<Scan>(
        {
          table: 'barcodeScans',
          sql: sql`
            SELECT id, id AS sortKey FROM barcodeScans
            WHERE userId = ${context.requireUser().id} AND scanType = ${scanType}`,
          descending: true,
        },
        page,
      ),
  },
  Mutation: {
    async scanBarcode(_, { barcodeUpc, categoryId }, context) {
      const { product, lookUpFailed } = await productOfPackage(context, barcodeUpc ?? '');
      const user = context.requireUser();
      return storeWithAnswer(context, () => {
        const purchaseId = product && addPackage(user, product, context.changeTime);
        if (purchaseId && categoryId) putInto(categoryId, user, [purchaseId], context.changeTime);
        recordScan(user, barcodeUpc ?? '', { scanType: 'PANTRY', purchaseId });
        if (!product) return withoutProduct(lookUpFailed);
        return {
          purchase: purchaseOf(user, purchaseId),
          message: `${product.productName} was added to your pantry`,
        };
      });
    },
    async scanBarcodeGetProduct(_, { barcodeUpc, skipSaveScan }, context) {
      const user = context.requireUser();
      if (!skipSaveScan) recordScan(user, barcodeUpc ?? '', { scanType: 'PANTRY' });
      return productOfPackage(context, barcodeUpc ?? '');
    },
    removePurchaseByBarcode(_, { barcodeUpc }, context) {
      const user = context.requireUser();
      const product = productByBarcode(user, barcodeUpc ?? '');
      const held =
        product && nextPurchaseToUse(user.householdId, product.id, context.changeTime.at);
      if (held) takeOut(user, held);
      recordScan(user, barcodeUpc ?? '', { scanType: 'REMOVE_FROM_PANTRY', purchaseId: held?.id });
      if (held) {
        return {
          product,
          purchase: purchaseOf(user, held.id),
          message: `${product.productName} was removed from your pantry`,
        };
      }
      return { product, message: product ? 'The product is not in your pantry' : UNKNOWN_PRODUCT };
    },
    async scanBarcodeAddToShoppingList(_, { barcodeUpc }, context) {
      const { product, lookUpFailed } = await productOfPackage(context, barcodeUpc);
      const user = context.requireUser();
      return storeWithAnswer(context, () => {
        const productIds = product ? [product.id] : [];
        const { added, known } = addProductsToList(user, productIds, context.changeTime);
        const [itemId] = [...added, ...known];
        recordScan(user, barcodeUpc, { scanType: 'SHOPPING_LIST', shoppingListItemId: itemId });
        if (!product) return withoutProduct(lookUpFailed);
        const isNew = added.length > 0;
        return {
          item: listItemById(user.householdId, itemId),
          message: `${product.productName} ${isNew ? 'was added to' : 'is already on'} your shopping list`,
        };
      });
    },
    identifyPurchase: (_, { purchaseId, ingredientId }, context) =>
      identifyPurchase(context, purchaseId, ingredientId),
    /** Records the scan of a product that is already in the pantry, without changing the pantry. */
    updateScannedBarcode(_, { barcodeUpc }, context) {
      const user = context.requireUser();
      const product = productByBarcode(user, barcodeUpc);
      const held = product && purchaseInStock(user.householdId, product.id);
      recordScan(user, barcodeUpc, { scanType: 'PANTRY', purchaseId: held?.id });
    },
    clearBarcodeScanHistory(_, { scanType }, context) {
      run`
        DELETE FROM barcodeScans WHERE userId = ${context.requireUser().id}
        AND scanType = ${scanType}`;
    },
  },
  BarcodeScanNode: {
    matchedProduct: ({ scannedUpc }, _, context) =>
      productByBarcode(context.requireUser(), scannedUpc),
    purchase: ({ purchaseId }, _, context) => purchaseOf(context.requireUser(), purchaseId),
    shoppingListItem: ({ shoppingListItemId }, _, context) =>
      listItemById(context.requireHousehold().id, shoppingListItemId),
  },
});

export const resolvers = [scanResolvers, receiptPhotoResolvers];
