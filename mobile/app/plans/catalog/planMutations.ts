import { graphql } from '../../core/data/graphql';
import { planStateGQL } from './planFields';

export const ADD_COLLECTION_ITEM_TO_PLAN_MUTATION = graphql(`
  mutation addCollectionItemToPlan(
    $planId: ID
    $recipeId: ID
    $productId: ID
    $note: String
    $collectionItemId: ID
    $recipeIngredientIdsToAdd: [ID]
    $planCategoryId: ID
    $quantity: Int
    $scaleFactor: Float
    $scheduledDays: [Int]
    $temporaryId: String
  ) {
    addCollectionItemToPlan(
      planId: $planId
      recipeId: $recipeId
      productId: $productId
      note: $note
      collectionItemId: $collectionItemId
      recipeIngredientIdsToAdd: $recipeIngredientIdsToAdd
      planCategoryId: $planCategoryId
      quantity: $quantity
      scaleFactor: $scaleFactor
      scheduledDays: $scheduledDays
      temporaryId: $temporaryId
    ) {
      success
      message
      planItem {
        id
      }
    }
  }
`);

export const OPEN_SHARED_PLAN_MUTATION = graphql(`
  mutation openSharedPlanMutation($planId: ID!, $key: String!) {
    openSharedPlan(planId: $planId, key: $key) {
      success
      message
    }
  }
`);

export const UPDATE_PLAN_ITEM_MUTATION = graphql(`
  mutation updatePlanItemMutation(
    $planItemId: ID
    $quantity: Int
    $category: String
    $status: String
    $scheduledDays: [Int]
    $addedDays: [Int!]
    $removedDays: [Int!]
    $scaleFactor: Float
    $note: String
  ) {
    updatePlanItem(
      planItemId: $planItemId
      quantity: $quantity
      category: $category
      status: $status
      scheduledDays: $scheduledDays
      addedDays: $addedDays
      removedDays: $removedDays
      scaleFactor: $scaleFactor
      note: $note
    ) {
      success
      message
      planItem {
        id
        servings
        quantity
        status
        note
        scheduledDays
      }
    }
  }
`);

export const DELETE_ITEM_FROM_PLAN_MUTATION = graphql(`
  mutation deleteItemFromPlan(
    $planId: ID
    $recipeId: ID
    $productId: ID
    $planItemId: ID
    $deleteAllItems: Boolean
    $shownItemIds: [ID!]
  ) {
    deleteItemFromPlan(
      planId: $planId
      recipeId: $recipeId
      productId: $productId
      planItemId: $planItemId
      deleteAllItems: $deleteAllItems
      shownItemIds: $shownItemIds
    ) {
      success
      message
    }
  }
`);

/** Fields that aren't sent keep their values. */
export const EDIT_PLAN_MUTATION = graphql(`
  mutation editPlanMutation(
    $planId: ID
    $title: String
    $numberOfPeople: Int
    $numberOfDays: Int
    $dietName: String
    $description: String
    $startedFollowingAt: String
    $planningToStartAt: String
    $public: Boolean
    $syncToSl: Boolean
  ) {
    editPlan(
      planId: $planId
      title: $title
      numberOfPeople: $numberOfPeople
      numberOfDays: $numberOfDays
      dietName: $dietName
      description: $description
      startedFollowingAt: $startedFollowingAt
      planningToStartAt: $planningToStartAt
      public: $public
      syncToSl: $syncToSl
    ) {
      success
      message
    }
  }
`);

export const CREATE_TEMPLATE_PLAN_MUTATION = graphql(
  `
  mutation createTemplatePlanMutation($title: String!, $isDraft: Boolean) {
    createTemplatePlan(title: $title, isDraft: $isDraft) {
      success
      message
      plan {
        ...planState
        public
        dynamicLink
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
          user {
            id
            firstName
            lastName
            profilePictureUrl
          }
        }
        description
      }
    }
  }
`,
  [planStateGQL],
);

export const COPY_PLAN_MUTATION = graphql(`
  mutation copyPlanToPlanMutation(
    $planToCopyId: ID!
    $copyingToPlanId: ID
    $keepItemsOnCurrentPlan: Boolean
    $recipeIngredientIds: [ID]
    $productIds: [ID]
  ) {
    copyPlanToPlan(
      planToCopyId: $planToCopyId
      copyingToPlanId: $copyingToPlanId
      keepItemsOnCurrentPlan: $keepItemsOnCurrentPlan
      recipeIngredientIds: $recipeIngredientIds
      productIds: $productIds
    ) {
      success
      message
    }
  }
`);

export const START_NEXT_PLAN_MUTATION = graphql(`
  mutation startNextPlanMutation(
    $planId: ID
    $recipeIngredientIds: [ID]
    $productIds: [ID]
    $syncToSl: Boolean
  ) {
    startNextPlan(
      planId: $planId
      recipeIngredientIds: $recipeIngredientIds
      productIds: $productIds
      syncToSl: $syncToSl
    ) {
      success
      message
    }
  }
`);

export const SYNC_PLAN_TO_SL_MUTATION = graphql(`
  mutation syncPlanToSlMutation($planId: ID!, $recipeIngredientIds: [ID], $productIds: [ID]) {
    syncPlanToSl(
      planId: $planId
      recipeIngredientIds: $recipeIngredientIds
      productIds: $productIds
    ) {
      success
      message
    }
  }
`);

export const DELETE_PLAN_MUTATION = graphql(`
  mutation deletePlanMutation($planId: ID!) {
    deletePlan(planId: $planId) {
      success
      message
    }
  }
`);

/** Saves a plan for the user, or removes it from the saved ones. */
export const FAVORITE_PLAN_MUTATION = graphql(`
  mutation favoritePlanMutation($planId: ID!, $isFavorite: Boolean) {
    favoritePlanMutation(planId: $planId, isFavorite: $isFavorite) {
      userFavoritePlan {
        id
      }
    }
  }
`);
