import { ApolloProvider } from '@apollo/client/react';
import { StackActions } from '@react-navigation/native';
import { act, render, screen, userEvent } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { Text } from 'react-native';
import { Provider } from 'react-redux';
import { takeEvery } from 'typed-redux-saga';
import { APP_CRASHED, SCREEN_CHANGED, SCREEN_CHANGED_BACK } from '../core/actions/actionTypes';
import { changeLoginState } from '../core/actions/sessionActions';
import { client } from '../core/data/client';
import { NavigationService, navToTabs } from '../core/navigation/navigationService';
import {
  getCurrentRoute,
  getLevelsDeep,
  getScreensOnStack,
  isPlanning,
  isTabNav,
} from '../core/navigation/navigationState';
import type { RouteName, ScreenProps } from '../core/navigation/routeParams';
import { navigationMiddleware } from '../core/navigation/screenTracking';
import { followTabBar, getTabRef } from '../core/navigation/tabBar';
import { configureStore } from '../core/session/configureStore';
import { pass } from '../core/store/testing';
import { knowRosa } from '../core/user/testing';
import { rootOnboarding } from '../onboarding/flows/onboardingFlows';
import { crashReports } from '../platform/services/crashReports';
import LoggedInStack from './LoggedInStack';
import { LAZY_SCREENS } from './lazyScreens';

// Replaces all screens except the first by one empty mock, which records its props.
jest.mock('./lazyScreens', () => {
  const draw = jest.fn(() => null);
  const { default: LoggedInScreen } = jest.requireActual('../accounts/screens/LoggedInContainer');
  const screens = { LoggedInScreen };
  return {
    LAZY_SCREENS: new Proxy(screens, { get: (_, name) => Reflect.get(screens, name) ?? draw }),
    loadScreens: async () => {},
  };
});
const draw = jest.mocked(
  LAZY_SCREENS.ReviewsContainer as unknown as (given: ScreenProps<RouteName>) => ReactNode,
);

const { navigate, pushStack, openAbove, goBack } = NavigationService;
const state = () => NavigationService.getNavigator()?.getRootState();
const shown = () => getCurrentRoute(state())?.name;
const openTab = () => {
  const tabs = state()?.routes.at(-1)?.state;
  return tabs?.routes[tabs.index ?? 0].name;
};

async function opens(screenName: string) {
  for (let round = 0; round < 100 && shown() !== screenName; round += 1) await pass(20);
  expect(shown()).toBe(screenName);
}
const pantryOpens = () => opens('PurchaseSearchContainer');

let heard: { type: string; payload?: unknown }[];

function* listen() {
  yield* takeEvery([SCREEN_CHANGED, SCREEN_CHANGED_BACK, APP_CRASHED], action => {
    heard.push(action);
  });
}

beforeEach(async () => {
  // The end of an animation renders again. With real timers, that could come between two steps.
  jest.useFakeTimers();
  heard = [];
  const store = configureStore([rootOnboarding, listen]);
  store.dispatch(changeLoginState(true, 'token'));
  knowRosa();
  await render(
    <Provider store={store}>
      <ApolloProvider client={client}>
        <LoggedInStack
          getRef={NavigationService.setNavigator}
          onNavigationStateChange={navigationMiddleware(store)}
        />
      </ApolloProvider>
    </Provider>,
  );
  await pantryOpens();
});

test('a signed-in user begins in the pantry, without a screen to go back to', () => {
  expect(state()?.routes.map(({ name }) => name)).toEqual(['TabNavWithPlan']);
  expect(getLevelsDeep(state())).toBe(0);
});

test.each([
  ['in the current tab', 'UserSettingsContainer', 'Pantry', 1],
  ['over the tabs', 'RecipeFilterContainer', undefined, 1],
  ['as the first screen of another tab', 'PlanContainer', 'Plan', 0],
] as const)('a screen opens %s', async (_, name, tab, depth) => {
  await act(() => navigate(name, { hideTabNav: true }));
  expect([shown(), openTab(), getLevelsDeep(state())]).toEqual([name, tab, depth]);
  expect([isTabNav(), isPlanning()]).toEqual([tab !== undefined, tab === 'Plan']);
  expect(heard.at(-1)).toEqual({
    type: SCREEN_CHANGED,
    payload: { screenName: name, params: { hideTabNav: true } },
  });
});

test('toasts move when the tab bar is hidden', async () => {
  const follow = jest.fn();
  const stopFollowing = followTabBar(follow);
  await act(() => getTabRef()?.hideTabBar());
  expect(follow).toHaveBeenCalledTimes(1);
  stopFollowing();
});

test('an open screen is shown again, unless it is about something else', async () => {
  const milk = { node: { product: { id: 'milk' } } };
  await act(() => navigate('ReviewsContainer', { productId: 'milk', hideTabNav: true }));
  await act(() => navigate('ProductContainer', milk));
  await act(() => navigate('ReviewsContainer', { recipeId: 'soup' }));
  expect(getLevelsDeep(state())).toBe(3);
  await act(() => navigate('ProductContainer', milk));
  expect(getLevelsDeep(state())).toBe(2);
  await act(() => navigate('ReviewsContainer'));
  // Whether the tab bar is hidden isn't about the product.
  expect(getCurrentRoute(state())?.params).toEqual({ hideTabNav: true });
  expect(getLevelsDeep(state())).toBe(1);
});

test('going back reports the shown screen, without parameters; a press on its tab is a new visit', async () => {
  await act(() => navToTabs('TemplatePlanListContainer', { hideTabNav: true }));
  const back = {
    type: SCREEN_CHANGED_BACK,
    payload: { screenName: 'PurchaseSearchContainer', params: undefined },
  };
  await act(goBack);
  expect(heard.at(-1)).toEqual(back);
  await act(() => navigate('TemplatePlanListContainer'));
  expect(heard.at(-1)).not.toEqual(back);
  await userEvent.press(screen.getByRole('tab', { name: 'PANTRY' }));
  expect(heard.at(-1)).toEqual({ ...back, type: SCREEN_CHANGED });
});

const MY_RECIPES = ['RecipeSearchContainer', { currentTab: 'MY RECIPES' }] as const;
const IMPORTED = ['RecipeCollectionContainer', { collection: { name: 'Imported' } }] as const;

test.each([
  ['that was never opened', ['About']],
  ['that is covered', ['RecipeFilterContainer']],
  ['with other screens', ['RecipeSearchContainer', 'About']],
  ['with other screens, from elsewhere', ['RecipeSearchContainer', 'About', 'PlanContainer']],
] as const)('one step opens screens in a tab %s', async (_, openBefore) => {
  for (const name of openBefore) await act(() => navigate(name));
  await act(() => openAbove('RecipeSearchContainer', [...MY_RECIPES], [...IMPORTED]));
  await opens('RecipeCollectionContainer');
  const opened = getScreensOnStack().map(({ name, params }) => [name, params]);
  expect(opened).toEqual([['RecipeSearchContainer', undefined], MY_RECIPES, IMPORTED]);
  await act(() => navigate('RecipeSearchContainer'));
  expect(getScreensOnStack()).toHaveLength(1);
});

test('an action that no navigator handles is reported', async () => {
  const report = jest.spyOn(crashReports, 'captureException');
  await act(() => NavigationService.dispatch(StackActions.replace('WelcomeContainer')));
  expect(report.mock.calls).toEqual([[new Error('No navigator handled REPLACE WelcomeContainer')]]);
});

test('a screen that the user has left can’t close another one', async () => {
  await act(() => navigate('TemplatePlanListContainer'));
  await act(() => navigate('ReviewsContainer', { productId: 'milk' }));
  const [{ navigation }] = draw.mock.lastCall as unknown as [ScreenProps<'ReviewsContainer'>];
  await act(() => navigation.goBack());
  expect(shown()).toBe('TemplatePlanListContainer');
  await act(() => navigation.goBack());
  await act(() => navigation.replace('ReviewsContainer', { productId: 'milk' }));
  expect(shown()).toBe('TemplatePlanListContainer');
});

test('a tab keeps its first screen and the ten newest ones', async () => {
  for (let screenNumber = 1; screenNumber <= 12; screenNumber += 1) {
    await act(() => pushStack('ReviewsContainer', { productId: `${screenNumber}` }));
  }
  for (let step = 0; step < 9; step += 1) await act(goBack);
  expect(getCurrentRoute(state())?.params).toEqual({ productId: '3' });
  await act(goBack);
  expect(shown()).toBe('PurchaseSearchContainer');
});

test('a tab keeps its screens, and pressing the current tab returns to its first one', async () => {
  const press = async (tab: string, screenName: string) => {
    await userEvent.press(screen.getByRole('tab', { name: tab }));
    await opens(screenName);
  };
  await act(() => navigate('UserSettingsContainer'));
  await act(() => navigate('Tutorials'));
  await press('COOK', 'RecipeSearchContainer');
  await press('PANTRY', 'Tutorials');
  await press('PANTRY', 'PurchaseSearchContainer');
});

test('the screens are reset after an error, and the user can try again if it is repeated', async () => {
  jest.spyOn(console, 'error').mockReturnValue();
  const failOn = (broken: RegExp) =>
    draw.mockImplementation(({ route }) => {
      if (broken.test(route.name)) throw new Error('This screen is broken');
      return <Text>{route.name}</Text>;
    });

  failOn(/RecipeFilterContainer/);
  await act(() => navigate('RecipeFilterContainer'));
  await pantryOpens();
  expect(heard.filter(({ type }) => type === APP_CRASHED)).toHaveLength(1);

  failOn(/./);
  await act(() => navigate('RecipeFilterContainer'));
  const tryAgain = await screen.findByText('Try again');
  failOn(/^$/);
  await userEvent.press(tryAgain);
  await pantryOpens();
});
