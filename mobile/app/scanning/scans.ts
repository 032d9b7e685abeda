import { areOfSameProduct } from 'backend/schema/barcodes';
import { useSyncExternalStore } from 'react';
import { type ChangeKind, defineChange, NEVER_SAVED, NotYet, newId } from '../core/data/change';
import { type CachedRecord, client } from '../core/data/client';
import { allUnsent, giveUp } from '../core/data/unsent';
import { appStore } from '../core/store/appStore';
import { type AddedPurchase, newCategoryIn, newPurchases } from '../pantry/addedPurchases';
import { changeOfPantry } from '../pantry/changeOfPantry';
import { SCAN_BARCODE_ADD_TO_SHOPPING_LIST_MUTATION } from '../shoppingList/catalog/shoppingListChangesCatalog';
import { newRecordsOf, savedIdsOf } from '../shoppingList/changes/boughtPurchases';
import type { ScanType } from './barcode';
import {
  REMOVE_PURCHASE_BY_BARCODE_MUTATION,
  SCAN_BARCODE_MUTATION,
} from './catalog/barcodesCatalog';
import { notifyOfScan } from './scanResults';

// A scan is kept until the back end has answered, even if the application is closed meanwhile.

/** Scans of the same code are sent in their order. */
export const recordIdOfCode = (barcodeUpc: string) => `barcode ${barcodeUpc}`;

const recordIds = (barcodeUpc: string) => [recordIdOfCode(barcodeUpc)];

export const LOOK_UP_FAILED = 'This can’t be looked up just now';

/** Without this, the user would be asked to describe a product that is known. */
function expectLookUp({ lookUpFailed }: { lookUpFailed?: boolean | null }) {
  if (lookUpFailed) throw new NotYet(LOOK_UP_FAILED);
}

export const SCAN_OUT_OF_PANTRY = defineChange({
  name: 'scan out of pantry',
  recordIds,
  send: (barcodeUpc: string, post) => post(REMOVE_PURCHASE_BY_BARCODE_MUTATION, { barcodeUpc }),
  onSaved(barcodeUpc, { purchase, product, message }) {
    const done = purchase && message;
    notifyOfScan({ scanType: 'REMOVE_FROM_PANTRY', barcodeUpc, done, isUnknown: !product });
  },
});

export const SCAN_TO_LIST = defineChange({
  name: 'scan to list',
  recordIds,
  async send(barcodeUpc: string, post) {
    const answer = await post(SCAN_BARCODE_ADD_TO_SHOPPING_LIST_MUTATION, { barcodeUpc });
    expectLookUp(answer);
    // An unknown barcode isn't refused: the scanner asks for its product.
    return { ...answer, success: true };
  },
  onSaved(barcodeUpc, { item, message }) {
    const done = item && message;
    notifyOfScan({ scanType: 'SHOPPING_LIST', barcodeUpc, done, isUnknown: !item });
  },
});

/**
 * `categoryId` is the pantry category into which the user scans, and `purchase` what the pantry
 * shows until the scan is saved.
 */
type Scan = { barcodeUpc: string; categoryId?: string; purchase?: AddedPurchase };

/** An earlier version has stored only the barcode. */
const scanOf = (data: Scan | string): Scan =>
  typeof data === 'string' ? { barcodeUpc: data } : data;

export const SCAN_TO_PANTRY = defineChange({
  name: 'scan to pantry',
  recordIds(data: Scan | string) {
    const { barcodeUpc, categoryId, purchase } = scanOf(data);
    return [
      recordIdOfCode(barcodeUpc),
      ...newCategoryIn(categoryId),
      ...(purchase ? newRecordsOf(purchase) : []),
    ];
  },
  addedTo: () => 'pantry',
  show: scans =>
    changeOfPantry(
      scans.flatMap(data => scanOf(data).purchase ?? []).filter(({ id }) => id !== NEVER_SAVED),
      new Set(),
    ),
  async send(data, post) {
    const { barcodeUpc, categoryId, purchase } = scanOf(data);
    const answer = await post(SCAN_BARCODE_MUTATION, { barcodeUpc, categoryId });
    expectLookUp(answer);
    return { ...answer, savedIds: purchase && savedIdsOf(purchase, answer.purchase) };
  },
  onSaved(data, { purchase, message }) {
    const { barcodeUpc } = scanOf(data);
    const done = purchase && message;
    notifyOfScan({ scanType: 'PANTRY', barcodeUpc, done, isUnknown: !purchase });
  },
});

/** Looks in the cache, because a household mostly buys what it has bought before. */
function knownProductId(barcodeUpc: string) {
  const records = Object.values(client.cache.extract() as Record<string, CachedRecord>);
  const product = records.find(
    ({ __typename, upc }) =>
      __typename === 'ProductNode' && typeof upc === 'string' && areOfSameProduct(upc, barcodeUpc),
  );
  return product?.id as string | undefined;
}

export function scannedPurchase(barcodeUpc: string, categoryId?: string): Scan {
  const id = knownProductId(barcodeUpc) ?? newId();
  const [purchase] = newPurchases([{ id, productName: `Barcode ${barcodeUpc}` }], categoryId);
  return { barcodeUpc, categoryId, purchase: { ...purchase, boughtAgain: true } };
}

const KINDS: Record<ScanType, Pick<ChangeKind<never>, 'name'>> = {
  PANTRY: SCAN_TO_PANTRY,
  REMOVE_FROM_PANTRY: SCAN_OUT_OF_PANTRY,
  SHOPPING_LIST: SCAN_TO_LIST,
};

/** Ends the scans of a barcode that wait: the user describes its product instead. */
export function forgetScans(scanType: ScanType, barcodeUpc: string) {
  for (const change of allUnsent()) {
    if (change.kind !== KINDS[scanType].name) continue;
    if (scanOf(change.data as Scan | string).barcodeUpc === barcodeUpc) giveUp(change);
  }
}

/** Returns the barcodes that were scanned in this mode and aren't sent yet, newest first. */
export function useUnsentCodes(scanType: ScanType) {
  const unsent = useSyncExternalStore(appStore.subscribe, allUnsent);
  return unsent
    .flatMap(({ kind, data }) =>
      kind === KINDS[scanType].name ? scanOf(data as Scan | string).barcodeUpc : [],
    )
    .reverse();
}
