import { graphql, type ResultOf } from '../../core/graphql/graphql';
import {
  pageInfoGQL,
  pantryProductGQL,
  productNutrientsGQL,
  productSummaryGQL,
  purchaseCategoriesGQL,
  purchaseStateGQL,
} from './fieldSets';

export const HOUSEHOLD_PANTRY_CATEGORIES_QUERY = graphql(
  `
    query householdPantryCategoriesQuery($endCursor: String, $firstPurchases: Int) {
      householdPantryCategories(
        first: 30
        after: $endCursor
        firstPurchases: $firstPurchases
        isActive: true
      ) {
        edges {
          node {
            id
            name
            totalCount
            isActive
            isDefault
            position
            purchases {
              edges {
                node {
                  ...purchaseState
                  product {
                    ...pantryProduct
                  }
                  ...purchaseCategories
                }
              }
            }
          }
        }
        pageInfo {
          ...pageInfo
        }
      }
    }
  `,
  [purchaseStateGQL, pantryProductGQL, purchaseCategoriesGQL, pageInfoGQL],
);

/**
 * What the pantry tab shows. Whoever changes the pantry asks for it again, always with these
 * variables: others would fill another cache entry, and other lengths the same categories.
 */
export const PANTRY_OVERVIEW = {
  query: HOUSEHOLD_PANTRY_CATEGORIES_QUERY,
  variables: { firstPurchases: 11 },
};

export type PantryCategoryEdge = ResultOf<
  typeof HOUSEHOLD_PANTRY_CATEGORIES_QUERY
>['householdPantryCategories']['edges'][number];
export type PantryCategoryNode = PantryCategoryEdge['node'];
export type PantryPurchaseEdge = PantryCategoryNode['purchases']['edges'][number];

export const PURCHASE_QUERY_WITH_FILTER = graphql(
  `
    query householdPurchaseQuery(
      $pastPurchases: Boolean
      $historyFilter: Boolean
      $endCursor: String
      $searchTerm: String
      $preset: String
      $activeProductCategoryFilters: [String]
      $first: Int = 30
    ) {
      householdPurchases(
        first: $first
        after: $endCursor
        historyFilter: $historyFilter
        pastPurchases: $pastPurchases
        searchTerm: $searchTerm
        preset: $preset
        activeProductCategoryFilters: $activeProductCategoryFilters
      ) {
        edges {
          node {
            ...purchaseState
            product {
              ...pantryProduct
              category {
                id
                canExpire
                name
                defaultPlanCategory {
                  id
                  name
                }
              }
              coreIngredient {
                id
                name
                daysUntilExpirationWarning
                daysUntilExpired
              }
              ...productNutrients
            }
            ...purchaseCategories
          }
          cursor
        }
        pageInfo {
          ...pageInfo
        }
        totalCount
      }
    }
  `,
  [purchaseStateGQL, pantryProductGQL, productNutrientsGQL, purchaseCategoriesGQL, pageInfoGQL],
);

/** What has left the pantry. */
export const PANTRY_HISTORY = {
  query: PURCHASE_QUERY_WITH_FILTER,
  variables: { historyFilter: true },
};

export type HouseholdPurchaseEdge = ResultOf<
  typeof PURCHASE_QUERY_WITH_FILTER
>['householdPurchases']['edges'][number];

export const HOUSEHOLD_PURCHASE_QUERY = graphql(
  `
    query householdPurchaseQuery($coreIngredientIds: [ID], $substitutes: Boolean, $parents: Boolean) {
      householdPurchases(
        coreIngredientIds: $coreIngredientIds
        substitutes: $substitutes
        parents: $parents
      ) {
        edges {
          node {
            ...purchaseState
            product {
              ...productSummary
            }
            ...purchaseCategories
          }
        }
        totalCount
      }
    }
  `,
  [purchaseStateGQL, productSummaryGQL, purchaseCategoriesGQL],
);

export const PURCHASE_BY_PRODUCT_ID_QUERY = graphql(`
  query purchaseByProductId($productId: ID!) {
    purchaseByProductId(productId: $productId) {
      id
      availableQuantity
      purchaseDate
      recordedAt
    }
  }
`);

export const PURCHASE_BY_BARCODE_UPC_QUERY = graphql(
  `
    query purchaseByBarcodeUpc($barcodeUpc: String!) {
      purchaseByBarcodeUpc(barcodeUpc: $barcodeUpc) {
        ...purchaseState
        product {
          ...productSummary
          upc
          category {
            id
            canExpire
            name
          }
        }
        ...purchaseCategories
      }
    }
  `,
  [purchaseStateGQL, productSummaryGQL, purchaseCategoriesGQL],
);

export const PROMPT_UPDATE_PANTRY_QUERY = graphql(
  `
    query promptUpdatePantryQuery {
      promptUpdatePantry {
        lastUpdated
        purchases {
          ...purchaseState
          product {
            ...pantryProduct
            category {
              id
              canExpire
            }
            coreIngredient {
              id
              name
              daysUntilExpirationWarning
              daysUntilExpired
            }
          }
          ...purchaseCategories
        }
      }
    }
  `,
  [purchaseStateGQL, pantryProductGQL, purchaseCategoriesGQL],
);

export const PANTRY_MATCHES_QUERY = graphql(
  `
    query pantryMatches($coreIngredientId: ID!) {
      pantryMatches(coreIngredientId: $coreIngredientId) {
        edges {
          node {
            ...purchaseState
            product {
              id
              coreIngredient {
                name
                id
              }
              productName
              largeImageFile
              brand
              default
              upc
              category {
                id
                canExpire
                name
              }
            }
            isMatchSubstitute
            matchedSubstitutionLevel
          }
        }
      }
    }
  `,
  [purchaseStateGQL],
);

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
  mutation UpdatePurchaseExpirationDate($purchaseId: ID!, $expirationDate: String!) {
    updatePurchaseExpirationDate(purchaseId: $purchaseId, expirationDate: $expirationDate) {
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
  mutation UpdatePurchaseFrozenStatus($purchaseId: ID!, $frozen: Boolean!) {
    updatePurchaseFrozenStatus(purchaseId: $purchaseId, frozen: $frozen) {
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
  mutation updatePurchaseMutation($purchaseList: [ID], $status: String) {
    updatePurchase(purchaseList: $purchaseList, status: $status) {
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
  ) {
    updatePurchase(
      purchaseId: $purchaseId
      purchaseList: $purchaseList
      status: $status
      availableQuantity: $availableQuantity
      availableQuantityFloat: $availableQuantityFloat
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

export const UPDATE_ALL_PURCHASES_MUTATION = graphql(`
  mutation updateAllPurchasesMutation($status: String!, $purchaseCategoryFilter: String) {
    updateAllPurchases(status: $status, purchaseCategoryFilter: $purchaseCategoryFilter) {
      message
      success
    }
  }
`);

export const DELETE_ALL_PURCHASES_MUTATION = graphql(`
  mutation deleteAllPurchasesMutation($categoryId: ID) {
    deleteAllPurchases(categoryId: $categoryId) {
      success
      message
    }
  }
`);

export const CHECK_FOR_NEW_PURCHASES_MUTATION = graphql(`
  mutation checkForNewPurchases($storeConnectionId: ID) {
    checkForNewPurchasesMutation(storeConnectionId: $storeConnectionId) {
      message
    }
  }
`);
