import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { renderWithStore, screenWith } from '../../components/common/testing';
import * as analytics from '../../core/analytics/track';
import { client } from '../../core/graphql/client';
import * as alerts from '../../platform/alert';
import * as backButton from '../../platform/backButton';
import { RegisterContainer } from './RegisterContainer';

const answerQueries = (query: () => Promise<unknown>) =>
  jest
    .spyOn(client, 'query')
    .mockReset()
    .mockImplementation(query as never);

const alert = jest.spyOn(alerts, 'alert').mockResolvedValue('OK');

beforeEach(() => alert.mockClear());

async function renderRegistration({
  dummyUser = false,
  registerUser = {},
  updateUser = {},
}: {
  dummyUser?: boolean;
  registerUser?: object;
  updateUser?: object;
}) {
  const props = {
    registerUser: jest.fn(async () => ({ data: { registerUser } })),
    updateUser: jest.fn(async () => ({ data: { updateUser } })),
    changeLoginState: jest.fn(),
    navigation: { replace: jest.fn(), goBack: jest.fn(), isFocused: () => true },
    route: { params: { dummyUser } },
  };
  await renderWithStore(screenWith(RegisterContainer, props));
  await fireEvent.changeText(screen.getByLabelText('EMAIL'), ' ana@larderix.test ');
  await fireEvent.changeText(screen.getByLabelText('PASSWORD'), 'secret');
  await fireEvent.press(screen.getByText('Continue'));
  return props;
}

async function enterNames() {
  await fireEvent.changeText(await screen.findByLabelText('FIRST NAME'), 'Ana');
  await fireEvent.changeText(screen.getByLabelText('LAST NAME'), 'Lopez');
  await fireEvent.press(screen.getByText('Create my Account'));
}

test('a new account opens; an address that could not be checked is no obstacle', async () => {
  answerQueries(async () => {
    throw new Error('Network request failed');
  });
  const track = jest.spyOn(analytics, 'track');
  const { changeLoginState, registerUser } = await renderRegistration({
    registerUser: { ok: true, user: { id: '7', token: 'jwt' } },
  });
  await enterNames();
  await waitFor(() => expect(changeLoginState).toHaveBeenCalledWith(true, 'jwt'));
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
  answerQueries(async () => ({ data: { emailTaken: true } }));
  const { navigation } = await renderRegistration({ dummyUser: true });
  expect(await screen.findByText('THAT E-MAIL IS ALREADY REGISTERED')).toBeOnTheScreen();
  await fireEvent.press(screen.getByText('Try To Login Instead'));
  expect(navigation.replace).toHaveBeenCalledWith('LoginContainer', { dummyUser: true });
});

const listen = jest.spyOn(backButton, 'onBackButton');

test.each([
  ['header', () => fireEvent.press(screen.getByLabelText('Back'))],
  ['device', () => act(() => listen.mock.lastCall?.[0]())],
])('going back from the names by the %s keeps address and password', async (_, goBack) => {
  answerQueries(async () => ({ data: { emailTaken: false } }));
  const { navigation } = await renderRegistration({});
  await screen.findByText('What is your name?');
  await goBack();
  expect(screen.getByLabelText('EMAIL')).toHaveProp('value', 'ana@larderix.test');
  expect(screen.getByLabelText('PASSWORD')).toHaveProp('value', 'secret');
  expect(navigation.goBack).not.toHaveBeenCalled();
});

describe('a guest', () => {
  beforeEach(() => answerQueries(async () => ({ data: { emailTaken: false } })));

  test('keeps the session and returns to where they were', async () => {
    const { changeLoginState, navigation, updateUser } = await renderRegistration({
      dummyUser: true,
      updateUser: { ok: true },
    });
    await enterNames();
    await waitFor(() => expect(navigation.goBack).toHaveBeenCalled());
    expect(updateUser).toHaveBeenCalledWith({
      email: 'ana@larderix.test',
      password: 'secret',
      firstName: 'Ana',
      lastName: 'Lopez',
      isRegistered: true,
    });
    expect(changeLoginState).not.toHaveBeenCalled();
  });

  test('hears that the address was taken meanwhile', async () => {
    const { navigation } = await renderRegistration({
      dummyUser: true,
      updateUser: { ok: false, message: 'Email is already taken' },
    });
    await enterNames();
    expect(await screen.findByText('THAT E-MAIL IS ALREADY REGISTERED')).toBeOnTheScreen();
    expect(navigation.goBack).not.toHaveBeenCalled();
  });

  test('hears why the back end refused', async () => {
    const { navigation } = await renderRegistration({
      dummyUser: true,
      updateUser: { ok: false, message: 'This password is too short.' },
    });
    await enterNames();
    await waitFor(() => expect(alert).toHaveBeenCalledWith('This password is too short.'));
    expect(navigation.goBack).not.toHaveBeenCalled();
  });
});
