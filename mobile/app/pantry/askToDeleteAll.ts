import { lastKnownChange } from '../core/graphql/answerAges';
import { expectSuccess, showFailure } from '../core/toast/failures';
import { alert } from '../platform/alert';
import type { WithDeleteAllPurchases } from './catalog/withPurchaseChanges';

type Emptying = WithDeleteAllPurchases & {
  /** Without one the whole pantry is emptied. */
  category?: { id: string; name: string };
  onConfirm?: () => void;
  onDeleted?: () => void;
};

/** Empties a pantry category, or the whole pantry, once the user has agreed. */
export const askToDeleteAll = ({
  category,
  deleteAllPurchases,
  onConfirm,
  onDeleted,
}: Emptying) => {
  // What a housemate adds while the question is open must not be deleted.
  const seenChange = lastKnownChange('pantry');
  const deleteAll = async () => {
    onConfirm?.();
    try {
      const { data } = await deleteAllPurchases({ categoryId: category?.id, seenChange });
      expectSuccess(data?.deleteAllPurchases);
      onDeleted?.();
    } catch (error) {
      showFailure(error);
    }
  };
  const place = category ? ` from ${category.name}` : '';
  return alert('', `Are you sure you want to delete all purchases${place}?`, [
    { text: 'Delete All', style: 'destructive', onPress: deleteAll },
    { text: 'Cancel', style: 'cancel' },
  ]);
};
