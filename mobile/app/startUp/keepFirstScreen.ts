import {
  getPurchasesListYOffset,
  getShopListYOffset,
} from '../components/lists/ListScrollRegistry';
import { currentScreenName } from '../core/navigation/navigationState';
import { appStore } from '../core/store/appStore';
import { isAnyModalOpen } from '../core/store/slices/modal';
import { getPurchaseSearchContainerRef } from '../pantry/purchaseSearchRef';
import { firstSight } from '../platform/startUp/firstSight';

type Page = { tab?: string; getYOffset?: () => number };

/** What the next start shows: the first two at once, and the third when its tab is pressed. */
const PAGES: { [screenName: string]: Page | undefined } = {
  WelcomeContainer: {},
  PurchaseSearchContainer: { getYOffset: getPurchasesListYOffset },
  ShoppingListContainer: { tab: 'SHOP', getYOffset: getShopListYOffset },
};

/** Stores the present page for the next start, if it is shown from the top and nothing covers it. */
export function keepFirstScreen() {
  const page = PAGES[currentScreenName() ?? ''];
  const state = appStore.getState();
  const isCovered = isAnyModalOpen(state) || state.modal.showcaseModal.modalVisible;
  const isSearching = getPurchaseSearchContainerRef()?.isSearching;
  if (!page || isCovered || isSearching || (page.getYOffset?.() ?? 0) >= 1) return;
  firstSight.keepPage(page.tab);
}
