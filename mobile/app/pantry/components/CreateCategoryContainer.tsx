import { ShelfForm } from '../../components/lists/ShelfForm';
import type { Shelf, ShelfValues } from '../../core/shelves/shelfChanges';
import { capitalizeEveryWordInString } from '../../core/utils/text';
import { categoryChanges } from '../changeCategories';

type Props = {
  /** The category to edit. Without it, the form adds a new one. */
  category?: Shelf;
  onEdit?: (saved: ShelfValues) => void;
  onDelete?: () => void;
};

/** The form that adds, edits or deletes a pantry category. */
export function CreateCategoryContainer({ category, onEdit, ...form }: Props) {
  const save = async ({ name, ...place }: ShelfValues) => {
    if (!category) {
      return categoryChanges.add({ name: capitalizeEveryWordInString(name), ...place });
    }
    // Built-in categories are recognised by their exact names, so their capital letters must stay.
    const values = {
      name: category.isDefault ? name : capitalizeEveryWordInString(name),
      ...place,
    };
    const isSaved = await categoryChanges.edit(category, values);
    if (isSaved) onEdit?.(values);
    return isSaved;
  };
  return (
    <ShelfForm
      {...form}
      called="category"
      checkName={categoryChanges.checkName}
      placeholder="Garage Fridge"
      remove={categoryChanges.remove}
      save={save}
      shelf={category}
      shownIn="pantry"
    />
  );
}

CreateCategoryContainer.displayName = 'CreateCategoryContainer';
