import { ShelfOrderList } from '../../components/lists/ShelfOrderList';
import { useAllRecipeCollections } from '../../recipes/catalog/useRecipeCollections';
import { collectionChanges } from '../../recipes/changeCollections';
import { CreateRecipeCollectionContainer } from '../../recipes/components/CreateRecipeCollectionContainer';

/** Lets the household add, edit and reorder its collections of recipes. */
export default function EditRecipeCollectionsListContainer() {
  const { data: collections, error } = useAllRecipeCollections();
  return (
    <ShelfOrderList
      addText="+ Add a collection"
      error={error}
      hiddenTitle="HIDDEN COLLECTIONS"
      renderForm={collection => <CreateRecipeCollectionContainer collection={collection} />}
      saveOrder={collectionChanges.saveOrder}
      shelves={collections?.edges}
      title="Recipe Collections"
    />
  );
}
