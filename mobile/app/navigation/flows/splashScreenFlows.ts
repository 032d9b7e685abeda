import { call, takeEvery } from 'typed-redux-saga';
import { SCREEN_CHANGED } from '../../core/actions/actionTypes';
import { logError } from '../../core/logging/log';
import type { ScreenName } from '../../core/navigation/routeParams';
import type { ScreenChange } from '../../core/navigation/screenTracking';
import { afterPaint } from '../../platform/screen/afterPaint';
import { splashScreen } from '../../platform/startUp/splashScreen';
import { LAZY_SCREENS } from '../lazyScreens';

/** These screens call `splashScreen.hide()` themselves once they have something to show. */
const SLOW_ROUTES = ['LoggedInScreen', 'PurchaseSearchContainer'];

function* hideSplashScreen({ payload: { screenName = '' } }: ScreenChange) {
  if (SLOW_ROUTES.includes(screenName)) return;
  // The name can also be that of a navigator whose screens aren't there yet.
  const { [screenName as ScreenName]: screen }: Partial<typeof LAZY_SCREENS> = LAZY_SCREENS;
  yield* call(async () => screen?.load().catch(logError));
  yield* call(afterPaint);
  splashScreen.hide();
}

export function* rootSplashScreen() {
  yield* takeEvery(SCREEN_CHANGED, hideSplashScreen);
}
