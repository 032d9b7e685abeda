import { graphql, pageInfoGQL, type ResultOf } from '../../core/data/graphql';
import { tileProductGQL } from '../../products/catalog/productFields';
import { listedPlanGQL, planGQL, planStateGQL } from './planFields';

/** Without an id, this returns the plan that the household follows. */
export const PLAN_QUERY = graphql(
  `
    query planQuery($id: ID) {
      plan(id: $id) {
        ...plan
      }
    }
  `,
  [planGQL],
);

export const NEXT_PLAN_QUERY = graphql(
  `
    query nextPlanQuery {
      nextPlan {
        ...plan
      }
    }
  `,
  [planGQL],
);

export const PLAN_CATEGORIES_QUERY = graphql(`
  query planCategoriesQuery {
    planCategories {
      edges {
        node {
          id
          name
          isDefault
          position
        }
      }
    }
  }
`);
export type PlanCategoryEdge = ResultOf<
  typeof PLAN_CATEGORIES_QUERY
>['planCategories']['edges'][number];

export const PLAN_CATEGORY_COLLECTIONS_QUERY = graphql(`
  query planCategoryCollectionsQuery($planCategoryId: ID!, $cursor: Float, $offset: Int) {
    planCategoryCollections(planCategoryId: $planCategoryId, cursor: $cursor, offset: $offset) {
      edges {
        node {
          id
          planCategory {
            id
            isDefault
            name
          }
          collection {
            id
            title
          }
        }
      }
      lastCursor
      offset
      hasNextPage
    }
  }
`);

export const PLAN_CATEGORY_PAST_PURCHASES_QUERY = graphql(
  `
  query planCategoryPastPurchasesQuery($planCategoryId: ID!, $endCursor: String, $first: Int = 24) {
    planCategoryPastPurchases(planCategoryId: $planCategoryId, first: $first, after: $endCursor) {
      edges {
        node {
          id
          product {
            ...tileProduct
          }
        }
      }
      pageInfo {
        ...pageInfo
      }
    }
  }
`,
  [tileProductGQL, pageInfoGQL],
);

export const TEMPLATE_PLAN_QUERY = graphql(
  `
    query templatePlanQuery(
      $numberOfPeople: Int
      $dietNames: [String]
      $endCursor: String
      $first: Int = 15
      $idsToSkip: [ID]
      $myPlans: Boolean
      $savedPlans: Boolean
    ) {
      templatePlans(
        numberOfPeople: $numberOfPeople
        dietNames: $dietNames
        first: $first
        after: $endCursor
        idsToSkip: $idsToSkip
        myPlans: $myPlans
        savedPlans: $savedPlans
      ) {
        edges {
          node {
            ...listedPlan
            isTemplatePlan
          }
        }
        pageInfo {
          ...pageInfo
        }
        totalCount
      }
    }
  `,
  [listedPlanGQL, pageInfoGQL],
);

export const PAST_PLANS_QUERY = graphql(
  `
    query pastPlansQuery($endCursor: String, $first: Int = 15) {
      pastPlans(first: $first, after: $endCursor) {
        edges {
          node {
            ...listedPlan
            completedAt
          }
        }
        pageInfo {
          ...pageInfo
        }
        totalCount
      }
    }
  `,
  [listedPlanGQL, pageInfoGQL],
);

/** The plans that the user can add something to. */
export const AVAILABLE_PLANS_QUERY = graphql(
  `
  query availablePlansQuery {
    availablePlans(myPlans: true) {
      edges {
        node {
          ...planState
        }
      }
      pageInfo {
        ...pageInfo
      }
    }
  }
`,
  [planStateGQL, pageInfoGQL],
);
export type AvailablePlan = ResultOf<
  typeof AVAILABLE_PLANS_QUERY
>['availablePlans']['edges'][number]['node'];

/** Returns an empty answer when the user hasn't saved the plan. */
export const FAVORITE_PLAN_QUERY = graphql(`
  query favoritePlanQuery($planId: ID!) {
    favoritePlan(planId: $planId) {
      id
    }
  }
`);
