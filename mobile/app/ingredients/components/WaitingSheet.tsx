import type { ComponentProps } from 'react';
import { StyleSheet, View } from 'react-native';
import { BottomPanel } from '../../components/common/BottomPanel';
import Loading from '../../components/common/Loading';

/** Stands where a sheet rises whose code or data is still on its way. */
export const WaitingSheet = ({
  onPressOutside,
}: Pick<ComponentProps<typeof BottomPanel>, 'onPressOutside'>) => (
  <BottomPanel onPressOutside={onPressOutside}>
    <View style={styles.content}>
      <Loading />
    </View>
  </BottomPanel>
);

const styles = StyleSheet.create({ content: { height: 320 } });
