import { useApolloClient } from '@apollo/client/react';
import { withHook } from '../../core/withHook';
import { QUERY_CORE_INGREDIENTS_WITH_CATEGORY } from '../../products/catalog/ingredientsCatalog';
import { ALL_PRODUCT_CATEGORIES_QUERY } from '../../products/catalog/productsCatalog';

function useClassification() {
  const client = useApolloClient();
  return {
    /** Returns categories and subcategories. */
    readCategories: async () => {
      const { data } = await client.query({
        query: ALL_PRODUCT_CATEGORIES_QUERY,
        variables: { includeSubcategories: true },
      });
      return data?.allProductCategories.edges.map(({ node }) => node) ?? [];
    },
    readIngredients: async () => {
      const { data } = await client.query({ query: QUERY_CORE_INGREDIENTS_WITH_CATEGORY });
      return data?.allIngredients.edges.map(({ node }) => node) ?? [];
    },
  };
}

export type WithClassification = ReturnType<typeof useClassification>;
export const withClassification = withHook(useClassification);
