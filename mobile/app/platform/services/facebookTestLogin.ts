import { settings } from '../settings/settings';
import type { FacebookLogin } from './facebookLogin.types';

/**
 * Used where Facebook's own sign-in can't run. During development, it returns a test token, which
 * only a back end without Facebook's keys accepts.
 */
export const facebookTestLogin: FacebookLogin = {
  logIn: async () => {
    const accessToken = settings.facebookTestToken;
    if (!accessToken) throw new Error('Facebook log-in is not available here');
    return { outcome: 'allowed', accessToken };
  },
  logOut: async () => {},
};
