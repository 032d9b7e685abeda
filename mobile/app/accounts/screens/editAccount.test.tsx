/*
 * Drives the forms for profile, password and e-mail address as rendered screens, with the user
 * query failing and the update mutation answered by each test. Text is typed by field label, and
 * `act(settled)` lets the started work finish before sent inputs, toasts and navigation calls are
 * compared. The mocks are shared by the whole file and only their recorded calls are cleared
 * between tests, so an answer given with `answering` holds until another replaces it.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { renderWithStore, screenWith } from '../../components/testing';
import { countWaitingChanges } from '../../core/data/connection';
import { answerTo, OFFLINE } from '../../core/data/testing';
import { settled } from '../../core/store/testing';
import { ToastService } from '../../core/toast/toastService';
import { knownUser } from '../../core/user/currentUser';
import { knowRosa } from '../../core/user/testing';
import { UPDATE_USER_MUTATION } from '../../core/user/updateUser';
import { SOCIAL_PROFILE_QUERY, USER_QUERY } from '../../core/user/userCatalog';
import { appState } from '../../platform/services/appState';
import ChangePasswordContainer from './ChangePasswordContainer';
import EditEmailContainer from './EditEmailContainer';
import EditProfileContainer from './EditProfileContainer';

const showToast = jest.spyOn(ToastService, 'showToast').mockReturnValue();
// `ToastService.showToast` is already the spy at this point, so this must come after the line
// above. Toasts of both kinds are then found in `showToast.mock.calls`.
jest.spyOn(ToastService, 'showToastInModal').mockImplementation(ToastService.showToast);
const showNetworkErrorToast = jest.spyOn(ToastService, 'showNetworkErrorToast').mockReturnValue();

const readUser = answerTo(USER_QUERY);
// As reads of the user fail, the user in these tests is the one set by `knowRosa` and changed by
// the form, not one fetched later.
readUser.mockRejectedValue(OFFLINE);
answerTo(SOCIAL_PROFILE_QUERY);
const updateUser = answerTo(UPDATE_USER_MUTATION);

// Clearing forgets the calls but keeps the implementations: the spies stay silent and the user
// query stays offline.
beforeEach(() => jest.clearAllMocks());

const navigation = { goBack: jest.fn(), navigate: jest.fn() };
type Answer = { ok: boolean; message?: string };
/**
 * A refusal is a resolved answer with `ok: false`; a lost connection is a rejected promise and is
 * set up separately.
 */
const answering = (answer: Answer) => updateUser.mockResolvedValue({ updateUser: answer });

const type = (label: string, text: string) =>
  fireEvent.changeText(screen.getByLabelText(label), text);

describe('the profile', () => {
  const open = () => {
    knowRosa();
    return renderWithStore(screenWith(EditProfileContainer, { navigation }));
  };

  const leaveField = (label: string) => fireEvent(screen.getByLabelText(label), 'blur');
  const shown = (label: string) => screen.getByLabelText(label).props.value;
  const sent = () => updateUser.mock.calls.map(([{ input }]) => input);

  test('what is typed without a connection is shown and waits, also after the form was closed', async () => {
    updateUser.mockRejectedValueOnce(OFFLINE);
    await open();
    await type('BIO', 'Baker');
    // No blur comes before the unmount, so the text must survive the closing of the form itself.
    // The single attempt is rejected, which leaves one sent input and one waiting change.
    await screen.unmount();
    await act(settled);
    expect(sent()).toEqual([{ profileBio: 'Baker' }]);
    expect(countWaitingChanges()).toBe(1);
    expect(knownUser()?.profileBio).toBe('Baker');
  });

  test('what is typed is saved when the application is closed', async () => {
    // The spy still calls the real `onChange` and merely records the listeners, so it has to be in
    // place before the form opens.
    const listen = jest.spyOn(appState, 'onChange');
    answering({ ok: true });
    await open();
    await type('PHONE NUMBER', '555 0100');
    await act(async () => {
      for (const [tell] of listen.mock.calls) tell('background');
    });
    await act(settled);
    expect(sent()).toContainEqual({ phoneNumber: '555 0100' });
  });

  test('what another device changes replaces only what the user left alone', async () => {
    answering({ ok: true });
    await open();
    await type('FIRST NAME', 'Rosalind');
    await leaveField('FIRST NAME');
    await type('LAST NAME', 'Lindq');
    await act(settled);
    // The first name was left, the last name is still being edited, and the bio was never touched.
    // So 'Rose' replaces 'Rosalind', 'Lindq' holds against 'Lund', and the bio becomes 'Baker'.
    await act(async () => {
      knowRosa({ firstName: 'Rose', lastName: 'Lund', profileBio: 'Baker' });
      await settled();
    });
    expect(['FIRST NAME', 'LAST NAME', 'BIO'].map(shown)).toEqual(['Rose', 'Lindq', 'Baker']);
  });

  test('a refused text stays in the form, and the user reads why', async () => {
    answering({ ok: false, message: 'This text is too long' });
    await open();
    await type('BIO', 'Baker and more');
    await leaveField('BIO');
    await act(settled);
    expect(showToast.mock.calls).toEqual([['This text is too long']]);
    // Unlike a change that waits for a connection, a refused one must not remain in the known
    // user; only the field keeps the text.
    expect(knownUser()?.profileBio).toBeNull();
    expect(shown('BIO')).toBe('Baker and more');
  });

  test('a name of blanks alone is not sent, but the other texts are', async () => {
    answering({ ok: true });
    await open();
    await type('LAST NAME', '  ');
    await type('BIO', 'Baker');
    await leaveField('BIO');
    await act(settled);
    expect(sent()).toEqual([{ profileBio: 'Baker' }]);
    expect(screen.getByLabelText('LAST NAME').props['aria-invalid']).toBe(true);
  });
});

describe('the password', () => {
  // `repeated` precedes `chosen`, so a mismatch needs one extra argument, while a short password
  // must be given for both fields.
  async function change(answer: Answer, repeated = 'fresh bread', chosen = 'fresh bread') {
    answering(answer);
    await renderWithStore(screenWith(ChangePasswordContainer, { navigation }));
    await type('CURRENT PASSWORD', 'stale bread');
    await type('NEW PASSWORD', chosen);
    await type('REPEAT NEW PASSWORD', repeated);
    await fireEvent.press(screen.getByText('Change password'));
    await act(settled);
  }

  test.each([
    ['changed', { ok: true }, ['Your password was successfully changed.'], 1],
    [
      'not known',
      { ok: false, message: 'Current password is incorrect.' },
      ['Current password is incorrect.', 'warning'],
      0,
    ],
    ['refused', { ok: false, message: 'Too short' }, ['Too short'], 0],
  ])('%s: the user is told', async (_, answer, toast, timesLeft) => {
    await change(answer);
    // Comparing the whole list of calls also proves that there was just one toast, and that only
    // the wrong current password adds 'warning'.
    expect(showToast.mock.calls).toEqual([toast]);
    expect(navigation.goBack).toHaveBeenCalledTimes(timesLeft);
  });

  test('a short new one is not sent, and the form says why', async () => {
    // 'crumb' has five letters, one fewer than required, and both fields agree, so the length
    // alone stops it.
    await change({ ok: true }, 'crumb', 'crumb');
    expect(updateUser).not.toHaveBeenCalled();
    expect(screen.getByText(/AT LEAST 6 CHARACTERS/)).toBeOnTheScreen();
  });

  test('two different new ones are not sent', async () => {
    await change({ ok: true }, 'fresh beard');
    expect(updateUser).not.toHaveBeenCalled();
  });
});

describe('the e-mail address', () => {
  // The numbers are the mutations sent and the calls of `goBack`. An unchanged address closes the
  // form without sending; an incomplete one does neither.
  test.each([
    ['sent', 'new@example.com', { ok: true }, 1, 1],
    ['unchanged', 'rosa@example.com', { ok: true }, 0, 1],
    ['incomplete', 'rosa@example', { ok: true }, 0, 0],
    ['taken', 'sam@example.com', { ok: false, message: 'Email is already taken' }, 1, 0],
    ['refused without a reason', 'new@example.com', { ok: false }, 1, 0],
  ])('%s', async (_, email, answer, timesSent, timesLeft) => {
    answering(answer);
    const props = { navigation, route: { params: { email: 'rosa@example.com' } } };
    await renderWithStore(screenWith(EditEmailContainer, props));
    await type('E-MAIL', email);
    await fireEvent.press(screen.getByText('Update'));
    await act(settled);
    expect(updateUser).toHaveBeenCalledTimes(timesSent);
    expect(navigation.goBack).toHaveBeenCalledTimes(timesLeft);
    // Only the last row expects 1 here: its answer is neither `ok` nor has a message to show, so
    // the general network error stands in.
    expect(showNetworkErrorToast).toHaveBeenCalledTimes(answer.ok || 'message' in answer ? 0 : 1);
  });
});
