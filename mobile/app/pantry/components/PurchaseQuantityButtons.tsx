import { memo } from 'react';
import {
  type StyleProp,
  StyleSheet,
  Text,
  TouchableOpacity,
  View,
  type ViewStyle,
} from 'react-native';
import { QuantityPill } from '../../components/fields/QuantityPill';
import { useQuantity } from '../../components/fields/useQuantity';
import { useLatestCallback } from '../../components/hooks/useLatestCallback';
import { track } from '../../core/analytics/track';
import { currentScreenName } from '../../core/navigation/navigationState';
import { WARNING_RED } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import { formatAvailableQuantity } from '../../core/utils/units';
import { triggerHapticFeedback } from '../../platform/screen/haptics';
import { type PurchaseEdge, USED_UP } from '../../products/purchaseRecord';
import { optimisticPurchaseUpdate } from '../catalog/cachedPurchases';
import { savePurchase } from '../changePurchases';

const SMALLEST_QUANTITY = 0.1;

export type PurchaseQuantityButtonsProps = {
  purchase: PurchaseEdge & { availableQuantity?: number };
  /** While this is true, changed props are ignored. */
  loading?: boolean;
  /** Ignores changed props after the first render. */
  noRefresh?: boolean;
  /** For a purchase that exists only on this device: changes aren't sent. */
  noEffect?: boolean;
  /** Called after each press, and with the saved quantity when saving has failed. */
  onChangeQuantity?: (quantity: number) => void;
  /** Called when a removal starts. `cancel` returns whether it could still stop the removal. */
  onRemove?: (cancel: () => boolean) => void;
  /** Called when the removal was cancelled or has failed. */
  onUndoRemove?: () => void;
  /** Called instead of removing the purchase. */
  onRemoveReplace?: (purchase: PurchaseEdge) => void;
  /** Called when the removal has been saved. */
  afterRemove?: () => void;
  condense?: boolean;
  additionalDeleteButton?: boolean;
  deleteTextButton?: boolean;
  style?: StyleProp<ViewStyle>;
  quantityContainerStyle?: StyleProp<ViewStyle>;
};

const RemoveButton = memo(function RemoveButton({ onPress }: { onPress: () => void }) {
  return (
    <TouchableOpacity
      accessibilityRole="button"
      hitSlop={8}
      onPress={onPress}
      style={styles.textButton}
    >
      <Text style={styles.textButtonText}>REMOVE</Text>
    </TouchableOpacity>
  );
});

/** The quantity of a purchase with the buttons that change or remove it. */
export function PurchaseQuantityButtons(props: PurchaseQuantityButtonsProps) {
  const { purchase, noEffect, onRemoveReplace } = props;
  const { condense, additionalDeleteButton, deleteTextButton } = props;
  const { id, availableQuantity, product } = purchase.node;

  const { quantity, increase, decrease, remove } = useQuantity({
    entry: 'PurchaseNode',
    id,
    quantity: availableQuantity || purchase.availableQuantity || 0,
    follows: props.loading || props.noRefresh ? 'never' : 'always',
    show: shown => {
      if (!id || noEffect) return;
      const change = shown === null ? USED_UP : { availableQuantity: shown };
      return optimisticPurchaseUpdate([id], change);
    },
    save: noEffect
      ? undefined
      : (availableQuantityFloat, purchaseId) =>
          savePurchase({ purchaseId, availableQuantityFloat }),
    remove: async purchaseId => {
      if (!purchaseId || noEffect) return;
      await savePurchase({ purchaseId, status: 'Consumed' });
      track('PURCHASE_REMOVED', {
        product_id: product?.id,
        came_from: currentScreenName() ?? 'ProductButtons',
      });
      props.afterRemove?.();
    },
    onChange: props.onChangeQuantity,
    onRemove: props.onRemove,
    onUndoRemove: props.onUndoRemove,
  });

  const onRemove = useLatestCallback(() => {
    triggerHapticFeedback();
    if (onRemoveReplace) onRemoveReplace(purchase);
    else remove();
  });

  return (
    <View style={[styles.container, props.style]}>
      <QuantityPill
        additionalDeleteButton={additionalDeleteButton}
        condense={condense}
        onDecrease={quantity === SMALLEST_QUANTITY ? undefined : decrease}
        onIncrease={increase}
        onRemove={onRemove}
        style={props.quantityContainerStyle}
      >
        {formatAvailableQuantity(quantity ?? 0)}
      </QuantityPill>
      {deleteTextButton && <RemoveButton onPress={onRemove} />}
    </View>
  );
}

const styles = StyleSheet.create({
  container: { alignItems: 'center' },
  textButton: { marginTop: 6, paddingHorizontal: 8 },
  textButtonText: { ...TEXTS.action, color: WARNING_RED },
});
