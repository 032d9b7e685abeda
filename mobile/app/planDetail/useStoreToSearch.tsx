import { useEffect, useEffectEvent, useState } from 'react';
import { SetDefaultStoreModal } from '../carts/components/SetDefaultStoreModal';
import { useDefaultCart } from '../carts/defaultCart';
import type { HeldCart } from '../core/navigation/routeParams';
import { openSheet } from '../core/sheets';

/** A screen that opens together with its question would still be moving. */
const ASK_AFTER_MS = 700;

type Props = {
  /** In place of the cart of the preferred store. */
  cart?: HeldCart;
  /** Until then the user isn't asked. */
  isWanted?: boolean;
  /** The user chose none. */
  onCancel?: () => void;
};

/**
 * The store whose products are searched, with its cart: the chosen one, else the given one, else the
 * preferred one. A household that prefers none is asked.
 */
export function useStoreToSearch({ cart: given, isWanted = true, onCancel }: Props) {
  const { defaultCart, defaultCartLoading, shoppingCartsQuery } = useDefaultCart();
  const [chosen, chooseStore] = useState<{ cartId: string; storeId: string }>();
  const cart = given?.store ? given : defaultCart?.node;
  const known = cart?.store ? { cartId: cart.id, storeId: cart.store.id } : undefined;
  const store = chosen ?? known;

  const isMissing = isWanted && !store && !defaultCartLoading && !!shoppingCartsQuery.data;
  const ask = useEffectEvent(() =>
    openSheet(<SetDefaultStoreModal customNav={chooseStore} onCancel={onCancel} />),
  );
  useEffect(() => {
    if (!isMissing) return;
    const timer = setTimeout(ask, ASK_AFTER_MS);
    return () => clearTimeout(timer);
  }, [isMissing]);

  return {
    chooseStore,
    /** For `WhenKnown`. */
    storeQuery: { ...shoppingCartsQuery, data: store },
  };
}
