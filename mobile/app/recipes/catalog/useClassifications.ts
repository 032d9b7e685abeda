import { graphql } from '../../core/graphql/graphql';
import { useQuery } from '../../core/graphql/useQuery';

export const COURSES_QUERY = graphql(`
  query courses {
    courses {
      id
      name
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

/** What a recipe can be filed under. */
export const useCourses = () => useQuery(COURSES_QUERY);
export const useCuisines = () => useQuery(CUISINES_QUERY);
