import { isValidElement } from 'react';
import { CART_QUERY } from '../../carts/catalog/cartsCatalog';
import { LOGIN, LOGOUT, SCREEN_CHANGED } from '../../core/actions/actionTypes';
import { lockShowcaseModal, openOptionsModal } from '../../core/actions/modalActions';
import { completeOnboardingStep, startOnboardingStep } from '../../core/actions/onboardingActions';
import { HAS_RATED_APP_QUERY } from '../../core/analytics/usageCatalog';
import { answerTo, OFFLINE } from '../../core/data/testing';
import { NavigationService } from '../../core/navigation/navigationService';
import { ONBOARDING_MUTATION } from '../../core/onboarding/onboardingProgress';
import {
  addShowcaseItem,
  getShowcaseVisible,
  setShowcaseVisible,
} from '../../core/onboarding/showcase';
import { CREATE_REPORT } from '../../core/reports/reportCatalog';
import { topModal } from '../../core/store/slices/modal';
import { pass, startFlow } from '../../core/store/testing';
import { ToastService } from '../../core/toast/toastService';
import { knowRosa, rosa, rosasHousehold } from '../../core/user/testing';
import { USER_QUERY } from '../../core/user/userCatalog';
import { rootOnboarding } from './onboardingFlows';

jest.useFakeTimers();

const record = answerTo(ONBOARDING_MUTATION);
const report = answerTo(CREATE_REPORT);
const HOURS = 3_600_000;

type Somebody = { done?: string[]; hoursAgo?: number; sessions?: number; foods?: number };

const standOn = (screenName: string) =>
  NavigationService.setNavigator({
    isReady: () => true,
    getRootState: () => ({ key: 'root', routes: [{ key: screenName, name: screenName }] }),
    dispatch: jest.fn(),
  } as never);

/** Starts a session with an admin on the given screen, who has completed the steps in `done`. */
function start(screenName: string, { done = [], hoursAgo = 1, sessions = 1, foods = 0 }: Somebody) {
  setShowcaseVisible(false);
  record.mockClear();
  report.mockClear();
  answerTo(HAS_RATED_APP_QUERY, { hasRatedApp: false });
  standOn(screenName);
  const completedAt = new Date(Date.now() - hoursAgo * HOURS).toISOString();
  const steps = done.map(step => ({
    node: { step, completed: true, completedAt, position: 0, extraData: null },
  }));
  const user = {
    sessionCount: sessions,
    onboardingstepSet: { edges: steps },
    household: {
      ...rosasHousehold,
      coreIngredientCount: foods,
      admin: { id: '1', firstName: '', lastName: '' },
    },
  };
  knowRosa(user);
  const readUser = answerTo(USER_QUERY, { me: { ...rosa, ...user } });
  const store = startFlow(rootOnboarding);
  store.dispatch({ type: LOGIN });
  const shown = () => {
    const content = topModal(store.getState());
    return isValidElement(content) ? (content.type as { displayName?: string }).displayName : null;
  };
  return {
    ...store,
    readUser,
    shown,
    visit: () => store.dispatch({ type: SCREEN_CHANGED, payload: { screenName } }),
  };
}

const PANTRY = 'PurchaseSearchContainer';
const COOK = 'RecipeSearchContainer';
const SET_UP = ['SELECT_PRODUCTS', 'CALCULATE_RECIPES'];
const SEEN_COOK = [...SET_UP, 'RECIPE_TABS'];

test.each<[string, string, Somebody, string | null]>([
  ['a pantry that has just been set up', PANTRY, { done: SET_UP }, 'PantryIntroV2Modal'],
  ['the pantry on the same day', PANTRY, { done: [...SET_UP, 'PANTRY_INTRO'], hoursAgo: 23 }, null],
  [
    'the pantry a day later',
    PANTRY,
    { done: [...SET_UP, 'PANTRY_INTRO'], hoursAgo: 24 },
    'AddRemovePantryIntroModal',
  ],
  [
    'the first recipes, however many sessions',
    COOK,
    { done: SET_UP, sessions: 9 },
    'CookIntroModal',
  ],
  ['recipes in the second session', COOK, { done: SEEN_COOK, sessions: 2 }, null],
  ['recipes in the third', COOK, { done: SEEN_COOK, sessions: 3 }, 'CreateRecipePromptModal'],
  [
    'recipes that are still being looked for',
    COOK,
    { done: ['SELECT_PRODUCTS', 'RECIPE_TABS'], sessions: 3 },
    null,
  ],
])('%s', async (_, screen, user, prompt) => {
  const { visit, shown } = start(screen, user);
  visit();
  await pass(1000);
  expect(shown()).toBe(prompt);
});

test.each([
  ['the first recipes', COOK, { done: SET_UP }],
  ['the third session', COOK, { done: SEEN_COOK, sessions: 3 }],
  ['a new pantry', PANTRY, { done: SET_UP }],
])(
  '%s: nothing takes the place of what the user has opened, or of a tour',
  async (_, screen, user) => {
    const { visit, shown, dispatch, getState } = start(screen, user);
    dispatch(openOptionsModal({ content: 'my own sheet' }));
    visit();
    await pass(1000);
    expect(topModal(getState())).toBe('my own sheet');

    const guided = start(screen, user);
    setShowcaseVisible(true);
    guided.visit();
    await pass(1000);
    expect(guided.shown()).toBe(null);
    expect(shown()).toBe(null);

    const replaying = start(screen, user);
    replaying.dispatch(lockShowcaseModal());
    replaying.visit();
    await pass(1000);
    expect(replaying.shown()).toBe(null);
  },
);

test('with a full pantry, "Cook Now" is explained once, and the next prompt waits', async () => {
  const { visit, shown } = start(COOK, { done: SEEN_COOK, sessions: 3, foods: 50 });
  visit();
  await pass(1000);
  expect([shown(), getShowcaseVisible()]).toEqual([null, false]);

  // The tab with all recipes, and its switch, are in front now.
  addShowcaseItem({ id: 'COOK_NOW', itemX: 9, itemY: 9, itemW: 9, itemH: 9 });
  visit();
  await pass(1000);
  expect([shown(), getShowcaseVisible()]).toEqual([null, true]);
});

test('the plan is only explained where it can be seen', async () => {
  const { visit, shown, dispatch } = start('PlanContainer', { done: SET_UP });
  dispatch(startOnboardingStep('PLAN_INTRO'));
  standOn('SocialProfileContainer');
  await pass(5000);
  expect(shown()).toBe(null);
  standOn('PlanContainer');
  visit();
  await pass(1000);
  expect(shown()).toBe('PlanIntroModal');
});

test('nobody is asked to review an empty cart, but the first one with a product', async () => {
  const { dispatch, shown } = start('CartContainer', {});
  const readCart = answerTo(CART_QUERY);
  const open = async (cartId: string, edges: object[]) => {
    const shoppingCart = { id: cartId, cartType: 'KROGER', shoppingcartitemSet: { edges } };
    readCart.mockResolvedValueOnce({ shoppingCart });
    const payload = { screenName: 'CartContainer', params: { cartId } };
    dispatch({ type: SCREEN_CHANGED, payload });
    await pass(1000);
    return shown();
  };
  expect(await open('3', [])).toBeNull();
  expect(await open('4', [{ node: { id: '9', inTheCart: true } }])).toBe('ReviewYourCartModal');
});

test('signing out during an introduction doesn’t affect the next user', async () => {
  const { visit, shown, dispatch } = start(PANTRY, { done: SET_UP });
  visit();
  expect(getShowcaseVisible()).toBe(true);
  dispatch({ type: LOGOUT });
  expect(getShowcaseVisible()).toBe(false);
  dispatch({ type: LOGIN });
  visit();
  await pass(0);
  expect(shown()).toBe('PantryIntroV2Modal');
});

test.each([
  ['a tour', PANTRY, { done: SET_UP }, 'PANTRY_INTRO'],
  [
    'advice',
    PANTRY,
    { done: [...SET_UP, 'PANTRY_INTRO'], hoursAgo: 24 },
    'ADD_REMOVE_PANTRY_INTRO',
  ],
  ['a hint', COOK, { done: SEEN_COOK, sessions: 3 }, 'CREATE_RECIPE_PROMPT'],
])(
  '%s that was seen on another device isn’t offered on this one',
  async (_, screen, user, step) => {
    const { visit, shown } = start(screen, user);
    const steps = [...user.done, step].map(done => ({ node: { step: done, completed: true } }));
    answerTo(USER_QUERY, { me: { ...rosa, onboardingstepSet: { edges: steps } } });
    visit();
    await pass(1000);
    expect([shown(), getShowcaseVisible()]).toEqual([null, false]);
  },
);

test('a tour that has nothing to show without a connection is offered later', async () => {
  const { visit, shown, readUser } = start(PANTRY, { done: SET_UP });
  readUser.mockRejectedValueOnce(OFFLINE);
  visit();
  await pass(1000);
  expect(shown()).toBe(null);
  visit();
  await pass(1000);
  expect(shown()).toBe('PantryIntroV2Modal');
});

const rate = startOnboardingStep('RATE_APP', { analyticsAction: 'IMPORT_PURCHASES' });

test.each<[string, Somebody, boolean]>([
  ['the first session', { sessions: 1 }, false],
  ['the second', { sessions: 2 }, true],
  ['a week after an answer', { done: ['RATE_APP'], hoursAgo: 7 * 24 + 5, sessions: 9 }, false],
  ['eight days after', { done: ['RATE_APP'], hoursAgo: 8 * 24, sessions: 9 }, true],
])('the application asks for a rating: %s', async (_, user, asks) => {
  const { dispatch, shown } = start(COOK, user);
  dispatch(rate);
  await pass(0);
  expect(shown()).toBe(asks ? 'RateLarderixModal' : null);
});

test('who has rated the application since the last question isn’t asked again', async () => {
  const { dispatch, shown } = start(COOK, { done: ['RATE_APP'], hoursAgo: 8 * 24, sessions: 9 });
  dispatch(rate);
  await pass(0);
  dispatch(completeOnboardingStep('RATE_APP', { positive: true }));
  await pass(0);
  answerTo(HAS_RATED_APP_QUERY, { hasRatedApp: true });
  dispatch(rate);
  await pass(0);
  expect(shown()).toBe(null);
});

test('the question about a rating replaces nothing that was opened before it was due', async () => {
  const { dispatch, getState } = start(COOK, { done: ['RATE_APP'], hoursAgo: 8 * 24, sessions: 9 });
  dispatch(rate);
  dispatch(openOptionsModal({ content: 'my own sheet' }));
  await pass(0);
  expect(topModal(getState())).toBe('my own sheet');
});

test('a rating is recorded, sent and thanked for once, a dismissed question only recorded', async () => {
  const { dispatch } = start(COOK, { sessions: 2 });
  const message = 'Thank you!';
  report.mockResolvedValue({ createReportMutation: { message } } as never);
  const toast = jest.spyOn(ToastService, 'showToast').mockReturnValue();
  dispatch(rate);
  await pass(0);
  dispatch(completeOnboardingStep('RATE_APP', { positive: false, reason: 'Too green' }));
  await pass(0);
  expect(record.mock.calls).toMatchObject([
    [{ onboardingStep: 'RATE_APP', extraData: '{"positive":false,"reason":"Too green"}' }],
  ]);
  expect(report.mock.calls).toMatchObject([
    [{ reportType: 'RATING_NEGATIVE', detail: 'Too green' }],
  ]);

  dispatch(rate);
  await pass(0);
  dispatch(completeOnboardingStep('RATE_APP', { dismiss: true }));
  await pass(0);
  expect([record.mock.calls.length, report.mock.calls.length]).toEqual([2, 1]);
  expect(toast.mock.calls).toEqual([[message]]);
});
