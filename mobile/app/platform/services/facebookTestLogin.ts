import { settings } from '../settings/settings';
import type { FacebookLogin } from './facebookLogin.types';

/**
 * Used where Facebook's own sign-in can't run. For trying it out, it returns a test token, which
 * only the demonstration accepts.
 */
export const facebookTestLogin: FacebookLogin = {
  isOffered: !!settings.facebookTestToken,
  logIn: async () => {
    const accessToken = settings.facebookTestToken;
    if (!accessToken) throw new Error('Facebook log-in is not available here');
    return { outcome: 'allowed', accessToken };
  },
  logOut: async () => {},
};
