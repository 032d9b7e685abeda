import {
  AppleAuthenticationCredentialState,
  AppleAuthenticationScope,
  getCredentialStateAsync,
  signInAsync,
} from 'expo-apple-authentication';
import { Platform } from 'react-native';
import type { AppleLogin } from './appleLogin.types';

const askApple = () =>
  signInAsync({
    requestedScopes: [AppleAuthenticationScope.EMAIL, AppleAuthenticationScope.FULL_NAME],
  }).catch(() => undefined); // Cancelling is also reported as an error, but needs no message.

export const appleLogin: AppleLogin = {
  isOffered: Platform.OS === 'ios',
  signIn: async () => {
    const credential = await askApple();
    if (!credential) return undefined;
    const { user, identityToken, authorizationCode, fullName } = credential;
    const state = await getCredentialStateAsync(user);
    if (state !== AppleAuthenticationCredentialState.AUTHORIZED || !identityToken) return undefined;
    return {
      userId: user,
      identityToken,
      authorizationCode,
      firstName: fullName?.givenName ?? '',
      lastName: fullName?.familyName ?? '',
    };
  },
};
