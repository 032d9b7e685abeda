import { type ReactNode, useLayoutEffect, useRef } from 'react';
import { type HostInstance, StyleSheet, View } from 'react-native';
import type { ShellParams } from '../core/navigation/routeParams';
import { screen } from '../platform/screen/screen';
import { slideIn } from '../platform/screen/slideIn';

type Route = { key: string; params?: ShellParams };
type Props = { state: { index: number; routes: readonly Route[] }; children: ReactNode };

/** The screens of a stack. In browsers, a screen that opens or becomes visible again slides in. */
export function SlidingScreens({ state: { index, routes }, children }: Props) {
  const view = useRef<HostInstance>(null);
  const shown = routes[index];
  const last = useRef({ shown, routes });
  useLayoutEffect(() => {
    const before = last.current;
    last.current = { shown, routes };
    if (before.shown.key === shown.key) return;
    const isReturn = before.routes.some(({ key }) => key === shown.key);
    const moved = isReturn ? before.shown : shown;
    if (!moved.params?.skipAnimation) slideIn(view.current, isReturn ? 'left' : 'right');
  });
  return (
    <View style={styles.frame}>
      <View ref={view} style={styles.screens}>
        {children}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  frame: { ...screen.clip, flex: 1 },
  screens: { flex: 1 },
});
