import {
  CommonActions,
  DefaultTheme,
  type NavigationAction,
  NavigationContainer,
  type NavigationContainerRef,
  useNavigationContainerRef,
} from '@react-navigation/native';
import { type ReactNode, useEffect, useRef } from 'react';
import type { Navigator } from '../core/navigation/navigationService';
import { getTabNavName, type NavigationTree } from '../core/navigation/navigationState';
import type { RouteParams } from '../core/navigation/routeParams';
import type { OnNavigationStateChange } from '../core/navigation/screenTracking';
import { onBackButton } from '../platform/keysAndFocus/backButton';
import { type TabName, tabOfRoute } from './routeTables';

export type NavigationListeners = {
  /** Receives the navigator when it is ready. */
  getRef: (navigator: Navigator) => void;
  onNavigationStateChange: OnNavigationStateChange;
};

const theme = { ...DefaultTheme, colors: { ...DefaultTheme.colors, background: 'white' } };

const currentTab = (navigator: NavigationContainerRef<RouteParams>) => {
  const tabs = navigator.getRootState()?.routes.find(({ name }) => name === getTabNavName())?.state;
  return tabs?.routes[tabs.index ?? 0].name as TabName | undefined;
};

type Props = NavigationListeners & { children: ReactNode };

/**
 * The container of a root stack. It reports each screen change, and can open a screen that belongs
 * to another tab.
 */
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

  const openInTab = ({ type, payload }: NavigationAction) => {
    const { name, params } = (payload ?? {}) as { name?: string; params?: object };
    const knowsTabs = navigator.getRootState()?.routeNames.includes(getTabNavName());
    const tab = name && knowsTabs ? tabOfRoute(name, currentTab(navigator)) : undefined;
    if (!tab || !['NAVIGATE', 'PUSH'].includes(type)) return;
    const inTab = name === tab ? undefined : { screen: name, params, initial: false };
    navigator.dispatch(CommonActions.navigate(getTabNavName(), { screen: tab, params: inTab }));
  };

  return (
    <NavigationContainer
      documentTitle={{ formatter: () => 'Larderix' }}
      onReady={() => {
        lastState.current = navigator.getRootState();
        getRef(navigator);
      }}
      onStateChange={state => {
        onNavigationStateChange(lastState.current, state, lastAction.current);
        lastState.current = state;
      }}
      onUnhandledAction={openInTab}
      ref={navigator}
      theme={theme}
    >
      {children}
    </NavigationContainer>
  );
}
