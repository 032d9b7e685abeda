import { graphql, type ResultOf } from '../../core/data/graphql';
import { nutrientGQL, pantryProductGQL } from '../../products/catalog/productFields';

export const plannedProductGQL = graphql(
  `
    fragment plannedProduct on ProductNode {
      ...pantryProduct
      productnutrientSet(mainOnly: true) {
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
  [pantryProductGQL, nutrientGQL],
);

export const recipeSummaryGQL = graphql(`
  fragment recipeSummary on RecipeNode {
    id
    title
    imageFile
    smallImageFile
    servings
  }
`);

export const plannedRecipeGQL = graphql(
  `
    fragment plannedRecipe on RecipeNode {
      ...recipeSummary
      ingredientCount
      importType
      showNativeDirections
      coreIngredientIdList
      publisher
      published
      timeString
      sourceUrl
      fbLikeCount
      pinterestLikeCount
      averageRating
      reviewCount
      getCalories
      averagePricePerServing
      recipenutrientSet(mainOnly: true) {
        edges {
          node {
            id
            value
            abbreviation
            nutrient {
              ...nutrient
            }
          }
        }
      }
    }
  `,
  [recipeSummaryGQL, nutrientGQL],
);

const planItemGQL = graphql(
  `
    fragment planItem on PlanItemNode {
      id
      servings
      quantity
      status
      updatedAt
      note
      scheduledDays
      planCategory {
        id
        name
        position
      }
      product {
        ...plannedProduct
      }
      recipe {
        ...plannedRecipe
      }
      temporaryId
    }
  `,
  [plannedProductGQL, plannedRecipeGQL],
);

/** The basic fields of a plan, without its items. */
export const planStateGQL = graphql(`
  fragment planState on PlanNode {
    id
    currentState
    syncToSl
    startedFollowingAt
    numberOfDays
    numberOfPeople
    priceRange
    name
    planningToStartAt
    isTemplatePlan
  }
`);

/** The fields that the screens of a single plan need. */
export const planGQL = graphql(
  `
    fragment plan on PlanNode {
      ...planState
      public
      dynamicLink
      weightedAverageRating
      numberOfUserReviews
      completedAt
      user {
        id
        profilePictureUrl
        profilePictureThumbUrl
        firstName
        lastName
      }
      diet {
        id
        name
      }
      copiedFrom {
        id
        name
        numberOfDays
        numberOfPeople
        isTemplatePlan
        diet {
          id
          name
        }
        user {
          id
          firstName
          lastName
          profilePictureUrl
        }
      }
      copiedToTemplate {
        id
        name
        numberOfDays
        numberOfPeople
        isTemplatePlan
        diet {
          id
          name
        }
      }
      description
      planitemSet {
        edges {
          node {
            ...planItem
          }
        }
      }
      plannutrientSet {
        edges {
          node {
            id
            dvp
            individualDailyValue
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
  `,
  [planStateGQL, planItemGQL, nutrientGQL],
);

/** The fields that a list of plans needs. */
export const listedPlanGQL = graphql(`
  fragment listedPlan on PlanNode {
    id
    name
    user {
      id
      firstName
      lastName
    }
    numberOfDays
    numberOfPeople
    priceRange
    diet {
      id
      name
    }
    planitemSet {
      edges {
        node {
          id
          servings
          quantity
          recipe {
            id
            title
            imageFile
            smallImageFile
          }
          product {
            id
            productName
            largeImageFile
          }
        }
      }
    }
  }
`);

export type PlanNode = ResultOf<typeof planGQL>;
export type PlanItemEdge = PlanNode['planitemSet']['edges'][number];
export type PlanItemNode = PlanItemEdge['node'];
export type ListedPlan = ResultOf<typeof listedPlanGQL>;
/** The fields that decide how a plan is read and changed. Every list of plans requests them. */
export type PlanKind = Pick<PlanNode, 'id' | 'currentState' | 'isTemplatePlan'>;
/** What lists show of a plan before it is opened. */
export type PlanFacts = Pick<
  ListedPlan,
  'name' | 'numberOfPeople' | 'numberOfDays' | 'priceRange' | 'diet'
>;
