import { Component } from 'react';
import {
  Image,
  type StyleProp,
  StyleSheet,
  useWindowDimensions,
  View,
  type ViewStyle,
} from 'react-native';
import Loading from '../../components/common/Loading';
import { ThemeButton } from '../../components/common/ThemeButton';
import { triggerHapticFeedback } from '../../platform/haptics';
import {
  type WithAvailableSlProducts,
  withAvailableSlProducts,
} from '../catalog/withProductsOnList';
import {
  type WithAddProductsToShoppingList,
  type WithDeleteShoppingListItems,
  withAddProductsToShoppingListMutation,
  withDeleteShoppingListItemsMutation,
} from '../catalog/withShoppingListChanges';
import { addToList, removeFromList } from '../changeList';
import ShoppingListProductQuantityButtons from './ShoppingListProductQuantityButtons';

const ALREADY_THERE = 'The product is already on your shopping list';

/** In a narrower window a long word of the product's name needs the place of the plus. */
const ROOM_FOR_PLUS = 350;

const Plus = () => (
  <Image
    source={require('../../../assets/icons/shoppingList/plus-white.png')}
    style={styles.plus}
  />
);

const PlusWithRoom = () => useWindowDimensions().width >= ROOM_FOR_PLUS && <Plus />;

type ListItem = { id: string; quantity?: number | null };

type Props = WithAddProductsToShoppingList &
  WithDeleteShoppingListItems &
  WithAvailableSlProducts & {
    /** A purchase, or another record that holds a product. */
    purchase: { node: { product?: { id: string } | null } };
    /** The list item, where the host knows it already. */
    slItemId?: string;
    quantity?: number;
    onAdd?: (itemId: string) => void;
    onRemove?: () => void;
    style?: StyleProp<ViewStyle>;
    condense?: boolean;
    quantityButtonStyle?: StyleProp<ViewStyle>;
  };

type State = {
  slItem: ListItem | null;
  loadingAdd: boolean;
  /** Taken off the list here: the list as last read may still hold it. */
  removed: boolean;
};

/** Puts the product of a purchase back on the shopping list. */
export class PurchaseAddToShoppingListButtonPure extends Component<Props, State> {
  state: State = { slItem: null, loadingAdd: false, removed: false };

  private requestExecuting = false;

  static getDerivedStateFromProps(props: Props, { removed, slItem }: State) {
    if (removed) return null;
    const { slItemId, quantity, slItemsProductIds, purchase } = props;
    if (slItemId) return { slItem: { id: slItemId, quantity } };
    return { slItem: slItemsProductIds[purchase.node.product?.id ?? ''] ?? slItem };
  }

  private onAddToShoppingList = async () => {
    triggerHapticFeedback();
    const productId = this.props.purchase.node.product?.id;
    if (this.requestExecuting || !productId) return;
    this.requestExecuting = true;
    this.setState({ loadingAdd: true, removed: false });
    const added = await addToList(productId, this.props, ALREADY_THERE);
    if (added?.itemId) {
      this.props.onAdd?.(added.itemId);
      this.setState({ slItem: { id: added.itemId, quantity: 1 } });
    }
    this.requestExecuting = false;
    this.setState({ loadingAdd: false });
  };

  private onRemoveFromShoppingList = async () => {
    triggerHapticFeedback();
    const { slItem } = this.state;
    if (this.requestExecuting || !slItem) return;
    this.requestExecuting = true;
    this.setState({ slItem: null, removed: true });
    if (await removeFromList(slItem.id, this.props)) this.props.onRemove?.();
    else this.setState({ slItem, removed: false });
    this.requestExecuting = false;
  };

  render() {
    const { condense, style, quantityButtonStyle } = this.props;
    const { slItem, loadingAdd } = this.state;
    if (loadingAdd) {
      return <Loading imageStyle={styles.loadingPicture} style={styles.loading} />;
    }
    if (slItem) {
      return (
        <View style={quantityButtonStyle}>
          <ShoppingListProductQuantityButtons
            condense={condense}
            item={slItem}
            key={slItem.id}
            noRefresh
            onRemove={cancelLaterRemoval => {
              cancelLaterRemoval();
              this.onRemoveFromShoppingList();
            }}
          />
        </View>
      );
    }
    return (
      <ThemeButton
        icon={condense ? <PlusWithRoom /> : <Plus />}
        onPress={this.onAddToShoppingList}
        style={[styles.button, condense && styles.condensed, style]}
        text="Shopping List"
        textStyle={condense && styles.condensedText}
      />
    );
  }
}

export default withAddProductsToShoppingListMutation(
  withDeleteShoppingListItemsMutation(withAvailableSlProducts(PurchaseAddToShoppingListButtonPure)),
);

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
