import { useApolloClient } from '@apollo/client/react';
import type { ComponentType } from 'react';
import { PURCHASES_BY_PRODUCT_IDS_QUERY } from '../../products/catalog/productsCatalog';

function useReadPurchasesOfProducts() {
  const client = useApolloClient();
  return async (productIds: string[]) => {
    const { data } = await client.query({
      query: PURCHASES_BY_PRODUCT_IDS_QUERY,
      variables: { productIds },
      fetchPolicy: 'network-only',
    });
    return data?.purchasesByProductIds.edges.map(({ node }) => node) ?? [];
  };
}

export type WithReadPurchasesOfProducts = {
  readPurchasesOfProducts: ReturnType<typeof useReadPurchasesOfProducts>;
};

/** What the pantry holds of given products, read anew at every call. */
export function withReadPurchasesOfProducts<Props extends WithReadPurchasesOfProducts>(
  Screen: ComponentType<Props>,
) {
  return function ReadPurchasesOfProducts(props: Omit<Props, keyof WithReadPurchasesOfProducts>) {
    return <Screen {...(props as Props)} readPurchasesOfProducts={useReadPurchasesOfProducts()} />;
  };
}
