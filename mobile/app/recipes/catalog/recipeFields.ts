import { graphql, type ResultOf } from '../../core/data/graphql';
import { recipeSummaryGQL } from '../../plans/catalog/planFields';

/** The fields that a recipe card needs. */
export const recipeCardGQL = graphql(
  `
  fragment recipeCard on RecipeNode {
    ...recipeSummary
    coreIngredientIdList
    publisher
    sourceUrl
    ingredientCount
    importType
    timeString
    servingSizeInGrams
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
`,
  [recipeSummaryGQL],
);

export type RecipeCard = ResultOf<typeof recipeCardGQL>;

/** The amount of an ingredient, both as text and as a number. */
export const recipeAmountGQL = graphql(`
  fragment recipeAmount on RecipeIngredientNode {
    id
    unitName
    imperialUnitQuantity
    smallestShare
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
