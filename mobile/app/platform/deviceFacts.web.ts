import type { DeviceFacts } from './deviceFacts.types';

export const { isIphoneX, ADDITIONAL_HEADER_STYLE }: DeviceFacts = {
  isIphoneX: false,
  ADDITIONAL_HEADER_STYLE: { height: 55, paddingTop: 0 },
};
