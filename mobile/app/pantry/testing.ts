import { client } from '../core/data/client';
import { PURCHASE_FRAGMENT, type PurchaseState } from '../products/catalog/purchaseFields';
import { cacheIdOf } from './catalog/cachedPurchases';
import type { EditableCategoryEdge } from './catalog/pantryCategoriesCatalog';

const NEW_PURCHASE: PurchaseState = {
  status: 'IN_STOCK',
  availableQuantity: 1,
  frozen: false,
  consumedAt: null,
  expirationDate: null,
  expirationWarning: null,
};

/** Writes a purchase into the cache, as if a list with it had been loaded. */
export function knownPurchase(id: string, state: Partial<PurchaseState> = {}) {
  const node = { __typename: 'PurchaseNode' as const, id, ...NEW_PURCHASE, ...state };
  client.cache.writeFragment({ fragment: PURCHASE_FRAGMENT, data: node });
  return { ...node, product: { id: `p${id}`, productName: 'Whole Milk' } };
}

/** Returns a purchase from the cache, including unsaved changes. */
export const shownPurchase = (id: string) =>
  client.cache.readFragment({ id: cacheIdOf(id), fragment: PURCHASE_FRAGMENT }, true);

/** A purchase as the back end returns it in a list. */
export const listedPurchase = (id: string) => ({
  __typename: 'PurchaseNode' as const,
  id,
  purchaseDate: null,
  recordedAt: '2024-03-01T00:00:00Z',
  ...NEW_PURCHASE,
  product: null,
  pantrycategorySet: { edges: [] },
});

export const ONLY_PAGE = {
  startCursor: null,
  endCursor: null,
  hasNextPage: false,
  hasPreviousPage: false,
};

export const category = (
  id: string,
  name: string,
  changes: Partial<EditableCategoryEdge['node']> = {},
) => ({
  node: {
    __typename: 'PantryCategoryNode' as const,
    id,
    name,
    isActive: true,
    isDefault: false,
    position: 0,
    ...changes,
  },
});

export const categoriesAnswer = (...edges: ReturnType<typeof category>[]) => ({
  householdPantryCategories: {
    __typename: 'PantryCategoryConnection' as const,
    edges,
    pageInfo: ONLY_PAGE,
  },
});
