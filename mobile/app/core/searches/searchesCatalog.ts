import { graphql } from '../data/graphql';

const searches = graphql(`
  fragment searches on SearchQueryNodeConnection {
    edges {
      node {
        searchTerm
        searchType
      }
    }
  }
`);

export const RECENT_SEARCHES_QUERY = graphql(
  `
  query recentSearchesQuery($searchType: String) {
    recentSearches(first: 5, searchType: $searchType) {
      ...searches
    }
  }
`,
  [searches],
);

// Uses the same arguments as the query above, so that one answer fills the cache for all four.
export const RECENT_SEARCHES_COMBINED_QUERY = graphql(
  `
  query allRecentSearches {
    recentSearchesPlan: recentSearches(first: 5, searchType: "PLAN") {
      ...searches
    }
    recentSearchesRecipe: recentSearches(first: 5, searchType: "RECIPE") {
      ...searches
    }
    recentSearchesShop: recentSearches(first: 5, searchType: "SHOP") {
      ...searches
    }
    recentSearchesProduct: recentSearches(first: 5, searchType: "PRODUCT") {
      ...searches
    }
  }
`,
  [searches],
);

export const RECENT_RECIPE_FILTER_SEARCHES = graphql(`
  query recentRecipeFilterSearchesQuery {
    recentRecipeFilterSearches {
      minTime
      maxTime
      minIngredients
      maxIngredients
      minPrice
      maxPrice
      minCalories
      maxCalories
      courseFilters
      techniqueFilters
      cuisineFilters
      dietFilters
      allergyFilters
      coreIngredientsFilter
      videoFilter
    }
  }
`);
