import { call, takeEvery } from 'typed-redux-saga';
import { SCREEN_CHANGED } from '../../core/actions/actionTypes';
import { logError } from '../../core/logging/log';
import type { ScreenName } from '../../core/navigation/routeParams';
import type { ScreenChange } from '../../core/navigation/screenTracking';
import { firstSight } from '../../platform/firstSight';
import { painted } from '../../platform/painted';
import { loadScreens } from '../lateScreens';

/** These screens call `firstSight.end()` themselves once they have something to show. */
const SLOW_ROUTES = ['LoggedInScreen', 'PurchaseSearchContainer'];

function* endFirstSight({ payload: { screenName = '' } }: ScreenChange) {
  if (SLOW_ROUTES.includes(screenName)) return;
  yield* call(() => loadScreens(screenName as ScreenName).catch(logError));
  yield* call(painted);
  firstSight.end();
}

export function* rootFirstSight() {
  yield* takeEvery(SCREEN_CHANGED, endFirstSight);
}
