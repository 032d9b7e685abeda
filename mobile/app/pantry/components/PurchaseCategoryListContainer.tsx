import { useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useWhen } from '../../components/hooks/useWhen';
import { AfterFirstFrame } from '../../components/waiting/AfterFirstFrame';
import { isNotFound } from '../../core/data/read';
import { useSavedIds } from '../../core/data/unsent';
import { NavigationService } from '../../core/navigation/navigationService';
import { openSheet } from '../../core/sheets';
import { COLUMN } from '../../core/theme/rows';
import { ToastService } from '../../core/toast/toastService';
import { useUser } from '../../core/user/useUser';
import { isConsumed } from '../../products/purchaseRecord';
import { askToDeleteAll } from '../askToDeleteAll';
import { countInStock, useCategoryPurchases } from '../catalog/usePantryCategories';
import {
  DEFAULTS_EXCLUDED_FROM_PANTRY_CATEGORY_SORT,
  PANTRY_CATEGORY_SORT,
  PARENT_PRODUCT_CATEGORY_TO_DEFAULT_PANTRY_CATEGORY_DICT,
} from '../categoryTables';
import { useCategorySelection } from '../selection/useCategorySelection';
import { CategoryListActions } from './CategoryListActions';
import { CategoryListHeader } from './CategoryListHeader';
import { EmptyPurchaseList } from './EmptyPurchaseList';
import { PantrySortOptionsModal } from './PantrySortOptionsModal';
import { ListEnd } from './PurchaseListFooter';
import { PurchasesSearchList } from './PurchasesSearchList';
import { renderSelectablePurchase } from './renderSelectablePurchase';
import { SelectableProductsList } from './SelectableProductsList';

type Category = { categoryName: string; isDefault?: boolean | null };

type Props = Category & {
  categoryId: string;
  /**
   * The user is selecting purchases. The surrounding screen holds this state, because its header
   * changes too.
   */
  isEditingPantryItems: boolean;
  onEditPantryItems: (isEditing: boolean) => void;
  onHeaderPressed: () => void;
  /** Called after the category has been emptied, or when another member has deleted it. */
  onGone: () => void;
};

/** Some built-in categories have a fixed order. */
const sortDisabled = ({ categoryName, isDefault }: Category) =>
  !!isDefault && !!DEFAULTS_EXCLUDED_FROM_PANTRY_CATEGORY_SORT[categoryName.toUpperCase()];

function useSortType(category: Category) {
  const chosen = useUser()?.userSetting?.purchaseSortType;
  const sortType = chosen || PANTRY_CATEGORY_SORT.EXPIRATION_WINDOW.value;
  return sortDisabled(category) ? null : sortType;
}

/** The buttons below the list. */
const Actions = ({
  categoryId,
  categoryName,
  onGone,
}: Pick<Props, 'categoryId' | 'categoryName' | 'onGone'>) => (
  <CategoryListActions
    categoryName={categoryName}
    onAdd={() => {
      const category = PARENT_PRODUCT_CATEGORY_TO_DEFAULT_PANTRY_CATEGORY_DICT[categoryName];
      NavigationService.navigate('CategoryProductsContainer', {
        category,
        pantryCategoryId: categoryId,
      });
    }}
    onDelete={() =>
      askToDeleteAll({
        category: { id: categoryId, name: categoryName },
        onConfirm: onGone,
      })
    }
  />
);

/** Lists the purchases of one pantry category in the user's preferred order. */
export function PurchaseCategoryListContainer({
  categoryId,
  categoryName,
  isDefault,
  isEditingPantryItems,
  onEditPantryItems,
  onHeaderPressed,
  onGone,
}: Props) {
  const sortType = useSortType({ categoryName, isDefault });
  const query = useCategoryPurchases(categoryId, sortType);
  // While the user selects, the list stays until it has been read in another order. Otherwise its
  // marks would go, while the card still had the selected purchases.
  const purchases = query.data ?? (isEditingPantryItems ? query.previousData : undefined);
  const savedIds = useSavedIds();
  const selection = useCategorySelection({
    categoryId,
    categoryName,
    sortType,
    purchases: { ...query, data: purchases },
    isSelecting: isEditingPantryItems,
    changeSelecting: onEditPantryItems,
  });
  const inStock = useMemo(
    () => purchases?.edges.filter(({ node }) => !isConsumed(node)) ?? [],
    [purchases],
  );

  // Another member has deleted the category, or the user has left the household.
  const isGone = isNotFound(query.error);
  useWhen(isGone, () => {
    ToastService.showToast(`${categoryName} is no longer in your pantry`);
    onGone();
  });

  const footer = !!purchases?.edges.length && (
    <Actions categoryId={categoryId} categoryName={categoryName} onGone={onGone} />
  );

  const hasControls = !sortDisabled({ categoryName, isDefault });
  return (
    <View style={styles.container}>
      <CategoryListHeader
        categoryName={categoryName}
        onHeaderPressed={onHeaderPressed}
        onSelect={hasControls ? selection.onSelect : undefined}
        onSort={hasControls ? () => openSheet(<PantrySortOptionsModal />) : undefined}
        selectText={selection.selectText}
        sortName={
          Object.values(PANTRY_CATEGORY_SORT).find(({ value }) => value === sortType)?.short_name
        }
        totalCount={purchases && countInStock(purchases)}
      />
      <AfterFirstFrame>
        {isEditingPantryItems && purchases ? (
          <SelectableProductsList
            ListEmptyComponent={
              <EmptyPurchaseList categoryId={categoryId} categoryName={categoryName} />
            }
            ListFooterComponent={<ListEnd pageInfo={purchases.pageInfo}>{footer}</ListEnd>}
            onToggle={selection.onToggle}
            products={inStock}
            readMore={query.readMore}
            ref={selection.list}
            refetch={query.refetch}
            renderItem={renderSelectablePurchase}
            savedIds={savedIds}
          />
        ) : (
          <PurchasesSearchList
            afterRemove={() => onEditPantryItems(false)}
            categoryId={categoryId}
            categoryName={categoryName}
            footer={footer}
            purchases={query}
          />
        )}
      </AfterFirstFrame>
    </View>
  );
}

const styles = StyleSheet.create({ container: { ...COLUMN, backgroundColor: 'white', flex: 1 } });
