import { sendChanges } from '../core/data/connection';
import { refetchQuerySilent } from '../core/data/read';
import { NavigationService } from '../core/navigation/navigationService';
import { closeSheet } from '../core/sheets';
import { ToastService } from '../core/toast/toastService';
import type { ScanType } from './barcode';
import { BARCODE_SCANS_QUERY } from './catalog/barcodesCatalog';

type Result = {
  scanType: ScanType;
  barcodeUpc: string;
  /** What has happened to the product; absent if nothing was changed. */
  done?: string | null;
  isUnknown: boolean;
};

const MANY_DONE: Record<ScanType, string> = {
  PANTRY: 'scanned products were added to your pantry',
  REMOVE_FROM_PANTRY: 'scanned products were removed from your pantry',
  SHOPPING_LIST: 'scanned products are on your shopping list',
};

const UNKNOWN_SHOWN_MS = 15_000;

/** The modes whose scanner is open, and so lists the results itself. */
const openScanners = new Set<ScanType>();

export function listenToScans(scanType: ScanType) {
  openScanners.add(scanType);
  return () => {
    openScanners.delete(scanType);
  };
}

let unreported: readonly Result[] = [];

function showResults(scanType: ScanType, results: readonly Result[]) {
  // The scanner lists them at its next visit, and offers to add the unknown products.
  refetchQuerySilent(BARCODE_SCANS_QUERY, { scanType });
  const done = results.flatMap(result => result.done ?? []);
  const unknown = results.filter(({ isUnknown }) => isUnknown);
  if (done.length > 0) {
    ToastService.showToastInModal(
      done.length === 1 ? done[0] : `${done.length} ${MANY_DONE[scanType]}`,
    );
  }
  if (unknown.length === 0) return;
  ToastService.showToastInModalWithAction(
    unknown.length === 1
      ? `We don’t know the barcode ${unknown[0].barcodeUpc} yet`
      : `We don’t know ${unknown.length} of your barcodes yet`,
    'Show',
    () => {
      closeSheet();
      NavigationService.navigate('BarcodeScanner', { scanType });
    },
    undefined,
    UNKNOWN_SHOWN_MS,
  );
}

/** Tells the user what became of a scan, perhaps long after the scanner was closed. */
export function notifyOfScan(result: Result) {
  if (openScanners.has(result.scanType)) {
    if (result.done) ToastService.showToast(result.done);
    return;
  }
  unreported = [...unreported, result];
  // Scans that have waited for a connection are answered together, and the first of these calls
  // tells all.
  sendChanges().then(() => {
    const byMode = Map.groupBy(unreported, ({ scanType }) => scanType);
    unreported = [];
    for (const [scanType, results] of byMode) showResults(scanType, results);
  });
}
