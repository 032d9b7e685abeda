/*
 * Follows a password reset through its three screens: asking for a code, entering it, and setting
 * the new password. Each screen is rendered alone, with the route parameters that the step before
 * it passes on: first the address, then address and code. The mutations are mocked, and the
 * navigation stubs show where an answer leads. Text is typed and submitted by a helper in the
 * first and last group, which returns the navigation stub for the test to check.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { ANSWERS } from 'backend/schema/answers';
import { renderWithStore, screenWith } from '../../components/testing';
import { answerTo, OFFLINE } from '../../core/data/testing';
import { settled } from '../../core/store/testing';
import { ToastService } from '../../core/toast/toastService';
import * as alerts from '../../platform/controls/alert';
import {
  PASSWORD_RESET_CODE_MUTATION,
  RESET_PASSWORD_MUTATION,
  RESET_PASSWORD_REQUEST_MUTATION,
} from '../catalog/signInCatalog';
import EnterPasswordResetCodeContainer from './EnterPasswordResetCodeContainer';
import ResetPasswordContainer from './ResetPasswordContainer';
import SetNewPassword from './SetNewPasswordContainer';

const alert = jest.spyOn(alerts, 'alert').mockResolvedValue('OK');
const showToast = jest.spyOn(ToastService, 'showToast').mockReturnValue();
const showNetworkErrorToast = jest.spyOn(ToastService, 'showNetworkErrorToast').mockReturnValue();

beforeEach(() => jest.clearAllMocks());

type Answer = { ok: boolean; message?: string };

describe('asking for a code', () => {
  // Made once for the group. `askForCode` queues one answer for each request, so no answer carries
  // over to the next test.
  const request = answerTo(RESET_PASSWORD_REQUEST_MUTATION);

  // `meanwhile` runs inside the mocked mutation, after the request was sent and before its answer
  // arrives. A test can thus change the screen while the request is under way.
  async function askForCode(answer: Answer, meanwhile = async () => {}) {
    request.mockImplementationOnce(async () => {
      await meanwhile();
      return { resetPasswordRequest: answer };
    });
    const navigation = { push: jest.fn(), replace: jest.fn() };
    await renderWithStore(screenWith(ResetPasswordContainer, { navigation }));
    await fireEvent.changeText(screen.getByLabelText('EMAIL'), ' ana@larderix.test ');
    await fireEvent.press(screen.getByText('Send recovery e-mail'));
    await act(settled);
    return navigation;
  }

  test('goes on with the trimmed address', async () => {
    const navigation = await askForCode({ ok: true });
    await waitFor(() =>
      expect(navigation.push).toHaveBeenCalledWith('EnterPasswordResetCodeContainer', {
        email: 'ana@larderix.test',
      }),
    );
    expect(request).toHaveBeenCalledWith({ email: 'ana@larderix.test', useResetCode: true });
  });

  test('leads nowhere who has gone back meanwhile', async () => {
    // The answer is `ok` and would otherwise lead on, so only the unmount can explain that `push`
    // isn't called.
    const navigation = await askForCode({ ok: true }, () => screen.unmount());
    expect(navigation.push).not.toHaveBeenCalled();
  });

  test('offers to register when nobody has the address', async () => {
    // This message is told apart by its text: it marks the form and offers to register, whereas
    // the refusal in the next test goes to an alert.
    const navigation = await askForCode({ ok: false, message: 'Email does not exist' });
    expect(await screen.findByText('E-MAIL NOT FOUND')).toBeOnTheScreen();
    await fireEvent.press(screen.getByText('Register a New Account'));
    expect(navigation.replace).toHaveBeenCalledWith('RegisterContainer');
    expect(navigation.push).not.toHaveBeenCalled();
  });

  test('stays when it was refused', async () => {
    const navigation = await askForCode({ ok: false, message: 'Too many codes today.' });
    await waitFor(() => expect(alert).toHaveBeenCalledWith('Too many codes today.'));
    expect(navigation.push).not.toHaveBeenCalled();
  });
});

// The last column lists all expected calls of `push`, so an empty list means that no screen was
// opened.
test.each([
  ['a wrong code', { ok: false }, /DOES NOT MATCH/, []],
  [
    'a code that has expired',
    { ok: false, message: ANSWERS.codeIsOver },
    /NO LONGER VALID.* ASK FOR A NEW ONE/,
    [],
  ],
  [
    'a right code',
    { ok: true },
    undefined,
    [['SetNewPasswordContainer', { email: 'ana@larderix.test', resetCode: '123456' }]],
  ],
])('%s leads on only if it is right', async (_, answer, problem, opened) => {
  const props = {
    navigation: { push: jest.fn() },
    route: { params: { email: 'ana@larderix.test' } },
  };
  answerTo(PASSWORD_RESET_CODE_MUTATION, { passwordResetCodeRequest: answer });
  await renderWithStore(screenWith(EnterPasswordResetCodeContainer, props));
  // Typed with blanks around it; the parameters for the next screen must hold the bare '123456'.
  await fireEvent.changeText(screen.getByLabelText('RESET CODE'), ' 123456 ');
  await fireEvent.press(screen.getByText('Submit'));
  await act(settled);
  expect(props.navigation.push.mock.calls).toEqual(opened);
  // `getByText` throws when the problem isn't shown. The right code has none to look for.
  if (problem) screen.getByText(problem);
});

describe('the new password', () => {
  // The same two values that the code screen passes on when a code is right.
  const proof = { email: 'ana@larderix.test', resetCode: '123456' };

  // Success is the lasting answer. Refusals and lost connections are queued for a single call,
  // after which this one applies again.
  const reset = answerTo(RESET_PASSWORD_MUTATION, { resetPassword: { ok: true } });

  // `params` is loosely typed so that a test can also open the screen with parameters that lack
  // address and code.
  async function setPassword(params: object = proof, repeated = 'new secret') {
    const navigation = { replace: jest.fn() };
    await renderWithStore(screenWith(SetNewPassword, { navigation, route: { params } }));
    await fireEvent.changeText(screen.getByLabelText('NEW PASSWORD'), 'new secret');
    await fireEvent.changeText(screen.getByLabelText('CONFIRM NEW PASSWORD'), repeated);
    await fireEvent.press(screen.getByText('Submit'));
    await act(settled);
    return navigation;
  }

  test('leads to the log-in', async () => {
    const navigation = await setPassword();
    await waitFor(() => expect(navigation.replace).toHaveBeenCalledWith('LoginContainer'));
    // The mutation gets address, code and password; the repeated password is compared on the
    // screen and not sent.
    expect(reset).toHaveBeenCalledWith({ ...proof, password: 'new secret' });
    expect(showToast).toHaveBeenCalledWith('The password has been reset');
  });

  test('that was refused is told, and the screen stays', async () => {
    reset.mockResolvedValueOnce({
      resetPassword: { ok: false, message: 'The code has expired.' },
    });
    const navigation = await setPassword();
    // Comparing all calls makes sure that the refusal is the only toast and no success is
    // announced beside it.
    await waitFor(() => expect(showToast.mock.calls).toEqual([['The code has expired.']]));
    expect(navigation.replace).not.toHaveBeenCalled();
  });

  test('that could not be sent is told', async () => {
    reset.mockRejectedValueOnce(OFFLINE);
    const navigation = await setPassword();
    await waitFor(() => expect(showNetworkErrorToast).toHaveBeenCalled());
    expect(navigation.replace).not.toHaveBeenCalled();
  });

  test('needs address and code: a link without them leads to the request for a code', async () => {
    // `replace` is a stub, so the form stays rendered and the helper still fills it in and presses
    // Submit. Even then nothing may be sent.
    const navigation = await setPassword({ token: 'a', uid: 'b' });
    expect(navigation.replace).toHaveBeenCalledWith('ResetPasswordContainer');
    expect(reset).not.toHaveBeenCalled();
  });

  test('that was mistyped is not sent', async () => {
    // 'new sacred' and 'new secret' both have ten characters, so only a comparison of the text
    // itself can tell them apart.
    await setPassword(proof, 'new sacred');
    expect(screen.getByLabelText('Invalid')).toBeOnTheScreen();
    expect(reset).not.toHaveBeenCalled();
  });
});
