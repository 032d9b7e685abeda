import { ShelfOrderList } from '../../components/common/ShelfOrderList';
import { useAllRecipeCollections } from '../catalog/useRecipeCollections';
import { collectionChanges } from '../changeCollections';
import { CreateRecipeCollectionContainer } from './CreateRecipeCollectionContainer';

/** Lets the household add, edit and reorder its collections of recipes. */
export default function EditRecipeCollectionsListContainer() {
  const { householdRecipeCollections, error } = useAllRecipeCollections();
  return (
    <ShelfOrderList
      addText="+ Add a collection"
      error={error}
      hiddenTitle="HIDDEN COLLECTIONS"
      renderForm={collection => <CreateRecipeCollectionContainer collection={collection} />}
      saveOrder={collectionChanges.saveOrder}
      shelves={householdRecipeCollections?.edges}
      title="Recipe Collections"
    />
  );
}
