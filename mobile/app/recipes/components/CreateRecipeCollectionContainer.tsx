import { ShelfForm } from '../../components/common/ShelfForm';
import type { Shelf, ShelfValues } from '../../core/shelves/shelfChanges';
import { collectionChanges } from '../changeCollections';

type Props = {
  /** The collection to edit; without one the form adds one. */
  collection?: Shelf;
  onAdd?: (added: { id: string; name: string }) => void;
  onEdit?: (saved: ShelfValues) => void;
  onDelete?: () => void;
};

/** Adds a collection of recipes, or changes or deletes one. */
export function CreateRecipeCollectionContainer({ collection, onAdd, onEdit, ...form }: Props) {
  const save = (values: ShelfValues) =>
    collection
      ? collectionChanges.edit(collection.id, values, () => onEdit?.(values))
      : collectionChanges.add(values, answer => {
          if (answer?.recipeCollection) onAdd?.(answer.recipeCollection);
        });
  return (
    <ShelfForm
      {...form}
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
