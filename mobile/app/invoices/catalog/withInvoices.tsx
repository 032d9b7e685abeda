import { useQuery } from '../../core/graphql/useQuery';
import { useSend } from '../../core/graphql/useSend';
import { withHook } from '../../core/withHook';
import {
  DELETE_INVOICE_MUTATION,
  INVOICE_LIST_QUERY,
  INVOICE_PURCHASE_QUERY,
  INVOICE_QUERY,
  INVOICE_WITH_PURCHASES_QUERY,
  UPDATE_INVOICE_MUTATION,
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
export const withInvoiceList = withHook(useInvoiceList);

type InvoiceRoute = { route: { params: { invoice: { id: string } } } };

export const useInvoice = (id: string) => useQuery(INVOICE_QUERY, { variables: { id } });
export const withInvoice = withHook(({ route }: InvoiceRoute) => ({
  invoiceQuery: useInvoice(route.params.invoice.id),
}));

export const useInvoicePurchases = (invoiceId: string) =>
  useQuery(INVOICE_PURCHASE_QUERY, { variables: { invoiceId } });
export const withInvoicePurchases = withHook(({ route }: InvoiceRoute) => ({
  purchaseQuery: useInvoicePurchases(route.params.invoice.id),
}));

export const useInvoiceWithPurchases = (invoiceId: string) =>
  useQuery(INVOICE_WITH_PURCHASES_QUERY, { variables: { invoiceId } });
export const withInvoiceWithPurchases = withHook(
  ({ route }: { route: { params: { invoiceId: string } } }) => ({
    invoiceWithPurchasesQuery: useInvoiceWithPurchases(route.params.invoiceId),
  }),
);

/** Stores whether the household has reviewed the invoice. */
export const useUpdateInvoice = () => useSend(UPDATE_INVOICE_MUTATION);
export const withUpdateInvoice = withHook(() => ({ updateInvoice: useUpdateInvoice() }));

export const useUpdateInvoices = () => useSend(UPDATE_INVOICES_MUTATION);
export const withUpdateInvoices = withHook(() => ({ updateInvoices: useUpdateInvoices() }));

/** With all its purchases. */
export function useDeleteInvoice() {
  const remove = useSend(DELETE_INVOICE_MUTATION);
  return (id: string) => remove({ id });
}
export const withDeleteInvoiceMutation = withHook(() => ({ deleteInvoice: useDeleteInvoice() }));
