import { useApolloClient } from '@apollo/client/react';
import { useQuery } from '../../core/graphql/useQuery';
import { useSend } from '../../core/graphql/useSend';
import { withHook } from '../../core/withHook';
import { PURCHASE_QUERY_WITH_FILTER } from '../../pantry/catalog/purchasesCatalog';
import {
  CONSUME_PURCHASE_BY_PRODUCT_MUTATION,
  PURCHASE_HISTORY_QUERY,
  PURCHASES_BY_IDS_QUERY,
  PURCHASES_BY_PRODUCT_IDS_QUERY,
} from './productPurchasesCatalog';
import type { ProductRoute } from './withProducts';

const usePurchaseHistory = ({ route }: ProductRoute) => ({
  purchaseHistoryQuery: useQuery(PURCHASE_HISTORY_QUERY, {
    variables: { product_Id: route.params.node.product.id },
  }),
});
export type WithPurchaseHistory = ReturnType<typeof usePurchaseHistory>;
export const withPurchaseHistory = withHook(usePurchaseHistory);

type PurchasesProps = { purchaseIds: string[]; invoiceIds?: string[] };

export const withPurchasesQuery = withHook(({ purchaseIds, invoiceIds }: PurchasesProps) => ({
  purchasesQuery: useQuery(PURCHASES_BY_IDS_QUERY, { variables: { ids: purchaseIds, invoiceIds } }),
}));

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

function useConsumeProduct() {
  const send = useSend(CONSUME_PURCHASE_BY_PRODUCT_MUTATION, () => [
    { query: PURCHASE_QUERY_WITH_FILTER },
  ]);
  return { consumeProduct: (productId: string) => send({ productId: Number(productId) }) };
}
export const withConsumeProductMutation = withHook(useConsumeProduct);
