import { Platform } from 'react-native';
import { settings } from '../settings/settings';
import type { FacebookLogin } from './facebookLogin.types';
import { facebookTestLogin } from './facebookTestLogin';

let initialised = false;

// Loaded when it is first used, because few people need it and it would slow down the start.
async function loadFacebook() {
  const facebook = await import('react-native-fbsdk-next');
  if (!initialised) {
    facebook.Settings.setAppID(settings.facebookAppId);
    facebook.Settings.initializeSDK();
    initialised = true;
  }
  return facebook;
}

/**
 * iPhones only have the "limited" sign-in, because the application doesn't ask whether it may track
 * its users. Its access token is useless, but a signed token contains the identity.
 */
async function currentToken() {
  const { AccessToken, AuthenticationToken } = await loadFacebook();
  if (Platform.OS === 'ios') {
    return (await AuthenticationToken.getAuthenticationTokenIOS())?.authenticationToken;
  }
  return (await AccessToken.getCurrentAccessToken())?.accessToken;
}

const ownLogin: FacebookLogin = {
  isOffered: true,
  logIn: async () => {
    const { LoginManager } = await loadFacebook();
    const { isCancelled, declinedPermissions } = await LoginManager.logInWithPermissions(
      ['email'],
      'limited',
    );
    if (isCancelled) return { outcome: 'cancelled' };
    if (declinedPermissions?.includes('email')) return { outcome: 'email declined' };
    const accessToken = await currentToken();
    if (!accessToken) throw new Error('Facebook gave no token');
    return { outcome: 'allowed', accessToken };
  },
  logOut: async () => {
    const { LoginManager } = await loadFacebook();
    LoginManager.logOut();
  },
};

// Without the keys, Facebook's package isn't built into the application.
export const facebookLogin = settings.facebookAppId ? ownLogin : facebookTestLogin;
