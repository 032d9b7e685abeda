import type { ComponentType, ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { closeSheet, useSheet } from '../../core/sheets';
import { SimpleHeaderPure } from '../headers/SimpleHeader';
import { lazyComponent } from '../waiting/lazyComponent';
import { BottomPanel } from './BottomPanel';
import { useCloseOnBack } from './useCloseOnBack';

type FrameProps = { children: ReactNode };

const WaitingSheet = ({ children }: FrameProps) => (
  <BottomPanel onPressOutside={closeSheet}>
    <View style={styles.waiting}>{children}</View>
  </BottomPanel>
);

/** For a sheet that is as high as the screen. */
export function WaitingPage({ children }: FrameProps) {
  const sheet = useSheet();
  useCloseOnBack(sheet.closeSheet);
  return (
    <View style={styles.page}>
      <SimpleHeaderPure goBack={sheet.closeSheet} />
      {children}
    </View>
  );
}

/**
 * A sheet whose code loads when it is first opened, so that flows and rows can import it cheaply.
 * Its module exports it under `name`, which the analytics report.
 */
export const lazySheet = <Name extends string, Props extends object = object>(
  name: Name,
  load: () => Promise<Record<Name, ComponentType<Props>>>,
  Frame = WaitingSheet,
) =>
  Object.assign(
    lazyComponent(async () => ({ default: (await load())[name] }), { Frame }),
    { displayName: name },
  );

const styles = StyleSheet.create({
  waiting: { height: 320 },
  page: { backgroundColor: 'white', flex: 1 },
});
