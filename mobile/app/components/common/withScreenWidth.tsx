import { useEffect, useRef, useState } from 'react';
import { withHook } from '../../core/withHook';
import { screen } from '../../platform/screen';
import { MAX_MOBILE_WIDTH, SHORT_HEADER_MAX_WIDTH } from '../../platform/screenLimits';

export type WithScreenWidth = {
  fullScreenWidth: number;
  currentScreenWidth: number;
  currentScreenHeight: number;
  isWideScreen: boolean;
  isShortHeader: boolean;
};

const CHANGES_SETTLE_MS = 250;

const atStart = screen.measureLayout();

/** The current layout, for code outside components. */
export let INITIAL_WIDTH = atStart.width;
export let INITIAL_HEIGHT = atStart.height;
export let INITIAL_IS_WIDE_SCREEN = atStart.width > MAX_MOBILE_WIDTH;

/** Calls `run` at once. Further calls within `waitMs` run it once more at the end of that time. */
function runAtEdges(run: () => void, waitMs: number) {
  let timer: ReturnType<typeof setTimeout> | undefined;
  let calledAgain = false;
  const call = () => {
    if (timer) calledAgain = true;
    else run();
    clearTimeout(timer);
    timer = setTimeout(() => {
      timer = undefined;
      if (calledAgain) run();
      calledAgain = false;
    }, waitMs);
  };
  return { call, cancel: () => clearTimeout(timer) };
}

/**
 * With `alwaysUpdate` false, it renders again only when the window changes between narrow and wide.
 */
export function useScreenWidth(alwaysUpdate = true): WithScreenWidth {
  const [size, setSize] = useState(() => ({
    width: INITIAL_WIDTH,
    height: INITIAL_HEIGHT,
    fullWidth: screen.measureLayout().fullWidth,
  }));
  const wasWide = useRef(INITIAL_IS_WIDE_SCREEN);

  useEffect(() => {
    const takeOver = runAtEdges(() => {
      const now = screen.measureLayout();
      const isWide = now.width > MAX_MOBILE_WIDTH;
      if (!alwaysUpdate && isWide === wasWide.current) return;
      wasWide.current = isWide;
      INITIAL_WIDTH = now.width;
      INITIAL_HEIGHT = now.height;
      INITIAL_IS_WIDE_SCREEN = isWide;
      setSize(now);
    }, CHANGES_SETTLE_MS);
    const stopListening = screen.onWindowChange(takeOver.call);
    return () => {
      stopListening();
      takeOver.cancel();
    };
  }, [alwaysUpdate]);

  return {
    fullScreenWidth: size.fullWidth,
    currentScreenWidth: size.width,
    currentScreenHeight: size.height,
    isWideScreen: size.width > MAX_MOBILE_WIDTH,
    isShortHeader: size.width < SHORT_HEADER_MAX_WIDTH,
  };
}

export const withScreenWidth = ({ alwaysUpdate = true } = {}) =>
  withHook(() => useScreenWidth(alwaysUpdate));
