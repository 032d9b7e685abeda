import FontAwesome from '@expo/vector-icons/FontAwesome';
import { type Ref, useImperativeHandle } from 'react';
import { type StyleProp, StyleSheet, TouchableOpacity, View, type ViewStyle } from 'react-native';
import { QuantityPill } from '../../components/fields/QuantityPill';
import { useEntryQuantity } from '../../components/fields/useEntryQuantity';
import { STEPS } from '../../components/fields/useQuantity';
import { ADDING_TO, type AddingTo } from '../../core/navigation/addingTo';
import { THEME_GREEN } from '../../core/theme/colors';
import type { Maybe } from '../../core/utils/maybe';
import { formatAvailableQuantity } from '../../core/utils/units';
import type { addProductToPlan, removeItemFromPlan, updatePlanItem } from '../../plans/planActions';
import { triggerHapticFeedback } from '../../platform/screen/haptics';
import { RoundAddButton } from './RoundAddButton';

/** Presses within this time after the first one are sent together with it. */
const PLAN_ADD_PAUSE_MS = 3000;

type Item = { id: string; price?: number | null; targetPrice?: number | null };
type AddedItem = { node: { id: string; quantity?: Maybe<number> } };

export type ProductQuantityButtonsHandle = {
  /**
   * Decreases the quantity as the minus button does. `beforeChange` first receives the new and the
   * old quantity.
   */
  onDecreaseQuantity: (beforeChange?: (quantity: number, before: number) => void) => void;
};

export type ProductQuantityButtonsProps = {
  item: Item;
  addingTo?: AddingTo;
  /** Any truthy value means that the product has been added. */
  isAdded?: unknown;
  /** The id of the list item with this product. */
  slItemId?: string;
  /** The entry of the plan or cart with this product. */
  addedItem?: AddedItem;
  quantity?: number;
  index?: number;
  collectionItemId?: string;
  /** Shows the quantity of an added product, instead of a tick. */
  useQuantities?: boolean;
  /** Allows only whole numbers. */
  noFloat?: boolean;
  noDelete?: boolean;
  noAddButton?: boolean;
  hideSlButtons?: boolean;
  /** Shows an added product only after the parent's data have changed. */
  noOptimisticAdd?: boolean;
  quantityIconSize?: number;
  style?: StyleProp<ViewStyle>;
  ref?: Ref<ProductQuantityButtonsHandle>;

  /** Both resolve to false if the list wasn't changed. */
  addProductToShoppingList?: (productId: string, index?: number) => Promise<unknown>;
  removeProductFromShoppingList?: (slItemId: string) => Promise<unknown>;
  addProductToPlan?: (...asked: Parameters<typeof addProductToPlan>) => unknown;
  updatePlanItem?: (...asked: Parameters<typeof updatePlanItem>) => unknown;
  removeProductFromPlan?: (...asked: Parameters<typeof removeItemFromPlan>) => unknown;
  addToCart?: (item: Item) => Promise<unknown>;
  updateCartItem?: (line: AddedItem, quantity: number) => unknown;
  removeFromCart?: (item: Item) => Promise<unknown>;
  /** Called after each press with the new quantity. */
  onIncreaseQuantity?: (quantity: number) => void;
  onDecreaseQuantity?: (quantity: number) => void;
};

type Target = Pick<
  Parameters<typeof useEntryQuantity>[0],
  'id' | 'entry' | 'add' | 'addPauseMs' | 'save' | 'remove' | 'show'
>;

function toShoppingList(props: ProductQuantityButtonsProps): Target {
  const { item, index, addProductToShoppingList, removeProductFromShoppingList } = props;
  return {
    entry: 'listed product',
    id: props.slItemId,
    add: async () => addProductToShoppingList?.(item.id, index),
    remove: async id => (id ? removeProductFromShoppingList?.(id) : false),
  };
}

function toPlan(props: ProductQuantityButtonsProps): Target {
  const { item, addedItem, collectionItemId, addProductToPlan } = props;
  const planned = { productId: item.id, product: item };
  return {
    entry: 'planned product',
    id: addedItem?.node.id,
    addPauseMs: PLAN_ADD_PAUSE_MS,
    add: async quantity => {
      addProductToPlan?.({ ...planned, collectionItemId, quantity });
      return null;
    },
    show: quantity => {
      if (quantity && !addedItem) addProductToPlan?.({ ...planned, onlyOptimistic: true });
      return undefined;
    },
    save: async (quantity, planItemId) => props.updatePlanItem?.({ planItemId, quantity }),
    remove: async planItemId => props.removeProductFromPlan?.({ ...planned, planItemId }),
  };
}

function toCart(props: ProductQuantityButtonsProps): Target {
  const { item, addedItem, addToCart, updateCartItem, removeFromCart } = props;
  return {
    entry: 'product in cart',
    id: addedItem?.node.id,
    add: async () => addToCart?.(item),
    save: async (quantity, id) => updateCartItem?.({ node: { id } }, quantity),
    remove: async () => removeFromCart?.(item),
  };
}

const TARGETS = {
  [ADDING_TO.SHOPPING_LIST]: { name: 'shopping list', operations: toShoppingList },
  [ADDING_TO.PLAN]: { name: 'plan', operations: toPlan },
  [ADDING_TO.CART]: { name: 'cart', operations: toCart },
  // A new plan receives its products together with its recipes.
  [ADDING_TO.NEW_PLAN]: { name: 'plan', operations: (): Target => ({ entry: 'new plan' }) },
};

/**
 * Adds a product to the shopping list, the plan or the cart, changes its quantity, and removes it.
 * With only `isAdded` and `useQuantities`, it is a plain counter.
 */
export function ProductQuantityButtons(props: ProductQuantityButtonsProps) {
  const { item, addedItem, useQuantities, noFloat, noDelete, noOptimisticAdd } = props;
  const { name, operations } = TARGETS[props.addingTo ?? ADDING_TO.SHOPPING_LIST];
  const target = operations(props);
  const isAdded = Boolean(props.isAdded || props.slItemId || props.noAddButton);
  const steps = noFloat ? 'whole' : 'tenths';
  const smallest = noFloat ? 1 : 0.1;
  const { quantity, increase, decrease, add, remove } = useEntryQuantity({
    ...target,
    of: item.id,
    quantity: isAdded ? props.quantity || addedItem?.node.quantity || 1 : null,
    steps,
    pauseMs: 0,
    undoWindowMs: 0,
    optimistic: true,
    onChange: changed => {
      const tell = changed > (quantity ?? 0) ? props.onIncreaseQuantity : props.onDecreaseQuantity;
      tell?.(changed);
    },
  });

  useImperativeHandle(props.ref, () => ({
    onDecreaseQuantity: beforeChange => {
      const before = quantity ?? 0;
      beforeChange?.(STEPS[steps].down(before), before);
      decrease();
    },
  }));

  const onAdd = () => {
    triggerHapticFeedback();
    if (!target.add) return;
    if (noOptimisticAdd) target.add(1);
    else add();
  };

  if (props.hideSlButtons) return null;
  if (quantity === null)
    return <RoundAddButton inCorner label={`Add to ${name}`} onPress={onAdd} />;
  if (useQuantities) {
    return (
      <View style={[styles.corner, props.style]}>
        <QuantityPill
          condense
          iconSize={props.quantityIconSize ?? 19}
          onDecrease={quantity > smallest ? decrease : undefined}
          onIncrease={increase}
          onRemove={noDelete ? undefined : remove}
        >
          {formatAvailableQuantity(quantity)}
        </QuantityPill>
      </View>
    );
  }
  return (
    <TouchableOpacity
      accessibilityLabel={`Remove from ${name}`}
      accessibilityRole="button"
      hitSlop={10}
      onPress={remove}
      style={styles.corner}
    >
      <FontAwesome color={THEME_GREEN} name="check-circle" size={28} />
    </TouchableOpacity>
  );
}

const styles = StyleSheet.create({
  corner: { position: 'absolute', right: 0, top: 0 },
});
