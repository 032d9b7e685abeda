import { graphql } from '../../core/data/graphql';
import { productSummaryGQL } from '../../products/catalog/productFields';
import { purchaseCategoriesGQL, purchaseStateGQL } from '../../products/catalog/purchaseFields';
import { listItemStateGQL } from './listFields';

export const CHECK_UNCHECK_SHOPPING_LIST_ITEMS_MUTATION = graphql(
  `
  mutation checkUncheckShoppingListItemsMutation(
    $itemIds: [ID]
    $checked: Boolean!
    $updateAll: Boolean!
    $seenAmounts: [SeenAmountInput!]
  ) {
    checkUncheckShoppingListItems(
      itemIds: $itemIds
      checked: $checked
      updateAll: $updateAll
      seenAmounts: $seenAmounts
    ) {
      success
      message
      items {
        ...listItemState
      }
    }
  }
`,
  [listItemStateGQL],
);

export const ADD_RECIPE_TO_SHOPPING_LIST_MUTATION = graphql(`
  mutation addRecipeToShoppingListMutation(
    $recipeId: ID
    $recipeIngredientIdsToAdd: [ID]
    $scaleFactor: Float
  ) {
    addRecipeToShoppingList(
      recipeId: $recipeId
      recipeIngredientIdsToAdd: $recipeIngredientIdsToAdd
      scaleFactor: $scaleFactor
    ) {
      success
      message
      items {
        id
        recipeIngredient {
          id
        }
      }
    }
  }
`);

export const ADD_CORE_INGREDIENT_TO_SHOPPING_LIST_MUTATION = graphql(`
  mutation addCoreIngredientShoppingListItemMutation(
    $ingredientId: ID!
    $quantity: Float
    $useFlOz: Boolean
    $temporaryId: String
  ) {
    addCoreIngredientShoppingListItem(
      ingredientId: $ingredientId
      quantity: $quantity
      useFlOz: $useFlOz
      temporaryId: $temporaryId
    ) {
      success
      message
      itemIds
      createdIds
    }
  }
`);

export const ADD_MANUAL_STRING_TO_SHOPPING_LIST_MUTATION = graphql(`
  mutation addManualStringShoppingListItemMutation($manualString: String!, $temporaryId: String) {
    addManualStringShoppingListItem(manualString: $manualString, temporaryId: $temporaryId) {
      success
      message
      itemIds
      createdIds
    }
  }
`);

export const ADD_PRODUCTS_TO_SHOPPING_LIST_MUTATION = graphql(`
  mutation addProductsToShoppingListMutation(
    $productIds: [ID]
    $purchaseCategoryFilter: String
    $addAllPurchases: Boolean
  ) {
    addProductsToShoppingList(
      productIds: $productIds
      purchaseCategoryFilter: $purchaseCategoryFilter
      addAllPurchases: $addAllPurchases
    ) {
      success
      message
      createdIds
      items {
        id
        product {
          id
        }
      }
    }
  }
`);

export const ADD_SPONSORED_PRODUCT_TO_SHOPPING_LIST_MUTATION = graphql(`
  mutation addSponsoredProductToShoppingListMutation(
    $productUpc: String
    $productBrand: String
    $productName: String
    $productImageUrl: String
  ) {
    addSponsoredProductToShoppingList(
      productUpc: $productUpc
      productBrand: $productBrand
      productName: $productName
      productImageUrl: $productImageUrl
    ) {
      success
      message
    }
  }
`);

export const SCAN_BARCODE_ADD_TO_SHOPPING_LIST_MUTATION = graphql(
  `
  mutation scanBarcodeAddToShoppingListMutation($barcodeUpc: String!) {
    scanBarcodeAddToShoppingList(barcodeUpc: $barcodeUpc) {
      success
      message
      lookUpFailed
      item {
        id
        onTheList
        quantity
        product {
          ...productSummary
          upc
        }
      }
    }
  }
`,
  [productSummaryGQL],
);

export const REMOVE_RECIPE_FROM_SHOPPING_LIST_MUTATION = graphql(`
  mutation deleteRecipeFromShoppingListMutation($recipeId: ID, $seenSecondsAgo: Float) {
    deleteRecipeFromShoppingList(recipeId: $recipeId, seenSecondsAgo: $seenSecondsAgo) {
      success
      message
    }
  }
`);

export const TOGGLE_ON_THE_LIST_MUTATION = graphql(
  `
  mutation updateShoppingListItemsMutation($itemIds: [ID], $onTheList: Boolean) {
    updateShoppingListItems(itemIds: $itemIds, onTheList: $onTheList) {
      success
      message
      items {
        ...listItemState
      }
    }
  }
`,
  [listItemStateGQL],
);

/** Fields that are missing keep their values. The name "Null" removes the unit or the category. */
export const UPDATE_SHOPPING_LIST_ITEMS_MUTATION = graphql(
  `
  mutation updateShoppingListItemsMutation(
    $itemIds: [ID]
    $title: String
    $quantity: Float
    $shownQuantity: Float
    $unit: String
    $category: String
    $seenSecondsAgo: Float
  ) {
    updateShoppingListItems(
      itemIds: $itemIds
      title: $title
      quantity: $quantity
      shownQuantity: $shownQuantity
      unit: $unit
      category: $category
      seenSecondsAgo: $seenSecondsAgo
    ) {
      success
      message
      items {
        ...listItemState
      }
    }
  }
`,
  [listItemStateGQL],
);

export const DELETE_SHOPPING_LIST_ITEMS_MUTATION = graphql(`
  mutation deleteShoppingListItemsMutation($itemIds: [ID], $tickedSecondsAgo: Float) {
    deleteShoppingListItems(itemIds: $itemIds, tickedSecondsAgo: $tickedSecondsAgo) {
      success
      message
    }
  }
`);

export const CREATE_PURCHASES_FROM_SHOPPING_LIST_MUTATION = graphql(
  `
    mutation createPurchasesFromShoppingListMutation(
      $storeId: ID
      $slItemIds: [ID]
      $skipTrip: Boolean
      $seenSecondsAgo: Float
    ) {
      createPurchasesFromShoppingList(
        storeId: $storeId
        slItemIds: $slItemIds
        skipTrip: $skipTrip
        seenSecondsAgo: $seenSecondsAgo
      ) {
        success
        message
        bought {
          itemId
          purchase {
            ...purchaseState
            product {
              ...productSummary
            }
            ...purchaseCategories
            invoice {
              id
              importSource
            }
          }
        }
        items {
          ...listItemState
        }
      }
    }
  `,
  [purchaseStateGQL, productSummaryGQL, purchaseCategoriesGQL, listItemStateGQL],
);

export const COMPLETE_SHOPPING_TRIP_MUTATION = graphql(
  `
    mutation completeShoppingTripMutation(
      $confirmed: Boolean
      $storeId: ID
      $slItemIds: [ID]
      $seenSecondsAgo: Float
    ) {
      completeShoppingTrip(
        confirmed: $confirmed
        storeId: $storeId
        slItemIds: $slItemIds
        seenSecondsAgo: $seenSecondsAgo
      ) {
        success
        message
        items {
          ...listItemState
        }
      }
    }
  `,
  [listItemStateGQL],
);
