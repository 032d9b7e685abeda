import { SCREEN_CHANGED } from '../../core/actions/actionTypes';
import {
  CONSUMED_HOUSEHOLD_INVIATION,
  receivedHouseholdInvitation,
} from '../../core/actions/householdInvitationActions';
import {
  openImportRecipeLink,
  openNotificationLink,
  openPlanTemplateLink,
  openProductLink,
  openRecipeLink,
  receivedResetPassword,
} from '../../core/actions/linkActions';
import { login } from '../../core/actions/sessionActions';
import { client } from '../../core/data/client';
import { answerTo } from '../../core/data/testing';
import { NavigationService } from '../../core/navigation/navigationService';
import { settled, startFlow } from '../../core/store/testing';
import { ToastService } from '../../core/toast/toastService';
import { knowRosa, rosasHousehold } from '../../core/user/testing';
import { OPEN_SHARED_PLAN_MUTATION } from '../../plans/catalog/planMutations';
import { OPEN_SHARED_PRODUCT_MUTATION } from '../../products/catalog/productsCatalog';
import { COOKED_RECIPE_MUTATION } from '../../recipes/catalog/cookedRecipesCatalog';
import { RECIPE_QUERY } from '../../recipes/catalog/recipesCatalog';
import { rootDynamicLinks } from './linkFlows';

const navigate = jest.spyOn(NavigationService, 'navigate');
const openAbove = jest.spyOn(NavigationService, 'openAbove').mockReturnValue();
const showToast = jest.spyOn(ToastService, 'showToast').mockReturnValue();

const navigator = jest.spyOn(NavigationService, 'getNavigator');

/** Sets the open screens of the root stack; the last one is on top. */
const open = (...names: string[]) =>
  navigator.mockReturnValue({
    getRootState: () => ({ index: names.length - 1, routes: names.map(name => ({ name })) }),
  } as never);

beforeEach(async () => {
  jest.useFakeTimers();
  navigate.mockReset();
  showToast.mockClear();
  await client.clearStore();
});
afterEach(() => jest.useRealTimers());

test('a link opens as soon as the application has opened its tabs', async () => {
  open('WelcomeContainer');
  const store = startFlow(rootDynamicLinks);
  store.dispatch(openProductLink({ productId: '7', initial: true }));
  open('LoggedInScreen');
  knowRosa();
  store.dispatch(login());
  expect(navigate).not.toHaveBeenCalled();

  open('TabNavWithPlan');
  store.dispatch({ type: SCREEN_CHANGED });
  const screen = ['ProductContainer', { node: { product: { id: '7' } } }];
  expect(navigate.mock.calls).toEqual([screen]);

  store.dispatch(openProductLink({ productId: '7' }));
  await settled();
  expect(navigate.mock.calls).toEqual([screen, screen]);
});

test('a link to somebody’s private plan or product opens it with its key', async () => {
  open('TabNavWithPlan');
  knowRosa();
  const openPlan = answerTo(OPEN_SHARED_PLAN_MUTATION, { openSharedPlan: { success: true } });
  const openProduct = answerTo(OPEN_SHARED_PRODUCT_MUTATION, {
    openSharedProduct: { success: true },
  });
  const store = startFlow(rootDynamicLinks);
  store.dispatch(openPlanTemplateLink({ planId: '5', key: 'k3y' }));
  store.dispatch(openProductLink({ productId: '7', key: 'k3y' }));
  await settled();
  expect(openPlan.mock.calls).toEqual([[{ planId: '5', key: 'k3y' }]]);
  expect(openAbove.mock.calls).toEqual([
    ['PlanContainer', ['TemplatePlanDetailContainer', { planId: '5' }]],
  ]);
  expect(openProduct.mock.calls).toEqual([[{ productId: '7', key: 'k3y' }]]);
  expect(navigate.mock.calls).toEqual([['ProductContainer', { node: { product: { id: '7' } } }]]);
});

test('a link in a mail opens the same screen as a notification', async () => {
  open('TabNavWithPlan');
  knowRosa();
  const store = startFlow(rootDynamicLinks);
  const notification = { type: 'PURCHASES_DOWNLOADED', invoice_id: '7' };
  store.dispatch(openNotificationLink({ notification }));
  await settled();
  expect(navigate.mock.calls).toEqual([['InvoiceDetailsContainer', { invoice: { id: '7' } }]]);
});

test('a link from a cooked recipe records the cooking and asks which food was used up', async () => {
  open('TabNavWithPlan');
  knowRosa();
  const recipe = { id: '3', title: 'Pie', publisher: 'Ann', coreIngredientIdList: ['12'] };
  answerTo(RECIPE_QUERY, { recipe });
  const cook = answerTo(COOKED_RECIPE_MUTATION);
  const store = startFlow(rootDynamicLinks);

  store.dispatch(openRecipeLink({ recipeId: '3' }));
  await settled();
  expect(cook).not.toHaveBeenCalled();

  store.dispatch(openRecipeLink({ recipeId: '3', cooked: true }));
  await settled();
  expect(cook.mock.calls).toEqual([
    [{ recipeId: '3', confirmed: true, prompted: true, timeSpent: null }],
  ]);
  expect(store.getState().modal.content).toMatchObject({ props: { recipe } });
  expect(navigate).toHaveBeenCalledTimes(2);
});

test('a shared page fills in its address, without the text around it', async () => {
  open('TabNavWithPlan');
  knowRosa();
  const store = startFlow(rootDynamicLinks);
  store.dispatch(openImportRecipeLink({ url: 'The best pie ever\nhttps://pies.example/best' }));
  await settled();
  expect(store.getState().modal.content).toMatchObject({
    props: { url: 'https://pies.example/best' },
  });
});

test('the last invitation opened before signing in is shown later, unless it is for the user’s own household', async () => {
  open('WelcomeContainer');
  const store = startFlow(rootDynamicLinks);
  const dispatch = jest.spyOn(store, 'dispatch');
  for (const id of ['98', '99']) store.dispatch(receivedHouseholdInvitation(id));
  await settled();
  expect(navigate).not.toHaveBeenCalled();

  open('LoggedInScreen');
  knowRosa({ household: rosasHousehold });
  store.dispatch(login());
  expect(navigate.mock.calls).toEqual([['JoinHouseholdContainer', { household: { id: '99' } }]]);

  open('TabNavWithPlan');
  store.dispatch(receivedHouseholdInvitation(rosasHousehold.id));
  expect(showToast).toHaveBeenCalledWith('You already belong to that household.');
  expect(navigate).toHaveBeenCalledTimes(1);
  expect(dispatch).not.toHaveBeenCalledWith({ type: CONSUMED_HOUSEHOLD_INVIATION });
});

test('a link to reset the password opens as soon as the screens are ready', async () => {
  navigator.mockReturnValue(undefined);
  const store = startFlow(rootDynamicLinks);
  store.dispatch(receivedResetPassword({ token: 'a', uid: 'b' }));
  await settled();
  open('WelcomeContainer');
  await jest.advanceTimersByTimeAsync(100);
  expect(navigate.mock.calls).toEqual([['SetNewPasswordContainer', { token: 'a', uid: 'b' }]]);
});
