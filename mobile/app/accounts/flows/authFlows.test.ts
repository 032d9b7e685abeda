import { login, logUserOut, openOptionsModal } from '../../core/actions';
import { client } from '../../core/graphql/client';
import { settled, startFlow } from '../../core/store/testing';
import { promptToSignUpFlow } from './authFlows';

const guest = { isRegistered: false, sessionCount: 10 };
const chosen = { edges: [{ node: { step: 'CHOOSE_ONBOARDING_PATH', completed: true } }] };

test.each([
  [
    'a guest in the tenth session is offered an account',
    { ...guest, onboardingstepSet: chosen },
    true,
  ],
  ['a guest in the ninth is not', { ...guest, sessionCount: 9, onboardingstepSet: chosen }, false],
  ['a guest who has yet to choose a path is not', { ...guest, onboardingstepSet: null }, false],
  ['a registered user is not', { ...guest, isRegistered: true, onboardingstepSet: chosen }, false],
])('%s', async (_, me, isOffered) => {
  jest.useFakeTimers();
  jest.spyOn(client, 'readQuery').mockReturnValue({ me });
  const store = startFlow(promptToSignUpFlow);
  const isSheetOpen = () => store.getState().modal.optionsModal.modalVisible;
  store.dispatch(login());
  await settled();
  expect(isSheetOpen()).toBe(false);
  jest.advanceTimersByTime(1000);
  await settled();
  expect(isSheetOpen()).toBe(isOffered);
});

test('who signs out meanwhile is not asked', async () => {
  jest.useFakeTimers();
  jest.spyOn(client, 'readQuery').mockReturnValue({ me: { ...guest, onboardingstepSet: chosen } });
  const store = startFlow(promptToSignUpFlow);
  store.dispatch(login());
  store.dispatch(logUserOut());
  jest.advanceTimersByTime(1000);
  await settled();
  expect(store.getState().modal.optionsModal.modalVisible).toBe(false);
});

test('a sheet that is open already is not replaced', async () => {
  jest.useFakeTimers();
  jest.spyOn(client, 'readQuery').mockReturnValue({ me: { ...guest, onboardingstepSet: chosen } });
  const store = startFlow(promptToSignUpFlow);
  store.dispatch(login());
  store.dispatch(openOptionsModal({ content: 'Update Your Pantry' }));
  jest.advanceTimersByTime(1000);
  await settled();
  expect(store.getState().modal.optionsModal.content).toBe('Update Your Pantry');
});
