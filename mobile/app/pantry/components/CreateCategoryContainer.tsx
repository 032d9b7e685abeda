import { ShelfForm } from '../../components/common/ShelfForm';
import type { Shelf, ShelfValues } from '../../core/shelves/shelfChanges';
import { capitalizeEveryWordInString } from '../../core/utils/text';
import { categoryChanges } from '../changeCategories';

type Props = {
  /** The category to edit; without one the form adds one. */
  category?: Shelf;
  onEdit?: (saved: ShelfValues) => void;
  onDelete?: () => void;
};

/** Adds a pantry category, or changes or deletes one. */
export default function CreateCategoryContainer({ category, onEdit, ...form }: Props) {
  const save = ({ name, ...place }: ShelfValues) => {
    if (!category) {
      return categoryChanges.add({ name: capitalizeEveryWordInString(name), ...place });
    }
    // The pantry knows its own categories by their exact names.
    const values = {
      name: category.isDefault ? name : capitalizeEveryWordInString(name),
      ...place,
    };
    return categoryChanges.edit(category.id, values, () => onEdit?.(values));
  };
  return (
    <ShelfForm
      {...form}
      called="category"
      placeholder="Garage Fridge"
      remove={categoryChanges.remove}
      save={save}
      shelf={category}
      shownIn="pantry"
    />
  );
}

CreateCategoryContainer.displayName = 'CreateCategoryContainer';
