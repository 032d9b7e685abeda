import { graphql, type ResultOf } from '../../core/graphql/graphql';
import {
  nutrientGQL,
  pageInfoGQL,
  productSummaryGQL,
  purchaseCategoriesGQL,
  purchaseStateGQL,
} from '../../pantry/catalog/fieldSets';

export const productCardGQL = graphql(`
  fragment productCard on ProductNode {
    id
    productName
    largeImageFile
    averageRating
    numberOfReviews
    averagePricePerServing
    weight
    category {
      id
      canExpire
      name
      defaultPlanCategory {
        id
        name
      }
    }
  }
`);

export const PRODUCT_QUERY = graphql(
  `
    query product($id: ID) {
      product(id: $id) {
        id
        productName
        brand
        default
        coreIngredient {
          id
          name
          daysUntilExpirationWarning
          daysUntilExpired
          defaultProduct {
            id
            largeImageFile
          }
        }
        publishedBy {
          id
        }
        upc
        dynamicLink
        isUserFavorite
        largeImageFile
        description
        bulletDescription
        isCategoryVerified
        downstreamDescription
        ingredients
        servings
        servingSize
        servingsPerContainer
        servingSizeUnit
        servingSizeInGrams
        weight
        averageRating
        numberOfReviews
        numberOfUserReviews
        price
        targetPrice
        quantityInGramsOrMl
        defaultUnit {
          id
          name
          unitType
        }
        productImages {
          id
          sourceUrl
          imageFile
          position
          perspective
          user {
            id
          }
        }
        category {
          id
          name
          daysUntilExpired
          daysUntilExpirationWarning
          canExpire
          defaultPlanCategory {
            id
            name
          }
          parent {
            id
            name
          }
        }
        productnutrientSet {
          edges {
            node {
              id
              value
              nutrient {
                ...nutrient
                parent {
                  ...nutrient
                  parent {
                    ...nutrient
                  }
                }
              }
            }
          }
        }
      }
    }
  `,
  [nutrientGQL],
);

export type Product = NonNullable<ResultOf<typeof PRODUCT_QUERY>['product']>;

export const PRODUCT_INGREDIENT_CATEGORY_QUERY = graphql(`
  query productIngredientCategoryQuery($id: ID) {
    product(id: $id) {
      id
      category {
        id
        name
        canExpire
        daysUntilExpirationWarning
        daysUntilExpired
      }
      coreIngredient {
        id
        name
        daysUntilExpirationWarning
        daysUntilExpired
      }
    }
  }
`);

export const RELATED_PRODUCTS_QUERY = graphql(
  `
    query relatedProductsQuery($productId: ID, $sameBrand: Boolean, $endCursor: String) {
      relatedProducts(
        productId: $productId
        sameBrand: $sameBrand
        first: 5
        after: $endCursor
      ) {
        edges {
          node {
            id
            productName
            brand
            default
            largeImageFile
            description
            ingredients
            servingSize
            servingsPerContainer
            servingSizeUnit
            servingSizeInGrams
            category {
              id
              name
              daysUntilExpired
              daysUntilExpirationWarning
              canExpire
              defaultPlanCategory {
                id
                name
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
  [pageInfoGQL],
);

export const PRODUCTS_QUERY = graphql(
  `
    query ProductSearchQuery(
      $searchTerm: String
      $endCursor: String
      $activeProductCategoryFilters: [String]
      $activeProductSubcategoryFilters: [String]
      $onlyDefault: Boolean
      $userFavorites: Boolean
    ) {
      allProducts(
        first: 30
        after: $endCursor
        searchTerm: $searchTerm
        activeProductCategoryFilters: $activeProductCategoryFilters
        activeProductSubcategoryFilters: $activeProductSubcategoryFilters
        onlyDefault: $onlyDefault
        userFavorites: $userFavorites
      ) {
        edges {
          node {
            ...productCard
          }
        }
        pageInfo {
          ...pageInfo
        }
      }
    }
  `,
  [productCardGQL, pageInfoGQL],
);

export type ProductCardEdge = ResultOf<typeof PRODUCTS_QUERY>['allProducts']['edges'][number];

export const SPICE_PRODUCTS_QUERY = graphql(
  `
    query spiceProductsQuery($endCursor: String) {
      spiceProducts(first: 80, after: $endCursor) {
        edges {
          node {
            id
            productName
            largeImageFile
          }
        }
        pageInfo {
          ...pageInfo
        }
      }
    }
  `,
  [pageInfoGQL],
);

export const ALL_PRODUCT_CATEGORIES_QUERY = graphql(`
  query allProductCategoriesQuery($includeSubcategories: Boolean) {
    allProductCategories(includeSubcategories: $includeSubcategories) {
      edges {
        node {
          id
          name
          canExpire
          parent {
            id
            name
            canExpire
          }
        }
      }
    }
  }
`);

export const PRODUCT_DYNAMIC_LINK_QUERY = graphql(`
  query productDynamicLinkQuery($productId: ID!) {
    productDynamicLink(productId: $productId)
  }
`);

export const SELECT_PRODUCTS_MUTATION = graphql(`
  mutation selectProductsMutation($products: [ID]) {
    selectProductsMutation(products: $products) {
      message
    }
  }
`);

export const FAVORITE_PRODUCT_MUTATION = graphql(`
  mutation favoriteProductMutation($productId: ID!) {
    favoriteProductMutation(productId: $productId) {
      product {
        productName
      }
    }
  }
`);

export const CREATE_PRODUCT_MUTATION = graphql(`
  mutation createProductMutation(
    $productName: String!
    $brand: String
    $weight: Float
    $unit: String
    $barcodeScanUpc: String
    $createPurchase: Boolean
    $createSlItem: Boolean
  ) {
    createProduct(
      productName: $productName
      brand: $brand
      weight: $weight
      unit: $unit
      barcodeScanUpc: $barcodeScanUpc
      createPurchase: $createPurchase
      createSlItem: $createSlItem
    ) {
      message
      success
      product {
        id
      }
    }
  }
`);

export const CREATE_PRODUCT_FROM_IMAGES_MUTATION = graphql(`
  mutation createProductFromImagesMutation(
    $frontImageUrl: String
    $backImageUrl: String
    $barcodeScanUpc: String
    $createPurchase: Boolean
    $createSlItem: Boolean
  ) {
    createProductFromImages(
      frontImageUrl: $frontImageUrl
      backImageUrl: $backImageUrl
      barcodeScanUpc: $barcodeScanUpc
      createPurchase: $createPurchase
      createSlItem: $createSlItem
    ) {
      success
      message
      product {
        id
      }
    }
  }
`);

export const GET_SCAN_PRODUCT_UPLOAD_URL_MUTATION = graphql(`
  mutation getScanProductUploadUrlMutation($position: Int) {
    getScanProductUploadUrlMutation(position: $position) {
      uploadUrl
      imageUrl
      success
      message
    }
  }
`);

export const DELETE_PRODUCT_MUTATION = graphql(`
  mutation deleteProductMutation($productId: ID!) {
    deleteProduct(productId: $productId) {
      message
      success
    }
  }
`);

export const EDIT_PRODUCT_DETAILS_MUTATION = graphql(`
  mutation editProductDetailsMutation(
    $productId: ID!
    $productName: String!
    $brand: String
    $weight: Float
    $unit: String
    $categoryId: ID
    $coreIngredientId: ID
  ) {
    editProductDetails(
      productId: $productId
      productName: $productName
      brand: $brand
      weight: $weight
      unit: $unit
      categoryId: $categoryId
      coreIngredientId: $coreIngredientId
    ) {
      message
      success
      product {
        id
      }
    }
  }
`);

export const GET_PRODUCT_PICTURE_UPLOAD_URL_MUTATION = graphql(`
  mutation getProductPictureUploadUrlMutation($productId: ID!, $position: Int) {
    getProductPictureUploadUrl(productId: $productId, position: $position) {
      uploadUrl
      imageUrl
      success
      message
    }
  }
`);

export const EDIT_PRODUCT_MUTATION = graphql(`
  mutation editProductMutation(
    $productId: ID!
    $imageUrls: [String]
    $nutritionImageUrl: String
  ) {
    editProduct(
      productId: $productId
      imageUrls: $imageUrls
      nutritionImageUrl: $nutritionImageUrl
    ) {
      success
      message
    }
  }
`);

export const PURCHASE_HISTORY_QUERY = graphql(
  `
    query PurchaseQuery($purchaseStatus: String, $endCursor: String, $product_Id: ID) {
      householdPurchases(
        first: 5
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
  [purchaseStateGQL, productSummaryGQL],
);

export const PURCHASES_BY_IDS_QUERY = graphql(
  `
    query purchasesQuery($ids: [ID]!, $invoiceIds: [ID]) {
      purchases(ids: $ids, invoiceIds: $invoiceIds) {
        edges {
          node {
            ...purchaseState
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
  [purchaseStateGQL, productSummaryGQL],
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

export const CONSUME_PURCHASE_BY_PRODUCT_MUTATION = graphql(`
  mutation consumePurchaseByProductMutation($productId: Int!) {
    consumePurchaseByProduct(productId: $productId) {
      message
      success
    }
  }
`);
