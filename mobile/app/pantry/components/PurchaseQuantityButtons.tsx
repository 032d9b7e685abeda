import { Component } from 'react';
import {
  type StyleProp,
  StyleSheet,
  Text,
  TouchableOpacity,
  View,
  type ViewStyle,
} from 'react-native';
import { QuantityPill } from '../../components/common/QuantityPill';
import { track } from '../../core/analytics/track';
import { currentScreenName } from '../../core/navigation/navigationState';
import { saveUnlessUndone } from '../../core/session/savesInOrder';
import { WARNING_RED } from '../../core/theme/colors';
import { formatAvailableQuantity } from '../../core/utils/format';
import { triggerHapticFeedback } from '../../platform/haptics';
import { optimisticPurchaseUpdate, shownPurchase } from '../catalog/cachedPurchases';
import {
  type WithUpdatePurchaseAdditionalInfo,
  withUpdatePurchaseAdditionalInfo,
} from '../catalog/withPurchaseChanges';
import { changePurchases, lineOf } from '../changePurchases';
import { type PurchaseEdge, USED_UP } from '../purchaseRecord';

const PAUSE_AFTER_LAST_PRESS_MS = 800;
const UNDO_WINDOW_MS = 3000;
const SMALLEST_QUANTITY = 0.1;

export type PurchaseQuantityButtonsProps = {
  purchase: PurchaseEdge & { availableQuantity?: number };
  /** While true, new properties are not taken over. */
  loading?: boolean;
  /** New properties are never taken over after the first display. */
  noRefresh?: boolean;
  /** For a purchase that exists only on this device: nothing is sent. */
  noEffect?: boolean;
  /** Told every new quantity at once, and the stored one again when it could not be saved. */
  onChangeQuantity?: (quantity: number) => void;
  /** A removal starts; `cancel` stops it as long as nothing has been sent, and tells whether it did. */
  onRemove?: (cancel: () => boolean) => void;
  /** The purchase stays: the removal was cancelled or has failed. */
  onUndoRemove?: () => void;
  /** Takes the place of the removal. */
  onRemoveReplace?: (purchase: PurchaseEdge) => void;
  /** The removal has been saved. */
  afterRemove?: () => void;
  condense?: boolean;
  additionalDeleteButton?: boolean;
  deleteTextButton?: boolean;
  style?: StyleProp<ViewStyle>;
  quantityContainerStyle?: StyleProp<ViewStyle>;
};

type Props = PurchaseQuantityButtonsProps & WithUpdatePurchaseAdditionalInfo;

type State = {
  quantity: number;
  /** The purchase that the quantity was last taken from. */
  purchase?: PurchaseEdge;
  /** The user's quantity is still on its way: older ones must not replace it. */
  isChanging: boolean;
};

const isOtherPurchase = (known: PurchaseEdge | undefined, next: PurchaseEdge) =>
  !!known?.node.id && known.node.id !== next.node.id;

const toHundredths = (quantity: number) => Number(quantity.toFixed(2));

async function removePurchase(
  purchaseId: string,
  { purchase, updatePurchase, afterRemove }: Props,
) {
  const isSaved = await changePurchases({
    purchaseIds: [purchaseId],
    change: USED_UP,
    save: () => updatePurchase({ purchaseId, status: 'Consumed' }),
  });
  if (!isSaved) return false;
  track('PURCHASE_REMOVED', {
    product_id: purchase.node.product?.id,
    came_from: currentScreenName() ?? 'ProductButtons',
  });
  afterRemove?.();
  return true;
}

export class PurchaseQuantityButtonsPure extends Component<Props, State> {
  state: State = { quantity: 0, isChanging: false };

  private latestPress = 0;
  private isRemoving = false;

  static getDerivedStateFromProps(
    { purchase, loading, noRefresh }: Props,
    { purchase: known, isChanging }: State,
  ) {
    // Lists reuse their rows for other purchases.
    const isOther = isOtherPurchase(known, purchase);
    const isHeld = isChanging || loading || (noRefresh && known);
    if (purchase === known || (isHeld && !isOther)) return null;
    return {
      purchase,
      isChanging: isChanging && !isOther,
      quantity: purchase.node.availableQuantity || purchase.availableQuantity || 0,
    };
  }

  componentDidUpdate({ purchase: earlier }: Props) {
    if (isOtherPurchase(earlier, this.props.purchase)) this.forgetPurchase();
  }

  componentWillUnmount() {
    this.forgetPurchase();
  }

  /** What is still on its way is saved, but no longer of interest here. */
  private forgetPurchase() {
    this.latestPress += 1;
    this.isRemoving = false;
  }

  private onIncreaseQuantity = () => {
    const { quantity } = this.state;
    this.choose(quantity + (quantity < 1 ? 0.1 : 1));
  };

  private onDecreaseQuantity = () => {
    const { quantity } = this.state;
    this.choose(Math.max(quantity - (quantity > 1 ? 1 : 0.1), SMALLEST_QUANTITY));
  };

  private async choose(wanted: number) {
    triggerHapticFeedback();
    if (this.isRemoving) return;
    const quantity = toHundredths(wanted);
    const { noEffect, updatePurchase } = this.props;
    const id = noEffect ? undefined : this.props.purchase.node.id;
    this.setState({ quantity, isChanging: !!id });
    this.props.onChangeQuantity?.(quantity);
    if (!id) return;

    this.latestPress += 1;
    const press = this.latestPress;
    const isSaved = await changePurchases({
      purchaseIds: [id],
      change: { availableQuantity: quantity },
      save: () => updatePurchase({ purchaseId: id, availableQuantityFloat: quantity }),
      pauseMs: PAUSE_AFTER_LAST_PRESS_MS,
    });
    if (press !== this.latestPress) return;

    const stored = isSaved ? undefined : shownPurchase(id)?.availableQuantity;
    if (stored) {
      // The properties still hold the refused quantity.
      this.setState((_, { purchase }) => ({ quantity: stored, purchase, isChanging: false }));
      this.props.onChangeQuantity?.(stored);
    } else this.setState({ isChanging: false });
  }

  private onRemovePurchase = () => {
    triggerHapticFeedback();
    if (this.isRemoving) return;
    // When the time to undo is over, a list may have given this place to another purchase.
    const { props } = this;
    const { purchase, noEffect, onRemove, onRemoveReplace, onUndoRemove } = props;
    if (onRemoveReplace) {
      onRemoveReplace(purchase);
      return;
    }
    this.isRemoving = true;
    const id = noEffect ? undefined : purchase.node.id;
    const showStored = id && optimisticPurchaseUpdate([id], USED_UP);
    const end = (isRemoved: boolean) => {
      this.isRemoving = false;
      if (showStored) showStored();
      if (!isRemoved) onUndoRemove?.();
    };
    const callOff = saveUnlessUndone(
      id ? [lineOf(id)] : [],
      async () => end(!id || (await removePurchase(id, props))),
      UNDO_WINDOW_MS,
    );
    onRemove?.(() => {
      const isCalledOff = callOff();
      if (isCalledOff) end(false);
      return isCalledOff;
    });
  };

  render() {
    const { condense, additionalDeleteButton, deleteTextButton, style, quantityContainerStyle } =
      this.props;
    const { quantity } = this.state;
    return (
      <View style={[styles.container, style]}>
        <QuantityPill
          additionalDeleteButton={additionalDeleteButton}
          condense={condense}
          onDecrease={quantity === SMALLEST_QUANTITY ? undefined : this.onDecreaseQuantity}
          onIncrease={this.onIncreaseQuantity}
          onRemove={this.onRemovePurchase}
          style={quantityContainerStyle}
        >
          {formatAvailableQuantity(quantity)}
        </QuantityPill>
        {deleteTextButton && (
          <TouchableOpacity
            accessibilityRole="button"
            hitSlop={8}
            onPress={this.onRemovePurchase}
            style={styles.textButton}
          >
            <Text style={styles.textButtonText}>REMOVE</Text>
          </TouchableOpacity>
        )}
      </View>
    );
  }
}

export default withUpdatePurchaseAdditionalInfo(PurchaseQuantityButtonsPure);

const styles = StyleSheet.create({
  container: { alignItems: 'center' },
  textButton: { marginTop: 6, paddingHorizontal: 8 },
  textButtonText: { color: WARNING_RED, fontFamily: 'Lato-Black', fontSize: 12 },
});
