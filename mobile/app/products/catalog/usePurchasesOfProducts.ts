import { FOLLOWS_BETWEEN_TAPS, useQuery } from '../../core/data/read';
import {
  PURCHASE_HISTORY_QUERY,
  PURCHASES_BY_IDS_QUERY,
  PURCHASES_BY_PRODUCT_IDS_QUERY,
} from './productPurchasesCatalog';

/** Reads the household's purchases of one product: first those in the pantry, then the newest. */
export function usePurchasesOfProduct(productId: string) {
  const { data, previousData, loading, error, refetch } = useQuery(PURCHASE_HISTORY_QUERY, {
    variables: { product_Id: productId },
  });
  const purchases = (data ?? previousData)?.householdPurchases.edges;
  return { purchases, loading, error, refetch };
}

type PurchasesProps = { purchaseIds: string[]; invoiceIds?: string[] };

/** Reads purchases by their ids, and all purchases of the given invoices. */
export const usePurchasesToImport = ({ purchaseIds, invoiceIds }: PurchasesProps) =>
  useQuery(PURCHASES_BY_IDS_QUERY, { variables: { ids: purchaseIds, invoiceIds } });

/** Reads what the pantry contains of the products in a list. */
export const usePurchasesOfProducts = (productIds: string[]) =>
  useQuery(PURCHASES_BY_PRODUCT_IDS_QUERY, {
    variables: { productIds },
    skip: productIds.length === 0,
    context: FOLLOWS_BETWEEN_TAPS,
  });
