import type { Screen } from './screen.types';
import { MAX_MOBILE_WIDTH, MAX_WEB_WIDTH, REFERENCE_SCREEN } from './screenLimits';

const { innerWidth, innerHeight } = window;

export const screen: Screen = {
  // A desktop window says nothing about how near the eye is: there, sizes stay as designed.
  scalingWindow:
    innerWidth > MAX_MOBILE_WIDTH ? REFERENCE_SCREEN : { width: innerWidth, height: innerHeight },
  // The inner size: the outer one counts the browser's own bars, which hide a panel's last buttons.
  measureLayout: () => ({
    width: Math.min(window.innerWidth, MAX_WEB_WIDTH),
    height: window.innerHeight,
    fullWidth: window.innerWidth,
  }),
  onWindowChange: listener => {
    window.addEventListener('resize', listener);
    return () => window.removeEventListener('resize', listener);
  },
  frame: {
    boxShadow: '0 0 0 100vmax #F2F4F7',
    marginHorizontal: 'auto',
    maxWidth: MAX_WEB_WIDTH,
    width: '100%',
  },
  // What is only hidden would still be scrolled to a field that has the focus.
  clip: { overflow: 'clip' as 'hidden' },
  wholeWindow: {
    bottom: 0,
    left: 'calc(50% - 50vw)' as '0%',
    position: 'absolute',
    right: 'calc(50% - 50vw)' as '0%',
    top: 0,
  },
  startMetrics: {
    frame: { x: 0, y: 0, width: innerWidth, height: innerHeight },
    insets: { top: 0, right: 0, bottom: 0, left: 0 },
  },
  bottomInset: 0,
};
