import { closeSheet } from '../../core/sheets';
import { appStore } from '../../core/store/appStore';

/**
 * Closes the options sheet before a link or notification opens another screen, because its choices
 * belong to the former screen. Modals above the sheet stay open, since they may contain typed text.
 */
export function closeOptionsSheet() {
  const { optionsModal, additionalModals } = appStore.getState().modal;
  if (optionsModal.modalVisible && additionalModals.length === 0) closeSheet();
}
