import { useState } from 'react';
import { useDispatch } from 'react-redux';
import { closeProductOptionsCardSingleton } from '../../core/actions/productActions';
import { useIdsOf } from '../../core/data/unsent';
import { closeScreen } from '../../core/navigation/closeScreen';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { openSheet } from '../../core/sheets';
import type { ShelfValues } from '../../core/shelves/shelfChanges';
import { usePantryCategories } from '../catalog/usePantryCategories';
import { CategoryPurchasesOptionsModal } from '../components/CategoryPurchasesOptionsModal';
import { CreateCategoryContainer } from '../components/CreateCategoryContainer';
import { PantryHeaderButtons } from '../components/PantryHeaderButtons';
import { PantrySearch } from '../components/PantrySearch';
import { PurchaseCategoryListContainer } from '../components/PurchaseCategoryListContainer';
import { PurchasesOptionsModal } from '../components/PurchasesOptionsModal';
import { SelectionBar } from '../components/SelectionBar';
import { getPurchaseSearchContainerRef } from '../purchaseSearchRef';

/** Shows one pantry category. */
export default function PurchaseCategoryContainer({
  navigation,
  route,
}: ScreenProps<'PurchaseCategoryContainer'>) {
  const dispatch = useDispatch();
  // The user's changes, kept here because the pantry's query doesn't return hidden categories.
  const [edited, setEdited] = useState<ShelfValues>();
  const [isSelecting, setSelecting] = useState(false);

  const { node: opened } = route.params.category;
  // The category may have been opened before it was saved.
  const ids = useIdsOf(opened.id);
  const listed = usePantryCategories().data?.edges.find(({ node }) => ids.includes(node.id));
  const { name, isDefault, isActive, position } = { ...opened, ...edited, ...listed?.node };
  const id = ids.at(-1) ?? opened.id;
  const category = { id, name, isDefault, isActive, position };

  const changeSelecting = (isOn: boolean) => {
    if (!isOn) dispatch(closeProductOptionsCardSingleton());
    setSelecting(isOn);
  };

  const leave = () => closeScreen(route);

  const openEditor = () =>
    openSheet(<CreateCategoryContainer category={category} onDelete={leave} onEdit={setEdited} />);

  /** The pantry's first screen opens the sheet with all ways to add products. */
  const addPurchases = () => {
    navigation.goBack();
    getPurchaseSearchContainerRef()?.onOpenAddToPantryModal();
  };

  const openOptions = () => {
    const content =
      opened.name === 'All' ? (
        <PurchasesOptionsModal onAdd={addPurchases} />
      ) : (
        <CategoryPurchasesOptionsModal
          category={{ node: category }}
          onDelete={leave}
          onEdit={setEdited}
        />
      );
    openSheet(content);
  };

  return (
    <PantrySearch
      header={
        isSelecting && <SelectionBar cancelText="CANCEL" onCancel={() => changeSelecting(false)} />
      }
      onBack={navigation.goBack}
      rightButtons={<PantryHeaderButtons onOptions={openOptions} optionsLabel="Category options" />}
    >
      <PurchaseCategoryListContainer
        categoryId={id}
        categoryName={name}
        isDefault={isDefault}
        isEditingPantryItems={isSelecting}
        onEditPantryItems={changeSelecting}
        onGone={leave}
        onHeaderPressed={openEditor}
      />
    </PantrySearch>
  );
}
