import { useQuery } from '../../core/data/read';
import {
  INVOICE_INFO_PAST_MONTH_QUERY,
  INVOICE_SUMMARY_QUERY,
  SPEND_BY_PRODUCT_CATEOGRY_QUERY,
  SPEND_BY_STORE_QUERY,
} from './spendingCatalog';

/** Reads how much was spent in each month. */
export const useInvoiceSummary = () => useQuery(INVOICE_SUMMARY_QUERY);

export const useInvoiceInfoPastMonth = () => useQuery(INVOICE_INFO_PAST_MONTH_QUERY);

export const useSpendByStore = (timeFilter?: string) =>
  useQuery(SPEND_BY_STORE_QUERY, { variables: { timeFilter } });

export const useSpendByProductCategory = (timeFilter?: string) =>
  useQuery(SPEND_BY_PRODUCT_CATEOGRY_QUERY, { variables: { timeFilter } });
