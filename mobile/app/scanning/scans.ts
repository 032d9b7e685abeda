import type { TypedDocumentNode } from '@apollo/client';
import { useSyncExternalStore } from 'react';
import { type Answer, type ChangeKind, defineChange } from '../core/changes/changeKinds';
import { allUnsent } from '../core/changes/unsentChanges';
import { client } from '../core/graphql/client';
import type { CachedRecord } from '../core/graphql/recordsInAnswers';
import { appStore } from '../core/store/appStore';
import { type AddedPurchase, newPurchases } from '../pantry/addedPurchases';
import { cacheIdOf } from '../pantry/catalog/cachedPurchases';
import { changeOfPantry } from '../pantry/changeOfPantry';
import { SCAN_BARCODE_ADD_TO_SHOPPING_LIST_MUTATION } from '../shoppingList/catalog/shoppingListChangesCatalog';
import type { ScanType } from './barcode';
import {
  REMOVE_PURCHASE_BY_BARCODE_MUTATION,
  SCAN_BARCODE_MUTATION,
} from './catalog/barcodesCatalog';

// A scan is kept until the back end has answered, even if the application is closed meanwhile.

/** Scans of the same code are sent in their order. */
export const recordIdOfCode = (barcodeUpc: string) => `barcode ${barcodeUpc}`;

const scanChange = <Data extends Record<string, Answer>>(
  name: string,
  mutation: TypedDocumentNode<Data, { barcodeUpc: string }>,
) =>
  defineChange({
    name,
    recordIds: (barcodeUpc: string) => [recordIdOfCode(barcodeUpc)],
    send: (barcodeUpc: string, post) => post(mutation, { barcodeUpc }),
  });

export const SCAN_OUT_OF_PANTRY = scanChange(
  'scan out of pantry',
  REMOVE_PURCHASE_BY_BARCODE_MUTATION,
);
export const SCAN_TO_LIST = scanChange('scan to list', SCAN_BARCODE_ADD_TO_SHOPPING_LIST_MUTATION);

/** With the purchase that the pantry shows, if the device knows the product. */
type Scan = { barcodeUpc: string; purchase?: AddedPurchase };

/** An earlier version has stored only the barcode. */
const scanOf = (data: Scan | string): Scan =>
  typeof data === 'string' ? { barcodeUpc: data } : data;

export const SCAN_TO_PANTRY = defineChange({
  name: 'scan to pantry',
  recordIds(data: Scan | string) {
    const { barcodeUpc, purchase } = scanOf(data);
    return [recordIdOfCode(barcodeUpc), ...(purchase ? [cacheIdOf(purchase.id)] : [])];
  },
  addedTo: () => 'pantry',
  show: scans =>
    changeOfPantry(
      scans.flatMap(data => scanOf(data).purchase ?? []),
      new Set(),
    ),
  async send(data, post) {
    const { barcodeUpc, purchase } = scanOf(data);
    const answer = await post(SCAN_BARCODE_MUTATION, { barcodeUpc });
    const stored = answer.purchase;
    return { ...answer, savedIds: purchase && stored ? { [purchase.id]: stored.id } : undefined };
  },
});

/** Most of what a household buys has been on one of its screens before. */
function knownProductId(barcodeUpc: string) {
  const records = Object.values(client.cache.extract() as Record<string, CachedRecord>);
  const product = records.find(
    ({ __typename, upc }) => __typename === 'ProductNode' && upc === barcodeUpc,
  );
  return product?.id as string | undefined;
}

export function scannedPurchase(barcodeUpc: string): Scan {
  const id = knownProductId(barcodeUpc);
  const [purchase] = id ? newPurchases([{ id }]) : [];
  const isShown = !!purchase?.product.productName;
  return { barcodeUpc, purchase: isShown ? { ...purchase, boughtAgain: true } : undefined };
}

const KINDS: Record<ScanType, Pick<ChangeKind<never>, 'name'>> = {
  PANTRY: SCAN_TO_PANTRY,
  REMOVE_FROM_PANTRY: SCAN_OUT_OF_PANTRY,
  SHOPPING_LIST: SCAN_TO_LIST,
};

/** Returns the barcodes that were scanned in this mode and aren't sent yet, newest first. */
export function useUnsentCodes(scanType: ScanType) {
  const unsent = useSyncExternalStore(appStore.subscribe, allUnsent);
  return unsent
    .flatMap(({ kind, data }) =>
      kind === KINDS[scanType].name ? scanOf(data as Scan | string).barcodeUpc : [],
    )
    .reverse();
}
