import {
  Image,
  type StyleProp,
  StyleSheet,
  useWindowDimensions,
  View,
  type ViewStyle,
} from 'react-native';
import { SecondTapCatcher } from '../../components/buttons/SecondTapCatcher';
import { ThemeButton } from '../../components/buttons/ThemeButton';
import { addingLabel } from '../../core/utils/buttonLabels';
import type { Maybe } from '../../core/utils/maybe';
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

type Props = {
  /** A purchase, or another record with a product. */
  purchase: { node: { product?: { id: string; productName?: Maybe<string> } | null } };
  style?: StyleProp<ViewStyle>;
  condense?: boolean;
  quantityButtonStyle?: StyleProp<ViewStyle>;
};

/** Adds the product of a purchase to the shopping list again. */
export function PurchaseAddToShoppingListButton(props: Props) {
  const { purchase, condense } = props;
  const { product } = purchase.node;
  const { slItemsProductIds } = useAvailableSlProducts();
  const item = slItemsProductIds[product?.id ?? ''];

  const add = () => {
    triggerHapticFeedback();
    if (product) addToList([product], ALREADY_THERE);
  };

  if (item) {
    return (
      <View style={props.quantityButtonStyle}>
        <ShoppingListProductQuantityButtons
          condense={condense}
          item={item}
          onRemoveReplace={() => removeFromList(item.id)}
          productName={condense ? product?.productName : undefined}
        />
        <SecondTapCatcher />
      </View>
    );
  }
  return (
    <ThemeButton
      accessibilityLabel={condense ? addingLabel(product?.productName, 'shopping list') : undefined}
      icon={condense ? <PlusWithRoom /> : <Plus />}
      onPress={add}
      style={[styles.button, condense && styles.condensed, props.style]}
      text="Shopping List"
      textStyle={condense && styles.condensedText}
    />
  );
}

const styles = StyleSheet.create({
  button: {
    flexGrow: 0,
    minHeight: 40,
    marginTop: 0,
    paddingHorizontal: 15,
    width: 'auto',
  },
  condensed: { minHeight: 36, paddingHorizontal: 9 },
  condensedText: { fontSize: 12 },
  plus: { height: 18, marginRight: 4, width: 18 },
});
