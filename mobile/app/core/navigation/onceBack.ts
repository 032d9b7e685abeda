import { NavigationService } from './navigationService';
import { getOpenRoute, isScreenOpen } from './navigationState';

/**
 * Remembers the open screen, and calls `act` when the user returns to it from the screens that open
 * next. If the screen is closed meanwhile, `act` is never called.
 */
export function onceBack(act: () => void) {
  const screen = getOpenRoute();
  const stopListening = NavigationService.getNavigator()?.addListener('state', () => {
    const isBack = getOpenRoute()?.key === screen?.key;
    if (!isBack && screen?.key && isScreenOpen({ key: screen.key })) return;
    stopListening?.();
    if (isBack) act();
  });
}
