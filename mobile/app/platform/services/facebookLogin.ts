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

const ownLogin: FacebookLogin = {
  logIn: async () => {
    const { AccessToken, LoginManager } = await loadFacebook();
    const { isCancelled, declinedPermissions } = await LoginManager.logInWithPermissions(['email']);
    if (isCancelled) return { outcome: 'cancelled' };
    if (declinedPermissions?.includes('email')) return { outcome: 'email declined' };
    const token = await AccessToken.getCurrentAccessToken();
    if (!token) throw new Error('Facebook gave no access token');
    return { outcome: 'allowed', accessToken: token.accessToken };
  },
  logOut: async () => {
    const { LoginManager } = await loadFacebook();
    LoginManager.logOut();
  },
};

// Without the keys, Facebook's package would crash the application.
export const facebookLogin = settings.facebookAppId ? ownLogin : facebookTestLogin;
