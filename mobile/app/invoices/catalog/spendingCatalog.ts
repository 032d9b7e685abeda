import { graphql } from '../../core/data/graphql';

// `data` contains JSON. Up to two characters, such as "[]", mean that it is empty.

export const INVOICE_SUMMARY_QUERY = graphql(`
  query invoiceSummary {
    invoiceSummary {
      data
      valid
      averageSpend
    }
  }
`);

export const INVOICE_INFO_PAST_MONTH_QUERY = graphql(`
  query invoiceInfoPastMonth {
    invoiceInfoPastMonth {
      hasImportedInvoices
      invoiceCount
      totalCost
    }
  }
`);

export const SPEND_BY_STORE_QUERY = graphql(`
  query spendByStore($timeFilter: String) {
    spendByStore(timeFilter: $timeFilter) {
      valid
      data
      totalSpend
    }
  }
`);

export const SPEND_BY_PRODUCT_CATEOGRY_QUERY = graphql(`
  query spendByProductCategory($timeFilter: String) {
    spendByProductCategory(timeFilter: $timeFilter) {
      valid
      data
      totalSpend
    }
  }
`);
