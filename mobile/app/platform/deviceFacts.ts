import { Platform, StatusBar } from 'react-native';
import { initialWindowMetrics } from 'react-native-safe-area-context';
import type { DeviceFacts } from './deviceFacts.types';

const HEADER_HEIGHT = 55;
const PLAIN_STATUS_BAR_HEIGHT = 24;

const isIos = Platform.OS === 'ios';
const isPad = Platform.OS === 'ios' && Platform.isPad;
const hasNotch = (initialWindowMetrics?.insets.top ?? 0) > PLAIN_STATUS_BAR_HEIGHT;
const statusBarHeight = StatusBar.currentHeight ?? 0;

export const { isIphoneX, ADDITIONAL_HEADER_STYLE }: DeviceFacts = {
  isIphoneX: isPad || hasNotch,
  ADDITIONAL_HEADER_STYLE: isIos
    ? { paddingTop: (isPad || hasNotch ? 45 : 25) + (isPad ? 20 : 0) }
    : { height: statusBarHeight + HEADER_HEIGHT, paddingTop: statusBarHeight },
};
