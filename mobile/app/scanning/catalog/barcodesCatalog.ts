import { graphql, pageInfoGQL } from '../../core/data/graphql';
import { productSummaryGQL } from '../../products/catalog/productFields';
import { productCardGQL } from '../../products/catalog/productsCatalog';
import { purchaseCategoriesGQL, purchaseStateGQL } from '../../products/catalog/purchaseFields';

export const BARCODE_SCANS_QUERY = graphql(
  `
    query barcodeScansQuery($scanType: String, $endCursor: String, $first: Int = 15) {
      barcodeScans(scanType: $scanType, first: $first, after: $endCursor) {
        edges {
          node {
            id
            scannedUpc
            matchedProduct {
              ...productSummary
              upc
              category {
                id
                canExpire
                name
              }
            }
            purchase {
              ...purchaseState
              ...purchaseCategories
            }
            shoppingListItem {
              id
              onTheList
              quantity
              completed
              deleted
            }
          }
        }
        pageInfo {
          ...pageInfo
        }
      }
    }
  `,
  [productSummaryGQL, purchaseStateGQL, purchaseCategoriesGQL, pageInfoGQL],
);

export const CLEAR_BARCODE_SCAN_HISTORY_MUTATION = graphql(`
  mutation clearBarcodeScanHistoryMutation($scanType: String) {
    clearBarcodeScanHistory(scanType: $scanType) {
      message
      success
    }
  }
`);

export const SCAN_BARCODE_MUTATION = graphql(
  `
    mutation scanBarcode($barcodeUpc: String, $categoryId: ID) {
      scanBarcode(barcodeUpc: $barcodeUpc, categoryId: $categoryId) {
        message
        lookUpFailed
        purchase {
          ...purchaseState
          ...purchaseCategories
          product {
            ...productSummary
            upc
            category {
              id
              canExpire
            }
          }
        }
      }
    }
  `,
  [purchaseStateGQL, purchaseCategoriesGQL, productSummaryGQL],
);

export const SCAN_BARCODE_GET_PRODUCT_MUTATION = graphql(
  `
    mutation scanBarcodeGetProduct($barcodeUpc: String, $skipSaveScan: Boolean) {
      scanBarcodeGetProduct(barcodeUpc: $barcodeUpc, skipSaveScan: $skipSaveScan) {
        lookUpFailed
        product {
          ...productCard
        }
      }
    }
  `,
  [productCardGQL],
);

export const REMOVE_PURCHASE_BY_BARCODE_MUTATION = graphql(
  `
    mutation removePurchaseByBarcode($barcodeUpc: String) {
      removePurchaseByBarcode(barcodeUpc: $barcodeUpc) {
        message
        purchase {
          id
          consumedAt
          status
          product {
            ...productSummary
            upc
          }
        }
        product {
          ...productSummary
          upc
        }
      }
    }
  `,
  [productSummaryGQL],
);

export const UPDATE_SCANNED_BARCODE_MUTATION = graphql(`
  mutation updateScannedBarcode($barcodeUpc: String!) {
    updateScannedBarcode(barcodeUpc: $barcodeUpc) {
      message
    }
  }
`);
