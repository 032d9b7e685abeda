import { LOGIN, LOGOUT, SCREEN_CHANGED } from '../../core/actions/actionTypes';
import { answerTo } from '../../core/data/testing';
import { LOCATION_MUTATION } from '../../core/location/locationCatalog';
import * as navigationState from '../../core/navigation/navigationState';
import { settled, startFlow } from '../../core/store/testing';
import { rootLocation } from './locationFlows';

const isTabNav = jest.spyOn(navigationState, 'isTabNav');
const save = answerTo(LOCATION_MUTATION, { locationMutation: { success: true } });
const fetchAddress = jest.spyOn(globalThis, 'fetch');

beforeEach(() => {
  jest.useFakeTimers({ doNotFake: ['setImmediate'] });
  save.mockClear();
  fetchAddress.mockImplementation(async () => new Response('203.0.113.7'));
});
afterEach(() => jest.useRealTimers());

test('the location is sent once per session, after the tabs have opened', async () => {
  const store = startFlow(rootLocation);
  store.dispatch({ type: LOGIN });
  const changeScreen = async (onTabs: boolean) => {
    isTabNav.mockReturnValue(onTabs);
    store.dispatch({ type: SCREEN_CHANGED, payload: {} });
    jest.advanceTimersByTime(3000);
    await settled();
  };
  await changeScreen(false);
  expect(save).not.toHaveBeenCalled();
  await changeScreen(true);
  await changeScreen(true);
  expect(save).toHaveBeenCalledTimes(1);
  const { timeZone } = Intl.DateTimeFormat().resolvedOptions();
  expect(save).toHaveBeenCalledWith({ ipAddress: '203.0.113.7', timeZone });
  store.dispatch({ type: LOGOUT });
  store.dispatch({ type: LOGIN });
  await changeScreen(true);
  expect(save).toHaveBeenCalledTimes(2);
});

test.each([
  ['within the pause', 2999],
  ['while the address is looked up', 3000],
])('signing out %s sends nothing', async (_, afterMs) => {
  const store = startFlow(rootLocation);
  store.dispatch({ type: LOGIN });
  isTabNav.mockReturnValue(true);
  store.dispatch({ type: SCREEN_CHANGED, payload: {} });
  jest.advanceTimersByTime(afterMs);
  store.dispatch({ type: LOGOUT });
  jest.advanceTimersByTime(3000);
  await settled();
  expect(save).not.toHaveBeenCalled();
});
