import { StyleSheet, Text, View, type ViewStyle } from 'react-native';
import { THEME_GREEN, WARNING_RED } from '../../core/theme/colors';
import { READABLE_ON_LIGHT, TEXTS } from '../../core/theme/texts';
import {
  getPurchaseExpirationStatusString,
  type PurchaseFreshness,
} from '../../core/utils/freshness';
import { formatAvailableQuantity } from '../../core/utils/units';
import { textScale } from '../../platform/screen/textScale';

type Purchase = {
  node: PurchaseFreshness['node'] & {
    status?: string | null;
    availableQuantity?: number | null;
  };
};

const FRESHNESS_COLORS = {
  frozen: '#4899F4',
  expired: WARNING_RED,
  warning: '#F6D600',
  good: THEME_GREEN,
};

function getPurchaseColor(purchase: Purchase) {
  if (purchase.node.status === 'CONSUMED') return '#7D8BB5';
  if (purchase.node.status !== 'IN_STOCK') return '#bababa';
  return FRESHNESS_COLORS[getPurchaseExpirationStatusString(purchase)];
}

const SIDE = 26;

/**
 * Returns the badge above a product's picture. It shows how much is left, and its colour how fresh
 * the food is.
 */
export function getPurchaseCircle(
  purchase: Purchase,
  left = 70,
  quantity?: number | null,
  overrides?: ViewStyle,
) {
  return (
    <View style={[styles.circle, { left, backgroundColor: getPurchaseColor(purchase) }, overrides]}>
      <Text style={styles.quantity}>
        {formatAvailableQuantity(quantity || (purchase.node.availableQuantity ?? 0))}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  circle: {
    position: 'absolute',
    bottom: 10,
    minWidth: SIDE,
    height: SIDE,
    paddingHorizontal: 4,
    borderRadius: 50,
    borderWidth: 2,
    borderColor: '#fff',
    alignItems: 'center',
    justifyContent: 'center',
    // A longer text makes the badge grow to the left, over the picture, and never over what is
    // beside the picture.
    marginLeft: SIDE,
    transform: [{ translateX: '-100%' }],
  },
  quantity: {
    ...TEXTS.mark,
    ...READABLE_ON_LIGHT,
    // Larger letters would hide the picture.
    fontSize: Math.min(TEXTS.mark.fontSize, 15 / textScale),
    textAlign: 'center',
  },
});
