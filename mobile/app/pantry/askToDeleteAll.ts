import { lastKnownChange } from '../core/graphql/answerAges';
import { send } from '../core/graphql/send';
import { alert } from '../platform/alert';
import { DELETE_ALL_PURCHASES_MUTATION } from './catalog/purchaseChangesCatalog';

type Emptying = {
  /** Without one the whole pantry is emptied. */
  category?: { id: string; name: string };
  onConfirm?: () => void;
  onDeleted?: () => void;
};

/** Empties a pantry category, or the whole pantry, once the user has agreed. */
export const askToDeleteAll = ({ category, onConfirm, onDeleted }: Emptying) => {
  // What a housemate adds while the question is open must not be deleted.
  const seenChange = lastKnownChange('pantry');
  const deleteAll = async () => {
    onConfirm?.();
    const all = { categoryId: category?.id, seenChange };
    if (await send(DELETE_ALL_PURCHASES_MUTATION, all)) onDeleted?.();
  };
  const place = category ? ` from ${category.name}` : '';
  return alert('', `Are you sure you want to delete all purchases${place}?`, [
    { text: 'Delete All', style: 'destructive', onPress: deleteAll },
    { text: 'Cancel', style: 'cancel' },
  ]);
};
