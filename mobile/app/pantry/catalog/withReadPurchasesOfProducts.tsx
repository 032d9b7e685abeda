import { useApolloClient } from '@apollo/client/react';
import { withHook } from '../../core/withHook';
import { PURCHASES_BY_PRODUCT_IDS_QUERY } from '../../products/catalog/productsCatalog';

function useReadPurchasesOfProducts() {
  const client = useApolloClient();
  return {
    /** What the pantry holds of these products, read anew at every call. */
    readPurchasesOfProducts: async (productIds: string[]) => {
      const { data } = await client.query({
        query: PURCHASES_BY_PRODUCT_IDS_QUERY,
        variables: { productIds },
        fetchPolicy: 'network-only',
      });
      return data?.purchasesByProductIds.edges.map(({ node }) => node) ?? [];
    },
  };
}
export type WithReadPurchasesOfProducts = ReturnType<typeof useReadPurchasesOfProducts>;
export const withReadPurchasesOfProducts = withHook(useReadPurchasesOfProducts);
