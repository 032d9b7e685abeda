import type { AppleLogin } from './appleLogin.types';

export const appleLogin: AppleLogin = {
  isOffered: false,
  signIn: async () => undefined,
};
