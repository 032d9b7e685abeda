import { ShelfForm } from '../../components/lists/ShelfForm';
import { newId } from '../../core/data/change';
import type { Shelf, ShelfValues } from '../../core/shelves/shelfChanges';
import { collectionChanges } from '../changeCollections';

type Props = {
  /** The collection to edit. Without it, the form adds a new one. */
  collection?: Shelf;
  onAdd?: (added: { id: string; name: string }) => void;
};

/** The form that adds, edits or deletes a collection of recipes. */
export function CreateRecipeCollectionContainer({ collection, onAdd }: Props) {
  const save = async (values: ShelfValues) => {
    if (collection) return collectionChanges.edit(collection, values);
    const id = newId();
    const isAdded = await collectionChanges.add(values, id);
    if (isAdded) onAdd?.({ id, name: values.name });
    return isAdded;
  };
  return (
    <ShelfForm
      called="collection"
      checkName={collectionChanges.checkName}
      placeholder="Favorite Dinners"
      remove={collectionChanges.remove}
      save={save}
      shelf={collection}
      shownIn="my recipes"
    />
  );
}

CreateRecipeCollectionContainer.displayName = 'CreateRecipeCollectionContainer';
