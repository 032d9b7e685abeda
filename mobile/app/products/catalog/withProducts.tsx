import { useApolloClient, useQuery } from '@apollo/client/react';
import type { ComponentType } from 'react';
import { useSend } from '../../core/graphql/useSend';
import { PURCHASE_QUERY_WITH_FILTER } from '../../pantry/catalog/purchasesCatalog';
import {
  ALL_PRODUCT_CATEGORIES_QUERY,
  CONSUME_PURCHASE_BY_PRODUCT_MUTATION,
  CREATE_PRODUCT_FROM_IMAGES_MUTATION,
  FAVORITE_PRODUCT_MUTATION,
  PRODUCT_QUERY,
  PRODUCTS_QUERY,
  PURCHASE_HISTORY_QUERY,
  PURCHASES_BY_IDS_QUERY,
  RELATED_PRODUCTS_QUERY,
  SELECT_PRODUCTS_MUTATION,
  SPICE_PRODUCTS_QUERY,
} from './productsCatalog';

/** A screen that was opened for one product, or for a purchase of it. */
type ProductRoute = { route: { params: { node: { product: { id: string } } } } };

const useProduct = ({ route }: ProductRoute) =>
  useQuery(PRODUCT_QUERY, { variables: { id: route.params.node.product.id } });

export type WithProduct = { productQuery: ReturnType<typeof useProduct> };

export function withProduct<Props extends WithProduct & ProductRoute>(
  Screen: ComponentType<Props>,
) {
  return function ProductData(props: Omit<Props, keyof WithProduct> & ProductRoute) {
    return <Screen {...(props as Props)} productQuery={useProduct(props)} />;
  };
}

const usePurchaseHistory = ({ route }: ProductRoute) =>
  useQuery(PURCHASE_HISTORY_QUERY, { variables: { product_Id: route.params.node.product.id } });

export type WithPurchaseHistory = { purchaseHistoryQuery: ReturnType<typeof usePurchaseHistory> };

export function withPurchaseHistory<Props extends WithPurchaseHistory & ProductRoute>(
  Screen: ComponentType<Props>,
) {
  return function PurchaseHistoryData(
    props: Omit<Props, keyof WithPurchaseHistory> & ProductRoute,
  ) {
    return <Screen {...(props as Props)} purchaseHistoryQuery={usePurchaseHistory(props)} />;
  };
}

type RelatedProductsProps = { productId: string; brand?: string | null };

function useRelatedProducts({ productId, brand }: RelatedProductsProps) {
  const query = useQuery(RELATED_PRODUCTS_QUERY, {
    variables: { productId, sameBrand: Boolean(brand) },
  });
  return {
    relatedProductsQuery: query,
    fetchMore: () =>
      query.fetchMore({ variables: { endCursor: query.data?.relatedProducts.pageInfo.endCursor } }),
  };
}

export type WithRelatedProducts = ReturnType<typeof useRelatedProducts>;

/** Products of the same brand when one is given, else products related in kind. */
export function withRelatedProducts<Props extends WithRelatedProducts & RelatedProductsProps>(
  Screen: ComponentType<Props>,
) {
  return function RelatedProductsData(
    props: Omit<Props, keyof WithRelatedProducts> & RelatedProductsProps,
  ) {
    return <Screen {...(props as Props)} {...useRelatedProducts(props)} />;
  };
}

type ProductSearchProps = {
  submittedSearchTerm?: string;
  activeProductCategoryFilters?: string[];
  activeProductSubcategoryFilters?: string[];
  userFavorites?: boolean;
};

function useProducts({
  submittedSearchTerm,
  activeProductCategoryFilters,
  activeProductSubcategoryFilters,
  userFavorites,
}: ProductSearchProps) {
  const { data, loading, error, refetch, fetchMore } = useQuery(PRODUCTS_QUERY, {
    variables: {
      searchTerm: submittedSearchTerm,
      activeProductCategoryFilters,
      activeProductSubcategoryFilters,
      onlyDefault: false,
      userFavorites,
    },
  });
  return {
    allProducts: data?.allProducts,
    loading,
    error,
    refetch: () => refetch(),
    fetchMore: () => fetchMore({ variables: { endCursor: data?.allProducts.pageInfo.endCursor } }),
  };
}

export type WithProducts = ReturnType<typeof useProducts>;

export function withProductsQuery<Props extends WithProducts & ProductSearchProps>(
  Screen: ComponentType<Props>,
) {
  return function ProductsData(props: Omit<Props, keyof WithProducts> & ProductSearchProps) {
    return <Screen {...(props as Props)} {...useProducts(props)} />;
  };
}

const useProductCategories = () => useQuery(ALL_PRODUCT_CATEGORIES_QUERY);

export type WithAllProductCategories = {
  allProductCategoriesQuery: ReturnType<typeof useProductCategories>;
};

export function withAllProductCategoriesQuery<Props extends WithAllProductCategories>(
  Screen: ComponentType<Props>,
) {
  return function ProductCategoriesData(props: Omit<Props, keyof WithAllProductCategories>) {
    return <Screen {...(props as Props)} allProductCategoriesQuery={useProductCategories()} />;
  };
}

type PurchasesProps = { purchaseIds: string[]; invoiceIds?: string[] };

const usePurchases = ({ purchaseIds, invoiceIds }: PurchasesProps) =>
  useQuery(PURCHASES_BY_IDS_QUERY, { variables: { ids: purchaseIds, invoiceIds } });

export type WithPurchases = { purchasesQuery: ReturnType<typeof usePurchases> };

export function withPurchasesQuery<Props extends WithPurchases & PurchasesProps>(
  Screen: ComponentType<Props>,
) {
  return function PurchasesData(props: Omit<Props, keyof WithPurchases> & PurchasesProps) {
    return <Screen {...(props as Props)} purchasesQuery={usePurchases(props)} />;
  };
}

function useSpiceProducts() {
  const { data, loading, error } = useQuery(SPICE_PRODUCTS_QUERY);
  return { spiceProducts: data?.spiceProducts, loading, error };
}

export type WithSpiceProducts = ReturnType<typeof useSpiceProducts>;

export function withSpiceProductsQuery<Props extends WithSpiceProducts>(
  Screen: ComponentType<Props>,
) {
  return function SpiceProductsData(props: Omit<Props, keyof WithSpiceProducts>) {
    return <Screen {...(props as Props)} {...useSpiceProducts()} />;
  };
}

function useSelectProducts() {
  const send = useSend(SELECT_PRODUCTS_MUTATION);
  return (products: string[]) => send({ products });
}

export type WithSelectedProduct = { selectProductsMutation: ReturnType<typeof useSelectProducts> };

export function withSelectedProductMutation<Props extends WithSelectedProduct>(
  Screen: ComponentType<Props>,
) {
  return function SelectProducts(props: Omit<Props, keyof WithSelectedProduct>) {
    return <Screen {...(props as Props)} selectProductsMutation={useSelectProducts()} />;
  };
}

function useConsumeProduct() {
  const client = useApolloClient();
  return (productId: string) =>
    client.mutate({
      mutation: CONSUME_PURCHASE_BY_PRODUCT_MUTATION,
      variables: { productId: Number(productId) },
      refetchQueries: [
        {
          query: PURCHASE_QUERY_WITH_FILTER,
          variables: { historyFilter: false, searchTerm: '', activeProductCategoryFilters: [] },
        },
      ],
    });
}

export type WithConsumeProduct = { consumeProduct: ReturnType<typeof useConsumeProduct> };

export function withConsumeProductMutation<Props extends WithConsumeProduct>(
  Screen: ComponentType<Props>,
) {
  return function ConsumeProduct(props: Omit<Props, keyof WithConsumeProduct>) {
    return <Screen {...(props as Props)} consumeProduct={useConsumeProduct()} />;
  };
}

const useCreateProductFromImages = () => useSend(CREATE_PRODUCT_FROM_IMAGES_MUTATION);

export type WithCreateProductFromImages = {
  createProductFromImagesMutation: ReturnType<typeof useCreateProductFromImages>;
};

export function withCreateProductFromImagesMutation<Props extends WithCreateProductFromImages>(
  Screen: ComponentType<Props>,
) {
  return function CreateProductFromImages(props: Omit<Props, keyof WithCreateProductFromImages>) {
    return (
      <Screen
        {...(props as Props)}
        createProductFromImagesMutation={useCreateProductFromImages()}
      />
    );
  };
}

const useToggleFavorite = () => useSend(FAVORITE_PRODUCT_MUTATION);

export type WithFavoriteProduct = { toggleFavorite: ReturnType<typeof useToggleFavorite> };

export function withFavoriteProductMutation<Props extends WithFavoriteProduct>(
  Screen: ComponentType<Props>,
) {
  return function FavoriteProduct(props: Omit<Props, keyof WithFavoriteProduct>) {
    return <Screen {...(props as Props)} toggleFavorite={useToggleFavorite()} />;
  };
}
