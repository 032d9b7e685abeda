import { lazyComponent } from '../components/waiting/lazyComponent';
import { loadScreens } from './lazyScreens';

/** The screens for signed-in and signed-out users. Only the stack that is needed gets loaded. */
export const LoggedInStack = lazyComponent(() => import('./LoggedInStack'));
export const LoggedOutStack = lazyComponent(() => import('./LoggedOutStack'));

/** Loads a stack and its first screens in advance, so that they can be rendered without a delay. */
export const loadFirstScreens = (isLoggedIn: boolean) =>
  isLoggedIn
    ? Promise.all([LoggedInStack.load(), loadScreens('LoggedInScreen', 'PurchaseSearchContainer')])
    : Promise.all([LoggedOutStack.load(), loadScreens('WelcomeContainer')]);
