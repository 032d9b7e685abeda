import { useLayoutEffect, useRef } from 'react';
import { type HostInstance, StyleSheet, View } from 'react-native';
import { becameCovered, contentChanged } from '../../platform/controls/strayPresses';

type Props = {
  /** What the view around this shows, if that changes. */
  after?: unknown;
  /** Ignores all presses, for a view that closes or is covered. */
  catchesAll?: boolean;
};

/**
 * Ignores presses on the view around this one that were meant for what was there before, such as
 * the second half of a double tap.
 */
export function SecondTapCatcher({ after, catchesAll }: Props) {
  const marker = useRef<HostInstance>(null);
  // biome-ignore lint/correctness/useExhaustiveDependencies: whatever `after` is, its change counts
  useLayoutEffect(() => {
    const area = marker.current?.parentElement;
    if (area) (catchesAll ? becameCovered : contentChanged)(area);
  }, [after, catchesAll]);
  return <View ref={marker} style={styles.marker} />;
}

const styles = StyleSheet.create({ marker: { position: 'absolute' } });
