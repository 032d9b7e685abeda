import { graphql, pageInfoGQL, type ResultOf } from '../../core/data/graphql';
import { recipeCardGQL } from './recipeFields';

export const userRecipeGQL = graphql(
  `
    fragment userRecipe on RecipeNode {
      ...recipeCard
      loading
      originallyPublishedAt
      copiedFrom {
        id
      }
      published
      publishedBy {
        id
      }
    }
  `,
  [recipeCardGQL],
);

export const QUERY_USER_RECIPES = graphql(
  `
    query userRecipes(
      $searchTerm: String!
      $minTime: Int
      $maxTime: Int
      $minCalories: Int
      $maxCalories: Int
      $minIngredients: Int
      $maxIngredients: Int
      $minPrice: Float
      $maxPrice: Float
      $courseFilters: [String]
      $cuisineFilters: [String]
      $techniqueFilters: [String]
      $ingredientFilters: [String]
      $dietFilters: [String]
      $allergyFilters: [String]
      $dislikedIngredientsFilters: [String]
      $sortBy: String
      $cookNowFilter: Boolean
      $videoFilter: Boolean
      $disableSubstitutes: Boolean
      $favoritesFilter: Boolean
      $createdImportedFilter: Boolean
      $searchType: String
      $relatedRecipeId: ID
      $recipeCollectionId: ID
      $recipeCollections: Boolean
      $endCursor: String
      $first: Int = 20
    ) {
      userRecipes(
        first: $first
        after: $endCursor
        searchTerm: $searchTerm
        minTime: $minTime
        maxTime: $maxTime
        minCalories: $minCalories
        maxCalories: $maxCalories
        minIngredients: $minIngredients
        maxIngredients: $maxIngredients
        minPrice: $minPrice
        maxPrice: $maxPrice
        courseFilters: $courseFilters
        cuisineFilters: $cuisineFilters
        techniqueFilters: $techniqueFilters
        ingredientFilters: $ingredientFilters
        dietFilters: $dietFilters
        allergyFilters: $allergyFilters
        dislikedIngredientsFilters: $dislikedIngredientsFilters
        sortBy: $sortBy
        cookNowFilter: $cookNowFilter
        videoFilter: $videoFilter
        disableSubstitutes: $disableSubstitutes
        favoritesFilter: $favoritesFilter
        createdImportedFilter: $createdImportedFilter
        searchType: $searchType
        relatedRecipeId: $relatedRecipeId
        recipeCollectionId: $recipeCollectionId
        recipeCollections: $recipeCollections
      ) {
        edges {
          node {
            ...userRecipe
          }
        }
        pageInfo {
          ...pageInfo
        }
        totalCount
      }
    }
  `,
  [userRecipeGQL, pageInfoGQL],
);

export type UserRecipes = ResultOf<typeof QUERY_USER_RECIPES>['userRecipes'];

export const FILTERED_RECIPE_SET_QUERY = graphql(
  `
    query filteredRecipeSetQuery(
      $filterTypes: [String]
      $coreIngredientName: String
      $cookNowFilter: Boolean
      $singleCookNowSet: Boolean
      $searchTerm: String
      $endCursor: String
      $first: Int = 10
    ) {
      filteredRecipeSet(
        first: $first
        after: $endCursor
        filterTypes: $filterTypes
        coreIngredientName: $coreIngredientName
        cookNowFilter: $cookNowFilter
        singleCookNowSet: $singleCookNowSet
        searchTerm: $searchTerm
      ) {
        edges {
          node {
            id
            title
            publisherUser {
              id
              firstName
              lastName
              profileBio
              profilePictureUrl
            }
          }
        }
        pageInfo {
          ...pageInfo
        }
      }
    }
  `,
  [pageInfoGQL],
);

const recipesOfSetGQL = graphql(
  `
    fragment recipesOfSet on RecipeConnection {
      edges {
        node {
          ...recipeCard
          published
          isUserFavorite
          isOnShoppingList
          recipeimageSet {
            edges {
              node {
                id
                imageFile
                sourceUrl
              }
            }
          }
        }
      }
      pageInfo {
        ...pageInfo
      }
    }
  `,
  [recipeCardGQL, pageInfoGQL],
);

export const RECIPES_FOR_FILTERED_SET_QUERY = graphql(
  `
    query recipesForFilteredSetQuery(
      $filteredSetId: ID
      $setType: String
      $viewingUserId: ID
      $currentTimeOfDayContext: String
      $endCursor: String
      $first: Int = 10
    ) {
      recipesForFilteredRecipeSet(
        first: $first
        after: $endCursor
        filteredSetId: $filteredSetId
        setType: $setType
        viewingUserId: $viewingUserId
        currentTimeOfDayContext: $currentTimeOfDayContext
      ) {
        ...recipesOfSet
      }
    }
  `,
  [recipesOfSetGQL],
);

export const COMBINED_USER_RECIPE_SET_QUERY = graphql(
  `
    query combinedUserRecipeSetQuery($planCategoryId: ID, $endCursor: String, $first: Int = 10) {
      combinedUserRecipeSet(first: $first, after: $endCursor, planCategoryId: $planCategoryId) {
        ...recipesOfSet
      }
    }
  `,
  [recipesOfSetGQL],
);

export const PUBLISHER_RECIPES_QUERY = graphql(
  `
    query publisherRecipesQuery($endCursor: String, $first: Int = 20, $publisherUrl: String, $publisher: String) {
      publisherRecipes(
        first: $first
        after: $endCursor
        publisherUrl: $publisherUrl
        publisher: $publisher
      ) {
        edges {
          node {
            ...recipeCard
          }
        }
        pageInfo {
          ...pageInfo
        }
      }
    }
  `,
  [recipeCardGQL, pageInfoGQL],
);
