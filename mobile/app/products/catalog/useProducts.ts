import type { VariablesOf } from '../../core/data/graphql';
import { FOLLOWS_AT_REST, isNotFound, readOnce, usePages, useQuery } from '../../core/data/read';
import {
  ALL_PRODUCT_CATEGORIES_QUERY,
  PRODUCT_QUERY,
  PRODUCTS_QUERY,
  RELATED_PRODUCTS_QUERY,
} from './productsCatalog';

/** Reads a product with all the data for its screen. */
export function useProduct(id: string) {
  const { data, previousData, loading, error, refetch } = useQuery(PRODUCT_QUERY, {
    variables: { id },
    context: FOLLOWS_AT_REST,
  });
  const known = isNotFound(error) ? undefined : (data ?? previousData);
  return { product: known?.product ?? undefined, loading, error, refetch };
}

/** Reads products of the same brand or, otherwise, similar products. */
export const useRelatedProducts = (productId: string, sameBrand: boolean) =>
  usePages(RELATED_PRODUCTS_QUERY, { productId, sameBrand });

type ProductSearch = Omit<VariablesOf<typeof PRODUCTS_QUERY>, 'endCursor' | 'onlyDefault'>;

/** Searches the product catalog. */
export const useProducts = (search: ProductSearch, options?: Parameters<typeof usePages>[2]) =>
  usePages(PRODUCTS_QUERY, { ...search, onlyDefault: false }, options);

/** Reads the products that the user has saved. */
export const useSavedProducts = (searchTerm: string) =>
  usePages(PRODUCTS_QUERY, {
    onlyDefault: false,
    searchTerm: searchTerm || undefined,
    userFavorites: true,
  });

export const useAllProductCategories = () => useQuery(ALL_PRODUCT_CATEGORIES_QUERY);

/** For a list to choose from, which may be opened before `useAllProductCategories` has an answer. */
export const readAllProductCategories = async () =>
  (await readOnce(ALL_PRODUCT_CATEGORIES_QUERY)).allProductCategories.edges;
