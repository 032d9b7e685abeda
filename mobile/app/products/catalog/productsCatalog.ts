import { graphql, pageInfoGQL, type ResultOf } from '../../core/data/graphql';
import {
  nutrientFamilyGQL,
  pantryProductGQL,
  productSummaryGQL,
  tileProductGQL,
} from './productFields';

export const productCardGQL = graphql(
  `
  fragment productCard on ProductNode {
    ...pantryProduct
    weight
    quantityInGramsOrMl
    defaultUnit {
      id
      name
      unitType
    }
    category {
      id
      canExpire
      name
      parent {
        id
        name
      }
      defaultPlanCategory {
        id
        name
      }
    }
  }
`,
  [pantryProductGQL],
);

export const PRODUCT_QUERY = graphql(
  `
    query product($id: ID) {
      product(id: $id) {
        ...tileProduct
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
        isCategoryVerified
        servings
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
                ...nutrientFamily
              }
            }
          }
        }
      }
    }
  `,
  [tileProductGQL, nutrientFamilyGQL],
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
    query relatedProductsQuery($productId: ID, $sameBrand: Boolean, $endCursor: String, $first: Int = 5) {
      relatedProducts(
        productId: $productId
        sameBrand: $sameBrand
        first: $first
        after: $endCursor
      ) {
        edges {
          node {
            ...productSummary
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
  [productSummaryGQL, pageInfoGQL],
);

export const PRODUCTS_QUERY = graphql(
  `
    query ProductSearchQuery(
      $searchTerm: String
      $endCursor: String
      $first: Int = 30
      $activeProductCategoryFilters: [String]
      $activeProductSubcategoryFilters: [String]
      $onlyDefault: Boolean
      $userFavorites: Boolean
    ) {
      allProducts(
        first: $first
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
            brand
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

export const OPEN_SHARED_PRODUCT_MUTATION = graphql(`
  mutation openSharedProductMutation($productId: ID!, $key: String!) {
    openSharedProduct(productId: $productId, key: $key) {
      success
      message
    }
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
  mutation favoriteProductMutation($productId: ID!, $isFavorite: Boolean) {
    favoriteProductMutation(productId: $productId, isFavorite: $isFavorite) {
      product {
        id
        isUserFavorite
      }
    }
  }
`);
