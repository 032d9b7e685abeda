import type { VariablesOf } from '../../core/graphql/graphql';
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

/** Products of the same brand, else products related in kind. */
export const useRelatedProducts = (productId: string, sameBrand: boolean) =>
  usePages(RELATED_PRODUCTS_QUERY, { productId, sameBrand });

type ProductSearch = Omit<VariablesOf<typeof PRODUCTS_QUERY>, 'endCursor' | 'onlyDefault'>;

/** Products of the catalog, found by name, category or mark. */
export const useProducts = (search: ProductSearch) =>
  usePages(PRODUCTS_QUERY, { ...search, onlyDefault: false });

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
