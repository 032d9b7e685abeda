import { Platform } from 'react-native';
import { initialWindowMetrics } from 'react-native-safe-area-context';
import type { DeviceFacts } from './deviceFacts.types';

const PLAIN_STATUS_BAR_HEIGHT = 24;

const isPad = Platform.OS === 'ios' && Platform.isPad;
const hasNotch = (initialWindowMetrics?.insets.top ?? 0) > PLAIN_STATUS_BAR_HEIGHT;

export const { isIphoneX }: DeviceFacts = { isIphoneX: isPad || hasNotch };
