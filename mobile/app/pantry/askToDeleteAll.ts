import { alert } from '../platform/controls/alert';
import { emptyPantry } from './deletePurchases';

type Emptying = {
  /** Without a category, the whole pantry is emptied. */
  category?: { id: string; name: string };
  onConfirm?: () => void;
};

/** Asks the user for confirmation, and then empties a category or the whole pantry. */
export const askToDeleteAll = ({ category, onConfirm }: Emptying) => {
  const deleteAll = () => {
    onConfirm?.();
    emptyPantry(category?.id);
  };
  const place = category ? ` from ${category.name}` : '';
  return alert('', `Are you sure you want to delete all purchases${place}?`, [
    { text: 'Delete All', style: 'destructive', onPress: deleteAll },
    { text: 'Cancel', style: 'cancel' },
  ]);
};
