import { readPickedDate } from '../components/pickers/pickedDate';
import { recordNow } from '../core/data/read';
import { logError } from '../core/logging/log';
import { freezerDatesGQL } from '../products/catalog/purchaseFields';
import type { PurchaseRecord } from '../products/purchaseRecord';
import { changePurchases } from './changePurchases';

// Each function resolves to whether the change was saved.

export function toggleFrozen({ id = '', frozen }: PurchaseRecord) {
  const { datesOnceMoved, ...datesNow } = recordNow(freezerDatesGQL, id);
  const { expirationDate = null, expirationWarning = null } = datesNow;
  const dates = datesOnceMoved?.expirationDate
    ? { ...datesOnceMoved, datesOnceMoved: { expirationDate, expirationWarning } }
    : undefined;
  return changePurchases([id], { kind: 'freeze', frozen: !frozen, dates });
}

/** Receives the date as the date picker formats it. */
export async function changeExpirationDate({ id = '' }: PurchaseRecord, pickedDate: string) {
  const expirationDate = readPickedDate(pickedDate);
  if (expirationDate) return changePurchases([id], { kind: 'expire', expirationDate, pickedDate });
  logError(`The date picker returned no date: ${pickedDate}`);
  return false;
}
