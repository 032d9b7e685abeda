import { graphql } from '../../core/data/graphql';

export const productSummaryGQL = graphql(`
  fragment productSummary on ProductNode {
    id
    productName
    largeImageFile
    brand
    default
  }
`);

/** What a tile and the screen behind it show before the product itself has been read. */
export const tileProductGQL = graphql(
  `
  fragment tileProduct on ProductNode {
    ...productSummary
    description
    bulletDescription
    downstreamDescription
    ingredients
    servingSize
    servingsPerContainer
    servingSizeUnit
    servingSizeInGrams
    weight
    averageRating
    numberOfReviews
  }
`,
  [productSummaryGQL],
);

export const pantryProductGQL = graphql(`
  fragment pantryProduct on ProductNode {
    id
    productName
    largeImageFile
    averageRating
    numberOfReviews
    averagePricePerServing
  }
`);

export const nutrientGQL = graphql(`
  fragment nutrient on NutrientNode {
    id
    name
    recommendedDailyValue
    unitOfMeasurement
    preferredUnitOfMeasurement
    color
    order
  }
`);

/** A nutrient, and those that contain it: sugars are carbohydrates. */
export const nutrientFamilyGQL = graphql(
  `
    fragment nutrientFamily on NutrientNode {
      ...nutrient
      parent {
        ...nutrient
        parent {
          ...nutrient
        }
      }
    }
  `,
  [nutrientGQL],
);

export const productNutrientsGQL = graphql(
  `
    fragment productNutrients on ProductNode {
      productnutrientSet {
        edges {
          node {
            id
            value
            nutrient {
              ...nutrient
            }
          }
        }
      }
    }
  `,
  [nutrientGQL],
);
