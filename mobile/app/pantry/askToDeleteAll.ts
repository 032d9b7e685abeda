import { alert } from '../platform/controls/alert';
import { emptyPantry } from './deletePurchases';

type Category = { id: string; name: string };

/**
 * Resolves to whether the user wants to delete everything in the category, or in the whole pantry.
 */
export async function confirmDeletingAll(category?: Category) {
  const place = category ? ` from ${category.name}` : '';
  const answer = await alert('', `Are you sure you want to delete all purchases${place}?`, [
    { text: 'Delete All', style: 'destructive' },
    { text: 'Cancel', style: 'cancel' },
  ]);
  return answer === 'Delete All';
}

type Emptying = {
  /** Without a category, the whole pantry is emptied. */
  category?: Category;
  onConfirm?: () => void;
};

/** Asks the user for confirmation, and then empties a category or the whole pantry. */
export async function askToDeleteAll({ category, onConfirm }: Emptying) {
  if (!(await confirmDeletingAll(category))) return;
  onConfirm?.();
  emptyPantry(category?.id);
}
