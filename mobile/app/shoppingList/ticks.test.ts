import { LOGIN } from '../core/actions/actionTypes';
import { logUserOut } from '../core/actions/sessionActions';
import { client } from '../core/graphql/client';
import { answerTo, OFFLINE } from '../core/graphql/testing';
import { appStore } from '../core/store/appStore';
import { pass, startFlow } from '../core/store/testing';
import { ToastService } from '../core/toast/toastService';
import { rootUnsentChanges } from '../shopping/flows/unsentChangesFlows';
import { SHOPPING_LIST_QUERY } from './catalog/shoppingListCatalog';
import { CHECK_UNCHECK_SHOPPING_LIST_ITEMS_MUTATION } from './catalog/shoppingListChangesCatalog';
import { listed, setList } from './testing';
import { toggleItems } from './ticks';

const milk = listed('7', '70');
const eggs = listed('8', '80');

const ticked = () =>
  client
    .readQuery({ query: SHOPPING_LIST_QUERY }, true)
    ?.shoppingList?.shoppinglistitemSet.edges.filter(({ node }) => node.completed)
    .map(({ node }) => node.id);

const save = answerTo(CHECK_UNCHECK_SHOPPING_LIST_ITEMS_MUTATION, {
  checkUncheckShoppingListItems: { success: true },
});
const shown = jest.spyOn(ToastService, 'showToastInModal').mockReturnValue();

beforeEach(() => {
  jest.useFakeTimers({ doNotFake: ['setImmediate'] });
  jest.clearAllMocks();
  startFlow(rootUnsentChanges).dispatch({ type: LOGIN });
  setList(milk, eggs);
});

test('ticks made without a connection are shown, and sent together when there is one', async () => {
  save.mockRejectedValueOnce(OFFLINE).mockRejectedValueOnce(OFFLINE);
  toggleItems([milk]);
  await pass(0);
  toggleItems([eggs]);
  await pass(0);
  expect(ticked()).toEqual(['7', '8']);
  expect(shown).toHaveBeenCalledTimes(1);

  // What is read meanwhile doesn't know of them.
  setList(milk, eggs);
  expect(ticked()).toEqual(['7', '8']);

  await pass(3000);
  expect(save).toHaveBeenLastCalledWith({ itemIds: ['7', '8'], checked: true, updateAll: false });
  expect(ticked()).toEqual(['7', '8']);
  await pass(10_000);
  expect(save).toHaveBeenCalledTimes(3);
});

test('a tick that is taken away while it is being saved is taken away in the end', async () => {
  toggleItems([milk]);
  await jest.advanceTimersByTimeAsync(0);
  toggleItems([{ node: { ...milk.node, completed: true } }]);
  await pass(0);
  await pass(0);
  expect(save.mock.calls.map(([{ checked }]) => checked)).toEqual([true, false]);
  expect(ticked()).toEqual([]);
});

test('a refused tick is taken back, and the user is told', async () => {
  save.mockResolvedValueOnce({ checkUncheckShoppingListItems: { success: false } });
  toggleItems([milk]);
  expect(ticked()).toEqual(['7']);
  await pass(0);
  expect(ticked()).toEqual([]);
  expect(shown).toHaveBeenCalledWith('Could not toggle your items. Please, try again later.');
});

test('a partly ticked row is ticked as a whole', async () => {
  toggleItems([{ node: { ...milk.node, completed: true } }, eggs]);
  await pass(0);
  expect(save).toHaveBeenCalledWith({ itemIds: ['7', '8'], checked: true, updateAll: false });
});

test('ticks of one user are never sent for the next', async () => {
  save.mockRejectedValueOnce(OFFLINE);
  toggleItems([milk]);
  await pass(0);
  appStore.dispatch(logUserOut());
  await pass(10_000);
  expect(save).toHaveBeenCalledTimes(1);
});
