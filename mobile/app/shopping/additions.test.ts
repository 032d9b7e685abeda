import { LOGIN } from '../core/actions/actionTypes';
import { answerTo, OFFLINE } from '../core/graphql/testing';
import { appStore } from '../core/store/appStore';
import { STORED_FIELDS_READ } from '../core/store/storedSlices';
import { pass, startFlow } from '../core/store/testing';
import { ToastService } from '../core/toast/toastService';
import {
  ADD_CORE_INGREDIENT_TO_SHOPPING_LIST_MUTATION,
  ADD_MANUAL_STRING_TO_SHOPPING_LIST_MUTATION,
} from '../shoppingList/catalog/shoppingListChangesCatalog';
import { addUnlessUndone } from './additions';
import { rootUnsentChanges } from './flows/unsentChangesFlows';

const addText = answerTo(ADD_MANUAL_STRING_TO_SHOPPING_LIST_MUTATION, {
  addManualStringShoppingListItem: { success: true, message: null },
});
const addIngredient = answerTo(ADD_CORE_INGREDIENT_TO_SHOPPING_LIST_MUTATION, {
  addCoreIngredientShoppingListItem: { success: true, message: null, itemIds: ['1'] },
});
const told = jest.spyOn(ToastService, 'showToastInModal').mockReturnValue();
const offered = jest.spyOn(ToastService, 'showToastWithAction').mockReturnValue();

beforeEach(() => {
  jest.useFakeTimers({ doNotFake: ['setImmediate'] });
  jest.clearAllMocks();
  startFlow(rootUnsentChanges).dispatch({ type: LOGIN });
});

test('nothing is sent of what was undone', async () => {
  addUnlessUndone({ name: 'candles' });
  addUnlessUndone({ name: 'milk', ingredientId: '7' });
  const [[, , undo]] = offered.mock.calls;
  undo();
  await pass(3100);
  expect(addText).not.toHaveBeenCalled();
  expect(addIngredient).toHaveBeenCalledWith({ ingredientId: '7' });
});

test('what is added without a connection is sent once there is one, each thing once', async () => {
  addText.mockRejectedValueOnce(OFFLINE).mockRejectedValueOnce(OFFLINE);
  addUnlessUndone({ name: 'candles' });
  await pass(2000);
  addUnlessUndone({ name: 'matches' });
  await pass(3000);
  expect(told).toHaveBeenCalledTimes(1);
  await pass(10_000);
  const sent = addText.mock.calls.map(([{ manualString }]) => manualString);
  expect(sent).toEqual(['candles', 'candles', 'candles', 'matches']);
});

test('what was added before the application was closed is sent at the next start', async () => {
  const payload = { listAdditions: { unsent: [{ name: 'candles' }] } };
  appStore.dispatch({ type: STORED_FIELDS_READ, payload });
  await pass(0);
  expect(addText).toHaveBeenCalledWith({ manualString: 'candles' });
});
