import {
  DefaultTheme,
  type NavigationAction,
  NavigationContainer,
  useNavigationContainerRef,
} from '@react-navigation/native';
import { type ReactNode, useEffect, useRef } from 'react';
import type { Navigator } from '../core/navigation/navigationService';
import type { NavigationTree } from '../core/navigation/navigationState';
import type { RouteParams } from '../core/navigation/routeParams';
import type { OnNavigationStateChange } from '../core/navigation/screenTracking';
import { onBackButton } from '../platform/keysAndFocus/backButton';
import { reportFault } from '../platform/services/reportFault';

export type NavigationListeners = {
  /** Receives the navigator when it is ready. */
  getRef: (navigator: Navigator) => void;
  onNavigationStateChange: OnNavigationStateChange;
};

const theme = { ...DefaultTheme, colors: { ...DefaultTheme.colors, background: 'white' } };

/** Screens have no addresses. Otherwise, each screen that opens would be given one. */
const NO_ADDRESSES = { enabled: false, prefixes: [] };

/** For the user, a button then does nothing. So it is a fault, as a crash is. */
const reportUnhandled = ({ type, payload = {} }: NavigationAction) =>
  reportFault(
    new Error(`No navigator handled ${type} ${(payload as { name?: string }).name ?? ''}`),
  );

type Props = NavigationListeners & { children: ReactNode };

/** The container of a root stack. It reports each screen change. */
export function TrackedNavigation({ getRef, onNavigationStateChange, children }: Props) {
  const navigator = useNavigationContainerRef<RouteParams>();
  const lastState = useRef<NavigationTree>(undefined);
  const lastAction = useRef<NavigationAction>(undefined);

  useEffect(
    () =>
      navigator.addListener('__unsafe_action__', ({ data }) => {
        if (!data.noop) lastAction.current = data.action;
      }),
    [navigator],
  );

  useEffect(
    () =>
      onBackButton(() => {
        if (!navigator.canGoBack()) return false;
        navigator.goBack();
        return true;
      }),
    [navigator],
  );

  return (
    <NavigationContainer
      linking={NO_ADDRESSES}
      documentTitle={{ formatter: () => 'Larderix' }}
      onReady={() => {
        lastState.current = navigator.getRootState();
        getRef(navigator);
      }}
      onStateChange={state => {
        onNavigationStateChange(lastState.current, state, lastAction.current);
        lastState.current = state;
      }}
      onUnhandledAction={reportUnhandled}
      ref={navigator}
      theme={theme}
    >
      {children}
    </NavigationContainer>
  );
}
