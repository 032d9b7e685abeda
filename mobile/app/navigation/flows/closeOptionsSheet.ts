import { closeSheet, isAnySheetUnsaved, isPassing } from '../../core/sheets';
import { appStore } from '../../core/store/appStore';
import { ToastService } from '../../core/toast/toastService';
import { delay } from '../../core/utils/delay';

/** A sheet can hand its text over to the next one, which opens within this time. */
const NEXT_SHEET_OPENS_MS = 500;

const untilSheetsAreSaved = () =>
  new Promise<void>(resolve => {
    const unsubscribe = appStore.subscribe(() => {
      if (isAnySheetUnsaved()) return;
      unsubscribe();
      resolve();
    });
  });

let latest: object | undefined;

/**
 * Closes the options sheet before a link or notification opens another screen, because its choices
 * belong to the former screen. If the user has typed something in a sheet, this waits until they
 * have saved or closed it. Of several links that wait, only the last one opens: for the others,
 * this resolves to false.
 */
export async function closeOptionsSheet() {
  const own = {};
  latest = own;
  if (isAnySheetUnsaved()) {
    ToastService.showToastInModal('This opens when you have finished writing.');
  }
  while (isAnySheetUnsaved()) {
    await untilSheetsAreSaved();
    await delay(NEXT_SHEET_OPENS_MS);
  }
  if (latest !== own) return false;
  const { content, optionsModal, additionalModals } = appStore.getState().modal;
  const mayClose = optionsModal.modalVisible || isPassing(content);
  if (mayClose && additionalModals.length === 0) closeSheet();
  return true;
}
