import { isSaved } from '../../core/data/change';
import { usePages, useQuery } from '../../core/data/read';
import { useIdsOf } from '../../core/data/unsent';
import {
  INVOICE_LIST_QUERY,
  INVOICE_PURCHASE_QUERY,
  INVOICE_QUERY,
  INVOICE_WITH_PURCHASES_QUERY,
} from './invoicesCatalog';

/**
 * Reads the household's receipts and orders, newest first. With `storeId`, only those of one store.
 */
export const useInvoiceList = ({ storeId }: { storeId?: string }) =>
  usePages(INVOICE_LIST_QUERY, { storeId });

/** A new receipt may be opened before the back end has written it. */
function useWritten(id: string) {
  const [, savedId = id] = useIdsOf(id);
  return { id: savedId, fetchPolicy: isSaved(savedId) ? undefined : ('cache-only' as const) };
}

export function useInvoice(invoiceId: string) {
  const { id, fetchPolicy } = useWritten(invoiceId);
  return useQuery(INVOICE_QUERY, { variables: { id }, fetchPolicy });
}

export function useInvoicePurchases(id: string) {
  const { id: invoiceId, fetchPolicy } = useWritten(id);
  return useQuery(INVOICE_PURCHASE_QUERY, { variables: { invoiceId }, fetchPolicy });
}

export const useInvoiceWithPurchases = (invoiceId: string) =>
  useQuery(INVOICE_WITH_PURCHASES_QUERY, { variables: { invoiceId } });
