import FontAwesome from '@expo/vector-icons/FontAwesome';
import { type Ref, useImperativeHandle } from 'react';
import { type StyleProp, StyleSheet, TouchableOpacity, View, type ViewStyle } from 'react-native';
import { QuantityPill } from '../../components/fields/QuantityPill';
import { useAddedQuantity } from '../../components/fields/useAddedQuantity';
import { STEPS } from '../../components/fields/useQuantity';
import { ADDING_TO, type AddingTo } from '../../core/navigation/addingTo';
import { THEME_GREEN } from '../../core/theme/colors';
import { addingLabel, removalLabel } from '../../core/utils/buttonLabels';
import type { Maybe } from '../../core/utils/maybe';
import { formatAvailableQuantity } from '../../core/utils/units';
import type { addProductToPlan, removeItemFromPlan, updatePlanItem } from '../../plans/planActions';
import { triggerHapticFeedback } from '../../platform/screen/haptics';
import { RoundAddButton } from './RoundAddButton';

/** Presses within this time after the first one are sent together with it. */
const PLAN_ADD_PAUSE_MS = 3000;

type Item = {
  id: string;
  productName?: Maybe<string>;
  largeImageFile?: Maybe<string>;
  price?: number | null;
  targetPrice?: number | null;
};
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
  /** Resolves to the cart item, or to false if nothing was added. */
  addToCart?: (item: Item) => Promise<AddedItem | false | undefined>;
  updateCartItem?: (line: AddedItem, quantity: number, shownQuantity: number) => unknown;
  removeFromCart?: (item: Item) => Promise<unknown>;
  /** Called after each press with the new quantity. */
  onIncreaseQuantity?: (quantity: number) => void;
  onDecreaseQuantity?: (quantity: number) => void;
};

type Target = Partial<
  Pick<Parameters<typeof useAddedQuantity>[0], 'add' | 'addPauseMs' | 'onChange' | 'remove'>
>;

const toShoppingList = (props: ProductQuantityButtonsProps): Target => ({
  add: () => props.addProductToShoppingList?.(props.item.id, props.index),
  remove: () => props.slItemId && props.removeProductFromShoppingList?.(props.slItemId),
});

function toPlan(props: ProductQuantityButtonsProps): Target {
  const { item, addedItem, collectionItemId } = props;
  const planItemId = addedItem?.node.id;
  const planned = { productId: item.id, product: item };
  return {
    addPauseMs: PLAN_ADD_PAUSE_MS,
    add: quantity => props.addProductToPlan?.({ ...planned, collectionItemId, quantity }),
    onChange: quantity => planItemId && props.updatePlanItem?.({ planItemId, quantity }),
    remove: () => props.removeProductFromPlan?.({ ...planned, planItemId }),
  };
}

const toCart = ({ item, addedItem, ...props }: ProductQuantityButtonsProps): Target => ({
  add: async (quantity, leftAt) => {
    const line = await props.addToCart?.(item);
    if (!line) return line;
    const stored = line.node.quantity ?? quantity;
    const chosen = leftAt();
    if (chosen && chosen !== stored) props.updateCartItem?.(line, chosen, stored);
    return line;
  },
  onChange: (quantity, shown) => addedItem && props.updateCartItem?.(addedItem, quantity, shown),
  remove: () => props.removeFromCart?.(item),
});

const TARGETS = {
  [ADDING_TO.SHOPPING_LIST]: { name: 'shopping list', operations: toShoppingList },
  [ADDING_TO.PLAN]: { name: 'plan', operations: toPlan },
  [ADDING_TO.CART]: { name: 'cart', operations: toCart },
  // A new plan receives its products together with its recipes.
  [ADDING_TO.NEW_PLAN]: { name: 'plan', operations: (): Target => ({}) },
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
  const { quantity, increase, decrease, add, remove } = useAddedQuantity({
    id: item.id,
    quantity: isAdded ? props.quantity || addedItem?.node.quantity || 1 : null,
    steps,
    add: target.add ?? (() => false),
    addPauseMs: target.addPauseMs,
    onChange: (chosen, shown) => {
      const notify = chosen > shown ? props.onIncreaseQuantity : props.onDecreaseQuantity;
      notify?.(chosen);
      target.onChange?.(chosen, shown);
    },
    remove: target.remove ?? (() => {}),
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
    if (noOptimisticAdd) target.add(1, () => undefined);
    else add();
  };

  if (props.hideSlButtons) return null;
  if (quantity === null)
    return <RoundAddButton inCorner label={addingLabel(item.productName, name)} onPress={onAdd} />;
  if (useQuantities) {
    return (
      <View style={[styles.corner, props.style]}>
        <QuantityPill
          condense
          iconSize={props.quantityIconSize ?? 19}
          of={item.productName}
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
      accessibilityLabel={removalLabel(item.productName, name)}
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
