import { ShelfOrderList } from '../../components/common/ShelfOrderList';
import type { EditableCategoryEdge } from '../catalog/pantryCategoriesCatalog';
import { useAllPantryCategories } from '../catalog/withPantryCategories';
import { categoryChanges } from '../changeCategories';
import CreateCategoryContainer from './CreateCategoryContainer';

type Props = {
  /** Receives the categories as they stand when the list is left. */
  saveCategories?: (categories: readonly EditableCategoryEdge[]) => void;
};

/** The household's pantry categories, to be put in order, edited and added. */
export default function EditPantryCategoriesListContainer({ saveCategories }: Props) {
  const { householdPantryCategories, error } = useAllPantryCategories();
  return (
    <ShelfOrderList
      addText="+ Add a category"
      error={error}
      hiddenTitle="HIDDEN CATEGORIES"
      onLeave={saveCategories}
      renderForm={category => <CreateCategoryContainer category={category} />}
      saveOrder={categoryChanges.saveOrder}
      shelves={householdPantryCategories?.edges}
      title="Pantry Categories"
    />
  );
}
