import { logError } from '../core/logging/log';
import { ToastService } from '../core/toast/toastService';
import { alert } from '../platform/alert';
import type { WithDeleteAllPurchases } from './catalog/withPurchaseChanges';

type Emptying = WithDeleteAllPurchases & {
  categoryId?: string;
  categoryName?: string;
  onConfirm?: () => void;
  onDeleted?: () => unknown;
};

/** Empties a pantry category once the user has agreed. */
export const askToDeleteAll = ({
  categoryId,
  categoryName,
  deleteAllPurchases,
  onConfirm,
  onDeleted,
}: Emptying) => {
  const deleteAll = async () => {
    onConfirm?.();
    try {
      const { data } = await deleteAllPurchases({ categoryId });
      if (data?.deleteAllPurchases.success) await onDeleted?.();
      else ToastService.showNetworkErrorToast();
    } catch (error) {
      logError(error);
      ToastService.showNetworkErrorToast();
    }
  };
  return alert('', `Are you sure you want to delete all purchases from ${categoryName}?`, [
    { text: 'Delete All', style: 'destructive', onPress: deleteAll },
    { text: 'Cancel', style: 'cancel' },
  ]);
};
