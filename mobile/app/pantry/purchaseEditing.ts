import { readPickedDate } from '../components/pickers/pickedDate';
import { logError } from '../core/logging/log';
import type { PurchaseRecord } from '../products/purchaseRecord';
import { changePurchases } from './changePurchases';

// Each function resolves to whether the change was saved.

export const toggleFrozen = ({ id = '', frozen }: PurchaseRecord) =>
  changePurchases([id], { kind: 'freeze', frozen: !frozen });

/** Receives the date as the date picker formats it. */
export async function changeExpirationDate({ id = '' }: PurchaseRecord, pickedDate: string) {
  const expirationDate = readPickedDate(pickedDate);
  if (expirationDate) return changePurchases([id], { kind: 'expire', expirationDate, pickedDate });
  logError(`The date picker returned no date: ${pickedDate}`);
  return false;
}
