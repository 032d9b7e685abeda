import { graphql } from '../../core/graphql/graphql';
import { productSummaryGQL } from '../../products/catalog/productFields';
import { purchaseCategoriesGQL, purchaseStateGQL } from '../../products/catalog/purchaseFields';

export const CREATE_PURCHASES_MUTATION = graphql(
  `
    mutation createPurchases(
      $productIds: [ID!]
      $boughtAgain: Boolean
      $madeSecondsAgo: Float
      $deviceUuid: String
    ) {
      createPurchases(
        productIds: $productIds
        boughtAgain: $boughtAgain
        madeSecondsAgo: $madeSecondsAgo
        deviceUuid: $deviceUuid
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
  mutation deletePurchase($purchaseList: [ID], $madeSecondsAgo: Float, $deviceUuid: String) {
    deletePurchase(
      purchaseList: $purchaseList
      madeSecondsAgo: $madeSecondsAgo
      deviceUuid: $deviceUuid
    ) {
      success
      message
    }
  }
`);

export const UPDATE_PURCHASE_EXPIRATION_DATE_MUTATION = graphql(`
  mutation UpdatePurchaseExpirationDate(
    $purchaseId: ID!
    $expirationDate: String!
    $madeSecondsAgo: Float
    $deviceUuid: String
  ) {
    updatePurchaseExpirationDate(
      purchaseId: $purchaseId
      expirationDate: $expirationDate
      madeSecondsAgo: $madeSecondsAgo
      deviceUuid: $deviceUuid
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
    $deviceUuid: String
  ) {
    updatePurchaseFrozenStatus(
      purchaseId: $purchaseId
      frozen: $frozen
      madeSecondsAgo: $madeSecondsAgo
      deviceUuid: $deviceUuid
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
    $deviceUuid: String
  ) {
    updatePurchase(
      purchaseList: $purchaseList
      status: $status
      madeSecondsAgo: $madeSecondsAgo
      deviceUuid: $deviceUuid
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

export const UPDATE_PURCHASE_QUANTITY_MUTATION = graphql(`
  mutation updatePurchaseMutation(
    $purchaseId: ID
    $availableQuantityFloat: Float
    $shownQuantity: Float
    $madeSecondsAgo: Float
    $deviceUuid: String
  ) {
    updatePurchase(
      purchaseId: $purchaseId
      availableQuantityFloat: $availableQuantityFloat
      shownQuantity: $shownQuantity
      madeSecondsAgo: $madeSecondsAgo
      deviceUuid: $deviceUuid
    ) {
      purchase {
        id
        status
        availableQuantity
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
  mutation deleteAllPurchasesMutation(
    $categoryId: ID
    $seenSecondsAgo: Float
    $deviceUuid: String
  ) {
    deleteAllPurchases(
      categoryId: $categoryId
      seenSecondsAgo: $seenSecondsAgo
      deviceUuid: $deviceUuid
    ) {
      success
      message
    }
  }
`);
