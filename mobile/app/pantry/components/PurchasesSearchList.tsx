import { FlashList, type ListRenderItemInfo } from '@shopify/flash-list';
import { Component, createRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { connect } from 'react-redux';
import Loading from '../../components/common/Loading';
import { TryAgain } from '../../components/common/TryAgain';
import { openOptionsModal } from '../../core/actions/modalActions';
import {
  closeProductOptionsCardSingleton,
  openProductOptionsCardSingleton,
} from '../../core/actions/productActions';
import { NavigationService } from '../../core/navigation/navigationService';
import { ToastService } from '../../core/toast/toastService';
import { RefreshControl } from '../../platform/RefreshControl';
import { SelectIngredientMatch } from '../../products/components/SelectIngredientMatch';
import type { ProductOptionsCardOptions } from '../../products/productOptionsCards';
import { askToDeleteAll } from '../askToDeleteAll';
import type { WithCategoryPurchases } from '../catalog/withPantryCategories';
import {
  type WithDeleteAllPurchases,
  withDeleteAllPurchasesMutation,
} from '../catalog/withPurchaseChanges';
import {
  DEFAULTS_EXCLUDED_FROM_PANTRY_CATEGORY_SORT,
  PANTRY_CATEGORY_SORT,
  PARENT_PRODUCT_CATEGORY_TO_DEFAULT_PANTRY_CATEGORY_DICT,
} from '../categoryTables';
import { PANTRY_EDIT_CATEGORY_BUTTONS } from '../productOptionsButtons';
import { isConsumed, type PurchaseRecord } from '../purchaseRecord';
import type { Selection } from '../selection';
import { CategoryListActions } from './CategoryListActions';
import { CategoryListHeader } from './CategoryListHeader';
import EmptyPurchaseList from './EmptyPurchaseList';
import PantrySortOptionsModal from './PantrySortOptionsModal';
import { PurchaseListFooterPure } from './PurchaseListFooter';
import { PurchaseRowWithQuantity } from './PurchaseRowWithQuantity';
import { SelectableProductsList } from './SelectableProductsList';
import { SelectionMark } from './SelectionMark';

type Edge = { node: PurchaseRecord & { id: string } };

type ListedPurchases = {
  edges: readonly Edge[];
  pageInfo: { hasNextPage: boolean; endCursor: string | null };
  totalCount?: number | null;
};

export type CategoryProps = {
  categoryId: string;
  categoryName: string;
  isDefault?: boolean | null;
  /** The user selects purchases; the screen around the list knows, for its header changes too. */
  isEditingPantryItems?: boolean;
  onEditPantryItems?: (isEditing: boolean) => void;
  onHeaderPressed?: () => void;
};

type Props = Partial<CategoryProps> &
  Partial<Pick<WithCategoryPurchases, 'householdPurchasesForPantryCategory'>> &
  WithDeleteAllPurchases & {
    purchases?: ListedPurchases;
    loading?: boolean;
    error?: unknown;
    refetch?: () => unknown;
    fetchMore?: () => Promise<unknown>;
    sortType?: string | null;
    /** The search whose results are shown; they come from the whole pantry. */
    submittedSearchTerm?: string;
    openOptionsModal: (...request: Parameters<typeof openOptionsModal>) => void;
    openProductOptionsCardSingleton: (request: { options: ProductOptionsCardOptions }) => void;
    closeProductOptionsCardSingleton: () => void;
  };

const NO_ANCHOR = { disabled: true };

const keyExtractor = ({ node }: Edge) => `${node.id}_${node.status}`;
const keyExtractorPurchase = ({ node }: Edge) => node.id;

/** What has been removed since the list was read still stands in it, to be bought again. */
const countInStock = (list: Props['householdPurchasesForPantryCategory']) =>
  list && list.totalCount - list.edges.filter(({ node }) => isConsumed(node)).length;

/** Some built-in categories are an order of their own. */
export const sortDisabled = ({ categoryName = '', isDefault }: Partial<CategoryProps>) =>
  !!isDefault && !!DEFAULTS_EXCLUDED_FROM_PANTRY_CATEGORY_SORT[categoryName.toUpperCase()];

/** The purchases of one pantry category, or those that a search of the pantry has found. */
export class PurchasesSearchListPure extends Component<Props, { isAllSelected: boolean }> {
  state = { isAllSelected: false };

  private selectableList = createRef<SelectableProductsList<Edge>>();

  private onEditPressed = () => {
    const { onEditPantryItems, isEditingPantryItems } = this.props;
    this.setState({ isAllSelected: false });
    this.selectableList.current?.unselectAll();
    onEditPantryItems?.(!isEditingPantryItems);
  };

  private onSelectUnselectAll = () => {
    const { isAllSelected } = this.state;
    if (isAllSelected) this.selectableList.current?.unselectAll();
    else this.selectableList.current?.selectAll();
    this.setState({ isAllSelected: !isAllSelected });
  };

  private onToggle = ({ selectedProductIds, selectedPurchaseIds, allSelected }: Selection) => {
    const { purchases, categoryName, categoryId, sortType } = this.props;
    if (selectedPurchaseIds.length === 0) {
      this.props.closeProductOptionsCardSingleton();
      return;
    }
    const selected = new Set(selectedPurchaseIds);
    this.props.openProductOptionsCardSingleton({
      options: {
        allSelected,
        selectedProducts: purchases?.edges
          .map(({ node }) => node)
          .filter(({ id }) => selected.has(id)),
        ids: selectedProductIds,
        purchaseIds: selectedPurchaseIds,
        purchaseCategoryName: categoryName,
        purchaseCategoryId: categoryId,
        sortType,
        customSideEffect: this.closeEditingPantryItems,
        buttonsSet: PANTRY_EDIT_CATEGORY_BUTTONS,
      },
    });
  };

  private closeEditingPantryItems = () => this.props.onEditPantryItems?.(false);

  private showUndoRemove = (cancel: () => void) =>
    ToastService.showToastInModalWithAction(
      'The product was removed from your pantry.',
      'UNDO',
      cancel,
    );

  private onOpenSortTypes = () =>
    this.props.openOptionsModal({ content: <PantrySortOptionsModal /> });

  private onAdd = () => {
    const { categoryName = '' } = this.props;
    const category = PARENT_PRODUCT_CATEGORY_TO_DEFAULT_PANTRY_CATEGORY_DICT[categoryName];
    NavigationService.navigate('CategoryProductsContainer', { category });
  };

  private onConfirmDelete = () => {
    const { categoryId, categoryName, deleteAllPurchases } = this.props;
    if (!categoryId || !categoryName) return undefined;
    return askToDeleteAll({
      category: { id: categoryId, name: categoryName },
      deleteAllPurchases,
      onDeleted: NavigationService.goBack,
    });
  };

  private handleFetchMore = async () => {
    const { loading, error, purchases, fetchMore } = this.props;
    if (loading || error || !purchases?.pageInfo.hasNextPage) return;
    try {
      await fetchMore?.();
    } catch {
      // The end of the list asks again when it is next reached.
    }
  };

  private renderRow = ({ item }: ListRenderItemInfo<Edge>) => {
    const { categoryName, openOptionsModal, refetch } = this.props;
    const { product } = item.node;
    return (
      <>
        <PurchaseRowWithQuantity
          additionalDeleteButton={false}
          addToShoppingList
          afterRemove={this.closeEditingPantryItems}
          deleteTextButton
          expirationText
          largeImageFile={product?.largeImageFile}
          noBorder
          onRemove={this.showUndoRemove}
          openOptionsModal={openOptionsModal}
          productName={product?.productName}
          purchase={item}
        />
        {categoryName === 'Missing Ingredient Match' && !!product && (
          <SelectIngredientMatch product={product} refetch={refetch} />
        )}
      </>
    );
  };

  private renderSelectableRow = (
    item: Edge,
    _index: number,
    toggleItem: (item: Edge, selected: boolean) => void,
    selected: boolean,
  ) => {
    const toggle = () => toggleItem(item, selected);
    const { id, product } = item.node;
    return (
      <PurchaseRowWithQuantity
        alwaysUpdate
        expirationText
        largeImageFile={product?.largeImageFile}
        noBorder
        onOpen={toggle}
        productName={product?.productName}
        purchase={item}
        renderButtons={() => (
          <SelectionMark
            key={id}
            name={product?.productName}
            onPress={toggle}
            selected={selected}
          />
        )}
      />
    );
  };

  private renderFooter() {
    const { loading, error, purchases, submittedSearchTerm, categoryId, categoryName } = this.props;
    if (loading || error || !purchases) return null;
    if (purchases.pageInfo.hasNextPage) {
      return (
        <View style={styles.nextPage}>
          <Loading />
        </View>
      );
    }
    if (submittedSearchTerm) return <PurchaseListFooterPure searchTerm={submittedSearchTerm} />;
    if (!categoryId || purchases.edges.length === 0) return null;
    return (
      <CategoryListActions
        categoryName={categoryName}
        onAdd={this.onAdd}
        onDelete={this.onConfirmDelete}
      />
    );
  }

  private renderContent() {
    const { purchases, error, loading, refetch, isEditingPantryItems } = this.props;
    const { categoryName, submittedSearchTerm } = this.props;
    if (!purchases) {
      if (error) return <TryAgain onPress={refetch} />;
      return loading ? <Loading /> : null;
    }
    const shared = {
      ListEmptyComponent: (
        <EmptyPurchaseList categoryName={categoryName} submittedSearchTerm={submittedSearchTerm} />
      ),
      ListFooterComponent: this.renderFooter(),
    };
    if (isEditingPantryItems) {
      return (
        <SelectableProductsList
          {...shared}
          fetchMore={this.handleFetchMore}
          keyExtractor={keyExtractorPurchase}
          onToggle={this.onToggle}
          products={purchases.edges}
          ref={this.selectableList}
          refetch={refetch}
          renderItem={this.renderSelectableRow}
          selectorKey="selectedPurchaseIdsDict"
        />
      );
    }
    return (
      <FlashList
        {...shared}
        data={purchases.edges}
        keyExtractor={keyExtractor}
        // A first row that comes back would otherwise stand above the visible ones.
        maintainVisibleContentPosition={NO_ANCHOR}
        onEndReached={this.handleFetchMore}
        onEndReachedThreshold={0.5}
        refreshControl={refetch && <RefreshControl onRefresh={refetch} refreshing={false} />}
        renderItem={this.renderRow}
        showsVerticalScrollIndicator={false}
      />
    );
  }

  render() {
    const { categoryName, sortType, submittedSearchTerm, isEditingPantryItems } = this.props;
    const { householdPurchasesForPantryCategory, onHeaderPressed } = this.props;
    const hasControls = !sortDisabled(this.props) && !submittedSearchTerm;
    return (
      <View style={styles.container}>
        {!!categoryName && (
          <CategoryListHeader
            categoryName={categoryName}
            onHeaderPressed={onHeaderPressed}
            onSelect={
              hasControls
                ? isEditingPantryItems
                  ? this.onSelectUnselectAll
                  : this.onEditPressed
                : undefined
            }
            onSort={hasControls ? this.onOpenSortTypes : undefined}
            selectText={this.getSelectAllEditText()}
            sortName={
              Object.values(PANTRY_CATEGORY_SORT).find(({ value }) => value === sortType)
                ?.short_name
            }
            totalCount={countInStock(householdPurchasesForPantryCategory)}
          />
        )}
        {this.renderContent()}
      </View>
    );
  }

  private getSelectAllEditText() {
    if (!this.props.isEditingPantryItems) return 'MULTI-SELECT';
    return this.state.isAllSelected ? 'UNSELECT ALL' : 'SELECT ALL';
  }
}

export const PurchasesSearchList = connect(null, {
  openOptionsModal,
  openProductOptionsCardSingleton,
  closeProductOptionsCardSingleton,
})(withDeleteAllPurchasesMutation(PurchasesSearchListPure));

const styles = StyleSheet.create({
  container: { backgroundColor: 'white', flex: 1 },
  nextPage: { height: 120 },
});
