import type { VariablesOf } from '../../core/graphql/graphql';
import { useQuery } from '../../core/graphql/useQuery';
import { useSend } from '../../core/graphql/useSend';
import { withHook } from '../../core/withHook';
import {
  ADD_RECIPE_COLLECTION_MUTATION,
  ADD_TO_RECIPE_COLLECTION_MUTATION,
  ALL_RECIPE_COLLECTIONS_QUERY,
  RECIPE_COLLECTIONS,
  RECIPE_COLLECTIONS_META_QUERY,
} from './recipeCollectionsCatalog';

/** The shown collections, each with its first recipes. */
export function useRecipeCollections() {
  const { data, loading, error, refetch } = useQuery(RECIPE_COLLECTIONS.query, {
    variables: RECIPE_COLLECTIONS.variables,
  });
  return { householdRecipeCollections: data?.householdRecipeCollections, loading, error, refetch };
}
export const withRecipeCollectionsQuery = withHook(() => ({
  recipeCollectionsQuery: useRecipeCollections(),
}));

/** The names of the shown collections, and how many recipes each holds. */
export function useRecipeCollectionsMeta() {
  const { data, loading, error, refetch } = useQuery(RECIPE_COLLECTIONS_META_QUERY);
  return { householdRecipeCollections: data?.householdRecipeCollections, loading, error, refetch };
}
export type WithRecipeCollectionsMetaQuery = {
  recipeCollectionsMetaQuery: ReturnType<typeof useRecipeCollectionsMeta>;
};
export const withRecipeCollectionsMetaQuery = withHook(() => ({
  recipeCollectionsMetaQuery: useRecipeCollectionsMeta(),
}));

type NewCollection = VariablesOf<typeof ADD_RECIPE_COLLECTION_MUTATION> & {
  /** False when the caller's next step brings the shown collections anyway. */
  refetch?: boolean;
};

export function useAddRecipeCollection() {
  const sendAndShow = useSend(ADD_RECIPE_COLLECTION_MUTATION, () => [
    RECIPE_COLLECTIONS,
    { query: ALL_RECIPE_COLLECTIONS_QUERY },
  ]);
  const send = useSend(ADD_RECIPE_COLLECTION_MUTATION, () => [
    { query: ALL_RECIPE_COLLECTIONS_QUERY },
  ]);
  return ({ refetch = true, ...collection }: NewCollection) =>
    refetch ? sendAndShow(collection) : send(collection);
}
export const withAddRecipeCollectionMutation = withHook(() => ({
  addRecipeCollection: useAddRecipeCollection(),
}));

export const useAddToRecipeCollection = () =>
  useSend(ADD_TO_RECIPE_COLLECTION_MUTATION, () => [RECIPE_COLLECTIONS]);
export const withAddToRecipeCollectionMutation = withHook(() => ({
  addToRecipeCollection: useAddToRecipeCollection(),
}));
