import { SCREEN_CHANGED } from '../../core/actions/actionTypes';
import { startFlow } from '../../core/store/testing';
import { splashScreen } from '../../platform/startUp/splashScreen';
import { LAZY_SCREENS } from '../lazyScreens';
import { rootSplashScreen } from './splashScreenFlows';

jest.mock('../../platform/screen/afterPaint', () => ({ afterPaint: async () => {} }));

test('the splash screen goes whatever opens, even if its code can’t be loaded', async () => {
  const hide = jest.spyOn(splashScreen, 'hide').mockReturnValue();
  jest.spyOn(LAZY_SCREENS.PlanContainer, 'load').mockRejectedValue(new Error('No connection'));
  const store = startFlow(rootSplashScreen);
  for (const [count, screenName] of ['TabNav', 'PlanContainer', undefined].entries()) {
    store.dispatch({ type: SCREEN_CHANGED, payload: { screenName } });
    await new Promise(resolve => setTimeout(resolve));
    expect(hide).toHaveBeenCalledTimes(count + 1);
  }
});
