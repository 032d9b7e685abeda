import type { DeviceFacts } from './deviceFacts.types';

export const { isIphoneX }: DeviceFacts = {
  isIphoneX: false,
};
