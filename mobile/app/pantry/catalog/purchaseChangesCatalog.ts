import { graphql } from '../../core/graphql/graphql';
import { productSummaryGQL } from '../../products/catalog/productFields';
import { purchaseCategoriesGQL, purchaseStateGQL } from '../../products/catalog/purchaseFields';

export const CREATE_PURCHASE_MUTATION = graphql(
  `
    mutation createPurchase($productId: ID!) {
      createPurchase(productId: $productId) {
        message
        purchase {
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

export const CREATE_PURCHASES_MUTATION = graphql(`
  mutation createPurchases($productIds: [ID!]) {
    createPurchases(productIds: $productIds) {
      message
      added
      purchaseIds
    }
  }
`);

export const DELETE_PURCHASE_MUTATION = graphql(`
  mutation deletePurchase($purchaseList: [ID]) {
    deletePurchase(purchaseList: $purchaseList) {
      message
    }
  }
`);

export const UPDATE_PURCHASE_EXPIRATION_DATE_MUTATION = graphql(`
  mutation UpdatePurchaseExpirationDate(
    $purchaseId: ID!
    $expirationDate: String!
    $madeSecondsAgo: Float
  ) {
    updatePurchaseExpirationDate(
      purchaseId: $purchaseId
      expirationDate: $expirationDate
      madeSecondsAgo: $madeSecondsAgo
    ) {
      purchase {
        id
        expirationDate
        expirationWarning
        frozen
        manualExpiration
      }
    }
  }
`);

export const UPDATE_PURCHASE_FROZEN_STATUS_MUTATION = graphql(`
  mutation UpdatePurchaseFrozenStatus(
    $purchaseId: ID!
    $frozen: Boolean!
    $madeSecondsAgo: Float
  ) {
    updatePurchaseFrozenStatus(
      purchaseId: $purchaseId
      frozen: $frozen
      madeSecondsAgo: $madeSecondsAgo
    ) {
      message
      purchase {
        id
        expirationDate
        expirationWarning
        frozen
        manualExpiration
      }
    }
  }
`);

export const UPDATE_PURCHASES = graphql(`
  mutation updatePurchaseMutation(
    $purchaseList: [ID]
    $status: String
    $madeSecondsAgo: Float
  ) {
    updatePurchase(
      purchaseList: $purchaseList
      status: $status
      madeSecondsAgo: $madeSecondsAgo
    ) {
      purchaseList {
        id
        status
        availableQuantity
        consumedAt
      }
      message
    }
  }
`);

export const UPDATE_PURCHASE_ADDITIONAL_INFO = graphql(`
  mutation updatePurchaseMutation(
    $purchaseId: ID
    $purchaseList: [ID]
    $status: String
    $availableQuantity: Int
    $availableQuantityFloat: Float
    $madeSecondsAgo: Float
  ) {
    updatePurchase(
      purchaseId: $purchaseId
      purchaseList: $purchaseList
      status: $status
      availableQuantity: $availableQuantity
      availableQuantityFloat: $availableQuantityFloat
      madeSecondsAgo: $madeSecondsAgo
    ) {
      purchase {
        id
        status
        availableQuantity
      }
      purchaseList {
        id
        status
      }
      message
    }
  }
`);

export const EDIT_PURCHASE_MUTATION = graphql(`
  mutation editPurchaseMutation($purchaseId: ID, $productId: ID, $barcodeUpc: String) {
    editPurchaseMutation(purchaseId: $purchaseId, productId: $productId, barcodeUpc: $barcodeUpc) {
      purchase {
        id
        status
        price
        unitPrice
        expirationDate
        expirationWarning
        availableQuantity
        harvestedName
        purchasedQuantity
        product {
          id
          productName
          largeImageFile
        }
      }
    }
  }
`);

export const DELETE_ALL_PURCHASES_MUTATION = graphql(`
  mutation deleteAllPurchasesMutation($categoryId: ID, $seenChange: Float) {
    deleteAllPurchases(categoryId: $categoryId, seenChange: $seenChange) {
      success
      message
    }
  }
`);
