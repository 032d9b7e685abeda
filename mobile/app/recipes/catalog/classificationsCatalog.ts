import { graphql } from '../../core/data/graphql';

export const COURSES_QUERY = graphql(`
  query courses {
    courses {
      id
      name
      defaultPlanCategory {
        id
        name
      }
    }
  }
`);

export const CUISINES_QUERY = graphql(`
  query cuisines {
    cuisines {
      id
      name
    }
  }
`);
