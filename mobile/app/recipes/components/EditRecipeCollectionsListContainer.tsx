import { ShelfOrderList } from '../../components/common/ShelfOrderList';
import { useAllRecipeCollections } from '../catalog/useRecipeCollections';
import { collectionChanges } from '../changeCollections';
import { CreateRecipeCollectionContainer } from './CreateRecipeCollectionContainer';

/** The household's collections of recipes, to be put in order, edited and added. */
export default function EditRecipeCollectionsListContainer({ close }: { close?: () => void }) {
  const { householdRecipeCollections, error } = useAllRecipeCollections();
  return (
    <ShelfOrderList
      addText="+ Add a collection"
      close={close}
      error={error}
      formId="CreateRecipeCollectionContainer"
      hiddenTitle="HIDDEN COLLECTIONS"
      renderForm={(collection, closeForm) => (
        <CreateRecipeCollectionContainer close={closeForm} collection={collection} />
      )}
      saveOrder={collectionChanges.saveOrder}
      shelves={householdRecipeCollections?.edges}
      title="Recipe Collections"
    />
  );
}
