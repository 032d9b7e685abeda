import { promptToRegister } from '../accounts/promptToRegister';
import {
  getPlanListYOffset,
  getProfileListYOffset,
  getPurchasesListYOffset,
  getRecipesListYOffset,
  getShopListYOffset,
  scrollPlanListToTop,
  scrollProfileListToTop,
  scrollPurcahsesListToTop,
  scrollRecipesListToTop,
  scrollShopListToTop,
} from '../components/lists/ListScrollRegistry';
import { getTabRef } from '../core/navigation/tabBar';
import { getPurchaseSearchContainerRef } from '../pantry/purchaseSearchRef';

export type TabPress = {
  isCurrent: boolean;
  openScreens: number;
  /** Switches to the tab, or returns to the first screen of the current one. */
  defaultHandler: () => void;
};

type TabList = { getListYOffset: () => number; scrollToTop: () => void };

/**
 * A press on the current tab first returns to its first screen. The next press scrolls that to the
 * top.
 */
const onTabPress = ({
  isCurrent,
  openScreens,
  defaultHandler,
  getListYOffset,
  scrollToTop,
}: TabPress & TabList) => {
  getTabRef()?.showTabBar();
  const isAtTop = getListYOffset() === 0;
  if (isCurrent && openScreens <= 1 && !isAtTop) scrollToTop();
  else defaultHandler();
};

const tabPressFor = (getListYOffset: () => number, scrollToTop: () => void) => (press: TabPress) =>
  onTabPress({ ...press, getListYOffset, scrollToTop });

export const onPlanTabPress = tabPressFor(getPlanListYOffset, scrollPlanListToTop);
export const onShopTabPress = tabPressFor(getShopListYOffset, scrollShopListToTop);
export const onRecipesTabPress = tabPressFor(getRecipesListYOffset, scrollRecipesListToTop);

const onPantryListPress = tabPressFor(getPurchasesListYOffset, scrollPurcahsesListToTop);
export const onPantryTabPress = (press: TabPress) => {
  getPurchaseSearchContainerRef()?.stopSearch();
  onPantryListPress(press);
};

const onProfileListPress = tabPressFor(getProfileListYOffset, scrollProfileListToTop);
/** Asks guests to register instead of opening the profile. */
export const onProfileTabPress = (press: TabPress) => {
  if (!promptToRegister()) onProfileListPress(press);
};
