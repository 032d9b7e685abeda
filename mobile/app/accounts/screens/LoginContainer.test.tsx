import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { renderWithStore, screenWith } from '../../components/testing';
import { changeLoginState, resetLoginState } from '../../core/actions/sessionActions';
import { answerTo, OFFLINE } from '../../core/data/testing';
import { appStore } from '../../core/store/appStore';
import { ToastService } from '../../core/toast/toastService';
import * as alerts from '../../platform/controls/alert';
import { LOGIN_USER_MUTATION } from '../catalog/signInCatalog';
import LoginContainer from './LoginContainer';

const loginUser = answerTo(LOGIN_USER_MUTATION);

beforeEach(() => loginUser.mockReset());

type Answer = { ok: boolean; message?: string; user?: { id: string; token: string } };
const answering = (answer: Answer) => loginUser.mockResolvedValue({ loginUser: answer });

async function renderLogin(openSession?: string) {
  const navigation = { replace: jest.fn(), goBack: jest.fn() };
  await renderWithStore(screenWith(LoginContainer, { navigation }));
  if (openSession) appStore.dispatch(changeLoginState(true, openSession));
  return { navigation, dispatch: jest.spyOn(appStore, 'dispatch').mockClear() };
}

async function logIn(email: string, password: string) {
  await fireEvent.changeText(screen.getByLabelText('EMAIL'), email);
  await fireEvent.changeText(screen.getByLabelText('PASSWORD'), password);
  await fireEvent.press(screen.getByText('Continue'));
}

test('the right password opens the account', async () => {
  answering({ ok: true, user: { id: '1', token: 'jwt' } });
  const { dispatch } = await renderLogin();
  await logIn('ana@larderix.test ', ' secret ');
  await waitFor(() => expect(dispatch).toHaveBeenCalledWith(changeLoginState(true, 'jwt')));
  expect(loginUser).toHaveBeenCalledWith({ email: 'ana@larderix.test', password: ' secret ' });
});

test('a guest who signs in leaves the guest account', async () => {
  answering({ ok: true, user: { id: '1', token: 'jwt' } });
  const { dispatch } = await renderLogin("the guest's jwt");
  await logIn('ana@larderix.test', 'secret');
  await waitFor(() => expect(dispatch.mock.calls).toEqual([[resetLoginState('jwt')]]));
});

test.each([
  ['ana@larderix', 'secret', 'INVALID E-MAIL FORMAT'],
  ['ana@larderix.test', ' abcde ', 'PASSWORD MUST BE AT LEAST 6 CHARACTERS LONG'],
])('%j with %j is not sent: %s', async (email, password, problem) => {
  await renderLogin();
  await logIn(email, password);
  expect(await screen.findByText(problem)).toBeOnTheScreen();
  expect(loginUser).not.toHaveBeenCalled();
});

test('an unknown address leads to the registration, until another one is typed', async () => {
  answering({ ok: false, message: 'No such user' });
  const { navigation } = await renderLogin();
  await logIn('ana@larderix.test', 'secret');
  await fireEvent.press(await screen.findByText('Register a New Account'));
  expect(navigation.replace).toHaveBeenCalledWith('RegisterContainer');

  await fireEvent.changeText(screen.getByLabelText('EMAIL'), 'anna@larderix.test');
  expect(screen.getByLabelText('PASSWORD')).toHaveProp('value', 'secret');
  expect(screen.queryByText('THAT E-MAIL IS NOT REGISTERED TO AN ACCOUNT')).toBeNull();
});

test('a wrong password has to be typed again', async () => {
  answering({ ok: false, message: 'Cannot find account with such creds' });
  await renderLogin();
  await logIn('ana@larderix.test', 'secret');
  expect(await screen.findByText('WRONG PASSWORD')).toBeOnTheScreen();
  expect(screen.getByLabelText('PASSWORD')).toHaveProp('value', '');
});

test('a refused sign-in shows the reason and doesn’t start a session', async () => {
  const alert = jest.spyOn(alerts, 'alert').mockResolvedValue('OK');
  answering({ ok: false, message: 'Too many wrong passwords.' });
  const { dispatch } = await renderLogin();
  await logIn('ana@larderix.test', 'secret');
  await waitFor(() =>
    expect(alert).toHaveBeenCalledWith('Wrong email or password', 'Too many wrong passwords.'),
  );
  expect(dispatch).not.toHaveBeenCalled();
});

test.each([
  ['no network', 'toast', () => loginUser.mockRejectedValue(OFFLINE)],
  ['an answer without a token', 'alert', () => answering({ ok: true })],
] as const)('%s: after an %s, the form is ready for another try', async (_, kind, prepare) => {
  prepare();
  const told = {
    toast: jest.spyOn(ToastService, 'showNetworkErrorToast').mockReset(),
    alert: jest.spyOn(alerts, 'alert').mockReset(),
  };
  const { dispatch } = await renderLogin();
  await logIn('ana@larderix.test', 'secret');
  await waitFor(() => expect(told[kind]).toHaveBeenCalledTimes(1));
  expect(dispatch).not.toHaveBeenCalled();
  expect(screen.getByLabelText('PASSWORD')).toHaveProp('value', 'secret');
  await fireEvent.press(screen.getByText('Continue'));
  await waitFor(() => expect(loginUser).toHaveBeenCalledTimes(2));
});
