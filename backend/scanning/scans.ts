import { addRow, run } from '../core/database/database.ts';
import type { User } from '../core/graphql/context.ts';
import { plainBarcode } from '../products/barcodes.ts';
import type { Scan } from './tables.ts';

/** Records a scan. A code that is scanned again moves to the top instead of being listed twice. */
export function recordScan(
  user: User,
  text: string,
  scan: Pick<Scan, 'scanType'> & Partial<Omit<Scan, 'id'>>,
) {
  const scannedUpc = plainBarcode(text);
  if (!scannedUpc) return;
  run`
    DELETE FROM barcodeScans WHERE userId = ${user.id} AND scanType = ${scan.scanType}
    AND scannedUpc = ${scannedUpc}`;
  addRow('barcodeScans', { userId: user.id, scannedUpc, ...scan });
}

/** Called when the product of a barcode that was unknown has been put into the pantry. */
export const linkScansToPurchase = (userId: number, scannedUpc: string, purchaseId: number) =>
  run`
    UPDATE barcodeScans SET purchaseId = ${purchaseId}
    WHERE userId = ${userId} AND scannedUpc = ${scannedUpc} AND scanType = 'PANTRY'
    AND purchaseId IS NULL`;
