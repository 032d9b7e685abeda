import { take } from 'typed-redux-saga';
import { getPlanState, switchPlanLayout } from '../../plans/planState';
import { keyValueStorage } from '../../platform/storage/keyValueStorage';
import { getRecipeState, setScaledRecipeServings } from '../../recipes/recipeState';
import {
  addUnprocessedOrderIdsForStoreConnection,
  getStoreConnectionsState,
} from '../../retailers/storeConnectionsState';
import { getReviewsState, keepUnsentReview } from '../../reviews/unsentReviews';
import {
  getShoppingState,
  hideCheckedSlItems,
  selectRecipe,
} from '../../shoppingList/shoppingState';
import { LOGIN } from '../actions/actionTypes';
import { updatedShoppingCarts } from '../actions/cartActions';
import { openOptionsModal, setTooltipAsSeen } from '../actions/modalActions';
import { updatedHouseholdCoreIngredients } from '../actions/pantryActions';
import { changeLoginState, login, logUserOut } from '../actions/sessionActions';
import { client } from '../data/client';
import { getChanges, madeChange, settledChange } from '../data/inside/changes/unsentChanges';
import { statePersistor } from '../store/appStore';
import { handOverEarlierWork } from '../store/earlierWork';
import { settled } from '../store/testing';
import { recordOf } from '../store/unsentRecords';
import { canStoreWork } from '../store/unsentWork';
import { tokenOf } from '../user/testing';
import { configureStore } from './configureStore';

const storedUnder = async (key: string) => JSON.parse((await keyValueStorage.getItem(key)) ?? '{}');

/** Fills the store as a long-time user would. */
const useTheApplication = (store: ReturnType<typeof configureStore>) => {
  store.dispatch(setTooltipAsSeen({ tooltipId: 'fab' }));
  store.dispatch(hideCheckedSlItems());
  store.dispatch(selectRecipe({ recipe: { id: '7', slRecipeId: '1' } }));
  store.dispatch(setScaledRecipeServings({ recipeId: '7', scaleFactor: 2 }));
  store.dispatch(switchPlanLayout({ layout: 'CATEGORY' }));
  store.dispatch(
    addUnprocessedOrderIdsForStoreConnection({ storeConnectionId: '3', orderIds: ['a'] }),
  );
  store.dispatch(
    updatedHouseholdCoreIngredients({
      householdPurchasesForAllCoreIngredients: {
        edges: [{ node: { ingredient: { id: 'milk' } } }],
      },
    }),
  );
};

async function start(roots: Parameters<typeof configureStore>[0] = []) {
  const store = configureStore(roots);
  await settled();
  return store;
}

beforeEach(async () => {
  await start();
  await statePersistor.purge();
});

test('only the chosen fields are stored for the next start', async () => {
  const store = await start();
  useTheApplication(store);
  const household = { preferredStore: { id: '2' } };
  const user = jest.spyOn(client, 'readQuery').mockReturnValue({ me: { household } });
  const cart = { store: household.preferredStore, coreIngredientIdList: ['oat'] };
  store.dispatch(updatedShoppingCarts({ shoppingCarts: [{ node: cart }] }));
  user.mockRestore();
  await settled();

  const state = (await start()).getState();
  expect(state.tooltip.tooltipIdsShown).toEqual({ fab: true });
  expect(getShoppingState(state)).toMatchObject({
    hideChecked: true,
    selectedRecipe: null,
    defaultCartIngredientIds: { oat: true },
  });
  expect(getRecipeState(state).scaledRecipeServings).toEqual({ 7: 2 });
  expect(Object.keys(state.household.householdCoreIngredientsById)).toEqual(['milk']);
  expect(getPlanState(state).layout).toBe('CATEGORY');
  expect(Object.keys(getStoreConnectionsState(state).orderIdsForStoreConnection)).toEqual(['3']);
});

test('changes that are made while the stored fields are being read are kept', async () => {
  const store = configureStore([]);
  store.dispatch(changeLoginState(true, 'token'));
  await settled();
  expect(store.getState().authProps.loggedIn).toBe(true);
});

const madeChangeOf = (key: string, madeAt: number) =>
  madeChange({ key, madeAt, kind: 'list', data: { itemIds: [key] } });

const signIn = (store: ReturnType<typeof configureStore>, userId: string) => {
  store.dispatch(changeLoginState(true, tokenOf(userId)));
  return settled();
};

test('what two tabs have not sent yet is stored for the next start, in the order of its making', async () => {
  const change = madeChangeOf;
  const tabs = [await start(), await start()];
  for (const tab of tabs) await signIn(tab, 'nora');
  tabs[0].dispatch(change('milk', 1));
  tabs[1].dispatch(change('eggs', 2));
  tabs[1].dispatch(keepUnsentReview('soup', { rating: 4, review: 'Salty' }));
  tabs[0].dispatch(change('rice', 3));
  tabs[0].dispatch(change('tea', 4));
  tabs[0].dispatch(settledChange('rice'));
  tabs[0].dispatch(keepUnsentReview('bread', { rating: 5, review: 'Warm' }));
  await settled();

  const next = await start();
  await signIn(next, 'nora');
  const state = next.getState();
  expect(getChanges(state).unsent.map(({ key }) => key)).toEqual(['milk', 'eggs', 'tea']);
  expect(Object.keys(getReviewsState(state).unsent)).toEqual(['soup', 'bread']);
  await statePersistor.forgetWork();
});

test('unsent work waits for its own user, even if the storage was full for a while', async () => {
  const store = await start();
  const unsent = () => getChanges(store.getState()).unsent.map(({ key }) => key);
  store.dispatch(changeLoginState(true, tokenOf('nora')));
  store.dispatch(madeChangeOf('made while the storage is read', 1));
  await settled();
  jest.spyOn(keyValueStorage, 'updateItem').mockRejectedValueOnce(new Error('No space left'));
  store.dispatch(keepUnsentReview('soup', { rating: 4, review: 'Salty' }));
  await settled();
  expect(canStoreWork.get()).toBe(false);
  store.dispatch(keepUnsentReview('bread', { rating: 5, review: 'Warm' }));
  await settled();
  expect(canStoreWork.get()).toBe(true);

  for (const [userId, found] of [
    ['grace', []],
    ['nora', ['made while the storage is read']],
  ] as const) {
    store.dispatch(logUserOut());
    await statePersistor.purge();
    await signIn(store, userId);
    expect(unsent()).toEqual(found);
  }
  expect(Object.keys(getReviewsState(store.getState()).unsent)).toEqual(['soup', 'bread']);
  await statePersistor.forgetWork();
  expect(await keyValueStorage.getItem(recordOf('changes', 'nora'))).toBeNull();
});

test('a text that was being written is back when the screen for writing has loaded', async () => {
  const unsent = { 'ingredients of 7': { text: '4 cups cherries', before: '' } };
  await keyValueStorage.setItem(recordOf('recipeTexts', '1'), JSON.stringify({ unsent }));
  const store = await start();
  store.dispatch(changeLoginState(true, tokenOf('1')));
  await settled();
  await import('../../recipeAuthoring/unsentTexts');
  await settled();
  expect(store.getState()).toMatchObject({ recipeTexts: { unsent } });
  await statePersistor.forgetWork();
});

test('what an earlier version has left belongs to who was signed in', async () => {
  const left = (key: string) =>
    JSON.stringify({ unsent: [{ key, madeAt: 1, kind: 'list', data: {} }] });
  await keyValueStorage.setItem('changes', left('milk'));
  await keyValueStorage.setItem(
    'UNSENT_WORK',
    JSON.stringify({ userId: 'grace', records: [['changes', left('eggs')]] }),
  );
  await handOverEarlierWork('nora');
  for (const [userId, key] of [
    ['nora', 'milk'],
    ['grace', 'eggs'],
  ]) {
    const store = await start();
    await signIn(store, userId);
    expect(getChanges(store.getState()).unsent).toMatchObject([{ key }]);
    await statePersistor.forgetWork();
  }
  expect(await keyValueStorage.getItem('changes')).toBeNull();
});

test('an unreadable field doesn’t affect the others', async () => {
  useTheApplication(await start());
  await settled();
  await keyValueStorage.setItem('plan', '{"layout":');
  const state = (await start()).getState();
  expect([getPlanState(state).layout, state.tooltip.tooltipIdsShown]).toEqual([
    'CALENDAR',
    { fab: true },
  ]);
});

test('signing out removes all stored fields, and those of the next user are stored again', async () => {
  const store = await start();
  const fresh = store.getState();
  useTheApplication(store);
  store.dispatch(logUserOut());
  expect(store.getState()).toEqual(fresh);

  await statePersistor.purge();
  expect(await keyValueStorage.getAllKeys()).toEqual([]);

  store.dispatch(hideCheckedSlItems());
  await settled();
  expect(await storedUnder('shopping')).toMatchObject({ hideChecked: true, sentCartId: null });
});

test('a root saga that fails doesn’t stop the others', async () => {
  const heard: string[] = [];
  const store = await start([
    function* failing() {
      yield* take(LOGIN);
      throw new Error('out of milk');
    },
    function* listening() {
      while (true) heard.push((yield* take(LOGIN)).type);
    },
  ]);
  store.dispatch(login());
  store.dispatch(login());
  expect(heard).toEqual([LOGIN, LOGIN]);
});

test('a sheet that opens after signing out stays when the state is reset', async () => {
  const store = await start();
  store.dispatch(changeLoginState(true));
  store.dispatch(openOptionsModal({ content: 'a sheet of the session' }));
  store.dispatch(changeLoginState(false));
  expect(store.getState().modal.optionsModal.modalVisible).toBe(false);
  store.dispatch(openOptionsModal({ content: 'Welcome Back' }));
  store.dispatch(logUserOut());
  expect(store.getState().modal.optionsModal.content).toBe('Welcome Back');
});
