import { graphql, type ResultOf } from '../../core/graphql/graphql';

/** What a card of a recipe list shows. */
export const recipeCardGQL = graphql(`
  fragment recipeCard on RecipeNode {
    id
    title
    imageFile
    smallImageFile
    coreIngredientIdList
    publisher
    sourceUrl
    ingredientCount
    importType
    timeString
    servingSizeInGrams
    servings
    averageRating
    fbLikeCount
    pinterestLikeCount
    reviewCount
    classifiedCourse {
      id
      name
      defaultPlanCategory {
        id
        name
      }
    }
  }
`);

export type RecipeCard = ResultOf<typeof recipeCardGQL>;

/** The amount of a recipe's line, as it was written and as it is computed with. */
export const recipeAmountGQL = graphql(`
  fragment recipeAmount on RecipeIngredientNode {
    id
    unitName
    imperialUnitQuantity
    unitType
    quantityInGramsOrMl
    rawIngredientString
    preparationNotes
    unitOfMeasurement {
      defaultAbbreviationPlural
      defaultAbbreviationSingular
    }
  }
`);

export const recipeStepsGQL = graphql(`
  fragment recipeSteps on RecipeNode {
    recipedirectionSet {
      edges {
        node {
          id
          rawDirectionString
          position
          section
          ingredients {
            edges {
              node {
                id
              }
            }
          }
        }
      }
    }
  }
`);

export const recipePicturesGQL = graphql(`
  fragment recipePictures on RecipeNode {
    recipeimageSet {
      edges {
        node {
          id
          imageFile
          sourceUrl
          position
        }
      }
    }
  }
`);
