import { AppState } from 'react-native';
import { SCREEN_CHANGED, SCREEN_CHANGED_BACK } from '../../core/actions/actionTypes';
import { saveTrackingRecipe, startTrackingRecipe } from '../../core/actions/recipeActions';
import { login, logUserOut } from '../../core/actions/sessionActions';
import { answerTo, OFFLINE } from '../../core/data/testing';
import { NavigationService } from '../../core/navigation/navigationService';
import { duringSession } from '../../core/store/duringSession';
import { settled, startFlow } from '../../core/store/testing';
import { COOKED_RECIPE_MUTATION } from '../catalog/cookedRecipesCatalog';
import { cookingTimeFlow } from './cookingTimeFlow';

const save = answerTo(COOKED_RECIPE_MUTATION);
const saved = () => save.mock.calls.map(([{ recipeId, timeSpent }]) => [recipeId, timeSpent]);

const store = startFlow(() => duringSession(cookingTimeFlow));
const soup = { id: '5' };
const pie = { id: '6' };

const show = (name: string, recipe?: { id: string }, type: string = SCREEN_CHANGED) => {
  const state = { index: 0, routes: [{ name, params: { recipe } }] };
  NavigationService.setNavigator({ getRootState: () => state } as never);
  store.dispatch({ type, payload: { screenName: name } });
};
const goBackTo = (name: string, recipe?: { id: string }) => show(name, recipe, SCREEN_CHANGED_BACK);
const open = (recipe = soup) => store.dispatch(startTrackingRecipe({ recipe }));
const leave = async (recipe = soup, stopTracking = true) => {
  store.dispatch(saveTrackingRecipe({ recipe, stopTracking }));
  await settled();
};
const wait = (seconds: number) => jest.advanceTimersByTime(seconds * 1000);

let changeAppState = (_state: string) => {};

beforeEach(() => {
  jest.useFakeTimers();
  save.mockClear();
  jest.spyOn(AppState, 'addEventListener').mockImplementation((_, listener) => {
    changeAppState = state => {
      AppState.currentState = state as never;
      listener(state as never);
    };
    return { remove: () => {} } as never;
  });
  store.dispatch(login());
  show('RecipeContainer', soup);
});
afterEach(() => {
  store.dispatch(logUserOut());
  jest.useRealTimers();
});

test('a visit of 10 seconds isn’t sent, but is added to the next one', async () => {
  open();
  wait(10);
  await leave();
  expect(saved()).toEqual([]);
  wait(60);
  open();
  wait(1);
  await leave();
  expect(saved()).toEqual([['5', 11]]);
});

test('the time only counts while the directions are visible', async () => {
  open();
  wait(20);
  changeAppState('inactive');
  wait(600);
  changeAppState('active');
  wait(1);
  show('ProductContainer');
  wait(600);
  goBackTo('RecipeContainer', soup);
  wait(2);
  await leave();
  expect(saved()).toEqual([['5', 23]]);
});

test('the time is stored when the application goes into the background', async () => {
  open();
  wait(900);
  changeAppState('inactive');
  changeAppState('background');
  await settled();
  expect(saved()).toEqual([['5', 900]]);
  wait(600);
  changeAppState('active');
  wait(20);
  await leave();
  expect(saved()).toEqual([
    ['5', 900],
    ['5', 20],
  ]);
});

test('the time of each recipe is counted separately', async () => {
  open();
  wait(20);
  show('RecipeContainer', pie);
  open(pie);
  wait(30);
  goBackTo('RecipeContainer', soup);
  await leave(pie);
  wait(5);
  await leave();
  expect(saved()).toEqual([
    ['6', 30],
    ['5', 25],
  ]);
});

test('time on the recipe’s web page also counts, and the user returns to the directions', async () => {
  open();
  wait(20);
  show('RecipeWebView', soup);
  open();
  wait(30);
  goBackTo('RecipeContainer', soup);
  await leave(soup, false);
  wait(15);
  await leave();
  expect(saved()).toEqual([
    ['5', 50],
    ['5', 15],
  ]);
});

test('time that couldn’t be sent is sent with the next, but not for the next user', async () => {
  save.mockRejectedValueOnce(OFFLINE);
  open();
  wait(20);
  await leave();
  open();
  wait(5);
  await leave();
  expect(saved()).toEqual([
    ['5', 20],
    ['5', 25],
  ]);
  open();
  wait(9);
  await leave();
  store.dispatch(logUserOut());
  store.dispatch(login());
  open();
  wait(9);
  await leave();
  expect(saved()).toHaveLength(2);
});
