import { ShelfOrderList } from '../../components/lists/ShelfOrderList';
import type { EditableCategoryEdge } from '../catalog/pantryCategoriesCatalog';
import { useAllPantryCategories } from '../catalog/usePantryCategories';
import { categoryChanges } from '../changeCategories';
import { CreateCategoryContainer } from './CreateCategoryContainer';

type Props = {
  /** Receives the categories in their latest order when the user leaves the list. */
  saveCategories?: (categories: readonly EditableCategoryEdge[]) => void;
};

/** Lets the household add, edit and reorder its pantry categories. */
export function EditPantryCategoriesListContainer({ saveCategories }: Props) {
  const { categories, error } = useAllPantryCategories();
  return (
    <ShelfOrderList
      addText="+ Add a category"
      error={error}
      hiddenTitle="HIDDEN CATEGORIES"
      onLeave={saveCategories}
      renderForm={category => <CreateCategoryContainer category={category} />}
      saveOrder={categoryChanges.saveOrder}
      shelves={categories}
      title="Pantry Categories"
    />
  );
}
