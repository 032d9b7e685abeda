import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { renderWithStore, screenWith } from '../../components/common/testing';
import { ToastService } from '../../core/toast/toastService';
import * as alerts from '../../platform/alert';
import { EnterPasswordResetCodeContainer } from './EnterPasswordResetCodeContainer';
import { ResetPasswordContainer } from './ResetPasswordContainer';
import { SetNewPassword } from './SetNewPasswordContainer';

const alert = jest.spyOn(alerts, 'alert').mockResolvedValue('OK');
const showToast = jest.spyOn(ToastService, 'showToast').mockReturnValue();
const showNetworkErrorToast = jest.spyOn(ToastService, 'showNetworkErrorToast').mockReturnValue();

beforeEach(() => jest.clearAllMocks());

const offline = async () => {
  throw new Error('Network request failed');
};

describe('asking for a code', () => {
  async function askForCode(answer: object, meanwhile = async () => {}) {
    const props = {
      resetPasswordRequest: jest.fn(async () => {
        await meanwhile();
        return { data: { resetPasswordRequest: answer } };
      }),
      navigation: { push: jest.fn(), replace: jest.fn() },
    };
    await renderWithStore(screenWith(ResetPasswordContainer, props));
    await fireEvent.changeText(screen.getByLabelText('EMAIL'), ' ana@larderix.test ');
    await fireEvent.press(screen.getByText('Send recovery e-mail'));
    return props;
  }

  test('goes on with the trimmed address', async () => {
    const { navigation, resetPasswordRequest } = await askForCode({ ok: true });
    await waitFor(() =>
      expect(navigation.push).toHaveBeenCalledWith('EnterPasswordResetCodeContainer', {
        email: 'ana@larderix.test',
      }),
    );
    expect(resetPasswordRequest).toHaveBeenCalledWith('ana@larderix.test');
  });

  test('leads nowhere who has gone back meanwhile', async () => {
    const { navigation } = await askForCode({ ok: true }, () => screen.unmount());
    expect(navigation.push).not.toHaveBeenCalled();
  });

  test('offers to register when nobody has the address', async () => {
    const { navigation } = await askForCode({ ok: false, message: 'Email does not exist' });
    expect(await screen.findByText('E-MAIL NOT FOUND')).toBeOnTheScreen();
    await fireEvent.press(screen.getByText('Register a New Account'));
    expect(navigation.replace).toHaveBeenCalledWith('RegisterContainer');
    expect(navigation.push).not.toHaveBeenCalled();
  });

  test('stays when it was refused', async () => {
    const { navigation } = await askForCode({ ok: false, message: 'Too many codes today.' });
    await waitFor(() => expect(alert).toHaveBeenCalledWith('Too many codes today.'));
    expect(navigation.push).not.toHaveBeenCalled();
  });
});

test.each([
  ['a wrong code stays', { ok: false }, []],
  [
    'a right code leads on',
    { ok: true },
    [['SetNewPasswordContainer', { email: 'ana@larderix.test', resetCode: '123456' }]],
  ],
])('%s', async (_, answer, opened) => {
  const props = {
    passwordResetCodeRequest: jest.fn(async () => ({ data: { passwordResetCodeRequest: answer } })),
    navigation: { push: jest.fn() },
    route: { params: { email: 'ana@larderix.test' } },
  };
  await renderWithStore(screenWith(EnterPasswordResetCodeContainer, props));
  await fireEvent.changeText(screen.getByLabelText('RESET CODE'), ' 123456 ');
  await fireEvent.press(screen.getByText('Submit'));
  await waitFor(() => expect(screen.getByText('Submit')).toBeOnTheScreen());
  expect(props.navigation.push.mock.calls).toEqual(opened);
  const problem = screen.queryByText('THE CODE ENTERED DOES NOT MATCH THE ONE WE SENT YOU');
  expect(Boolean(problem)).toBe(!answer.ok);
});

describe('the new password', () => {
  const proof = { email: 'ana@larderix.test', resetCode: '123456' };

  async function setPassword(
    answer: () => Promise<object>,
    params: object = proof,
    repeated = 'new secret',
  ) {
    const props = {
      resetPasswordMutation: jest.fn(answer),
      navigation: { replace: jest.fn() },
      route: { params },
    };
    await renderWithStore(screenWith(SetNewPassword, props));
    await fireEvent.changeText(screen.getByLabelText('NEW PASSWORD'), 'new secret');
    await fireEvent.changeText(screen.getByLabelText('CONFIRM NEW PASSWORD'), repeated);
    await fireEvent.press(screen.getByText('Submit'));
    return props;
  }

  test('leads to the log-in', async () => {
    const { navigation, resetPasswordMutation } = await setPassword(async () => ({
      data: { resetPassword: { ok: true } },
    }));
    await waitFor(() => expect(navigation.replace).toHaveBeenCalledWith('LoginContainer'));
    expect(resetPasswordMutation).toHaveBeenCalledWith(proof.email, 'new secret', proof.resetCode);
    expect(showToast).toHaveBeenCalledWith('The password has been reset');
  });

  test('that was refused is told, and the screen stays', async () => {
    const { navigation } = await setPassword(async () => ({
      data: { resetPassword: { ok: false, message: 'The code has expired.' } },
    }));
    await waitFor(() => expect(showToast.mock.calls).toEqual([['The code has expired.']]));
    expect(navigation.replace).not.toHaveBeenCalled();
  });

  test('that could not be sent is told', async () => {
    const { navigation } = await setPassword(offline);
    await waitFor(() => expect(showNetworkErrorToast).toHaveBeenCalled());
    expect(navigation.replace).not.toHaveBeenCalled();
  });

  test('needs address and code: a link without them leads to the request for a code', async () => {
    const { navigation, resetPasswordMutation } = await setPassword(offline, {
      token: 'a',
      uid: 'b',
    });
    expect(navigation.replace).toHaveBeenCalledWith('ResetPasswordContainer');
    expect(resetPasswordMutation).not.toHaveBeenCalled();
  });

  test('that was mistyped is not sent', async () => {
    const { resetPasswordMutation } = await setPassword(offline, proof, 'new sacred');
    expect(screen.getByLabelText('Invalid')).toBeOnTheScreen();
    expect(resetPasswordMutation).not.toHaveBeenCalled();
  });
});
