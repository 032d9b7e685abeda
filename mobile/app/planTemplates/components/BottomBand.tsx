import { LinearGradient } from 'expo-linear-gradient';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { KeepToastsAbove } from '../../components/buttons/KeepToastsAbove';
import { MAX_MOBILE_WIDTH } from '../../platform/screen/screenLimits';

export const BOTTOM_BAND_HEIGHT = 100;
const MARGIN = 20;

/** Shows a screen's main button at the bottom, above the scrolling content. */
export const BottomBand = ({ children }: { children: ReactNode }) => (
  <LinearGradient
    colors={['rgba(255, 255, 255, 0)', 'white']}
    locations={[0, 0.5]}
    pointerEvents="box-none"
    style={styles.band}
  >
    <KeepToastsAbove />
    <View style={styles.content}>{children}</View>
  </LinearGradient>
);

const styles = StyleSheet.create({
  band: {
    alignItems: 'center',
    bottom: 0,
    height: BOTTOM_BAND_HEIGHT,
    justifyContent: 'flex-end',
    left: 0,
    padding: MARGIN,
    position: 'absolute',
    right: 0,
  },
  content: { maxWidth: MAX_MOBILE_WIDTH - 2 * MARGIN, width: '100%' },
});
