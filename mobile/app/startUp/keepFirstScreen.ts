import {
  getPurchasesListYOffset,
  getShopListYOffset,
} from '../components/common/ListScrollRegistry';
import { currentScreenName } from '../core/navigation/navigationState';
import { appStore } from '../core/store/appStore';
import { isAnyModalOpen } from '../core/store/slices/modal';
import { getPurchaseSearchContainerRef } from '../pantry/purchaseSearchRef';
import { firstSight } from '../platform/firstSight';

/**
 * Stores the page of the pantry, the shopping list or the welcome screen for the next start, if it is shown
 * from the top and nothing covers it.
 */
export function keepFirstScreen() {
  const state = appStore.getState();
  const isUncovered = !isAnyModalOpen(state) && !state.modal.showcaseModal.modalVisible;
  if (!isUncovered) return;
  const screenName = currentScreenName();
  const isSearching = getPurchaseSearchContainerRef()?.state.isSearching;
  const isPantry = screenName === 'PurchaseSearchContainer' && !isSearching;
  if (screenName === 'WelcomeContainer' || (isPantry && getPurchasesListYOffset() < 1))
    firstSight.keepPage();
  if (screenName === 'ShoppingListContainer' && getShopListYOffset() < 1)
    firstSight.keepPage('SHOP');
}
