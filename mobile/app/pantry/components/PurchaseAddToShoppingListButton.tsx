import { useState } from 'react';
import {
  Image,
  type StyleProp,
  StyleSheet,
  useWindowDimensions,
  View,
  type ViewStyle,
} from 'react-native';
import { ThemeButton } from '../../components/buttons/ThemeButton';
import { useOneAtATime } from '../../components/hooks/useOneAtATime';
import { Loading } from '../../components/waiting/Loading';
import { triggerHapticFeedback } from '../../platform/screen/haptics';
import { useAvailableSlProducts } from '../../shoppingList/catalog/useProductsOnList';
import { ShoppingListProductQuantityButtons } from '../../shoppingList/components/ShoppingListProductQuantityButtons';
import { addToList, removeFromList } from '../../shoppingList/productsOnList';

const ALREADY_THERE = 'The product is already on your shopping list';

/** In a narrower window, the plus is hidden to leave room for long product names. */
const ROOM_FOR_PLUS = 350;

const Plus = () => (
  <Image
    source={require('../../../assets/icons/shoppingList/plus-white.png')}
    style={styles.plus}
  />
);

const PlusWithRoom = () => useWindowDimensions().width >= ROOM_FOR_PLUS && <Plus />;

type ListItem = { id: string; quantity?: number | null };

type Props = {
  /** A purchase, or another record with a product. */
  purchase: { node: { product?: { id: string } | null } };
  style?: StyleProp<ViewStyle>;
  condense?: boolean;
  quantityButtonStyle?: StyleProp<ViewStyle>;
};

const isSame = (one: ListItem | null, other: ListItem) =>
  one?.id === other.id && one.quantity === other.quantity;

/** Returns the product's list item. It comes from the list, or from adding it here. */
function useListItem({ purchase }: Props) {
  const { slItemsProductIds } = useAvailableSlProducts();
  const [item, setItem] = useState<ListItem | null>(null);
  /**
   * True after the user has removed the item here, because the cached list may still contain it.
   */
  const [isRemoved, setIsRemoved] = useState(false);
  const known: ListItem | undefined = slItemsProductIds[purchase.node.product?.id ?? ''];
  if (known && !isRemoved && !isSame(item, known)) setItem(known);
  return { item: isRemoved ? null : item, setItem, setIsRemoved };
}

/** Adds the product of a purchase to the shopping list again. */
export function PurchaseAddToShoppingListButton(props: Props) {
  const { purchase, condense } = props;
  const { item, setItem, setIsRemoved } = useListItem(props);
  const [isAdding, setIsAdding] = useState(false);

  const add = useOneAtATime(async () => {
    triggerHapticFeedback();
    const productId = purchase.node.product?.id;
    if (!productId) return;
    setIsAdding(true);
    setIsRemoved(false);
    const added = await addToList(productId, ALREADY_THERE);
    if (added?.itemId) setItem({ id: added.itemId, quantity: 1 });
    setIsAdding(false);
  });

  const remove = useOneAtATime(async () => {
    triggerHapticFeedback();
    if (!item) return;
    setIsRemoved(true);
    if (!(await removeFromList(item.id))) setIsRemoved(false);
  });

  if (isAdding) return <Loading imageStyle={styles.loadingPicture} style={styles.loading} />;
  if (item) {
    return (
      <View style={props.quantityButtonStyle}>
        <ShoppingListProductQuantityButtons
          condense={condense}
          item={item}
          key={item.id}
          noRefresh
          onRemove={cancelLaterRemoval => {
            cancelLaterRemoval();
            remove();
          }}
        />
      </View>
    );
  }
  return (
    <ThemeButton
      icon={condense ? <PlusWithRoom /> : <Plus />}
      onPress={add}
      style={[styles.button, condense && styles.condensed, props.style]}
      text="Shopping List"
      textStyle={condense && styles.condensedText}
    />
  );
}

const styles = StyleSheet.create({
  loading: { flex: 0, height: 40, margin: 0, width: 115 },
  loadingPicture: { height: 30, width: 30 },
  button: {
    flexGrow: 0,
    height: 40,
    marginTop: 0,
    paddingHorizontal: 15,
    width: 'auto',
  },
  condensed: { height: 36, paddingHorizontal: 9 },
  condensedText: { fontSize: 12 },
  plus: { height: 18, marginRight: 4, width: 18 },
});
