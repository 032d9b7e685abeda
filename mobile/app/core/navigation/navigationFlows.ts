import { takeEvery } from 'typed-redux-saga';
import { firstSight } from '../../platform/firstSight';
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

/** These screens call `firstSight.end()` themselves once they have something to show. */
const SLOW_ROUTES = ['LoggedInScreen', 'PurchaseSearchContainer', 'ShoppingListContainer'];

const endFirstSight = ({ payload: { screenName = '' } }: ScreenChange) => {
  if (!SLOW_ROUTES.includes(screenName)) firstSight.end();
};

export function* rootNavigation() {
  yield* showTabsFlow();
  yield* takeEvery(SCREEN_CHANGED, endFirstSight);
}
