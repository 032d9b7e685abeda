import type { ResultOf } from '../core/data/graphql';
import type { PurchaseRecord } from '../products/purchaseRecord';
import type { BARCODE_SCANS_QUERY } from './catalog/barcodesCatalog';

export type ScannedProduct = {
  id: string;
  productName: string;
  largeImageFile: string | null;
  default?: boolean | null;
};

/** The result for a scanned barcode. Without `product`, the code is unknown. */
export type ScannedItem = {
  scannedUpc: string;
  product?: ScannedProduct | null;
  /** The purchase in the pantry, or one that has been used up. */
  purchase?: PurchaseRecord | null;
};

type Scan = ResultOf<typeof BARCODE_SCANS_QUERY>['barcodeScans']['edges'][number]['node'];

const itemOfScan = ({ scannedUpc, matchedProduct, purchase }: Scan): ScannedItem => ({
  scannedUpc: scannedUpc ?? '',
  product: matchedProduct,
  purchase: purchase && { ...purchase, product: matchedProduct },
});

export const keyOf = ({ product, scannedUpc }: ScannedItem) => product?.id ?? scannedUpc;

/** Lists each product once, where it was scanned last. The items of this visit come first. */
export function scannedItems(ofThisVisit: readonly ScannedItem[], earlier: readonly Scan[]) {
  const all = [...ofThisVisit, ...earlier.map(itemOfScan)];
  const knownCodes = new Set(all.filter(({ product }) => product).map(item => item.scannedUpc));
  const items = new Map<string, ScannedItem>();
  for (const item of all) {
    // A housemate has described the product since it was scanned.
    const isOutdated = !item.product && knownCodes.has(item.scannedUpc);
    if (!isOutdated && !items.has(keyOf(item))) items.set(keyOf(item), item);
  }
  return [...items.values()];
}
