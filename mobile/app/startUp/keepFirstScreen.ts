import { getPurchasesListYOffset } from '../components/common/ListScrollRegistry';
import { currentScreenName } from '../core/navigation/navigationState';
import { appStore } from '../core/store/appStore';
import { isAnyModalOpen } from '../core/store/slices/modal';
import { firstSight } from '../platform/firstSight';

/** Keeps the pantry, with which the next start begins, whenever it is seen as a start shows it. */
export function keepFirstScreen() {
  const state = appStore.getState();
  const isUncovered = !isAnyModalOpen(state) && !state.modal.showcaseModal.modalVisible;
  const isAtTop = getPurchasesListYOffset() < 1;
  if (currentScreenName() === 'PurchaseSearchContainer' && isUncovered && isAtTop) {
    firstSight.keepPage();
  }
}
