import { graphql } from '../../core/graphql/graphql';
import { productSummaryGQL } from '../../products/catalog/productFields';
import { purchaseCategoriesGQL, purchaseStateGQL } from '../../products/catalog/purchaseFields';

/** What others may have decided since: the cache learns it from the answer to each change. */
const listItemStateGQL = graphql(`
  fragment listItemState on ShoppingListItemNode {
    id
    title
    quantity
    quantityInGramsOrMl
    onTheList
    completed
    deleted
  }
`);

export const CHECK_UNCHECK_SHOPPING_LIST_ITEMS_MUTATION = graphql(
  `
  mutation checkUncheckShoppingListItemsMutation(
    $itemIds: [ID]
    $checked: Boolean!
    $updateAll: Boolean!
    $madeSecondsAgo: Float
    $deviceUuid: String
  ) {
    checkUncheckShoppingListItems(
      itemIds: $itemIds
      checked: $checked
      updateAll: $updateAll
      madeSecondsAgo: $madeSecondsAgo
      deviceUuid: $deviceUuid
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
    $madeSecondsAgo: Float
    $deviceUuid: String
  ) {
    addRecipeToShoppingList(
      recipeId: $recipeId
      recipeIngredientIdsToAdd: $recipeIngredientIdsToAdd
      scaleFactor: $scaleFactor
      madeSecondsAgo: $madeSecondsAgo
      deviceUuid: $deviceUuid
    ) {
      success
      message
    }
  }
`);

export const ADD_CORE_INGREDIENT_TO_SHOPPING_LIST_MUTATION = graphql(`
  mutation addCoreIngredientShoppingListItemMutation(
    $ingredientId: ID!
    $quantity: Float
    $useFlOz: Boolean
    $temporaryId: String
    $madeSecondsAgo: Float
    $deviceUuid: String
  ) {
    addCoreIngredientShoppingListItem(
      ingredientId: $ingredientId
      quantity: $quantity
      useFlOz: $useFlOz
      temporaryId: $temporaryId
      madeSecondsAgo: $madeSecondsAgo
      deviceUuid: $deviceUuid
    ) {
      success
      message
      itemIds
    }
  }
`);

export const ADD_MANUAL_STRING_TO_SHOPPING_LIST_MUTATION = graphql(`
  mutation addManualStringShoppingListItemMutation(
    $manualString: String!
    $temporaryId: String
    $madeSecondsAgo: Float
    $deviceUuid: String
  ) {
    addManualStringShoppingListItem(
      manualString: $manualString
      temporaryId: $temporaryId
      madeSecondsAgo: $madeSecondsAgo
      deviceUuid: $deviceUuid
    ) {
      success
      message
      itemIds
    }
  }
`);

export const ADD_PRODUCTS_TO_SHOPPING_LIST_MUTATION = graphql(`
  mutation addProductsToShoppingListMutation(
    $productIds: [ID]
    $purchaseCategoryFilter: String
    $addAllPurchases: Boolean
    $madeSecondsAgo: Float
    $deviceUuid: String
  ) {
    addProductsToShoppingList(
      productIds: $productIds
      purchaseCategoryFilter: $purchaseCategoryFilter
      addAllPurchases: $addAllPurchases
      madeSecondsAgo: $madeSecondsAgo
      deviceUuid: $deviceUuid
    ) {
      success
      message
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

export const SCAN_BARCODE_ADD_TO_SHOPPING_LIST_MUTATION = graphql(`
  mutation scanBarcodeAddToShoppingListMutation(
    $barcodeUpc: String!
    $madeSecondsAgo: Float
    $deviceUuid: String
  ) {
    scanBarcodeAddToShoppingList(
      barcodeUpc: $barcodeUpc
      madeSecondsAgo: $madeSecondsAgo
      deviceUuid: $deviceUuid
    ) {
      success
      message
      lookUpFailed
      item {
        id
        onTheList
        quantity
        product {
          id
          productName
          largeImageFile
          brand
          default
          upc
        }
      }
    }
  }
`);

export const REMOVE_RECIPE_FROM_SHOPPING_LIST_MUTATION = graphql(`
  mutation deleteRecipeFromShoppingListMutation(
    $recipeId: ID
    $madeSecondsAgo: Float
    $deviceUuid: String
  ) {
    deleteRecipeFromShoppingList(
      recipeId: $recipeId
      madeSecondsAgo: $madeSecondsAgo
      deviceUuid: $deviceUuid
    ) {
      success
      message
    }
  }
`);

export const TOGGLE_ON_THE_LIST_MUTATION = graphql(
  `
  mutation updateShoppingListItemsMutation(
    $itemIds: [ID]
    $onTheList: Boolean
    $madeSecondsAgo: Float
    $deviceUuid: String
  ) {
    updateShoppingListItems(
      itemIds: $itemIds
      onTheList: $onTheList
      madeSecondsAgo: $madeSecondsAgo
      deviceUuid: $deviceUuid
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
    $madeSecondsAgo: Float
    $deviceUuid: String
  ) {
    updateShoppingListItems(
      itemIds: $itemIds
      title: $title
      quantity: $quantity
      shownQuantity: $shownQuantity
      unit: $unit
      category: $category
      madeSecondsAgo: $madeSecondsAgo
      deviceUuid: $deviceUuid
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
  mutation deleteShoppingListItemsMutation(
    $itemIds: [ID]
    $madeSecondsAgo: Float
    $deviceUuid: String
  ) {
    deleteShoppingListItems(
      itemIds: $itemIds
      madeSecondsAgo: $madeSecondsAgo
      deviceUuid: $deviceUuid
    ) {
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
      $madeSecondsAgo: Float
      $deviceUuid: String
    ) {
      createPurchasesFromShoppingList(
        storeId: $storeId
        slItemIds: $slItemIds
        skipTrip: $skipTrip
        seenSecondsAgo: $seenSecondsAgo
        madeSecondsAgo: $madeSecondsAgo
        deviceUuid: $deviceUuid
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
      $madeSecondsAgo: Float
      $deviceUuid: String
    ) {
      completeShoppingTrip(
        confirmed: $confirmed
        storeId: $storeId
        slItemIds: $slItemIds
        seenSecondsAgo: $seenSecondsAgo
        madeSecondsAgo: $madeSecondsAgo
        deviceUuid: $deviceUuid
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
