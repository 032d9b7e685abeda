import type { FacebookLogin } from './facebookLogin.types';
import { settings } from './settings';

// Facebook's own log-in needs the phone. In development a test token, which only a back end without
// Facebook's keys accepts, takes its place.
export const facebookLogin: FacebookLogin = {
  logIn: async () => {
    const accessToken = settings.facebookTestToken;
    if (!accessToken) throw new Error('Facebook log-in is not available in the browser');
    return { outcome: 'allowed', accessToken };
  },
  logOut: async () => {},
};
