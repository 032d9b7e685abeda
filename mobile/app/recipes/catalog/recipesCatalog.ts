import { graphql, type ResultOf } from '../../core/data/graphql';
import { recipeSummaryGQL } from '../../plans/catalog/planFields';
import { nutrientFamilyGQL } from '../../products/catalog/productFields';
import { recipeAmountGQL, recipeCardGQL, recipePicturesGQL, recipeStepsGQL } from './recipeFields';

export const RECIPE_QUERY = graphql(
  `
    query recipeQuery($id: ID!) {
      recipe(id: $id) {
        ...recipeCard
        loading
        publisherUrl
        published
        isOpenToOthers
        getCalories
        dynamicLink
        isUserFavorite
        isOnShoppingList
        videoUrl
        mayLackIngredients
        description
        prepTimeSeconds
        cookTimeSeconds
        timeSeconds
        averagePricePerServing
        numberOfUserReviews
        showNativeDirections
        directionCount
        recipeImportId
        copiedFrom {
          id
          title
          imageFile
          smallImageFile
        }
        classifiedCuisine {
          id
          name
        }
        publishedBy {
          id
          firstName
          lastName
          profilePictureUrl
          profilePictureThumbUrl
        }
        ...recipePictures
        recipeingredientSet {
          edges {
            node {
              baseIngredient
              titleOnList
              ...recipeAmount
              coreIngredient {
                id
                name
                defaultProductId
                imageFile
                gramsOfPiece
                defaultUnit {
                  id
                  pluralName
                  name
                  unitType
                  defaultAbbreviationPlural
                  defaultAbbreviationSingular
                }
                defaultCategory {
                  id
                  parent {
                    id
                    name
                  }
                }
              }
            }
          }
        }
        ...recipeSteps
        linesWithoutNutrition
        recipenutrientSet {
          edges {
            node {
              id
              value
              abbreviation
              nutrient {
                ...nutrientFamily
              }
            }
          }
        }
        questionAnswers {
          edges {
            node {
              id
              questionText
              answer
              questionKey
            }
          }
        }
        coreIngredient {
          name
        }
      }
    }
  `,
  [recipeCardGQL, recipePicturesGQL, recipeAmountGQL, recipeStepsGQL, nutrientFamilyGQL],
);

export type Recipe = NonNullable<ResultOf<typeof RECIPE_QUERY>['recipe']>;
export type RecipeIngredientEdge = Recipe['recipeingredientSet']['edges'][number];
export type RecipeDirectionEdge = Recipe['recipedirectionSet']['edges'][number];

/** The data for the screens that edit a recipe or review an import. */
export const RECIPE_QUERY_INGREDIENTS_DIRECTION_STEPS = graphql(
  `
    query recipeQuery($id: ID!) {
      recipe(id: $id) {
        ...recipeSummary
        loading
        publisherUrl
        publisher
        published
        isOnShoppingList
        sourceUrl
        videoUrl
        ingredientCount
        mayLackIngredients
        importType
        fbLikeCount
        description
        pinterestLikeCount
        prepTimeSeconds
        cookTimeSeconds
        directionCount
        servingSizeInGrams
        recipeImportId
        ...recipePictures
        unfilteredRecipeingredientSet {
          edges {
            node {
              section
              isDoubtful
              ...recipeAmount
            }
          }
        }
        ...recipeSteps
      }
    }
  `,
  [recipeSummaryGQL, recipePicturesGQL, recipeAmountGQL, recipeStepsGQL],
);

export type RecipeLists = NonNullable<
  ResultOf<typeof RECIPE_QUERY_INGREDIENTS_DIRECTION_STEPS>['recipe']
>;

export const IMPORT_RECIPE_PREVIEW_QUERY = graphql(`
  query importRecipePreviewQuery($id: ID!) {
    recipe(id: $id) {
      id
      title
      imageFile
      smallImageFile
      sourceUrl
      imageUrl
      loading
    }
  }
`);

export type ImportPreview = NonNullable<ResultOf<typeof IMPORT_RECIPE_PREVIEW_QUERY>['recipe']>;

export const MOST_COMMON_MISSING_INGREDIENTS_QUERY = graphql(`
  query mostCommonMissingIngredientsQuery {
    mostCommonMissingIngredients {
      edges {
        node {
          id
          name
          defaultProduct {
            id
          }
        }
      }
    }
  }
`);
