import { loadLater } from '../components/common/loadLater';
import { loadScreens } from './lateScreens';

/** What is shown while a user is signed in, and while nobody is. Who needs one doesn't load the other. */
export const LoggedInStack = loadLater(() => import('./LoggedInStack'));
export const LoggedOutStack = loadLater(() => import('./LoggedOutStack'));

/** Has the stack and its first screens at hand, so that they are drawn at once. */
export const loadFirstScreens = (isLoggedIn: boolean) =>
  isLoggedIn
    ? Promise.all([LoggedInStack.load(), loadScreens('LoggedInScreen', 'PurchaseSearchContainer')])
    : Promise.all([LoggedOutStack.load(), loadScreens('WelcomeContainer')]);
