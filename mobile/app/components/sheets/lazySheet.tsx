import type { ComponentType, ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { closeSheet } from '../../core/sheets';
import { lazyComponent } from '../waiting/lazyComponent';
import { BottomPanel } from './BottomPanel';

const WaitingSheet = ({ children }: { children: ReactNode }) => (
  <BottomPanel onPressOutside={closeSheet}>
    <View style={styles.waiting}>{children}</View>
  </BottomPanel>
);

/**
 * A sheet whose code loads when it is first opened, so that flows and rows can import it cheaply.
 * Analytics see it under `displayName`.
 */
export const lazySheet = <Props extends object>(
  displayName: string,
  load: () => Promise<ComponentType<Props>>,
) =>
  Object.assign(
    lazyComponent<Props>(async () => ({ default: await load() }), { Frame: WaitingSheet }),
    { displayName },
  );

const styles = StyleSheet.create({ waiting: { height: 320 } });
