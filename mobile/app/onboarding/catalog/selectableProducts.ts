import type { ResultOf } from 'gql.tada';
import { graphql, pageInfoGQL } from '../../core/data/graphql';

const PRODUCT_SEARCH_QUERY = graphql(
  `
    query ProductSearchQuery(
      $searchTerm: String
      $endCursor: String
      $activeProductCategoryFilters: [String]
      $onlyDefault: Boolean
    ) {
      allProducts(
        first: 80
        after: $endCursor
        searchTerm: $searchTerm
        activeProductCategoryFilters: $activeProductCategoryFilters
        onlyDefault: $onlyDefault
      ) {
        edges {
          node {
            id
            productName
            largeImageFile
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

export type SelectableProduct = ResultOf<
  typeof PRODUCT_SEARCH_QUERY
>['allProducts']['edges'][number];

/** The products of a category that most households have. */
export const commonProductsOf = (category: string) => ({
  query: PRODUCT_SEARCH_QUERY,
  variables: { activeProductCategoryFilters: [category], onlyDefault: true },
});
