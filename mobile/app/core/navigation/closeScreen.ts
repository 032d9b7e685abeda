import { StackActions } from '@react-navigation/native';
import { NavigationService } from './navigationService';
import { getTopState, navigatorOf } from './navigationState';

/**
 * Closes this screen and no other one, for screens that close after an answer: by then, the user
 * may have left the screen, or opened another one above it.
 */
export function closeScreen({ key }: { key?: string }) {
  const stack = key && navigatorOf(getTopState(), key);
  if (!stack) return;
  NavigationService.dispatch({ ...StackActions.pop(), source: key, target: stack.key });
}
