import { waitFor } from '@testing-library/react-native';
import { takeEvery } from 'typed-redux-saga';
import { LOGIN, LOGOUT, SCREEN_CHANGED, SCREEN_CHANGED_BACK } from '../../core/actions/actionTypes';
import {
  consumedHouseholdInvitation,
  receivedHouseholdInvitation,
} from '../../core/actions/householdInvitationActions';
import { completeOnboardingStep, startOnboardingStep } from '../../core/actions/onboardingActions';
import { client } from '../../core/data/client';
import { answerTo, OFFLINE } from '../../core/data/testing';
import { NavigationService } from '../../core/navigation/navigationService';
import { ONBOARDING_MUTATION } from '../../core/onboarding/onboardingProgress';
import { resetShowcase } from '../../core/onboarding/showcase';
import { configureStore } from '../../core/session/configureStore';
import { settled } from '../../core/store/testing';
import { Refusal } from '../../core/toast/failures';
import { knowRosa, rosa, rosasHousehold } from '../../core/user/testing';
import { USER_QUERY } from '../../core/user/userCatalog';
import { PANTRY_OVERVIEW } from '../../pantry/catalog/purchasesCatalog';
import { finishPlanTutorial, startPlanTutorial } from '../../plans/planActions';
import { getPlanState } from '../../plans/planState';
import { rootOnboarding } from './onboardingFlows';

const TABS = ['TabNavWithPlan', undefined];
const CHOICE = ['Onboarding', 'ChoosePathContainer'];

let openScreen: string | undefined;

const navigator = {
  isReady: () => true,
  getRootState: () => ({ key: 'root', routes: [{ name: openScreen }] }),
  dispatch: jest.fn(),
};

/** Returns the screens that replaced the whole navigation, oldest first. */
const opened = () =>
  navigator.dispatch.mock.calls
    .filter(([{ type }]) => type === 'RESET')
    .map(([{ payload }]) => [payload.routes[0].name, payload.routes[0].state?.routes[0].name]);

/** Waits until exactly these screens have replaced the navigation. */
const opens = (...screens: unknown[]) => waitFor(() => expect(opened()).toEqual(screens));

const record = answerTo(ONBOARDING_MUTATION);
const recorded = () =>
  record.mock.calls.map(([{ onboardingStep, completed, extraData }]) => [
    onboardingStep,
    completed,
    extraData,
  ]);

let heard: string[];

let former: ReturnType<typeof configureStore> | undefined;

function* listen() {
  yield* takeEvery('*', ({ type }: { type: string }) => {
    heard.push(type);
  });
}

/** Starts a session. The user is the household's admin, unless `admin` is another id. */
const start = ({ steps = [] as string[], admin = '1', pantryCount = 0 } = {}) => {
  heard = [];
  openScreen = undefined;
  resetShowcase();
  navigator.dispatch.mockReset();
  NavigationService.setNavigator(navigator as never);
  record.mockClear();
  const completedSteps = steps.map(step => ({
    node: { step, completed: true, completedAt: null, position: 0, extraData: null },
  }));
  const user = {
    onboardingstepSet: { edges: completedSteps },
    household: {
      ...rosasHousehold,
      admin: { id: admin, firstName: '', lastName: '' },
      pantryCount,
    },
  };
  knowRosa(user);
  answerTo(USER_QUERY, { me: { ...rosa, ...user } });
  former?.dispatch({ type: LOGOUT });
  former = configureStore([rootOnboarding, listen]);
  return former;
};

test.each([
  ['an admin who has chosen no path', {}, CHOICE, []],
  ['an admin who has', { steps: ['CHOOSE_ONBOARDING_PATH'] }, TABS, []],
  [
    'an admin who has inherited a full pantry',
    { pantryCount: 40 },
    TABS,
    [['CHOOSE_ONBOARDING_PATH', true, undefined]],
  ],
  ['another member', { admin: '2' }, TABS, []],
])('signing in leads %s to the right screen, once', async (_, user, screen, steps) => {
  const store = start(user);
  store.dispatch({ type: LOGIN });
  store.dispatch({ type: LOGIN });
  await opens(screen);
  await settled();
  expect(recorded()).toEqual(steps);
  store.dispatch({ type: LOGOUT });
  store.dispatch({ type: LOGIN });
  await opens(screen, screen);
});

test('the first question closes when it was answered on another device', async () => {
  const store = start();
  store.dispatch({ type: LOGIN });
  await opens(CHOICE);
  openScreen = 'ChoosePathContainer';
  knowRosa({ household: { ...rosasHousehold, pantryCount: 2 } });
  await opens(CHOICE, TABS);
});

test('the tabs open even if the user couldn’t be loaded', async () => {
  const store = start();
  await client.clearStore();
  store.dispatch({ type: LOGIN });
  await opens(TABS);
});

test('the chosen way to begin is recorded, unless the session has ended', async () => {
  const store = start();
  store.dispatch({ type: LOGIN });
  store.dispatch({ type: LOGOUT });
  store.dispatch(completeOnboardingStep('CHOOSE_ONBOARDING_PATH', { path: 'pantryScan' }));
  expect(recorded()).toEqual([]);
  store.dispatch(startOnboardingStep('CHOOSE_ONBOARDING_PATH', { forceTrigger: true }));
  await opens(CHOICE);
  store.dispatch(completeOnboardingStep('CHOOSE_ONBOARDING_PATH', { path: 'pantryScan' }));
  await settled();
  expect(recorded()).toEqual([['CHOOSE_ONBOARDING_PATH', true, '{"path":"pantryScan"}']]);
});

test('whoever chooses a way to begin without a connection isn’t led away from it', async () => {
  const store = start();
  store.dispatch({ type: LOGIN });
  await opens(CHOICE);
  record.mockRejectedValueOnce(OFFLINE);
  store.dispatch(completeOnboardingStep('CHOOSE_ONBOARDING_PATH', { path: 'pantryScan' }));
  await settled();
  expect(recorded()).toEqual([['CHOOSE_ONBOARDING_PATH', true, '{"path":"pantryScan"}']]);
  await opens(CHOICE);
});

const backOnStart = { type: SCREEN_CHANGED_BACK, payload: { screenName: 'LoggedInScreen' } };

test.each([
  ['answered', consumedHouseholdInvitation()],
  ['left with the back button', backOnStart],
])('an invitation that came before the session leads on when it is %s', async (_, end) => {
  const store = start({ admin: '2' });
  store.dispatch(receivedHouseholdInvitation('7'));
  store.dispatch({ type: LOGIN });
  expect(opened()).toEqual([]);
  store.dispatch(end);
  await opens(TABS);
});

test('an unanswered invitation only delays the session in which it was opened', async () => {
  const store = start({ admin: '2' });
  store.dispatch(receivedHouseholdInvitation('7'));
  store.dispatch({ type: LOGIN });
  store.dispatch({ type: LOGOUT });
  store.dispatch({ type: LOGIN });
  await opens(TABS);
});

const INTRODUCE_PANTRY = startOnboardingStep('PANTRY_INTRO').type;

const pantry = (params?: object) => ({
  type: SCREEN_CHANGED,
  payload: { screenName: 'PurchaseSearchContainer', params },
});

test.each([
  ['not set up', {}, undefined, 'SELECT_PRODUCTS_INTRO_MODAL_VISIBLE'],
  ['set up', { steps: ['SELECT_PRODUCTS'] }, undefined, INTRODUCE_PANTRY],
  ['full, after its former admin has left', { pantryCount: 40 }, undefined, INTRODUCE_PANTRY],
  ['just set up', { steps: ['SELECT_PRODUCTS'] }, { skipIntroModal: true }, SCREEN_CHANGED],
  ['of another admin', { admin: '2' }, undefined, SCREEN_CHANGED],
])('showing a pantry that is %s', (_, user, params, lastAction) => {
  const store = start(user);
  store.dispatch(pantry(params));
  expect(heard.at(-1)).toBe(lastAction);
});

test('nobody is asked to set up a pantry with food, though the known number is from before it', async () => {
  const store = start();
  const edges = [{ node: { id: '1', name: 'All', purchases: { edges: [{ node: { id: '7' } }] } } }];
  answerTo(PANTRY_OVERVIEW.query, { householdPantryCategories: { edges } });
  await client.query(PANTRY_OVERVIEW);
  store.dispatch(pantry());
  expect(heard.at(-1)).toBe(INTRODUCE_PANTRY);
  client.cache.reset();
});

test('who joins another household is no longer asked to set up a pantry', () => {
  const store = start();
  const isAsked = () => store.getState().onboardingProps.selectProductsIntroModalVisible;
  store.dispatch(pantry());
  expect(isAsked()).toBe(true);
  knowRosa({ household: { ...rosasHousehold, admin: { id: '2', firstName: '', lastName: '' } } });
  store.dispatch(pantry());
  expect(isAsked()).toBe(false);
});

test('the pantry doesn’t ask to be set up again while its set-up is being saved', async () => {
  const store = start();
  const ending = { navToTabs: true, skipIntroModal: true };
  store.dispatch(completeOnboardingStep('SELECT_PRODUCTS', ending));
  store.dispatch(pantry());
  // The tabs open only once, and with the parameter that skips the introduction.
  const inTabs = [{ name: 'PurchaseSearchContainer', params: { skipIntroModal: true } }];
  expect(navigator.dispatch.mock.calls).toMatchObject([
    [{ payload: { routes: [{ name: 'TabNavWithPlan', state: { routes: inTabs } }] } }],
  ]);
  expect(store.getState().onboardingProps.selectProductsIntroModalVisible).toBe(false);
  await waitFor(() =>
    expect(store.getState().onboardingProps.selectProductsIntroModalDisabled).toBe(false),
  );
  expect(recorded()).toEqual([['SELECT_PRODUCTS', true, undefined]]);
});

test('the flow continues if one of its steps was refused', async () => {
  const store = start();
  record.mockRejectedValueOnce(new Refusal('Not now'));
  store.dispatch(completeOnboardingStep('STORE_CONNECTION'));
  await settled();
  store.dispatch(completeOnboardingStep('STORE_CONNECTION'));
  await settled();
  expect(recorded()).toHaveLength(2);
});

test.each([
  ['recorded', {}],
  ['not recorded, for want of a connection', OFFLINE],
])('the questions for a plan lead to the plans that suit when they are %s', async (_, answer) => {
  const store = start({ steps: ['CHOOSE_ONBOARDING_PATH'] });
  store.dispatch({ type: LOGIN });
  await opens(TABS);
  if (answer === OFFLINE) record.mockRejectedValueOnce(OFFLINE);
  store.dispatch(startPlanTutorial({ cameFromTabs: true }));
  store.dispatch(finishPlanTutorial());
  await waitFor(() =>
    expect(navigator.dispatch.mock.lastCall).toMatchObject([
      { type: 'PUSH', payload: { name: 'TemplatePlanListContainer' } },
    ]),
  );
  expect(recorded()).toEqual([['PLAN_DIET_QUESTIONS', true, undefined]]);
  expect(getPlanState(store.getState() as never).planOnboarding).toBe(true);
});
