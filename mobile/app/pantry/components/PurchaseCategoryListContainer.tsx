import { useEffect, useMemo, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDispatch } from 'react-redux';
import {
  closeProductOptionsCardSingleton,
  openProductOptionsCardSingleton,
} from '../../core/actions/productActions';
import { isNotFound } from '../../core/graphql/isNotFound';
import { NavigationService } from '../../core/navigation/navigationService';
import { openSheet } from '../../core/sheets';
import { showFailure } from '../../core/toast/failures';
import { ToastService } from '../../core/toast/toastService';
import { useUser } from '../../core/user/withUser';
import { isConsumed } from '../../products/purchaseRecord';
import { askToDeleteAll } from '../askToDeleteAll';
import {
  type CategoryPurchases,
  countInStock,
  useCategoryPurchases,
} from '../catalog/withPantryCategories';
import {
  DEFAULTS_EXCLUDED_FROM_PANTRY_CATEGORY_SORT,
  PANTRY_CATEGORY_SORT,
  PARENT_PRODUCT_CATEGORY_TO_DEFAULT_PANTRY_CATEGORY_DICT,
} from '../categoryTables';
import type { Selection } from '../selection';
import { PANTRY_EDIT_CATEGORY_BUTTONS } from '../selection/productOptionsButtons';
import type { ProductOptionsCardOptions } from '../selection/productOptionsCards';
import { CategoryListActions } from './CategoryListActions';
import { CategoryListHeader } from './CategoryListHeader';
import EmptyPurchaseList from './EmptyPurchaseList';
import PantrySortOptionsModal from './PantrySortOptionsModal';
import { ListEnd } from './PurchaseListFooter';
import { PurchasesSearchList } from './PurchasesSearchList';
import { renderSelectablePurchase } from './renderSelectablePurchase';
import { SelectableProductsList } from './SelectableProductsList';

type Category = { categoryName: string; isDefault?: boolean | null };
type Edge = CategoryPurchases['edges'][number];

type Props = Category & {
  categoryId: string;
  /**
   * The user is selecting purchases. The surrounding screen holds this state, because its header
   * changes too.
   */
  isEditingPantryItems: boolean;
  onEditPantryItems: (isEditing: boolean) => void;
  onHeaderPressed: () => void;
};

/** Some built-in categories have a fixed order. */
const sortDisabled = ({ categoryName, isDefault }: Category) =>
  !!isDefault && !!DEFAULTS_EXCLUDED_FROM_PANTRY_CATEGORY_SORT[categoryName.toUpperCase()];

function useSortType(category: Category) {
  const chosen = useUser().userQuery.data?.me?.userSetting?.purchaseSortType;
  const sortType = chosen || PANTRY_CATEGORY_SORT.EXPIRATION_WINDOW.value;
  return sortDisabled(category) ? null : sortType;
}

type Editing = Pick<Props, 'isEditingPantryItems' | 'onEditPantryItems'> & {
  isComplete: boolean;
  readRest: () => Promise<void>;
};

/** The first press starts the selection, the next one selects all, and another one selects none. */
function useSelectAll({ isEditingPantryItems, onEditPantryItems, isComplete, readRest }: Editing) {
  const selectableList = useRef<SelectableProductsList<Edge>>(null);
  const [isAllSelected, setAllSelected] = useState(false);
  const [isSelectingAll, setSelectingAll] = useState(false);

  // "All" includes purchases on pages that haven't been read yet, so these are read first.
  useEffect(() => {
    if (!isSelectingAll || !isComplete) return;
    selectableList.current?.selectAll();
    setSelectingAll(false);
  }, [isSelectingAll, isComplete]);

  const onSelect = async () => {
    if (!isEditingPantryItems) {
      setAllSelected(false);
      onEditPantryItems(true);
      return;
    }
    if (isAllSelected) {
      selectableList.current?.unselectAll();
      return;
    }
    setSelectingAll(true);
    try {
      await readRest();
    } catch (error) {
      showFailure(error);
      setSelectingAll(false);
    }
  };
  return { selectableList, isAllSelected, setAllSelected, onSelect };
}

const keyExtractor = ({ node }: Edge) => node.id;

/** Lists the purchases of one pantry category in the user's preferred order. */
export default function PurchaseCategoryListContainer({
  categoryId,
  categoryName,
  isDefault,
  isEditingPantryItems,
  onEditPantryItems,
  onHeaderPressed,
}: Props) {
  const dispatch = useDispatch();
  const sortType = useSortType({ categoryName, isDefault });
  const query = useCategoryPurchases(categoryId, sortType);
  const purchases = query.data;
  const isComplete = !purchases?.pageInfo.hasNextPage;
  const { selectableList, isAllSelected, setAllSelected, onSelect } = useSelectAll({
    isEditingPantryItems,
    onEditPantryItems,
    isComplete,
    readRest: query.readRest,
  });
  const inStock = useMemo(
    () => purchases?.edges.filter(({ node }) => !isConsumed(node)) ?? [],
    [purchases],
  );
  const stopEditing = () => onEditPantryItems(false);

  // Another member has deleted the category, or the user has left the household.
  const isGone = isNotFound(query.error);
  useEffect(() => {
    if (!isGone) return;
    ToastService.showToast(`${categoryName} is no longer in your pantry`);
    NavigationService.goBack();
  }, [isGone, categoryName]);

  const onToggle = ({ selectedProductIds, selectedPurchaseIds, ...selection }: Selection) => {
    const allSelected = selection.allSelected && isComplete;
    setAllSelected(allSelected);
    if (selectedPurchaseIds.length === 0) {
      dispatch(closeProductOptionsCardSingleton());
      return;
    }
    const selected = new Set(selectedPurchaseIds);
    const options: ProductOptionsCardOptions = {
      allSelected,
      selectedProducts: purchases?.edges
        .map(({ node }) => node)
        .filter(({ id }) => selected.has(id)),
      ids: selectedProductIds,
      purchaseIds: selectedPurchaseIds,
      purchaseCategoryName: categoryName,
      purchaseCategoryId: categoryId,
      sortType,
      customSideEffect: stopEditing,
      buttonsSet: PANTRY_EDIT_CATEGORY_BUTTONS,
    };
    dispatch(openProductOptionsCardSingleton({ options }));
  };

  const footer = !!purchases?.edges.length && (
    <CategoryListActions
      categoryName={categoryName}
      onAdd={() => {
        const category = PARENT_PRODUCT_CATEGORY_TO_DEFAULT_PANTRY_CATEGORY_DICT[categoryName];
        NavigationService.navigate('CategoryProductsContainer', { category });
      }}
      onDelete={() =>
        askToDeleteAll({
          category: { id: categoryId, name: categoryName },
          onDeleted: NavigationService.goBack,
        })
      }
    />
  );

  const hasControls = !sortDisabled({ categoryName, isDefault });
  const selectText = isAllSelected ? 'UNSELECT ALL' : 'SELECT ALL';
  return (
    <View style={styles.container}>
      <CategoryListHeader
        categoryName={categoryName}
        onHeaderPressed={onHeaderPressed}
        onSelect={hasControls ? onSelect : undefined}
        onSort={hasControls ? () => openSheet(<PantrySortOptionsModal />) : undefined}
        selectText={isEditingPantryItems ? selectText : 'MULTI-SELECT'}
        sortName={
          Object.values(PANTRY_CATEGORY_SORT).find(({ value }) => value === sortType)?.short_name
        }
        totalCount={purchases && countInStock(purchases)}
      />
      {isEditingPantryItems && purchases ? (
        <SelectableProductsList
          keyExtractor={keyExtractor}
          ListEmptyComponent={<EmptyPurchaseList categoryName={categoryName} />}
          ListFooterComponent={<ListEnd pageInfo={purchases.pageInfo}>{footer}</ListEnd>}
          onToggle={onToggle}
          products={inStock}
          readMore={query.readMore}
          ref={selectableList}
          refetch={query.refetch}
          renderItem={renderSelectablePurchase}
          selectorKey="selectedPurchaseIdsDict"
        />
      ) : (
        <PurchasesSearchList
          afterRemove={stopEditing}
          categoryName={categoryName}
          footer={footer}
          purchases={query}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({ container: { backgroundColor: 'white', flex: 1 } });
