import { graphql } from '../../core/graphql/graphql';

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
            product {
              id
            }
          }
        }
      }
    }
  }
`);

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
