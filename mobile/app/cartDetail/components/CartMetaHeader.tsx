/*
 * Draws the place a cart is bound to, as a row that opens the screen for changing it. A delivery
 * address takes precedence over the branch, both in the text and in the screen that opens; with
 * neither, the row asks for a store. `DeliveredCartHeader` is the same row with the address looked
 * up by cart id.
 */
import FontAwesome from '@expo/vector-icons/FontAwesome';
import { memo } from 'react';
import { StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import type { StoreLocationNode } from '../../carts/catalog/cartsCatalog';
import { NavigationService } from '../../core/navigation/navigationService';
import { GREEN_TEXT } from '../../core/theme/colors';
import { LINED_ROW } from '../../core/theme/rows';
import { TEXTS } from '../../core/theme/texts';
import { formatCity } from '../../core/utils/formatAddress';
import { useCartDelivery } from '../useCartDelivery';
import type { DeliveryAddress } from '../useDeliveryForm';

type Props = {
  cartId: string;
  storeLocation: StoreLocationNode | null;
  /** The address for a delivery; it replaces the branch. */
  deliveryAddress?: DeliveryAddress;
  /**
   * Turns off the tap, the button role and the "LOCATION" badge together.
   */
  disabled: boolean;
};

/** Shows the branch or the delivery address of a cart, and lets the user change it. */
export const CartMetaHeader = memo(function CartMetaHeader({
  cartId,
  storeLocation,
  deliveryAddress,
  disabled,
}: Props) {
  // An address holds its zip code in a nested object, which is flattened here to a plain `zipCode`
  // field for `formatCity`. With no place at all, it gets an empty object.
  const place = deliveryAddress
    ? { ...deliveryAddress, zipCode: deliveryAddress.zipCode?.zipCode }
    : (storeLocation ?? {});
  const isNowhere = !deliveryAddress && !storeLocation;
  // Parts that are missing or empty are dropped, so an address without a second line leaves no
  // blank row.
  const lines = [
    deliveryAddress ? deliveryAddress.addressLine1 : storeLocation?.address,
    deliveryAddress?.addressLine2,
    formatCity(place),
    // There is no branch nearby whose prices they could be.
    isNowhere ? 'Until then, prices are estimates' : undefined,
  ].filter(Boolean);
  // The address goes along to its form, whereas the branch screen gets the cart id alone.
  const change = () =>
    deliveryAddress
      ? NavigationService.navigate('EnterDeliveryAddressContainer', { cartId, deliveryAddress })
      : NavigationService.navigate('ChangeCartLocationContainer', { cartId });
  return (
    <TouchableOpacity
      accessibilityRole={disabled ? undefined : 'button'}
      disabled={disabled}
      onPress={change}
      style={styles.row}
    >
      <View style={styles.place}>
        <Text style={styles.name}>
          {deliveryAddress ? 'Delivery Address:' : (storeLocation?.name ?? 'Choose a store')}
        </Text>
        {lines.map(line => (
          <Text key={line} style={styles.address}>
            {line}
          </Text>
        ))}
      </View>
      {!disabled && (
        <View style={styles.change}>
          <FontAwesome color={GREEN_TEXT} name="map-marker" size={24} />
          <Text style={styles.badge}>LOCATION</Text>
        </View>
      )}
    </TouchableOpacity>
  );
});

/**
 * If the hook yields no address, the row falls back to the branch.
 */
export const DeliveredCartHeader = (cart: Omit<Props, 'deliveryAddress'>) => (
  <CartMetaHeader {...cart} deliveryAddress={useCartDelivery(cart.cartId)} />
);

const styles = StyleSheet.create({
  row: { ...LINED_ROW, gap: 15, paddingHorizontal: 20, paddingVertical: 14 },
  place: { flex: 1, gap: 2 },
  name: TEXTS.name,
  address: TEXTS.note,
  change: { alignItems: 'center', gap: 3 },
  badge: TEXTS.action,
});
