import { getPurchasesListYOffset } from '../components/common/ListScrollRegistry';
import { currentScreenName } from '../core/navigation/navigationState';
import { appStore } from '../core/store/appStore';
import { isAnyModalOpen } from '../core/store/slices/modal';
import { getPurchaseSearchContainerRef } from '../pantry/purchaseSearchRef';
import { firstSight } from '../platform/firstSight';

/**
 * Stores the page of the pantry or the welcome screen for the next start, if it is shown from the top
 * and nothing covers it.
 */
export function keepFirstScreen() {
  const state = appStore.getState();
  const isUncovered = !isAnyModalOpen(state) && !state.modal.showcaseModal.modalVisible;
  const isAtTop = getPurchasesListYOffset() < 1;
  const isSearching = getPurchaseSearchContainerRef()?.state.isSearching;
  const isPantry = currentScreenName() === 'PurchaseSearchContainer' && !isSearching;
  const isWelcome = currentScreenName() === 'WelcomeContainer';
  if ((isPantry || isWelcome) && isUncovered && isAtTop) firstSight.keepPage();
}
