import { closeSheet } from '../../core/sheets';
import { appStore } from '../../core/store/appStore';

/**
 * For what arrives from outside and opens another screen: the choices on the sheet were meant for
 * the one before. What lies over the sheet stays, as it may hold typed text.
 */
export function closeOptionsSheet() {
  const { optionsModal, additionalModals } = appStore.getState().modal;
  if (optionsModal.modalVisible && additionalModals.length === 0) closeSheet();
}
