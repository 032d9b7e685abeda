import { StackActions } from '@react-navigation/native';
import { useRef } from 'react';
import type { ShoppingCartNode } from '../carts/catalog/cartsCatalog';
import { useWhen } from '../components/hooks/useWhen';
import { useQuery } from '../core/data/read';
import { DELIVERY_ADDRESSES_QUERY } from '../core/location/locationCatalog';
import { NavigationService } from '../core/navigation/navigationService';
import { openSheet } from '../core/sheets';
import { SetDeliveryAddressModal } from './components/SetDeliveryAddressModal';

/** No retailer delivers yet. `DeliveredCartHeader` is ready for the first one that does. */
export const supportsDelivery = (_cart: ShoppingCartNode) => false;

/**
 * Returns the address to which a cart is delivered. If there is none yet, the user is asked once.
 */
export function useCartDelivery(cartId: string) {
  const { data } = useQuery(DELIVERY_ADDRESSES_QUERY);
  const [address] = data?.deliveryAddresses.edges ?? [];
  const isAsked = useRef(false);

  useWhen(!!data && !address, () => {
    if (isAsked.current) return;
    isAsked.current = true;
    NavigationService.dispatch(
      StackActions.replace('EnterDeliveryAddressContainer', { cartId, hideTabNav: true }),
    );
    openSheet(<SetDeliveryAddressModal />);
  });

  return address?.node;
}
