import { StyleSheet, Text, View } from 'react-native';
import { QuantityPill } from '../../components/fields/QuantityPill';
import { useAddedQuantity } from '../../components/fields/useAddedQuantity';
import { change, lastSeenTime } from '../../core/data/change';
import { TEXT_SOFT } from '../../core/theme/colors';
import { addingLabel } from '../../core/utils/buttonLabels';
import type { Maybe } from '../../core/utils/maybe';
import { triggerHapticFeedback } from '../../platform/screen/haptics';
import { useProductsOnList } from '../catalog/useProductsOnList';
import { LIST_CHANGE } from '../changes/listChange';
import { removeItems } from '../listActions';
import { RoundAddButton } from './RoundAddButton';

type ListItem = { id: string; quantity?: number | null };

type Props = {
  /** Missing while the product isn't on the list. */
  item?: ListItem | null;
  /** The product that the "add" button adds. */
  productId?: string;
  /** Tells the buttons of a list apart. */
  productName?: Maybe<string>;
  /** Called instead of removing the item. */
  onRemoveReplace?: () => void;
  condense?: boolean;
  /** Positions the buttons over the parent's top right corner. */
  floatRight?: boolean;
  hideText?: boolean;
};

/** Adds a product to the shopping list, changes its quantity, and removes it. */
export function ShoppingListProductQuantityButtons(props: Props) {
  const { item, productId, productName, condense, floatRight, hideText } = props;
  const { isListKnown, onAddToShoppingList } = useProductsOnList();
  const notListed = isListKnown ? null : undefined;
  const { quantity, increase, decrease, add, remove } = useAddedQuantity({
    id: productId ?? item?.id ?? '',
    quantity: item ? (item.quantity ?? 1) : notListed,
    steps: 'whole',
    add: () => !!productId && onAddToShoppingList(productId),
    onChange: (chosen, shownQuantity) => {
      const edit = { quantity: chosen, shownQuantity };
      const seenAt = lastSeenTime();
      if (item) change(LIST_CHANGE, { kind: 'edit', itemIds: [item.id], edit, seenAt });
    },
    remove: () => (props.onRemoveReplace ?? (() => item && removeItems([item.id])))(),
  });
  const onRemove = () => {
    triggerHapticFeedback();
    remove();
  };

  if (quantity === null) {
    const label = addingLabel(productName, 'shopping list');
    return <RoundAddButton inCorner={floatRight} label={label} onPress={add} />;
  }
  return (
    <View style={[styles.container, floatRight && styles.floating]}>
      <QuantityPill
        condense={condense}
        iconSize={floatRight ? 18 : 20}
        of={productName}
        onDecrease={quantity > 1 ? decrease : undefined}
        onIncrease={increase}
        onRemove={onRemove}
      >
        {quantity}
      </QuantityPill>
      {!hideText && <Text style={styles.caption}>SHOPPING LIST</Text>}
    </View>
  );
}

const styles = StyleSheet.create({
  container: { alignItems: 'center' },
  floating: { backgroundColor: 'white', borderRadius: 20, position: 'absolute', right: 0, top: 0 },
  caption: { color: TEXT_SOFT, fontFamily: 'Lato-Black', fontSize: 9, marginTop: 4 },
});
