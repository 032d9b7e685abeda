import { memo } from 'react';
import { StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import { QuantityPill } from '../../components/fields/QuantityPill';
import { useQuantity } from '../../components/fields/useQuantity';
import { useLatestCallback } from '../../components/hooks/useLatestCallback';
import { track } from '../../core/analytics/track';
import { currentScreenName } from '../../core/navigation/navigationState';
import { WARNING_RED } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import { formatAvailableQuantity } from '../../core/utils/units';
import { triggerHapticFeedback } from '../../platform/screen/haptics';
import type { PurchaseEdge } from '../../products/purchaseRecord';
import { changePurchases, changeQuantity, USE_UP } from '../changePurchases';

const SMALLEST_QUANTITY = 0.1;

/** The message of a removal that can be undone. */
export const REMOVED = 'The product was removed from your pantry.';

export type PurchaseQuantityButtonsProps = {
  purchase: PurchaseEdge;
  /** A removal shows this message with an "Undo" button. */
  undoText?: string;
  /** Called instead of removing the purchase. */
  onRemoveReplace?: (purchase: PurchaseEdge) => void;
  /** Called when the removal has been saved. */
  afterRemove?: () => void;
  condense?: boolean;
  deleteTextButton?: boolean;
};

type RemoveProps = { label?: string; onPress: () => void };

const RemoveButton = memo(function RemoveButton({ label, onPress }: RemoveProps) {
  return (
    <TouchableOpacity
      accessibilityLabel={label}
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
  const { purchase, onRemoveReplace } = props;
  const { condense, deleteTextButton } = props;
  const { id, availableQuantity, product } = purchase.node;
  const inList = condense ? (product?.productName ?? undefined) : undefined;

  const { quantity, increase, decrease } = useQuantity({
    id,
    quantity: availableQuantity ?? 0,
    onChange: (chosen, shown) => {
      if (id) changeQuantity(id, chosen, shown);
    },
  });

  const remove = async () => {
    if (!id) return;
    if (!(await changePurchases([id], USE_UP, { undo: props.undoText }))) return;
    track('PURCHASE_REMOVED', {
      product_id: product?.id,
      came_from: currentScreenName() ?? 'ProductButtons',
    });
    props.afterRemove?.();
  };

  const onRemove = useLatestCallback(() => {
    triggerHapticFeedback();
    if (onRemoveReplace) onRemoveReplace(purchase);
    else remove();
  });

  return (
    <View style={styles.container}>
      <QuantityPill
        condense={condense}
        of={inList}
        onDecrease={quantity === SMALLEST_QUANTITY ? undefined : decrease}
        onIncrease={increase}
        onRemove={onRemove}
      >
        {formatAvailableQuantity(quantity)}
      </QuantityPill>
      {deleteTextButton && <RemoveButton label={inList && `Remove ${inList}`} onPress={onRemove} />}
    </View>
  );
}

const styles = StyleSheet.create({
  container: { alignItems: 'center' },
  textButton: { marginTop: 6, paddingHorizontal: 8 },
  textButtonText: { ...TEXTS.action, color: WARNING_RED },
});
