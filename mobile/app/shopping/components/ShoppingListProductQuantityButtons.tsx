import { Component } from 'react';
import { Image, StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import { QuantityPill } from '../../components/common/QuantityPill';
import { saveAfterPause, saveInOrder, saveUnlessUndone } from '../../core/session/savesInOrder';
import { TEXT_SOFT } from '../../core/theme/colors';
import { expectSuccess, showFailure } from '../../core/toast/failures';
import { triggerHapticFeedback } from '../../platform/haptics';
import {
  type WithProductsOnList,
  withAddProductsToShoppingList,
} from '../catalog/withProductsOnList';
import {
  type WithDeleteShoppingListItems,
  type WithEditShoppingListItems,
  withDeleteShoppingListItemsMutation,
  withEditShoppingListItemsMutation,
} from '../catalog/withShoppingList';

const PAUSE_AFTER_LAST_PRESS_MS = 800;
const UNDO_WINDOW_MS = 3000;

type ListItem = { id: string; quantity?: number | null };

type Props = WithProductsOnList &
  WithEditShoppingListItems &
  WithDeleteShoppingListItems & {
    /** Absent while the product is not on the list. */
    item?: ListItem | null;
    /** What the add button adds. */
    productId?: string;
    /** Shows an add and a removal before they are answered. */
    optimistic?: boolean;
    noRefresh?: boolean;
    loading?: boolean;
    onChangeQuantity?: (quantity: number) => void;
    onRemove?: (cancel: () => void) => void;
    onUndoRemove?: () => void;
    condense?: boolean;
    /** Lies over the host's top right corner. */
    floatRight?: boolean;
    hideText?: boolean;
    additionalDeleteButton?: boolean;
  };

/** `quantity` is empty while the product counts as not on the list. */
type State = { quantity: number | null };

const lineOf = ({ id }: ListItem) => [`list item ${id}`];

export class ShoppingListProductQuantityButtonsPure extends Component<Props, State> {
  state: State = { quantity: this.props.item?.quantity ?? null };

  private latestPress = 0;
  private isRemoving = false;
  private stored = this.props.item?.quantity ?? null;

  componentDidUpdate({ item: earlier }: Props) {
    const { item, loading, noRefresh } = this.props;
    if (noRefresh || loading || !item || earlier) return;
    const { quantity } = this.state;
    this.stored = item.quantity ?? null;
    // The quantity was chosen while the item was still being made.
    if (quantity && quantity > 1) this.onUpdate(quantity);
    else if (quantity === null) this.setState({ quantity: this.stored });
  }

  private onIncreaseQuantity = () => this.step(1);
  private onDecreaseQuantity = () => this.step(-1);

  private step(difference: number) {
    triggerHapticFeedback();
    if (this.isRemoving) return;
    const wanted = Math.max((this.state.quantity ?? 0) + difference, 1);
    const quantity = Number(wanted.toFixed(2));
    this.setState({ quantity });
    this.props.onChangeQuantity?.(quantity);
    this.onUpdate(quantity);
  }

  private async onUpdate(quantity: number) {
    const { item, updateShoppingListItems } = this.props;
    if (!item) return;
    this.latestPress += 1;
    const press = this.latestPress;
    const save = async () => {
      const { data } = await updateShoppingListItems({ itemIds: [item.id], quantity });
      expectSuccess(data?.updateShoppingListItems);
      this.stored = quantity;
    };
    try {
      await saveAfterPause(lineOf(item), save, PAUSE_AFTER_LAST_PRESS_MS);
    } catch (error) {
      showFailure(error);
      if (press !== this.latestPress) return;
      this.setState({ quantity: this.stored });
      if (this.stored) this.props.onChangeQuantity?.(this.stored);
    }
  }

  private onAdd = async () => {
    const { productId, optimistic, onAddToShoppingList } = this.props;
    if (!productId) return;
    if (optimistic) this.setState({ quantity: 1 });
    const isOnList = await onAddToShoppingList(productId);
    if (optimistic && !isOnList) this.setState({ quantity: null });
  };

  private onRemove = () => {
    triggerHapticFeedback();
    const { item, optimistic, onRemove } = this.props;
    if (this.isRemoving || !item) return;
    this.isRemoving = true;
    const { quantity } = this.state;
    if (optimistic) this.setState({ quantity: null });

    const stay = () => {
      this.isRemoving = false;
      this.setState({ quantity });
      this.props.onUndoRemove?.();
    };
    const removeItem = async () => {
      try {
        await saveInOrder(lineOf(item), async () => {
          const { data } = await this.props.deleteShoppingListItems({ itemIds: [item.id] });
          expectSuccess(data?.deleteShoppingListItems);
        });
        this.isRemoving = false;
      } catch (error) {
        showFailure(error);
        stay();
      }
    };
    const callOff = saveUnlessUndone(lineOf(item), removeItem, UNDO_WINDOW_MS);
    onRemove?.(() => {
      if (callOff()) stay();
    });
  };

  render() {
    const { condense, floatRight, hideText, additionalDeleteButton } = this.props;
    const { quantity } = this.state;
    if (quantity === null) {
      return (
        <TouchableOpacity
          accessibilityLabel="Add to shopping list"
          accessibilityRole="button"
          activeOpacity={0.8}
          hitSlop={10}
          onPress={this.onAdd}
          style={styles.add}
        >
          <Image
            source={require('../../../assets/icons/cart/plus-circle-add-to-cart-green.png')}
            style={styles.addIcon}
          />
        </TouchableOpacity>
      );
    }
    return (
      <View style={[styles.container, floatRight && styles.floating]}>
        <QuantityPill
          additionalDeleteButton={additionalDeleteButton}
          condense={condense}
          iconSize={floatRight ? 18 : 20}
          onDecrease={quantity > 1 ? this.onDecreaseQuantity : undefined}
          onIncrease={this.onIncreaseQuantity}
          onRemove={this.onRemove}
        >
          {quantity}
        </QuantityPill>
        {!hideText && <Text style={styles.caption}>SHOPPING LIST</Text>}
      </View>
    );
  }
}

export default withAddProductsToShoppingList(
  withEditShoppingListItemsMutation(
    withDeleteShoppingListItemsMutation(ShoppingListProductQuantityButtonsPure),
  ),
);

const styles = StyleSheet.create({
  container: { alignItems: 'center' },
  floating: { backgroundColor: 'white', borderRadius: 20, position: 'absolute', right: 0, top: 0 },
  add: { position: 'absolute', right: 0, top: 0 },
  addIcon: { height: 24, width: 24 },
  caption: { color: TEXT_SOFT, fontFamily: 'Lato-Black', fontSize: 9, marginTop: 4 },
});
