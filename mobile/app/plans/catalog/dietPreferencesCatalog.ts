import { graphql } from '../../core/graphql/graphql';

export const DIET_FILTERS_QUERY = graphql(`
  query dietFiltersQuery {
    dietFilters {
      id
      answerList
    }
  }
`);

export const ALLERGEN_FILTERS_QUERY = graphql(`
  query allergenFiltersQuery {
    allergenFilters {
      id
      answerList
    }
  }
`);

export const ALL_DIET_PREFERENCES_QUERY = graphql(`
  query allDietPreferencesQuery {
    dietFilters {
      id
      answerList
    }
    allergenFilters {
      id
      answerList
    }
    userDislikedIngredientsIngredients {
      edges {
        node {
          id
          ingredient {
            id
            name
          }
        }
      }
    }
  }
`);

export const QUESTION_ANSWER_MUTATION = graphql(`
  mutation questionAnswerMutation(
    $questionText: String!
    $answerList: [String]
    $questionKey: String
  ) {
    questionAnswerMutation(
      questionText: $questionText
      answerList: $answerList
      questionKey: $questionKey
    ) {
      message
      success
    }
  }
`);
