import { usePages, useQuery } from '../../core/data/read';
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

export const useInvoice = (id: string) => useQuery(INVOICE_QUERY, { variables: { id } });

export const useInvoicePurchases = (invoiceId: string) =>
  useQuery(INVOICE_PURCHASE_QUERY, { variables: { invoiceId } });

export const useInvoiceWithPurchases = (invoiceId: string) =>
  useQuery(INVOICE_WITH_PURCHASES_QUERY, { variables: { invoiceId } });
