import { usePages } from '../../core/graphql/usePages';
import { useQuery } from '../../core/graphql/useQuery';
import { withHook } from '../../core/withHook';
import {
  ALL_PRODUCT_CATEGORIES_QUERY,
  PRODUCT_QUERY,
  PRODUCTS_QUERY,
  RELATED_PRODUCTS_QUERY,
} from './productsCatalog';

/** A screen that was opened for one product, or for a purchase of it. */
export type ProductRoute = { route: { params: { node: { product: { id: string } } } } };

/** One product with all that its screen shows. */
export function useProduct(id: string) {
  const { data, previousData, loading, error, refetch } = useQuery(PRODUCT_QUERY, {
    variables: { id },
  });
  return { product: (data ?? previousData)?.product ?? undefined, loading, error, refetch };
}
export type WithProduct = { productQuery: ReturnType<typeof useProduct> };
export const withProduct = withHook(({ route }: ProductRoute) => ({
  productQuery: useProduct(route.params.node.product.id),
}));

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
export const withRelatedProducts = withHook(useRelatedProducts);

type ProductSearchProps = {
  submittedSearchTerm?: string;
  activeProductCategoryFilters?: string[];
  activeProductSubcategoryFilters?: string[];
  userFavorites?: boolean;
};

/** Products of the catalog, found by name, category or mark. */
export function useProducts({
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
export const withProductsQuery = withHook(useProducts);

/** The products that the user has marked. */
export const useSavedProducts = (searchTerm: string) =>
  usePages(
    PRODUCTS_QUERY,
    { onlyDefault: false, searchTerm: searchTerm || undefined, userFavorites: true },
    // Marks are set on the screens of the products, which don't know this list.
    { fetchPolicy: 'cache-and-network' },
  );

export const useAllProductCategories = () => ({
  allProductCategoriesQuery: useQuery(ALL_PRODUCT_CATEGORIES_QUERY),
});
