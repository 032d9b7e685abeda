import { client } from '../../core/graphql/client';
import { send } from '../../core/graphql/send';
import { logError } from '../../core/logging/log';
import { EDIT_PURCHASE_MUTATION } from '../../pantry/catalog/purchaseChangesCatalog';
import { INVOICE_WITH_PURCHASES_QUERY } from '../catalog/invoicesCatalog';
import type { ReceiptLine } from '../receiptLine';

/**
 * Says what a line of a receipt is; with a barcode its product is known by that from then on. Afterwards every
 * screen shows what is stored, also when it was refused.
 */
export async function assignProduct({ node }: ReceiptLine, productId: string, barcodeUpc?: string) {
  const variables = { purchaseId: node.id, productId, barcodeUpc };
  await send(EDIT_PURCHASE_MUTATION, variables, ({ purchase }) => purchase);
  const query = INVOICE_WITH_PURCHASES_QUERY;
  await client
    .query({ query, variables: { invoiceId: node.invoice?.id }, fetchPolicy: 'network-only' })
    .catch(logError);
}
