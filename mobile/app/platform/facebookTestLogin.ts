import type { FacebookLogin } from './facebookLogin.types';
import { settings } from './settings';

/**
 * Where Facebook's own log-in can't run. In development a test token, which only a back end without
 * Facebook's keys accepts, takes its place.
 */
export const facebookTestLogin: FacebookLogin = {
  logIn: async () => {
    const accessToken = settings.facebookTestToken;
    if (!accessToken) throw new Error('Facebook log-in is not available here');
    return { outcome: 'allowed', accessToken };
  },
  logOut: async () => {},
};
