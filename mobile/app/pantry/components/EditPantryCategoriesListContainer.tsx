import { ShelfOrderList } from '../../components/lists/ShelfOrderList';
import { useAllPantryCategories } from '../catalog/usePantryCategories';
import { categoryChanges } from '../changeCategories';
import { CreateCategoryContainer } from './CreateCategoryContainer';

/** Lets the household add, edit and reorder its pantry categories. */
export default function EditPantryCategoriesListContainer() {
  const { categories, error } = useAllPantryCategories();
  return (
    <ShelfOrderList
      addText="+ Add a category"
      error={error}
      hiddenTitle="HIDDEN CATEGORIES"
      renderForm={category => <CreateCategoryContainer category={category} />}
      saveOrder={categoryChanges.saveOrder}
      shelves={categories}
      title="Pantry Categories"
    />
  );
}
