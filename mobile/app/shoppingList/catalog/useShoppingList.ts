import type { WatchQueryFetchPolicy } from '@apollo/client';
import {
  FOLLOWS_AT_REST,
  FOLLOWS_BETWEEN_TAPS,
  readOnce,
  refetchQuerySilent,
  useQuery,
} from '../../core/data/read';
import { useIdsOf } from '../../core/data/unsent';
import { memoizeByObject } from '../../core/utils/memoizeByObject';
import { countRows, isToBuy } from '../listItems';
import {
  PRODUCT_PRICES_QUERY,
  RECOMMENDED_INGREDIENTS_QUERY,
  SHOPPING_LIST_BY_PLAN_ID_QUERY,
  SHOPPING_LIST_PRODUCT_QUERY,
  SHOPPING_LIST_QUERY,
  SHOPPING_LIST_RECIPE_ITEMS_QUERY,
  type ShoppingListItemEdge,
  type ShoppingListNode,
  type ShoppingListRecipeItemEdge,
  UNITS_QUERY,
} from './shoppingListCatalog';

type KnownList = { data?: { shoppingList: ShoppingListNode | null } };

const countRemaining = memoizeByObject(({ shoppinglistitemSet: { edges } }: ShoppingListNode) =>
  countRows(edges.filter(isToBuy)),
);

/** Returns the number of rows that are still to buy. */
const getRemainingSlItemsCount = ({ data }: KnownList) =>
  data?.shoppingList ? countRemaining(data.shoppingList) : 0;

/** Reads the household's shopping list. */
export const useShoppingList = (fetchPolicy?: WatchQueryFetchPolicy) =>
  useQuery(SHOPPING_LIST_QUERY, { fetchPolicy, context: FOLLOWS_BETWEEN_TAPS });

/**
 * Returns an item as the list shows it now, and the list's recipes, for sheets that stay open while
 * others change the list. New items get another id when they are saved.
 */
export function useFollowedItem({ node: opened }: ShoppingListItemEdge) {
  const ids = useIdsOf(opened.id);
  const list = useShoppingList('cache-only').data?.shoppingList;
  const current = list?.shoppinglistitemSet.edges.find(({ node }) => ids.includes(node.id));
  return {
    node: current?.node ?? opened,
    isGone: !!list && !current,
    recipes: list?.shoppinglistrecipeSet.edges ?? [],
  };
}

/** Reads the list again. If that fails, the screens keep their data. */
export const refreshShoppingList = () => refetchQuerySilent(SHOPPING_LIST_QUERY);

export function useListAndCount(fetchPolicy?: WatchQueryFetchPolicy) {
  const shoppingListQuery = useShoppingList(fetchPolicy);
  return { shoppingListQuery, remainingSlItemsCount: getRemainingSlItemsCount(shoppingListQuery) };
}

/** Always asks the back end, because an earlier answer lacks what was planned since. */
export const useShoppingListForPlan = (id: string) =>
  useQuery(SHOPPING_LIST_BY_PLAN_ID_QUERY, { fetchPolicy: 'network-only', variables: { id } });

/**
 * Returns the list item of a product, if there is one. The whole list is only used if the device
 * knows it: it contains what hasn't been saved yet.
 */
export function useProductListItem(productId: string) {
  const list = useShoppingList('cache-only').data?.shoppingList;
  const { data } = useQuery(SHOPPING_LIST_PRODUCT_QUERY, {
    variables: { productId: Number(productId) },
    skip: !!list,
  });
  const listed = list?.shoppinglistitemSet.edges.find(
    item => item.node.product?.id === productId && isToBuy(item),
  );
  return list ? listed?.node : data?.shoppingListProduct;
}

/** An ingredient that a recipe has added to the list, or one that was left out. */
export type RecipeItemEdge = ShoppingListRecipeItemEdge | ShoppingListItemEdge;

/**
 * Returns all ingredients of a recipe on the list. Until they have been read, the list itself tells
 * them, except for those that were deleted from it.
 */
export function useShoppingListRecipeItems(recipeId: string) {
  const query = useQuery(SHOPPING_LIST_RECIPE_ITEMS_QUERY, { variables: { recipeId } });
  const list = useShoppingList('cache-only').data?.shoppingList;
  const listed = list?.shoppinglistitemSet.edges.filter(
    ({ node }) => node.recipeIngredient?.recipe.id === recipeId,
  );
  const known: readonly RecipeItemEdge[] | undefined = listed?.length ? listed : undefined;
  return { ...query, data: query.data?.shoppingListRecipeItems.edges ?? known };
}

export const useRecommendedIngredients = () =>
  useQuery(RECOMMENDED_INGREDIENTS_QUERY, { context: FOLLOWS_AT_REST });

/** Reads what the product costs in the stores nearby. */
export const useProductPrices = (productId: string) =>
  useQuery(PRODUCT_PRICES_QUERY, { variables: { productId: Number(productId) } });

export const useUnits = () => useQuery(UNITS_QUERY);

/** For a list to choose from, which may be opened before `useUnits` has an answer. */
export const readUnits = async () => (await readOnce(UNITS_QUERY)).units.edges;
