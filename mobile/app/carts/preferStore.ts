import { updatedShoppingCarts } from '../core/actions/cartActions';
import { client } from '../core/data/client';
import { request } from '../core/data/send';
import { appStore } from '../core/store/appStore';
import { expectSuccess, showFailure } from '../core/toast/failures';
import { knownUser } from '../core/user/currentUser';
import { SET_PREFERRED_STORE_MUTATION, USER_QUERY } from '../core/user/userCatalog';
import { CARTS_QUERY } from './catalog/cartsCatalog';

const showAsPreferred = (storeId: string | null) =>
  client.cache.updateQuery({ query: USER_QUERY }, data => {
    const household = data?.me?.household;
    if (!household) return data;
    const preferredStore = storeId
      ? { ...household.preferredStore, __typename: 'StoreNode', id: storeId }
      : null;
    return {
      ...data,
      me: { ...data.me, household: { ...household, preferredStore } },
    } as typeof data;
  });

/** Copies the ingredients of the preferred store's cart into the store, with unsent changes. */
export function updateCartIngredients() {
  const shoppingCarts = client.readQuery({ query: CARTS_QUERY })?.shoppingCarts.edges;
  if (shoppingCarts) appStore.dispatch(updatedShoppingCarts({ shoppingCarts }));
}

/**
 * Makes a store the household's preferred one. Screens show it at once, and go back to the former
 * store when saving fails.
 */
export async function preferStore(storeId: string) {
  const before = knownUser()?.household?.preferredStore?.id ?? null;
  showAsPreferred(storeId);
  try {
    expectSuccess(await request(SET_PREFERRED_STORE_MUTATION, { storeId }));
  } catch (error) {
    showAsPreferred(before);
    showFailure(error);
    return false;
  }
  updateCartIngredients();
  return true;
}
