import type { ComponentType, ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { closeModal } from '../../core/actions/modalActions';
import { appStore } from '../../core/store/appStore';
import { BottomPanel } from './BottomPanel';
import { loadLater } from './loadLater';

const close = () => appStore.dispatch(closeModal());

const WaitingSheet = ({ children }: { children: ReactNode }) => (
  <BottomPanel onPressOutside={close}>
    <View style={styles.waiting}>{children}</View>
  </BottomPanel>
);

/**
 * A sheet whose code loads when it is first opened, so that flows and rows can import it cheaply.
 * Analytics see it under `name`.
 */
export const loadSheetLater = <Props extends object>(
  displayName: string,
  load: () => Promise<ComponentType<Props>>,
) =>
  Object.assign(
    loadLater<Props>(async () => ({ default: await load() }), undefined, WaitingSheet),
    { displayName },
  );

const styles = StyleSheet.create({ waiting: { height: 320 } });
