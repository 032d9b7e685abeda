import type { ReactNode } from 'react';
import { NavigationService } from '../core/navigation/navigationService';
import { closeSheet } from '../core/sheets';
import { appStore } from '../core/store/appStore';
import { topModal } from '../core/store/slices/modal';
import { afterPaint } from '../platform/screen/afterPaint';
import { onAppleLogin } from './catalog/onAppleLogin';
import { onFacebookLogin } from './catalog/onFacebookLogin';

const WAYS = {
  apple: onAppleLogin,
  facebook: onFacebookLogin,
  login: () => NavigationService.navigate('LoginContainer'),
  register: () => NavigationService.navigate('RegisterContainer'),
};

export type WayToSignIn = keyof typeof WAYS;

/**
 * Closes the sheet and continues. On the first screen, this waits for the application, unless the
 * user closes or replaces the sheet before.
 */
export async function signInWith(way: WayToSignIn, sheet: ReactNode, dummyUser?: boolean) {
  while (!NavigationService.getNavigator()?.isReady()) await afterPaint();
  if (topModal(appStore.getState()) !== sheet) return;
  closeSheet();
  WAYS[way](dummyUser);
}
