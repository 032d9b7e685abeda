import { useSyncExternalStore } from 'react';
import { useSheet } from '../../core/sheets';
import { appStore } from '../../core/store/appStore';
import { ToastService } from '../../core/toast/toastService';
import { useWhen } from '../hooks/useWhen';

/**
 * For sheets about something that a housemate can remove: closes the sheet and shows the message
 * then. If another sheet covers this one, it waits until that has closed.
 */
export function useCloseWhenGone(isGone: boolean, message: string) {
  const { closeSheet, isInFront } = useSheet();
  const isSeen = useSyncExternalStore(appStore.subscribe, isInFront);
  useWhen(isGone && isSeen, () => {
    // Otherwise, the user has removed it with this sheet, which is closing.
    if (!isInFront()) return;
    closeSheet();
    ToastService.showToast(message);
  });
}
