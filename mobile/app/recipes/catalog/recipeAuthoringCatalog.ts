import { graphql } from '../../core/data/graphql';

export const CREATE_RECIPE_MUTATION = graphql(`
  mutation createRecipeMutation($title: String!) {
    createRecipe(title: $title) {
      recipe {
        id
      }
      success
      message
    }
  }
`);

export const EDIT_RECIPE_MUTATION = graphql(`
  mutation editRecipeMutation(
    $recipeId: ID!
    $servings: Int
    $prepTimeSeconds: Int
    $cookTimeSeconds: Int
    $classifiedCourseId: ID
    $classifiedCuisineId: ID
    $description: String
    $imageUrls: [String]
    $shownImageUrls: [String!]
    $published: Boolean
    $title: String
  ) {
    editRecipe(
      recipeId: $recipeId
      servings: $servings
      prepTimeSeconds: $prepTimeSeconds
      cookTimeSeconds: $cookTimeSeconds
      classifiedCourseId: $classifiedCourseId
      classifiedCuisineId: $classifiedCuisineId
      description: $description
      imageUrls: $imageUrls
      shownImageUrls: $shownImageUrls
      published: $published
      title: $title
    ) {
      success
      message
    }
  }
`);

export const ADD_RECIPE_INGREDIENT_MUTATION = graphql(`
  mutation addRecipeIngredientMutation(
    $ingredientId: ID
    $ingredientName: String!
    $preparationNotes: String
    $quantity: Float
    $recipeId: ID!
    $unit: String
  ) {
    addRecipeIngredient(
      ingredientId: $ingredientId
      ingredientName: $ingredientName
      preparationNotes: $preparationNotes
      quantity: $quantity
      recipeId: $recipeId
      unit: $unit
    ) {
      success
      message
    }
  }
`);

export const EDIT_RECIPE_INGREDIENT_MUTATION = graphql(`
  mutation editRecipeIngredientMutation(
    $recipeIngredientId: ID!
    $ingredientId: ID
    $ingredientName: String!
    $preparationNotes: String
    $quantity: Float
    $recipeId: ID!
    $unit: String
  ) {
    editRecipeIngredient(
      recipeIngredientId: $recipeIngredientId
      ingredientId: $ingredientId
      ingredientName: $ingredientName
      preparationNotes: $preparationNotes
      quantity: $quantity
      recipeId: $recipeId
      unit: $unit
    ) {
      success
      message
    }
  }
`);

export const DELETE_RECIPE_INGREDIENT_MUTATION = graphql(`
  mutation deleteRecipeIngredientMutation($recipeIngredientId: ID!, $recipeId: ID!) {
    deleteRecipeIngredient(recipeIngredientId: $recipeIngredientId, recipeId: $recipeId) {
      success
      message
    }
  }
`);

export const ADD_RECIPE_DIRECTION_MUTATION = graphql(`
  mutation addRecipeDirectionMutation(
    $recipeIngredientIds: [ID]!
    $recipeId: ID!
    $text: String!
  ) {
    addRecipeDirection(
      recipeIngredientIds: $recipeIngredientIds
      recipeId: $recipeId
      text: $text
    ) {
      success
      message
    }
  }
`);

/** Changes one step, or the order of all steps. */
export const EDIT_RECIPE_DIRECTION_MUTATION = graphql(`
  mutation editRecipeDirectionMutation(
    $recipeDirectionId: ID
    $recipeIngredientIds: [ID]
    $shownRecipeIngredientIds: [ID!]
    $recipeId: ID!
    $orderedRecipeDirectionIds: [ID]
    $shownRecipeDirectionIds: [ID!]
    $text: String
  ) {
    editRecipeDirection(
      recipeDirectionId: $recipeDirectionId
      recipeIngredientIds: $recipeIngredientIds
      shownRecipeIngredientIds: $shownRecipeIngredientIds
      recipeId: $recipeId
      orderedRecipeDirectionIds: $orderedRecipeDirectionIds
      shownRecipeDirectionIds: $shownRecipeDirectionIds
      text: $text
    ) {
      success
      message
    }
  }
`);

export const DELETE_RECIPE_DIRECTION_MUTATION = graphql(`
  mutation deleteRecipeDirectionMutation($recipeDirectionId: ID!, $recipeId: ID!) {
    deleteRecipeDirection(recipeDirectionId: $recipeDirectionId, recipeId: $recipeId) {
      success
      message
    }
  }
`);

export const LINK_RECIPE_INGREDIENT_TO_DIRECTION_MUTATION = graphql(`
  mutation linkRecipeIngredientToDirectionMutation(
    $recipeDirectionId: ID!
    $recipeIngredientId: ID!
  ) {
    linkRecipeIngredientToDirection(
      recipeDirectionId: $recipeDirectionId
      recipeIngredientId: $recipeIngredientId
    ) {
      success
      message
    }
  }
`);

export const BULK_CREATE_OR_UPDATE_RECIPE_INGREDIENT_MUTATION = graphql(`
  mutation bulkCreateOrUpdateRecipeIngredientMutation(
    $recipeId: ID!
    $rawIngredientListString: String!
    $shownLines: [String!]
  ) {
    bulkCreateOrUpdateRecipeIngredient(
      recipeId: $recipeId
      rawIngredientListString: $rawIngredientListString
      shownLines: $shownLines
    ) {
      success
      message
      recipe {
        id
      }
    }
  }
`);

export const BULK_CREATE_OR_UPDATE_RECIPE_DIRECTION_MUTATION = graphql(`
  mutation bulkCreateOrUpdateRecipeDirection(
    $recipeId: ID!
    $rawDirectionListString: String!
    $shownLines: [String!]
  ) {
    bulkCreateOrUpdateRecipeDirection(
      recipeId: $recipeId
      rawDirectionListString: $rawDirectionListString
      shownLines: $shownLines
    ) {
      success
      message
      recipe {
        id
      }
    }
  }
`);

export const GET_RECIPE_PICTURE_UPLOAD_URL_MUTATION = graphql(`
  mutation getRecipePictureUploadUrlMutation($recipeId: ID!, $position: Int) {
    getRecipePictureUploadUrl(recipeId: $recipeId, position: $position) {
      uploadUrl
      imageUrl
      success
      message
    }
  }
`);

export const GET_RECIPE_FROM_IMAGE_UPLOAD_URL_MUTATION = graphql(`
  mutation getRecipeFromImageUploadUrlMutation($position: Int) {
    getRecipeFromImageUploadUrlMutation(position: $position) {
      uploadUrl
      imageUrl
      success
      message
    }
  }
`);

export const SAVE_RECIPE_BY_IMAGE_MUTATION = graphql(`
  mutation saveRecipeByImageMutation($imageUrls: [String], $fastImport: Boolean) {
    saveRecipeByImageMutation(imageUrls: $imageUrls, fastImport: $fastImport) {
      success
      message
    }
  }
`);
