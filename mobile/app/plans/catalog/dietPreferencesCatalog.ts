import { graphql } from '../../core/data/graphql';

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

export const HOUSEHOLD_ALLERGENS_QUERY = graphql(`
  query householdAllergensQuery {
    allergensInHousehold
  }
`);

export const QUESTION_ANSWER_MUTATION = graphql(`
  mutation questionAnswerMutation(
    $questionText: String!
    $answerList: [String]
    $questionKey: String
    $added: [String!]
    $removed: [String!]
  ) {
    questionAnswerMutation(
      questionText: $questionText
      answerList: $answerList
      questionKey: $questionKey
      added: $added
      removed: $removed
    ) {
      message
      success
      question {
        id
        answerList
      }
    }
  }
`);
