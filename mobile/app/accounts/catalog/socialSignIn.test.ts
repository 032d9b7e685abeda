import { changeLoginState, resetLoginState } from '../../core/actions/sessionActions';
import * as analytics from '../../core/analytics/track';
import { answerTo } from '../../core/data/testing';
import * as records from '../../core/storage/records';
import { appStore } from '../../core/store/appStore';
import { USER_QUERY } from '../../core/user/userCatalog';
import * as alerts from '../../platform/controls/alert';
import { appleLogin } from '../../platform/services/appleLogin';
import { facebookLogin } from '../../platform/services/facebookLogin';
import { onAppleLogin } from './onAppleLogin';
import { onFacebookLogin } from './onFacebookLogin';
import {
  APPLE_LOGIN_MUTATION,
  ASSOCIATE_ACCOUNT_WITH_FACEBOOK_MUTATION,
  FACEBOOK_LOGIN_MUTATION,
} from './signInCatalog';

const alert = jest.spyOn(alerts, 'alert').mockResolvedValue('OK');
const track = jest.spyOn(analytics, 'track').mockReturnValue();
const createAlias = jest.spyOn(analytics, 'createAlias').mockResolvedValue();
const rememberFacebook = jest.spyOn(records, 'isFacebookAuthSet').mockResolvedValue();
const readUser = answerTo(USER_QUERY);
const dispatch = jest.spyOn(appStore, 'dispatch').mockImplementation(action => action);
const getState = jest.spyOn(appStore, 'getState');
const signInWithFacebook = answerTo(FACEBOOK_LOGIN_MUTATION);
const signInWithApple = answerTo(APPLE_LOGIN_MUTATION);
const associate = answerTo(ASSOCIATE_ACCOUNT_WITH_FACEBOOK_MUTATION);
const askFacebook = jest.spyOn(facebookLogin, 'logIn');

beforeEach(() => {
  jest.clearAllMocks();
  askFacebook.mockResolvedValue({ outcome: 'allowed', accessToken: 'from Facebook' });
});

const minutesAgo = (minutes: number) => new Date(Date.now() - minutes * 60_000).toISOString();

async function signIn(network: 'apple' | 'facebook', dummyUser = false) {
  getState.mockReturnValue({ authProps: { loggedIn: dummyUser } } as never);
  await (network === 'apple' ? onAppleLogin : onFacebookLogin)(dummyUser);
}

test.each([
  [1, 'SIGN_UP', { sign_up_method: 'facebook' }, [['7']]],
  [4, 'LOGIN', { sign_in_method: 'facebook' }, []],
])('an account made %i minutes ago counts as %s', async (age, event, properties, aliases) => {
  signInWithFacebook.mockResolvedValueOnce({
    facebookLogin: { token: 'jwt', user: { id: '7', dateJoined: minutesAgo(age) } },
  });
  await signIn('facebook');
  expect(track.mock.calls).toEqual([[event, properties]]);
  expect(createAlias.mock.calls).toEqual(aliases);
  expect(dispatch.mock.calls).toEqual([[changeLoginState(true, 'jwt')]]);
  expect(rememberFacebook).toHaveBeenCalledWith(true);
});

test.each([
  ['cancelled', ['', 'Login cancelled']],
  ['email declined', ['', 'You must allow access to your email in order to proceed.']],
] as const)('%s: nothing is sent', async (outcome, words) => {
  askFacebook.mockResolvedValue({ outcome });
  await signIn('facebook');
  expect(alert.mock.calls).toEqual([words]);
  expect(signInWithFacebook).not.toHaveBeenCalled();
});

test('without a token nobody is signed in, and the reason is shown', async () => {
  signInWithFacebook.mockResolvedValueOnce({
    facebookLogin: { message: 'This token is not valid.' },
  });
  await signIn('facebook');
  expect(alert.mock.calls).toEqual([['Login failed', 'This token is not valid.']]);
  expect(dispatch).not.toHaveBeenCalled();
  expect(rememberFacebook).not.toHaveBeenCalled();
});

describe('a guest', () => {
  test('moves to the account that the identity has already', async () => {
    associate.mockResolvedValueOnce({
      associateAccountWithFacebook: { success: true, token: 'other jwt' },
    });
    await signIn('facebook', true);
    expect(dispatch.mock.calls).toEqual([[resetLoginState('other jwt')]]);
    expect(rememberFacebook).not.toHaveBeenCalled();
  });

  test('keeps the account that the identity was tied to', async () => {
    associate.mockResolvedValueOnce({ associateAccountWithFacebook: { success: true } });
    await signIn('facebook', true);
    expect(readUser).toHaveBeenCalled();
    expect(dispatch).not.toHaveBeenCalled();
  });

  test('hears of a refusal', async () => {
    associate.mockResolvedValueOnce({
      associateAccountWithFacebook: { success: false, message: 'This token is not valid.' },
    });
    await signIn('facebook', true);
    expect(alert.mock.calls).toEqual([['Login failed', 'This token is not valid.']]);
  });
});

test('only a failed Apple sign-in shows a message, and a successful one opens the session', async () => {
  const askApple = jest.spyOn(appleLogin, 'signIn').mockResolvedValueOnce(undefined);
  await signIn('apple');
  expect(signInWithApple).not.toHaveBeenCalled();

  const credential = {
    userId: 'a',
    identityToken: 'b',
    authorizationCode: 'c',
    firstName: '',
    lastName: '',
  };
  askApple.mockResolvedValueOnce(credential);
  signInWithApple.mockResolvedValueOnce({ appleLogin: { token: 'jwt', user: { id: '7' } } });
  await signIn('apple');
  expect(signInWithApple).toHaveBeenCalledWith(credential);
  expect(dispatch.mock.calls).toEqual([[changeLoginState(true, 'jwt')]]);
  expect(alert).not.toHaveBeenCalled();

  askApple.mockResolvedValueOnce(credential);
  signInWithApple.mockRejectedValueOnce(new Error('Network request failed'));
  await signIn('apple');
  expect(alert.mock.calls).toEqual([['Login failed']]);
});
