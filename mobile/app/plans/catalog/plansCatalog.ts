import { graphql, type ResultOf } from '../../core/graphql/graphql';

/** Without an id the plan that the household follows. */
export const PLAN_QUERY = graphql(`
  query planQuery($id: ID) {
    plan(id: $id) {
      id
      currentState
      isTemplatePlan
      dynamicLink
      planitemSet {
        edges {
          node {
            id
            quantity
            recipe {
              id
            }
            product {
              id
            }
          }
        }
      }
    }
  }
`);

export type PlanItemEdge = NonNullable<
  ResultOf<typeof PLAN_QUERY>['plan']
>['planitemSet']['edges'][number];

export const NEXT_PLAN_QUERY = graphql(`
  query nextPlanQuery {
    nextPlan {
      id
      currentState
      isTemplatePlan
      dynamicLink
    }
  }
`);
