import { graphql } from '../../core/data/graphql';

export const CREATE_PRODUCT_MUTATION = graphql(`
  mutation createProductMutation(
    $productName: String!
    $brand: String
    $weight: Float
    $unit: String
    $barcodeScanUpc: String
    $createPurchase: Boolean
    $pantryCategoryId: ID
    $createSlItem: Boolean
  ) {
    createProduct(
      productName: $productName
      brand: $brand
      weight: $weight
      unit: $unit
      barcodeScanUpc: $barcodeScanUpc
      createPurchase: $createPurchase
      pantryCategoryId: $pantryCategoryId
      createSlItem: $createSlItem
    ) {
      message
      success
      isNew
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
    $pantryCategoryId: ID
    $createSlItem: Boolean
  ) {
    createProductFromImages(
      frontImageUrl: $frontImageUrl
      backImageUrl: $backImageUrl
      barcodeScanUpc: $barcodeScanUpc
      createPurchase: $createPurchase
      pantryCategoryId: $pantryCategoryId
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

/** Saves the list of a product's pictures. The pictures must be uploaded before. */
export const EDIT_PRODUCT_MUTATION = graphql(`
  mutation editProductMutation(
    $productId: ID!
    $imageUrls: [String]
    $shownImageUrls: [String!]
    $nutritionImageUrl: String
  ) {
    editProduct(
      productId: $productId
      imageUrls: $imageUrls
      shownImageUrls: $shownImageUrls
      nutritionImageUrl: $nutritionImageUrl
    ) {
      success
      message
    }
  }
`);
