import { act, fireEvent, screen } from '@testing-library/react-native';
import { renderWithStore, screenWith } from '../../components/testing';
import { answerTo, OFFLINE } from '../../core/graphql/testing';
import { settled } from '../../core/store/testing';
import { ToastService } from '../../core/toast/toastService';
import { knowRosa, rosa } from '../../core/user/testing';
import { UPDATE_USER_MUTATION } from '../../core/user/updateUser';
import { SOCIAL_PROFILE_QUERY, USER_QUERY } from '../../core/user/userCatalog';
import ChangePasswordContainer from './ChangePasswordContainer';
import EditEmailContainer from './EditEmailContainer';
import EditProfileContainer from './EditProfileContainer';

const showToast = jest.spyOn(ToastService, 'showToast').mockReturnValue();
jest.spyOn(ToastService, 'showToastInModal').mockImplementation(ToastService.showToast);
const showNetworkErrorToast = jest.spyOn(ToastService, 'showNetworkErrorToast').mockReturnValue();

const readUser = answerTo(USER_QUERY);
readUser.mockRejectedValue(OFFLINE);
answerTo(SOCIAL_PROFILE_QUERY);
const updateUser = answerTo(UPDATE_USER_MUTATION);

beforeEach(() => jest.clearAllMocks());

const navigation = { goBack: jest.fn(), navigate: jest.fn() };
type Answer = { ok: boolean; message?: string };
const answering = (answer: Answer) => updateUser.mockResolvedValue({ updateUser: answer });

const type = (label: string, text: string) =>
  fireEvent.changeText(screen.getByLabelText(label), text);

describe('the profile', () => {
  const open = () => {
    knowRosa();
    return renderWithStore(screenWith(EditProfileContainer, { navigation }));
  };

  /** The next change waits for its answer until the returned function gives it. */
  function answerLater() {
    const { promise, resolve } = Promise.withResolvers<object>();
    updateUser.mockReturnValueOnce(promise);
    return resolve;
  }

  /** Doesn't wait for the answer, as `fireEvent` would. */
  const leaveField = (label: string) =>
    act(() => {
      screen.getByLabelText(label).props.onBlur();
    });

  test('a form that opens before the last change was saved does not undo it', async () => {
    const renamed = { ...rosa, firstName: 'Rosalind' };
    const answer = answerLater();
    await open();
    await type('FIRST NAME', 'Rosalind');
    await screen.unmount();

    await open();
    await type('PHONE NUMBER', '555');
    await leaveField('PHONE NUMBER');
    readUser.mockResolvedValueOnce({ me: renamed }).mockResolvedValueOnce({ me: renamed });
    updateUser.mockResolvedValueOnce({ updateUser: { ok: true, result: renamed } });
    answer({ updateUser: { ok: true, result: renamed } });
    await act(settled);
    expect(updateUser.mock.calls.map(([{ input }]) => input)).toEqual([
      expect.objectContaining({ firstName: 'Rosalind', phoneNumber: '' }),
      expect.objectContaining({ firstName: 'Rosalind', phoneNumber: '555' }),
    ]);
  });

  test('what arrives while the user types replaces only what they left alone', async () => {
    const answer = answerLater();
    await open();
    await type('FIRST NAME', 'Rosalind');
    await leaveField('FIRST NAME');
    expect(updateUser).toHaveBeenCalledWith({
      input: { firstName: 'Rosalind', lastName: 'Lind', profileBio: '', phoneNumber: '' },
    });
    screen.getByLabelText('FIRST NAME').props.onBlur();
    expect(updateUser).toHaveBeenCalledTimes(1);

    await type('LAST NAME', 'Lindq');
    const result = { firstName: 'Rosalind', lastName: 'Lind', profileBio: 'Baker' };
    answer({ updateUser: { ok: true, result } });
    await act(settled);
    const shown = (label: string) => screen.getByLabelText(label).props.value;
    expect(['FIRST NAME', 'LAST NAME', 'BIO'].map(shown)).toEqual(['Rosalind', 'Lindq', 'Baker']);
  });

  test('a name of blanks alone is not sent', async () => {
    await open();
    await type('LAST NAME', '  ');
    await fireEvent(screen.getByLabelText('LAST NAME'), 'blur');
    expect(updateUser).not.toHaveBeenCalled();
    expect(screen.getByLabelText('LAST NAME').props['aria-invalid']).toBe(true);
  });
});

describe('the password', () => {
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
    expect(showToast.mock.calls).toEqual([toast]);
    expect(navigation.goBack).toHaveBeenCalledTimes(timesLeft);
  });

  test('a short new one is not sent, and the form says why', async () => {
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
  test.each([
    ['sent', 'new@example.com', { ok: true }, 1, 1],
    ['unchanged', 'rosa@example.com', { ok: true }, 0, 0],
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
    expect(showNetworkErrorToast).toHaveBeenCalledTimes(answer.ok || 'message' in answer ? 0 : 1);
  });
});
