/*
 * Drives the registration screen from the first step to its outcome, with mocked answers in place
 * of the back end. Tests queue special answers for a single call, then renderRegistration fills in
 * and submits the address and password, and enterNames does the same for the names. The mocks and
 * spies are shared by the whole file, so a test that counts calls depends on their being cleared
 * first. The later group repeats the flow for a guest, whose account is updated instead of
 * created.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { renderWithStore, screenWith } from '../../components/testing';
import { changeLoginState } from '../../core/actions/sessionActions';
import * as analytics from '../../core/analytics/track';
import { answerTo, OFFLINE } from '../../core/data/testing';
import { appStore } from '../../core/store/appStore';
import { knowRosa } from '../../core/user/testing';
import { UPDATE_USER_MUTATION } from '../../core/user/updateUser';
import { SOCIAL_PROFILE_QUERY, USER_QUERY } from '../../core/user/userCatalog';
import * as alerts from '../../platform/controls/alert';
import * as backButton from '../../platform/keysAndFocus/backButton';
import { EMAIL_TAKEN_QUERY, REGISTER_MUTATION } from '../catalog/signInCatalog';
import RegisterContainer from './RegisterContainer';

/**
 * By default the address is free, so a test that queues no other answer gets to the names.
 */
const checkEmail = answerTo(EMAIL_TAKEN_QUERY, { emailTaken: false });
const registerUser = answerTo(REGISTER_MUTATION);
const updateUser = answerTo(UPDATE_USER_MUTATION);
answerTo(USER_QUERY);
answerTo(SOCIAL_PROFILE_QUERY);

const alert = jest.spyOn(alerts, 'alert').mockResolvedValue('OK');

// mockClear forgets the calls but keeps the resolved 'OK'. Without it, an alert from one test
// would break a later check that there was none.
beforeEach(() => alert.mockClear());

async function renderRegistration() {
  const navigation = { replace: jest.fn(), goBack: jest.fn(), isFocused: () => true };
  await renderWithStore(screenWith(RegisterContainer, { navigation }));
  // The spy starts after the first render, so what rendering dispatches isn't counted. Spying
  // again on the same store returns the existing spy, hence mockClear for the calls of earlier
  // tests.
  const dispatch = jest.spyOn(appStore, 'dispatch').mockClear();
  // The spaces around the address are deliberate: the tests below expect it to be sent and shown
  // without them.
  await fireEvent.changeText(screen.getByLabelText('EMAIL'), ' ana@larderix.test ');
  await fireEvent.changeText(screen.getByLabelText('PASSWORD'), 'secret');
  await fireEvent.press(screen.getByText('Continue'));
  return { navigation, dispatch };
}

/**
 * The names appear only after the address check has been answered, so the first field has to be
 * awaited. The other lookups can then be immediate.
 */
async function enterNames() {
  await fireEvent.changeText(await screen.findByLabelText('FIRST NAME'), 'Ana');
  await fireEvent.changeText(screen.getByLabelText('LAST NAME'), 'Lopez');
  await fireEvent.press(screen.getByText('Create my Account'));
}

test('a new account opens, even if its address couldn’t be checked before', async () => {
  // A check that fails counts as "not taken": being offline for that one request must not stop the
  // registration.
  checkEmail.mockRejectedValueOnce(OFFLINE);
  const track = jest.spyOn(analytics, 'track');
  registerUser.mockResolvedValueOnce({
    registerUser: { ok: true, user: { id: '7', token: 'jwt' } },
  });
  const { dispatch } = await renderRegistration();
  await enterNames();
  // The token from the answer has to reach the store, as this is what logs the new user in.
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
  const { navigation } = await renderRegistration();
  // The refusal is shown on the first step, which also offers the way to the log-in.
  expect(await screen.findByText('THAT E-MAIL IS ALREADY REGISTERED')).toBeOnTheScreen();
  await fireEvent.press(screen.getByText('Try To Login Instead'));
  expect(navigation.replace).toHaveBeenCalledWith('LoginContainer');
});

/**
 * Records the handlers given to onBackButton, so that a test can call the latest one as the
 * phone's button would.
 */
const listen = jest.spyOn(backButton, 'onBackButton');

test.each([
  ['header', () => fireEvent.press(screen.getByLabelText('Back'))],
  ['device', () => act(() => listen.mock.lastCall?.[0]())],
])('going back from the names by the %s keeps address and password', async (_, goBack) => {
  const { navigation } = await renderRegistration();
  // Going back before this step is shown would leave the screen instead of returning to the first
  // form.
  await screen.findByText('What is your name?');
  await goBack();
  expect(screen.getByLabelText('EMAIL')).toHaveProp('value', 'ana@larderix.test');
  expect(screen.getByLabelText('PASSWORD')).toHaveProp('value', 'secret');
  // Returning to the first step is only a change of state, so the navigator must not hear of it.
  expect(navigation.goBack).not.toHaveBeenCalled();
});

describe('a guest', () => {
  beforeEach(() => {
    // isRegistered: false makes the user a guest, and the screen then sends UPDATE_USER_MUTATION
    // rather than REGISTER_MUTATION.
    knowRosa({ isRegistered: false });
  });

  test('keeps the session and returns to where they were, even if the network goes right then', async () => {
    updateUser.mockResolvedValueOnce({ updateUser: { ok: true } });
    const { dispatch, navigation } = await renderRegistration();
    await screen.findByText('What is your name?');
    // From here on every user query fails, not just the next one. The update itself still
    // succeeds, and that alone must decide the outcome.
    answerTo(USER_QUERY).mockRejectedValue(OFFLINE);
    await enterNames();
    await waitFor(() => expect(navigation.goBack).toHaveBeenCalled());
    expect(updateUser).toHaveBeenCalledWith({
      input: {
        email: 'ana@larderix.test',
        password: 'secret',
        firstName: 'Ana',
        lastName: 'Lopez',
        isRegistered: true,
      },
    });
    // No dispatch means that the login state wasn't replaced: the guest goes on with the session
    // they had.
    expect(dispatch).not.toHaveBeenCalled();
    expect(alert).not.toHaveBeenCalled();
  });

  test('hears that the address was taken meanwhile', async () => {
    // The check before said the address was free, so this covers someone else taking it between
    // the two steps.
    updateUser.mockResolvedValueOnce({
      updateUser: { ok: false, message: 'Email is already taken' },
    });
    const { navigation } = await renderRegistration();
    await enterNames();
    expect(await screen.findByText('THAT E-MAIL IS ALREADY REGISTERED')).toBeOnTheScreen();
    expect(navigation.goBack).not.toHaveBeenCalled();
  });

  test('hears why the back end refused', async () => {
    updateUser.mockResolvedValueOnce({
      updateUser: { ok: false, message: 'This password is too short.' },
    });
    const { navigation } = await renderRegistration();
    await enterNames();
    // A refusal for another reason is passed on in the back end's own words, and the user stays on
    // the screen.
    await waitFor(() => expect(alert).toHaveBeenCalledWith('This password is too short.'));
    expect(navigation.goBack).not.toHaveBeenCalled();
  });
});
