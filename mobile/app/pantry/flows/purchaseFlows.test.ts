/*
 * Drives the purchase sagas through a store with fake timers and watches when the sheet about the
 * pantry opens. Each test dispatches the prompt action after the login and lets time pass; the
 * mocked query decides whether there is anything to ask. Whether the sheet is open is read from
 * the modal state, which other sheets share, so one test compares the content instead.
 */
import { closeModal, openOptionsModal } from '../../core/actions/modalActions';
import { promptUpdatePantry } from '../../core/actions/pantryActions';
import {
  closeProductOptionsCardSingleton,
  openProductOptionsCardSingleton,
} from '../../core/actions/productActions';
import { login, logUserOut } from '../../core/actions/sessionActions';
import { answerTo } from '../../core/data/testing';
import { setShowcaseVisible } from '../../core/onboarding/showcase';
import { pass, startFlow } from '../../core/store/testing';
import { PROMPT_UPDATE_PANTRY_QUERY } from '../catalog/purchasesCatalog';
import { PANTRY_BUTTONS } from '../selection/productOptionsButtons';
import { rootPurchases } from './purchaseFlows';

const readPrompt = answerTo(PROMPT_UPDATE_PANTRY_QUERY);

let store: ReturnType<typeof startFlow>;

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

const promptWith = (purchases: { id: string }[]) =>
  readPrompt.mockResolvedValue({
    promptUpdatePantry: { lastUpdated: '2024-03-01T00:00:00Z', purchases },
  });
const isPromptOpen = () => store.getState().modal.optionsModal.modalVisible;

test('the question about the pantry comes once in each session', async () => {
  promptWith([{ id: '1' }]);
  store.dispatch(promptUpdatePantry());
  // The flow takes the action once per session, so this second one starts nothing.
  store.dispatch(promptUpdatePantry());
  await pass(0);
  expect(isPromptOpen()).toBe(true);
  expect(readPrompt).toHaveBeenCalledTimes(1);
  store.dispatch(closeModal());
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
  // This opens before the mocked answer can arrive, since a promise never resolves in the middle
  // of running code. The flow then has to wait again instead of covering the sheet.
  store.dispatch(openOptionsModal({ content: 'a new category' }));
  await pass(1000);
  expect(sheet()).toBe('a new category');
  store.dispatch(closeModal());
  // Closing and opening follow each other without a pause, and the prompt mustn't slip in between.
  store.dispatch(openOptionsModal({ content: 'its place' }));
  await pass(1000);
  expect(sheet()).toBe('its place');
  store.dispatch(closeModal());
  await pass(1000);
  expect(isPromptOpen()).toBe(true);
});

test('the question about the pantry waits until the user has ended a selection', async () => {
  promptWith([{ id: '1' }]);
  const options = { buttonsSet: PANTRY_BUTTONS, ids: ['7'], purchaseIds: ['70'] };
  store.dispatch(openProductOptionsCardSingleton({ options }));
  store.dispatch(promptUpdatePantry());
  await pass(1000);
  expect(isPromptOpen()).toBe(false);
  store.dispatch(closeProductOptionsCardSingleton());
  await pass(1000);
  expect(isPromptOpen()).toBe(true);
});

test('what a housemate has removed while another sheet was open isn’t asked about', async () => {
  promptWith([{ id: '1' }]);
  store.dispatch(promptUpdatePantry());
  store.dispatch(openOptionsModal({ content: 'an invitation' }));
  await pass(1000);
  // The answer changes before the sheet closes, so the flow must read it again after its wait; the
  // purchases of the first answer would still open the prompt.
  promptWith([]);
  store.dispatch(closeModal());
  await pass(1000);
  expect(isPromptOpen()).toBe(false);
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
  // This is a plain call and not an action of the test's store, so it is undone for later tests,
  // and before the expectation, whose failure would skip it.
  setShowcaseVisible(false);
  expect(isPromptOpen()).toBe(false);
});
