import { Component } from 'react';
import { Image, StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import { connect } from 'react-redux';
import { openAdditionalModal } from '../../core/actions/modalActions';
import { logError } from '../../core/logging/log';
import {
  withCreateMultiplePurchasesMutation,
  withDeletePurchaseMutation,
  withUpdatePurchases,
} from '../../pantry/catalog/withPurchaseChanges';
import SelectPurchaseCategoriesModal from '../../pantry/components/SelectPurchaseCategoriesModal';
import type { ProductOptionsButton } from '../../pantry/productOptionsButtons';
import { PLATFORM_LOOK } from '../../platform/look';
import {
  withAddProductsToShoppingListMutation,
  withDeleteShoppingListItemsMutation,
} from '../../shopping/catalog/withShoppingListChanges';
import { SELECTION_ACTIONS } from '../selectionActions';
import { attempt, type Card } from '../selectionCard';

type Props = Omit<Card, 'undos' | 'openCategories'> & {
  openAdditionalModal: typeof openAdditionalModal;
};

type State = { buttons: readonly ProductOptionsButton[] };

const newIds = (known: string[], next: string[]) => next.filter(id => !known.includes(id));

export class ProductOptionsCardsButtonsPure extends Component<Props, State> {
  state: State = { buttons: this.props.options.buttonsSet.buttons };

  private actionTaken = false;
  /** The buttons whose action is not done yet: the second tap of a double tap does nothing. */
  private underWay = new Set<string>();
  // A toast's "Undo" outlives the card, so each card keeps its own.
  private undos: Card['undos'] = {};

  componentDidUpdate({ options: known }: Props) {
    const { options, selectItems, stopTimeout } = this.props;
    if (options === known) return;
    if (this.actionTaken && options.ids.length !== known.ids.length) {
      // The action on the former selection is done; this is a new one.
      this.actionTaken = false;
      stopTimeout();
      const { ids, purchaseIds } = options;
      selectItems(newIds(known.ids, ids), newIds(known.purchaseIds, purchaseIds), true);
    }
    this.setState({ buttons: options.buttonsSet.buttons });
  }

  private openCategories: Card['openCategories'] = purchases =>
    this.props.openAdditionalModal({
      content: <SelectPurchaseCategoriesModal manyPurchases={purchases} />,
    });

  private onButtonAction = async ({ id, func, startTimeout }: ProductOptionsButton) => {
    const { options, resetTimeout, stopTimeout } = this.props;
    const { openCategories, undos } = this;
    resetTimeout();
    if (this.underWay.has(id)) return;
    this.underWay.add(id);
    const card = { ...this.props, openCategories, undos };
    const isDone = await attempt(() => SELECTION_ACTIONS[func](card));
    this.underWay.delete(id);
    if (!isDone) return;

    try {
      const { postAction, sideEffect } = options.buttonsSet;
      options.customSideEffect?.();
      this.setState(({ buttons }) => ({
        buttons: buttons
          .flatMap(button => (button.id === id && postAction?.[id]) || [button])
          .flatMap(button => sideEffect?.[id]?.[button.id] ?? [button]),
      }));
      this.actionTaken = true;
      if (startTimeout) resetTimeout(true);
      else stopTimeout();
    } catch (error) {
      logError(error);
    }
  };

  render() {
    return (
      <View style={styles.row}>
        {this.state.buttons.map(button => (
          <TouchableOpacity
            accessibilityRole="button"
            key={button.id}
            onPress={() => this.onButtonAction(button)}
            style={[styles.button, button.containerStyle]}
          >
            <Image
              resizeMode="contain"
              source={button.icon}
              style={[styles.icon, button.style]}
              tintColor="white"
            />
            <Text numberOfLines={1} style={styles.name}>
              {button.name}
            </Text>
          </TouchableOpacity>
        ))}
      </View>
    );
  }
}

export default connect(null, { openAdditionalModal })(
  withDeletePurchaseMutation(
    withCreateMultiplePurchasesMutation(
      withUpdatePurchases(
        withAddProductsToShoppingListMutation(
          withDeleteShoppingListItemsMutation(ProductOptionsCardsButtonsPure),
        ),
      ),
    ),
  ),
);

const styles = StyleSheet.create({
  row: {
    alignSelf: 'center',
    flexDirection: 'row',
    maxWidth: 480,
    width: '100%',
  },
  // As high as the tab bar that it covers: toasts stand right above.
  button: {
    alignItems: 'center',
    flex: 1,
    gap: 3,
    height: PLATFORM_LOOK.bottomTabsHeight,
    justifyContent: 'center',
  },
  icon: { height: 28, width: 28 },
  name: { color: 'white', fontFamily: 'Lato-Black', fontSize: 10 },
});
