import { isValidElement } from 'react';
import { openOptionsModal } from '../../core/actions/modalActions';
import { login, logUserOut } from '../../core/actions/sessionActions';
import { client } from '../../core/data/client';
import { settled, startFlow } from '../../core/store/testing';
import { promptToSignUpFlow } from './authFlows';

const chosen = { edges: [{ node: { step: 'CHOOSE_ONBOARDING_PATH', completed: true } }] };
const guest = { isRegistered: false, sessionCount: 10, onboardingstepSet: chosen };

test.each([
  ['a guest in the tenth session is offered an account', guest, undefined, true],
  ['a guest in the ninth is not', { ...guest, sessionCount: 9 }, undefined, false],
  [
    'a guest who has yet to choose a path is not',
    { ...guest, onboardingstepSet: null },
    undefined,
    false,
  ],
  ['a registered user is not', { ...guest, isRegistered: true }, undefined, false],
  ['who signs out meanwhile is not', guest, logUserOut(), false],
  ['an open sheet is not replaced', guest, openOptionsModal({ content: 'Pantry' }), false],
])('%s', async (_, me, meanwhile, isOffered) => {
  jest.useFakeTimers();
  jest.spyOn(client, 'readQuery').mockReturnValue({ me });
  const store = startFlow(promptToSignUpFlow);
  const isOfferOpen = () => isValidElement(store.getState().modal.optionsModal.content);
  store.dispatch(login());
  if (meanwhile) store.dispatch(meanwhile);
  await settled();
  expect(isOfferOpen()).toBe(false);
  jest.advanceTimersByTime(1000);
  await settled();
  expect(isOfferOpen()).toBe(isOffered);
});
