import { graphql } from '../../core/data/graphql';
import { productSummaryGQL } from '../../products/catalog/productFields';
import {
  freezerDatesGQL,
  PURCHASE_FRAGMENT,
  purchaseCategoriesGQL,
  purchaseStateGQL,
} from '../../products/catalog/purchaseFields';

export const CREATE_PURCHASES_MUTATION = graphql(
  `
    mutation createPurchases($productIds: [ID!], $boughtAgain: Boolean, $categoryId: ID) {
      createPurchases(
        productIds: $productIds
        boughtAgain: $boughtAgain
        categoryId: $categoryId
      ) {
        message
        added
        purchaseIds
        purchases {
          ...purchaseState
          product {
            ...productSummary
          }
          ...purchaseCategories
        }
      }
    }
  `,
  [purchaseStateGQL, productSummaryGQL, purchaseCategoriesGQL],
);

export const DELETE_PURCHASE_MUTATION = graphql(`
  mutation deletePurchase($purchaseList: [ID], $fromHistory: Boolean) {
    deletePurchase(purchaseList: $purchaseList, fromHistory: $fromHistory) {
      success
      message
    }
  }
`);

export const UPDATE_PURCHASE_EXPIRATION_DATE_MUTATION = graphql(
  `
    mutation UpdatePurchaseExpirationDate($purchaseId: ID!, $expirationDate: String!) {
      updatePurchaseExpirationDate(purchaseId: $purchaseId, expirationDate: $expirationDate) {
        purchase {
          id
          ...purchase
          ...freezerDates
        }
      }
    }
  `,
  [PURCHASE_FRAGMENT, freezerDatesGQL],
);

export const UPDATE_PURCHASE_FROZEN_STATUS_MUTATION = graphql(
  `
    mutation UpdatePurchaseFrozenStatus($purchaseId: ID!, $frozen: Boolean!) {
      updatePurchaseFrozenStatus(purchaseId: $purchaseId, frozen: $frozen) {
        message
        purchase {
          id
          ...purchase
          ...freezerDates
        }
      }
    }
  `,
  [PURCHASE_FRAGMENT, freezerDatesGQL],
);

export const UPDATE_PURCHASES = graphql(
  `
    mutation updatePurchaseMutation($purchaseList: [ID], $status: String) {
      updatePurchase(purchaseList: $purchaseList, status: $status) {
        purchaseList {
          id
          ...purchase
        }
        message
      }
    }
  `,
  [PURCHASE_FRAGMENT],
);

export const UPDATE_PURCHASE_QUANTITY_MUTATION = graphql(
  `
    mutation updatePurchaseMutation(
      $purchaseId: ID
      $availableQuantityFloat: Float
      $shownQuantity: Float
    ) {
      updatePurchase(
        purchaseId: $purchaseId
        availableQuantityFloat: $availableQuantityFloat
        shownQuantity: $shownQuantity
      ) {
        purchase {
          id
          ...purchase
        }
        message
      }
    }
  `,
  [PURCHASE_FRAGMENT],
);

export const EDIT_PURCHASE_MUTATION = graphql(
  `
    mutation editPurchaseMutation($purchaseId: ID, $productId: ID, $barcodeUpc: String) {
      editPurchaseMutation(purchaseId: $purchaseId, productId: $productId, barcodeUpc: $barcodeUpc) {
        purchase {
          id
          ...purchase
          product {
            id
            productName
            largeImageFile
          }
        }
      }
    }
  `,
  [PURCHASE_FRAGMENT],
);

export const DELETE_ALL_PURCHASES_MUTATION = graphql(`
  mutation deleteAllPurchasesMutation($categoryId: ID, $seenSecondsAgo: Float) {
    deleteAllPurchases(categoryId: $categoryId, seenSecondsAgo: $seenSecondsAgo) {
      success
      message
    }
  }
`);
