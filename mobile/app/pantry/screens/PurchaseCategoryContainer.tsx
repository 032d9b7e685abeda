import { Component } from 'react';
import { StyleSheet, Text, TouchableOpacity } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';
import { connect } from 'react-redux';
import { openOptionsModal } from '../../core/actions/modalActions';
import { closeProductOptionsCardSingleton } from '../../core/actions/productActions';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { THEME_GREEN } from '../../core/theme/colors';
import {
  type WithHouseholdPantryCategories,
  withHouseholdPantryCategoriesQuery,
} from '../catalog/withPurchases';
import type { CategoryValues } from '../changeCategories';
import CategoryPurchasesOptionsModal from '../components/CategoryPurchasesOptionsModal';
import CreateCategoryContainer from '../components/CreateCategoryContainer';
import { PantryHeaderButtons } from '../components/PantryHeaderButtons';
import { PantrySearch } from '../components/PantrySearch';
import PurchaseCategoryListContainer from '../components/PurchaseCategoryListContainer';
import PurchasesOptionsModal from '../components/PurchasesOptionsModal';
import { WayOut } from '../components/WayOut';
import { getPurchaseSearchContainerRef } from '../purchaseSearchRef';

const actions = { openOptionsModal, closeProductOptionsCardSingleton };

type Props = ScreenProps<'PurchaseCategoryContainer'> &
  WithHouseholdPantryCategories &
  typeof actions;

type State = {
  /** What the user has changed of the category from here: the pantry no longer lists a hidden one. */
  edited?: CategoryValues;
  isEditingPantryItems: boolean;
};

/** One category of the pantry. */
export class PurchaseCategoryContainer extends Component<Props, State> {
  state: State = { isEditingPantryItems: false };

  /** The category as it is now: it may have been changed since the screen was opened. */
  private getCategory() {
    const { route, householdPantryCategories } = this.props;
    const { node: opened } = route.params.category;
    const listed = householdPantryCategories?.edges.find(({ node }) => node.id === opened.id);
    const current = { ...opened, ...this.state.edited, ...listed?.node };
    const { id, name, isDefault, isActive, position } = current;
    return { id, name, isDefault, isActive, position };
  }

  private onCategoryEdited = (edited: CategoryValues) => this.setState({ edited });

  private setIsEditingPantryItems = (isEditingPantryItems: boolean) => {
    if (!isEditingPantryItems) this.props.closeProductOptionsCardSingleton();
    this.setState({ isEditingPantryItems });
  };

  private onCancelEditingPantryItems = () => this.setIsEditingPantryItems(false);

  private onEdit = () =>
    this.props.openOptionsModal({
      content: (
        <CreateCategoryContainer
          category={this.getCategory()}
          onDelete={this.props.navigation.goBack}
          onEdit={this.onCategoryEdited}
          refetchPantry
        />
      ),
    });

  /** The pantry's first screen knows every way of adding. */
  private onAdd = () => {
    this.props.navigation.goBack();
    getPurchaseSearchContainerRef()?.onOpenAddToPantryModal();
  };

  private onCategoryOptions = () => {
    const { navigation, route } = this.props;
    const content =
      route.params.category.node.name === 'All' ? (
        <PurchasesOptionsModal onAdd={this.onAdd} />
      ) : (
        <CategoryPurchasesOptionsModal
          category={{ node: this.getCategory() }}
          onDelete={navigation.goBack}
          onEdit={this.onCategoryEdited}
        />
      );
    this.props.openOptionsModal({ content });
  };

  private renderSelectionHeader = () => (
    <SafeAreaView edges={['top']} style={styles.selectionHeader}>
      <WayOut onBack={this.onCancelEditingPantryItems} />
      <TouchableOpacity
        accessibilityRole="button"
        hitSlop={10}
        onPress={this.onCancelEditingPantryItems}
      >
        <Text style={styles.cancel}>CANCEL</Text>
      </TouchableOpacity>
    </SafeAreaView>
  );

  render() {
    const { isEditingPantryItems } = this.state;
    const { id, name, isDefault } = this.getCategory();
    return (
      <PantrySearch
        header={isEditingPantryItems && this.renderSelectionHeader()}
        onBack={this.props.navigation.goBack}
        rightButtons={
          <PantryHeaderButtons onOptions={this.onCategoryOptions} optionsLabel="Category options" />
        }
      >
        <PurchaseCategoryListContainer
          categoryId={id}
          categoryName={name}
          isDefault={isDefault}
          isEditingPantryItems={isEditingPantryItems}
          onEditPantryItems={this.setIsEditingPantryItems}
          onHeaderPressed={this.onEdit}
        />
      </PantrySearch>
    );
  }
}

export default connect(
  null,
  actions,
)(withHouseholdPantryCategoriesQuery(PurchaseCategoryContainer));

const styles = StyleSheet.create({
  selectionHeader: { alignItems: 'flex-start', paddingHorizontal: 20 },
  cancel: {
    color: THEME_GREEN,
    fontFamily: 'Lato-Black',
    fontSize: 14,
    height: 65,
    lineHeight: 55,
  },
});
