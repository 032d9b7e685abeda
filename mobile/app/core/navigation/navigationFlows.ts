import { takeEvery } from 'typed-redux-saga';
import { SCREEN_CHANGED, SCREEN_CHANGED_BACK } from '../actions/actionTypes';
import { NavigationService } from './navigationService';
import { shouldHideTabs } from './navigationState';
import type { ScreenChange } from './screenTracking';
import { getTabRef } from './tabBar';

/** The first screens of the tabs. They always show the tab bar, and going back ends there. */
export const TAB_ROOT_ROUTES = [
  'PlanContainer',
  'ShoppingListContainer',
  'PurchaseSearchContainer',
  'RecipeSearchContainer',
];

const showTabsOnScreen = ({ payload: { screenName = '' } }: ScreenChange) => {
  const hidden =
    !TAB_ROOT_ROUTES.includes(screenName) &&
    shouldHideTabs(NavigationService.getNavigator()?.getRootState()) === true;
  getTabRef()?.setVisible(!hidden);
};

function* showTabsFlow() {
  yield* takeEvery([SCREEN_CHANGED, SCREEN_CHANGED_BACK], showTabsOnScreen);
}

export function* rootNavigation() {
  yield* showTabsFlow();
}
