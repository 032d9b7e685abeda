import { useIsFocused } from '@react-navigation/native';
import { useEffect, useEffectEvent, useState } from 'react';
import { SetDefaultStoreModal } from '../carts/components/SetDefaultStoreModal';
import { useDefaultCart } from '../carts/defaultCart';
import { openSheet } from '../core/sheets';

/** Waits until the screen has finished its opening animation. */
const ASK_AFTER_MS = 700;

type StoreWithCart = { cartId: string; storeId: string };

type Props = {
  /** The store to use, instead of the preferred one. */
  store?: StoreWithCart;
  /** While this is false, the user isn't asked for a store. */
  isWanted?: boolean;
  /** Called when the user closes the question without choosing a store. */
  onCancel?: () => void;
};

/**
 * Returns the store whose products are searched, and its cart: the chosen one, else the given one,
 * else that of the preferred store. If there is none, the user is asked.
 */
export function useStoreToSearch({ store: given, isWanted = true, onCancel }: Props) {
  const { defaultCart, defaultCartLoading, shoppingCartsQuery } = useDefaultCart();
  const [chosen, chooseStore] = useState<StoreWithCart>();
  const preferred = defaultCart && {
    cartId: defaultCart.node.id,
    storeId: defaultCart.node.store.id,
  };
  const store = chosen ?? given ?? preferred;

  // The carts can change while another tab is open, which the question would cover.
  const isInSight = useIsFocused();
  const isMissing =
    isInSight && isWanted && !store && !defaultCartLoading && !!shoppingCartsQuery.data;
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
    /** The query to pass to `WhenKnown`. */
    storeQuery: { ...shoppingCartsQuery, data: store },
  };
}
