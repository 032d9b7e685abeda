import { ShelfForm } from '../../components/lists/ShelfForm';
import type { Shelf, ShelfValues } from '../../core/shelves/shelfChanges';
import { collectionChanges } from '../changeCollections';

type Props = {
  /** The collection to edit. Without it, the form adds a new one. */
  collection?: Shelf;
  onAdd?: (added: { id: string; name: string }) => void;
};

/** The form that adds, edits or deletes a collection of recipes. */
export function CreateRecipeCollectionContainer({ collection, onAdd }: Props) {
  const save = (values: ShelfValues) =>
    collection
      ? collectionChanges.edit(collection, values)
      : collectionChanges.add(values, answer => {
          if (answer?.recipeCollection) onAdd?.(answer.recipeCollection);
        });
  return (
    <ShelfForm
      called="collection"
      placeholder="Favorite Dinners"
      remove={collectionChanges.remove}
      save={save}
      shelf={collection}
      shownIn="my recipes"
    />
  );
}

CreateRecipeCollectionContainer.displayName = 'CreateRecipeCollectionContainer';
