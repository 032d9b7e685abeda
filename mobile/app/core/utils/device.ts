import { appState } from '../../platform/appState';

export { ADDITIONAL_HEADER_STYLE, isIphoneX } from '../../platform/deviceFacts';
export { lightImpact as triggerHapticFeedback } from '../../platform/haptics';

export const delay = (milliseconds: number) =>
  new Promise<void>(resolve => setTimeout(resolve, milliseconds));

export const isAppInBg = () => appState.current() !== 'active';
