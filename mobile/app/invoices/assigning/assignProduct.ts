import { readNow } from '../../core/data/read';
import { send } from '../../core/data/send';
import { logError } from '../../core/logging/log';
import { EDIT_PURCHASE_MUTATION } from '../../pantry/catalog/purchaseChangesCatalog';
import { INVOICE_WITH_PURCHASES_QUERY } from '../catalog/invoicesCatalog';
import type { ReceiptLine } from '../receiptLine';

/**
 * Saves which product a receipt line is. If there is a barcode, the back end remembers it for that
 * product. Afterwards the screens read the stored data again, even if the change was refused.
 * Resolves to whether it was saved.
 */
export async function assignProduct({ node }: ReceiptLine, productId: string, barcodeUpc?: string) {
  const variables = { purchaseId: node.id, productId, barcodeUpc };
  const answer = await send(EDIT_PURCHASE_MUTATION, variables, ({ purchase }) => purchase);
  const query = INVOICE_WITH_PURCHASES_QUERY;
  await readNow(query, { invoiceId: node.invoice?.id }).catch(logError);
  return !!answer;
}
