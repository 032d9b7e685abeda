import { StackActions } from '@react-navigation/native';
import { useRef } from 'react';
import type { ShoppingCartNode } from '../carts/catalog/cartsCatalog';
import { useWhen } from '../components/hooks/useWhen';
import { useQuery } from '../core/graphql/useQuery';
import { DELIVERY_ADDRESSES_QUERY } from '../core/location/locationCatalog';
import { NavigationService } from '../core/navigation/navigationService';
import { openSheet } from '../core/sheets';
import { SetDeliveryAddressModal } from './components/SetDeliveryAddressModal';

/** No retailer delivers yet. The rest of this file is ready for the first one that does. */
const supportsDelivery = (_cart?: ShoppingCartNode | null) => false;

/**
 * Returns the delivery address of a cart that is delivered. If there is none yet, the user is asked
 * once.
 */
export function useCartDelivery(cart?: ShoppingCartNode | null) {
  const isDelivered = supportsDelivery(cart);
  const { data } = useQuery(DELIVERY_ADDRESSES_QUERY, { skip: !isDelivered });
  const [address] = data?.deliveryAddresses.edges ?? [];
  const isAsked = useRef(false);

  const isAddressMissing = isDelivered && !!cart && !!data && !address;
  useWhen(isAddressMissing, () => {
    if (!cart || isAsked.current) return;
    isAsked.current = true;
    NavigationService.dispatch(
      StackActions.replace('EnterDeliveryAddressContainer', {
        cartId: cart.id,
        hideTabNav: true,
      }),
    );
    openSheet(<SetDeliveryAddressModal />);
  });

  return isDelivered ? address?.node : undefined;
}
