import { SCREEN_CHANGED } from '../../core/actions/actionTypes';
import { login, logUserOut } from '../../core/actions/sessionActions';
import { updateNotificationsEnabled } from '../../core/actions/settingsActions';
import { client } from '../../core/data/client';
import { NavigationService } from '../../core/navigation/navigationService';
import * as navigationState from '../../core/navigation/navigationState';
import { settled, startFlow } from '../../core/store/testing';
import { knowRosa } from '../../core/user/testing';
import { setPlanContainerRef } from '../../plans/planContainerRef';
import { notifications } from '../../platform/services/notifications';
import type { NotificationData } from '../../platform/services/notifications.types';
import { rootPushNotifications } from './notificationFlows';

const connection = {
  id: '3',
  credentialsStatus: 'Invalid',
  store: { id: '9', name: 'Kroger', imageLink: null, nativeWebviewConnectEnabled: true },
};

const collections = ['All Saves', 'Imported'].map((name, index) => ({
  node: { id: String(index), name, isDefault: true, isActive: true },
}));

let open: (notification: NotificationData) => void;
const navigate = jest.spyOn(NavigationService, 'navigate');
const mutate = jest.spyOn(client, 'mutate');
const launched = jest.spyOn(notifications, 'getLaunchNotification');
const hasPermission = jest.spyOn(notifications, 'hasPermission');
const unsubscribe = jest.fn();

beforeEach(() => {
  jest.useFakeTimers();
  navigate.mockReset();
  mutate.mockReset().mockResolvedValue({ data: undefined });
  launched.mockReset().mockResolvedValue(undefined);
  hasPermission.mockReset().mockResolvedValue(true);
  unsubscribe.mockReset();
  jest.spyOn(notifications, 'onOpened').mockImplementation(listener => {
    open = listener;
    return unsubscribe;
  });
  jest.spyOn(client, 'query').mockResolvedValue({
    data: {
      usersStoreConnections: { edges: [{ node: connection }] },
      householdRecipeCollections: { edges: collections },
    },
  } as never);
});
afterEach(() => jest.useRealTimers());

async function signIn() {
  const store = startFlow(rootPushNotifications);
  store.dispatch(login());
  await settled();
  return store;
}

const sentVariables = () => mutate.mock.calls.map(([{ variables }]) => variables);

test.each<[string, NotificationData, unknown[][]]>([
  [
    'a refused store sign-in',
    { type: 'STORE_CONNECTION_CREDENTIALS', connection_id: '3' },
    [
      ['StoreListContainer'],
      [
        'ConnectStoreContainer',
        expect.objectContaining({
          store: { ...connection.store, storeConnectionId: '3', credentialsStatus: 'Invalid' },
          storeConnectionId: '3',
          updatingCredentials: true,
        }),
      ],
    ],
  ],
  [
    "somebody else's store connection",
    { type: 'STORE_CONNECTION_CREDENTIALS', connection_id: '4' },
    [['StoreListContainer']],
  ],
  [
    'new purchases',
    { type: 'PURCHASES_DOWNLOADED', invoice_id: '5' },
    [['InvoiceDetailsContainer', { invoice: { id: '5' } }]],
  ],
  [
    'new purchases from several orders',
    { type: 'PURCHASES_DOWNLOADED', invoice_id: '5', invoice_count: '2' },
    [['InvoiceListContainer']],
  ],
  ['purchases without an invoice', { type: 'PURCHASES_DOWNLOADED' }, []],
  [
    'food that expires',
    { type: 'EXPIRATION_REMINDER', productId: '6' },
    [['ProductContainer', { node: { product: { id: '6' } } }]],
  ],
  [
    'an imported recipe',
    { type: 'RECIPE_IMPORT_COMPLETE' },
    [['RecipeCollectionContainer', { collection: { name: 'Imported', id: '1' } }]],
  ],
  ['something unknown', { type: 'BIRTHDAY' }, []],
])('%s: reported as opened, then shown', async (_, data, screens) => {
  await signIn();
  mutate.mockClear();
  open({ ...data, message_to_user_id: '1' });
  await settled();
  expect(sentVariables()).toEqual([{ messageToUserId: '1' }]);
  expect(navigate.mock.calls).toEqual(screens);
});

test('an imported recipe is among the user’s own if its collection is unknown', async () => {
  const openAbove = jest.spyOn(NavigationService, 'openAbove').mockReturnValue();
  jest
    .spyOn(client, 'query')
    .mockResolvedValue({ data: { householdRecipeCollections: { edges: [] } } } as never);
  await signIn();
  open({ type: 'RECIPE_IMPORT_COMPLETE' });
  await settled();
  const ownRecipes = expect.objectContaining({ currentTab: 'MY RECIPES' });
  expect(openAbove.mock.calls).toEqual([
    ['RecipeSearchContainer', ['RecipeSearchContainer', ownRecipes]],
  ]);
});

test('the reminder to plan meals opens the next plan', async () => {
  const onViewNext = jest.fn();
  setPlanContainerRef({ onViewNext } as never);
  await signIn();
  open({ type: 'MEAL_PLANNER_REMINDER' });
  await settled();
  expect([navigate.mock.calls, onViewNext.mock.calls]).toEqual([[['PlanContainer']], [[]]]);
});

test('the notification that started the application is opened after signing in', async () => {
  launched.mockResolvedValueOnce({ type: 'PURCHASES_DOWNLOADED', invoice_id: '5' });
  const areTabsOpen = jest.spyOn(navigationState, 'areTabsOpen').mockReturnValue(false);
  knowRosa();
  const store = await signIn();
  expect(navigate).not.toHaveBeenCalled();
  areTabsOpen.mockReturnValue(true);
  store.dispatch({ type: SCREEN_CHANGED });
  await settled();
  expect(navigate).toHaveBeenCalledTimes(1);

  store.dispatch(logUserOut());
  expect(unsubscribe).toHaveBeenCalledTimes(1);
  store.dispatch(login());
  await settled();
  expect(navigate).toHaveBeenCalledTimes(1);
});

test('every change of the permission is sent to the back end, again after a failure', async () => {
  mutate.mockRejectedValueOnce(new Error('Network request failed'));
  const store = await signIn();
  hasPermission.mockResolvedValue(false);
  store.dispatch(updateNotificationsEnabled());
  await settled();
  expect(sentVariables()).toEqual([{ enabled: true }, { enabled: false }]);
});
