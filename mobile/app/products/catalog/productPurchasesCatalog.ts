import { graphql, pageInfoGQL, type ResultOf } from '../../core/data/graphql';
import { productSummaryGQL } from './productFields';
import { freezerDatesGQL, purchaseCategoriesGQL, purchaseStateGQL } from './purchaseFields';

/** Returns what is in the pantry first, and enough to count all of it. */
export const PURCHASE_HISTORY_QUERY = graphql(
  `
    query PurchaseQuery($purchaseStatus: String, $endCursor: String, $product_Id: ID) {
      householdPurchases(
        first: 50
        after: $endCursor
        status: $purchaseStatus
        product_Id: $product_Id
      ) {
        edges {
          node {
            ...purchaseState
            storeName
            store {
              id
              name
              imageLink
              loginUrl
              locationsAvailable
              locationless
              nativeWebviewConnectEnabled
              nativeWebviewImportEnabled
            }
            price
            product {
              id
              category {
                id
                canExpire
              }
            }
            ...purchaseCategories
            invoice {
              id
              storeName
            }
          }
          cursor
        }
        pageInfo {
          ...pageInfo
        }
      }
    }
  `,
  [purchaseStateGQL, purchaseCategoriesGQL, pageInfoGQL],
);

export type ProductPurchaseEdge = ResultOf<
  typeof PURCHASE_HISTORY_QUERY
>['householdPurchases']['edges'][number];

export const PURCHASES_BY_PRODUCT_IDS_QUERY = graphql(
  `
    query purchasesByProductIdsQuery($productIds: [ID]!) {
      purchasesByProductIds(productIds: $productIds) {
        edges {
          node {
            ...purchaseState
            ...purchaseCategories
            product {
              ...productSummary
              coreIngredient {
                id
                name
              }
            }
          }
        }
      }
    }
  `,
  [purchaseStateGQL, purchaseCategoriesGQL, productSummaryGQL],
);

export const PURCHASES_BY_IDS_QUERY = graphql(
  `
    query purchasesQuery($ids: [ID]!, $invoiceIds: [ID]) {
      purchases(ids: $ids, invoiceIds: $invoiceIds) {
        edges {
          node {
            ...purchaseState
            ...freezerDates
            ...purchaseCategories
            purchasedQuantity
            price
            unitPrice
            unitType
            invoice {
              id
              purchaseDate
              recordedAt
            }
            product {
              ...productSummary
              category {
                id
                canExpire
                name
                parent {
                  id
                  name
                }
              }
              coreIngredient {
                id
                name
              }
            }
          }
        }
      }
    }
  `,
  [purchaseStateGQL, freezerDatesGQL, purchaseCategoriesGQL, productSummaryGQL],
);

export const PURCHASES_FOR_LAST_STORE_CONNECTION_INVOICE = graphql(
  `
    query purchasesForLastStoreConnectionInvoiceQuery($storeConnectionId: ID) {
      purchasesForLastStoreConnectionInvoice(storeConnectionId: $storeConnectionId) {
        edges {
          node {
            ...purchaseState
            purchasedQuantity
            price
            invoice {
              id
              purchaseDate
              recordedAt
            }
            product {
              ...productSummary
              category {
                id
                canExpire
                name
              }
              coreIngredient {
                id
                name
              }
            }
          }
        }
      }
    }
  `,
  [purchaseStateGQL, productSummaryGQL],
);
