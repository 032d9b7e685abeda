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
 * Its module exports it under `name`, which the analytics report.
 */
export const lazySheet = <Name extends string, Props extends object = object>(
  name: Name,
  load: () => Promise<Record<Name, ComponentType<Props>>>,
) =>
  Object.assign(
    lazyComponent(async () => ({ default: (await load())[name] }), { Frame: WaitingSheet }),
    { displayName: name },
  );

const styles = StyleSheet.create({ waiting: { height: 320 } });
