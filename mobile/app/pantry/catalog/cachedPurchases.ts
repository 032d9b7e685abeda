import type { ApolloCache } from '@apollo/client';
import { updatedHouseholdCoreIngredients } from '../../core/actions/pantryActions';
import { client } from '../../core/graphql/client';
import type { VariablesOf } from '../../core/graphql/graphql';
import { appStore } from '../../core/store/appStore';
import { HOUSEHOLD_PURCHASES_FOR_ALL_CORE_INGREDIENTS_QUERY } from '../../products/catalog/ingredientsCatalog';
import { PURCHASE_FRAGMENT, purchaseCategoriesGQL } from '../../products/catalog/purchaseFields';
import type { CategoryEdge } from '../../products/purchaseRecord';
import { HOUSEHOLD_PURCHASES_FOR_PANTRY_CATEGORY_QUERY } from './pantryCategoriesCatalog';
import { PURCHASE_QUERY_WITH_FILTER } from './purchasesCatalog';

type PurchaseListFilter = Pick<
  VariablesOf<typeof PURCHASE_QUERY_WITH_FILTER>,
  'historyFilter' | 'searchTerm' | 'activeProductCategoryFilters'
>;

/** Removes purchases from one cached list. If that list was never loaded, nothing happens. */
export function optimisticUpdatePurchases(
  cache: ApolloCache,
  purchaseIds: readonly (string | null)[],
  { historyFilter, searchTerm, activeProductCategoryFilters }: PurchaseListFilter,
) {
  const removed = new Set(purchaseIds);
  cache.updateQuery(
    {
      query: PURCHASE_QUERY_WITH_FILTER,
      variables: { historyFilter, searchTerm, activeProductCategoryFilters },
    },
    known =>
      known && {
        ...known,
        householdPurchases: {
          ...known.householdPurchases,
          edges: known.householdPurchases.edges.filter(({ node }) => !removed.has(node.id)),
        },
      },
  );
}

/** Removes purchases from the cached list of a pantry category, and corrects its count. */
export function removeFromCategoryList(
  cache: ApolloCache,
  purchaseIds: readonly string[],
  variables: VariablesOf<typeof HOUSEHOLD_PURCHASES_FOR_PANTRY_CATEGORY_QUERY>,
) {
  const removed = new Set(purchaseIds);
  cache.updateQuery({ query: HOUSEHOLD_PURCHASES_FOR_PANTRY_CATEGORY_QUERY, variables }, known => {
    const list = known?.householdPurchasesForPantryCategory;
    if (!list) return known;
    const edges = list.edges.filter(({ node }) => !removed.has(node.id));
    const totalCount = (list.totalCount ?? 0) - (list.edges.length - edges.length);
    return { householdPurchasesForPantryCategory: { ...list, edges, totalCount } };
  });
}

/** Recipes and filters read the household's food from the store, which gets it from this list. */
export function tellHeldIngredients(purchaseIds: readonly string[]) {
  const held = client.readQuery({ query: HOUSEHOLD_PURCHASES_FOR_ALL_CORE_INGREDIENTS_QUERY });
  const edges = held?.householdPurchasesForAllCoreIngredients?.edges ?? [];
  const isHeld = edges.some(({ node }) => purchaseIds.includes(node.purchase.id));
  if (held && isHeld) appStore.dispatch(updatedHouseholdCoreIngredients(held));
}

export const cacheIdOf = (purchaseId: string) => `PurchaseNode:${purchaseId}`;

/** Returns a purchase from the cache, including unsaved changes. */
export const shownPurchase = (id: string) =>
  client.cache.readFragment({ id: cacheIdOf(id), fragment: PURCHASE_FRAGMENT }, true);

/** Returns the last saved quantity, even if the purchase has been used up since. */
export const storedQuantity = (id: string) =>
  client.cache.readFragment({
    id: cacheIdOf(id),
    fragment: PURCHASE_FRAGMENT,
  })?.availableQuantity;

/** Writes a purchase's new categories into the cache, for lists that aren't read again. */
export const fileInCache = (purchaseId: string, categories: readonly CategoryEdge[]) =>
  client.cache.writeFragment({
    id: cacheIdOf(purchaseId),
    fragment: purchaseCategoriesGQL,
    data: {
      pantrycategorySet: {
        edges: categories.map(({ node }) => ({
          node: { __typename: 'PantryCategoryNode', id: node.id, name: node.name },
        })),
      },
    },
  });
