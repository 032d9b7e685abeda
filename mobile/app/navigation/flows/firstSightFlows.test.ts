import { SCREEN_CHANGED } from '../../core/actions/actionTypes';
import { startFlow } from '../../core/store/testing';
import { firstSight } from '../../platform/startUp/firstSight';
import { LATE_SCREENS } from '../lateScreens';
import { rootFirstSight } from './firstSightFlows';

jest.mock('../../platform/screen/afterPaint', () => ({ afterPaint: async () => {} }));

test('the last page is removed whatever opens, even if its code can’t be loaded', async () => {
  const end = jest.spyOn(firstSight, 'end').mockReturnValue();
  jest.spyOn(LATE_SCREENS.PlanContainer, 'load').mockRejectedValue(new Error('No connection'));
  const store = startFlow(rootFirstSight);
  for (const [count, screenName] of ['TabNav', 'PlanContainer', undefined].entries()) {
    store.dispatch({ type: SCREEN_CHANGED, payload: { screenName } });
    await new Promise(resolve => setTimeout(resolve));
    expect(end).toHaveBeenCalledTimes(count + 1);
  }
});
