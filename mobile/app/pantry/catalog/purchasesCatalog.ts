import { graphql, pageInfoGQL, type ResultOf } from '../../core/data/graphql';
import {
  pantryProductGQL,
  productNutrientsGQL,
  productSummaryGQL,
} from '../../products/catalog/productFields';
import { purchaseCategoriesGQL, purchaseStateGQL } from '../../products/catalog/purchaseFields';

const HOUSEHOLD_PANTRY_CATEGORIES_QUERY = graphql(
  `
    query householdPantryCategoriesQuery(
      $endCursor: String
      $firstPurchases: Int
      $first: Int = 30
    ) {
      householdPantryCategories(
        first: $first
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
 * The query for the pantry tab. Code that refreshes the pantry must use these variables, because
 * others would create a separate cache entry, or change the length of the categories.
 */
export const PANTRY_OVERVIEW = {
  query: HOUSEHOLD_PANTRY_CATEGORIES_QUERY,
  variables: { firstPurchases: 11 },
};

export type PantryCategoryEdge = ResultOf<
  typeof HOUSEHOLD_PANTRY_CATEGORIES_QUERY
>['householdPantryCategories']['edges'][number];
type PantryCategoryNode = PantryCategoryEdge['node'];
export type PantryPurchaseEdge = PantryCategoryNode['purchases']['edges'][number];

/** A purchase in the history, or among those that were searched for. */
export const foundPurchaseGQL = graphql(
  `
    fragment foundPurchase on PurchaseNode {
      ...purchaseState
      product {
        ...pantryProduct
        brand
        default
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
  `,
  [purchaseStateGQL, pantryProductGQL, productNutrientsGQL, purchaseCategoriesGQL],
);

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
            ...foundPurchase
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
  [foundPurchaseGQL, pageInfoGQL],
);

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
              ...productSummary
              coreIngredient {
                name
                id
              }
              upc
              category {
                id
                canExpire
                name
              }
            }
            ...purchaseCategories
            isMatchSubstitute
            matchedSubstitutionLevel
          }
        }
      }
    }
  `,
  [purchaseStateGQL, productSummaryGQL, purchaseCategoriesGQL],
);
