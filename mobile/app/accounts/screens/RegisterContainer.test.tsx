import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { renderWithStore, screenWith } from '../../components/common/testing';
import { changeLoginState } from '../../core/actions/sessionActions';
import * as analytics from '../../core/analytics/track';
import { answerTo, OFFLINE } from '../../core/graphql/testing';
import { appStore } from '../../core/store/appStore';
import { knowRosa } from '../../core/user/testing';
import { USER_QUERY } from '../../core/user/userCatalog';
import * as alerts from '../../platform/alert';
import * as backButton from '../../platform/backButton';
import { EMAIL_TAKEN_QUERY } from '../catalog/signInCatalog';
import { RegisterContainer } from './RegisterContainer';

const checkEmail = answerTo(EMAIL_TAKEN_QUERY, { emailTaken: false });

const alert = jest.spyOn(alerts, 'alert').mockResolvedValue('OK');

beforeEach(() => alert.mockClear());

async function renderRegistration({
  registerUser = {},
  updateUser = {},
}: {
  registerUser?: object;
  updateUser?: object;
}) {
  const props = {
    registerUser: jest.fn(async () => ({ data: { registerUser } })),
    updateUser: jest.fn(async () => ({ data: { updateUser } })),
    navigation: { replace: jest.fn(), goBack: jest.fn(), isFocused: () => true },
  };
  await renderWithStore(screenWith(RegisterContainer, props));
  const dispatch = jest.spyOn(appStore, 'dispatch').mockClear();
  await fireEvent.changeText(screen.getByLabelText('EMAIL'), ' ana@larderix.test ');
  await fireEvent.changeText(screen.getByLabelText('PASSWORD'), 'secret');
  await fireEvent.press(screen.getByText('Continue'));
  return { ...props, dispatch };
}

async function enterNames() {
  await fireEvent.changeText(await screen.findByLabelText('FIRST NAME'), 'Ana');
  await fireEvent.changeText(screen.getByLabelText('LAST NAME'), 'Lopez');
  await fireEvent.press(screen.getByText('Create my Account'));
}

test('a new account opens, even if its address couldn’t be checked before', async () => {
  checkEmail.mockRejectedValueOnce(OFFLINE);
  const track = jest.spyOn(analytics, 'track');
  const { dispatch, registerUser } = await renderRegistration({
    registerUser: { ok: true, user: { id: '7', token: 'jwt' } },
  });
  await enterNames();
  await waitFor(() => expect(dispatch).toHaveBeenCalledWith(changeLoginState(true, 'jwt')));
  expect(registerUser).toHaveBeenCalledWith({
    email: 'ana@larderix.test',
    password: 'secret',
    firstName: 'Ana',
    lastName: 'Lopez',
    invitingUser: '',
    isRegistered: true,
  });
  expect(track).toHaveBeenCalledWith('SIGN_UP', { sign_up_method: 'email' });
});

test('a taken address leads to the log-in', async () => {
  checkEmail.mockResolvedValueOnce({ emailTaken: true });
  const { navigation } = await renderRegistration({});
  expect(await screen.findByText('THAT E-MAIL IS ALREADY REGISTERED')).toBeOnTheScreen();
  await fireEvent.press(screen.getByText('Try To Login Instead'));
  expect(navigation.replace).toHaveBeenCalledWith('LoginContainer');
});

const listen = jest.spyOn(backButton, 'onBackButton');

test.each([
  ['header', () => fireEvent.press(screen.getByLabelText('Back'))],
  ['device', () => act(() => listen.mock.lastCall?.[0]())],
])('going back from the names by the %s keeps address and password', async (_, goBack) => {
  const { navigation } = await renderRegistration({});
  await screen.findByText('What is your name?');
  await goBack();
  expect(screen.getByLabelText('EMAIL')).toHaveProp('value', 'ana@larderix.test');
  expect(screen.getByLabelText('PASSWORD')).toHaveProp('value', 'secret');
  expect(navigation.goBack).not.toHaveBeenCalled();
});

describe('a guest', () => {
  beforeEach(() => {
    knowRosa({ isRegistered: false });
  });

  test('keeps the session and returns to where they were, even if the network goes right then', async () => {
    const { dispatch, navigation, updateUser } = await renderRegistration({
      updateUser: { ok: true },
    });
    await screen.findByText('What is your name?');
    answerTo(USER_QUERY).mockRejectedValue(OFFLINE);
    await enterNames();
    await waitFor(() => expect(navigation.goBack).toHaveBeenCalled());
    expect(updateUser).toHaveBeenCalledWith({
      email: 'ana@larderix.test',
      password: 'secret',
      firstName: 'Ana',
      lastName: 'Lopez',
      isRegistered: true,
    });
    expect(dispatch).not.toHaveBeenCalled();
    expect(alert).not.toHaveBeenCalled();
  });

  test('hears that the address was taken meanwhile', async () => {
    const { navigation } = await renderRegistration({
      updateUser: { ok: false, message: 'Email is already taken' },
    });
    await enterNames();
    expect(await screen.findByText('THAT E-MAIL IS ALREADY REGISTERED')).toBeOnTheScreen();
    expect(navigation.goBack).not.toHaveBeenCalled();
  });

  test('hears why the back end refused', async () => {
    const { navigation } = await renderRegistration({
      updateUser: { ok: false, message: 'This password is too short.' },
    });
    await enterNames();
    await waitFor(() => expect(alert).toHaveBeenCalledWith('This password is too short.'));
    expect(navigation.goBack).not.toHaveBeenCalled();
  });
});
