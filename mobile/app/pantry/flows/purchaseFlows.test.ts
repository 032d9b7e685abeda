import { closeModal, openOptionsModal } from '../../core/actions/modalActions';
import { promptUpdatePantry, updatePurchase } from '../../core/actions/pantryActions';
import { login, logUserOut } from '../../core/actions/sessionActions';
import { answerTo, OFFLINE } from '../../core/graphql/testing';
import { setShowcaseVisible } from '../../core/onboarding/showcase';
import { sendPendingSaves } from '../../core/session/savesInOrder';
import { pass, startFlow } from '../../core/store/testing';
import { ToastService } from '../../core/toast/toastService';
import { UPDATE_PURCHASE_ADDITIONAL_INFO } from '../catalog/purchaseChangesCatalog';
import {
  PROMPT_UPDATE_PANTRY_QUERY,
  PURCHASE_BY_PRODUCT_ID_QUERY,
} from '../catalog/purchasesCatalog';
import { rootPurchases } from './purchaseFlows';

const save = answerTo(UPDATE_PURCHASE_ADDITIONAL_INFO);
const readPurchase = answerTo(PURCHASE_BY_PRODUCT_ID_QUERY);
const readPrompt = answerTo(PROMPT_UPDATE_PANTRY_QUERY);
const networkToast = jest.spyOn(ToastService, 'showNetworkErrorToast').mockReturnValue();

let store: ReturnType<typeof startFlow>;

const sent = () => save.mock.calls.map(([variables]) => variables);
beforeEach(() => {
  jest.useFakeTimers();
  jest.clearAllMocks();
  store = startFlow(rootPurchases);
  store.dispatch(login());
});
afterEach(() => {
  store.dispatch(logUserOut());
  jest.useRealTimers();
});

const change = (purchaseId: string, quantity: number) =>
  store.dispatch(updatePurchase({ purchaseId, productId: `p${purchaseId}`, quantity }));

test('the last quantity of each purchase is sent, and the last purchase is read again', async () => {
  change('1', 2);
  change('2', 5);
  await pass(1500);
  change('1', 3);
  await pass(2000);
  expect(sent()).toMatchObject([
    { purchaseId: '2', availableQuantityFloat: 5 },
    { purchaseId: '1', availableQuantityFloat: 3 },
  ]);
  expect(readPurchase.mock.calls).toEqual([[{ productId: 'p2' }], [{ productId: 'p1' }]]);
});

test('a status is sent at once, and a refusal shows a message', async () => {
  save.mockRejectedValueOnce(OFFLINE);
  store.dispatch(updatePurchase({ purchaseId: '1', productId: 'p1', status: 'Consumed' }));
  await pass(0);
  expect(sent()).toMatchObject([{ purchaseId: '1', status: 'Consumed' }]);
  expect(networkToast).toHaveBeenCalledTimes(1);
});

test('a quantity that is chosen just before signing out is saved', async () => {
  change('1', 4);
  await sendPendingSaves();
  expect(sent()).toMatchObject([{ purchaseId: '1', availableQuantityFloat: 4 }]);
});

const promptWith = (purchases: { id: string }[]) =>
  readPrompt.mockResolvedValue({
    promptUpdatePantry: { lastUpdated: '2024-03-01T00:00:00Z', purchases },
  });
const isPromptOpen = () => store.getState().modal.optionsModal.modalVisible;

test('the question about the pantry comes once in each session', async () => {
  promptWith([{ id: '1' }]);
  store.dispatch(promptUpdatePantry());
  store.dispatch(promptUpdatePantry());
  await pass(0);
  expect(isPromptOpen()).toBe(true);
  expect(readPrompt).toHaveBeenCalledTimes(1);
  store.dispatch(logUserOut());
  store.dispatch(login());
  store.dispatch(promptUpdatePantry());
  await pass(0);
  expect(readPrompt).toHaveBeenCalledTimes(2);
});

test('the question about the pantry doesn’t interrupt a screen that the user has opened', async () => {
  const sheet = () => store.getState().modal.optionsModal.content;
  promptWith([{ id: '1' }]);
  store.dispatch(promptUpdatePantry());
  store.dispatch(openOptionsModal({ content: 'a new category' }));
  await pass(1000);
  expect(sheet()).toBe('a new category');
  store.dispatch(closeModal());
  store.dispatch(openOptionsModal({ content: 'its place' }));
  await pass(1000);
  expect(sheet()).toBe('its place');
  store.dispatch(closeModal());
  await pass(1000);
  expect(isPromptOpen()).toBe(true);
});

test.each([
  ['nothing to ask about', () => promptWith([])],
  [
    'a guided tour',
    () => {
      promptWith([{ id: '1' }]);
      setShowcaseVisible(true);
    },
  ],
])('%s: no prompt', async (_, prepare) => {
  prepare();
  store.dispatch(promptUpdatePantry());
  await pass(0);
  setShowcaseVisible(false);
  expect(isPromptOpen()).toBe(false);
});
