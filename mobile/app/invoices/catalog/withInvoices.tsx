import { useQuery } from '../../core/graphql/useQuery';
import { useSend } from '../../core/graphql/useSend';
import {
  DELETE_INVOICE_MUTATION,
  INVOICE_LIST_QUERY,
  INVOICE_PURCHASE_QUERY,
  INVOICE_QUERY,
  INVOICE_WITH_PURCHASES_QUERY,
  UPDATE_INVOICES_MUTATION,
} from './invoicesCatalog';

/** The household's receipts and orders, the newest first; those of one store when it is given. */
export function useInvoiceList({ storeId }: { storeId?: string }) {
  const { data, loading, error, refetch, fetchMore } = useQuery(INVOICE_LIST_QUERY, {
    variables: { storeId },
  });
  return {
    invoiceList: data?.invoiceList,
    loading,
    error,
    refetch,
    fetchMore: () => fetchMore({ variables: { endCursor: data?.invoiceList.pageInfo.endCursor } }),
  };
}

export const useInvoice = (id: string) => useQuery(INVOICE_QUERY, { variables: { id } });

export const useInvoicePurchases = (invoiceId: string) =>
  useQuery(INVOICE_PURCHASE_QUERY, { variables: { invoiceId } });

export const useUpdateInvoices = () => useSend(UPDATE_INVOICES_MUTATION);

/** With all its purchases. */
export function useDeleteInvoice() {
  const remove = useSend(DELETE_INVOICE_MUTATION);
  return (id: string) => remove({ id });
}

export const useInvoiceWithPurchases = (invoiceId: string) =>
  useQuery(INVOICE_WITH_PURCHASES_QUERY, { variables: { invoiceId } });
