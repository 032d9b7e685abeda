import { takeEvery } from 'typed-redux-saga';
import { SCREEN_CHANGED, SCREEN_CHANGED_BACK } from '../actions/actionTypes';
import { NavigationService } from './navigationService';
import { shouldHideTabs } from './navigationState';
import type { ScreenChange } from './screenTracking';
import { getTabRef } from './tabBar';
import { isTabRoot } from './tabs';

const showTabsOnScreen = ({ payload: { screenName = '' } }: ScreenChange) => {
  const hidden =
    !isTabRoot(screenName) &&
    shouldHideTabs(NavigationService.getNavigator()?.getRootState()) === true;
  getTabRef()?.setVisible(!hidden);
};

function* showTabsFlow() {
  yield* takeEvery([SCREEN_CHANGED, SCREEN_CHANGED_BACK], showTabsOnScreen);
}

export function* rootNavigation() {
  yield* showTabsFlow();
}
