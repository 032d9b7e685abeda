import { lastKnownChange } from '../core/graphql/answerVersions';
import { send } from '../core/graphql/send';
import { alert } from '../platform/controls/alert';
import { DELETE_ALL_PURCHASES_MUTATION } from './catalog/purchaseChangesCatalog';

type Emptying = {
  /** Without a category, the whole pantry is emptied. */
  category?: { id: string; name: string };
  onConfirm?: () => void;
  onDeleted?: () => void;
};

/** Asks the user for confirmation, and then empties a category or the whole pantry. */
export const askToDeleteAll = ({ category, onConfirm, onDeleted }: Emptying) => {
  // The back end deletes only what existed at this change, and not what others add while the
  // question is open.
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
