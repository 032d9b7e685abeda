import { StyleSheet, Text, View } from 'react-native';
import { QuantityPill } from '../../components/fields/QuantityPill';
import { useEntryQuantity } from '../../components/fields/useEntryQuantity';
import { request } from '../../core/graphql/send';
import { TEXT_SOFT } from '../../core/theme/colors';
import { expectSuccess } from '../../core/toast/failures';
import { triggerHapticFeedback } from '../../platform/screen/haptics';
import {
  DELETE_SHOPPING_LIST_ITEMS_MUTATION,
  UPDATE_SHOPPING_LIST_ITEMS_MUTATION,
} from '../catalog/shoppingListChangesCatalog';
import { useProductsOnList } from '../catalog/useProductsOnList';
import { RoundAddButton } from './RoundAddButton';

type ListItem = { id: string; quantity?: number | null };

type Props = {
  /** Missing while the product isn't on the list. */
  item?: ListItem | null;
  /** The product that the "add" button adds. */
  productId?: string;
  /** Shows an added or removed product before the back end has answered. */
  optimistic?: boolean;
  noRefresh?: boolean;
  onRemove?: (cancel: () => boolean) => void;
  condense?: boolean;
  /** Positions the buttons over the parent's top right corner. */
  floatRight?: boolean;
  hideText?: boolean;
};

/** Adds a product to the shopping list, changes its quantity, and removes it. */
export function ShoppingListProductQuantityButtons(props: Props) {
  const { item, productId, optimistic, noRefresh } = props;
  const { condense, floatRight, hideText } = props;
  const { onAddToShoppingList } = useProductsOnList();
  const { quantity, increase, decrease, add, remove } = useEntryQuantity({
    entry: 'list item',
    of: productId ?? item?.id,
    id: item?.id,
    quantity: item?.quantity ?? null,
    steps: 'whole',
    follows: noRefresh ? 'never' : 'arrival',
    optimistic,
    save: async (wanted, id) => {
      const change = { itemIds: [id], quantity: wanted };
      expectSuccess(await request(UPDATE_SHOPPING_LIST_ITEMS_MUTATION, change));
    },
    add: async () => !!productId && onAddToShoppingList(productId),
    remove: async id => {
      if (!id) return;
      expectSuccess(await request(DELETE_SHOPPING_LIST_ITEMS_MUTATION, { itemIds: [id] }));
    },
    onRemove: props.onRemove,
  });
  const onRemove = () => {
    triggerHapticFeedback();
    remove();
  };

  if (quantity === null)
    return <RoundAddButton inCorner={floatRight} label="Add to shopping list" onPress={add} />;
  return (
    <View style={[styles.container, floatRight && styles.floating]}>
      <QuantityPill
        condense={condense}
        iconSize={floatRight ? 18 : 20}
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
