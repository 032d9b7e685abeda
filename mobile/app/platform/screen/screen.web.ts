import { heightWithoutKeyboard, onKeyboardChange } from '../keysAndFocus/keyboardHeight.web';
import type { Screen } from './screen.types';
import { MAX_MOBILE_WIDTH, MAX_WEB_WIDTH, REFERENCE_SCREEN } from './screenLimits';

const { innerWidth, innerHeight } = window;

/**
 * Kept until it changes. Whoever asks the browser for a size while something else changes makes it
 * lay out the page once more.
 */
let layout: ReturnType<Screen['measureLayout']> | undefined;
const forgetLayout = () => {
  layout = undefined;
};
window.addEventListener('resize', forgetLayout);
onKeyboardChange(forgetLayout);

export const screen: Screen = {
  // In a desktop window, sizes aren't scaled, because its width tells nothing about the distance to
  // the eyes.
  scalingWindow:
    innerWidth > MAX_MOBILE_WIDTH ? REFERENCE_SCREEN : { width: innerWidth, height: innerHeight },
  // The inner size, because the outer one includes the browser's own bars.
  measureLayout: () => {
    layout ??= {
      width: Math.min(window.innerWidth, MAX_WEB_WIDTH),
      // As on phones, the keyboard doesn't change the layout.
      height: heightWithoutKeyboard(),
      fullWidth: window.innerWidth,
    };
    return layout;
  },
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
  // With `hidden`, the browser would still scroll this view to show a focused field.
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
