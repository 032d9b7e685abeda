import { ShelfOrderList } from '../../components/lists/ShelfOrderList';
import {
  useAllRecipeCollections,
  useRecipeCollections,
} from '../../recipes/catalog/useRecipeCollections';
import { collectionChanges } from '../../recipes/changeCollections';
import { CreateRecipeCollectionContainer } from '../../recipes/components/CreateRecipeCollectionContainer';

/** Lets the household add, edit and reorder its collections of recipes. */
export function EditRecipeCollectionsListContainer() {
  const { data: all, error } = useAllRecipeCollections();
  const visible = useRecipeCollections().data;
  // Without a connection, the visible ones are better than none.
  const collections = all ?? (error && visible);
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
