import { useEffect, useRef, useState } from 'react';
import { screen } from '../../platform/screen/screen';
import { MAX_MOBILE_WIDTH } from '../../platform/screen/screenLimits';

export type ScreenWidth = {
  currentScreenWidth: number;
  currentScreenHeight: number;
  isWideScreen: boolean;
};

const CHANGES_SETTLE_MS = 250;

const atStart = screen.measureLayout();

/** The current layout, for code outside components. */
export let INITIAL_WIDTH = atStart.width;
export let INITIAL_HEIGHT = atStart.height;
export let INITIAL_IS_WIDE_SCREEN = atStart.width > MAX_MOBILE_WIDTH;

function measure() {
  const now = screen.measureLayout();
  INITIAL_WIDTH = now.width;
  INITIAL_HEIGHT = now.height;
  INITIAL_IS_WIDE_SCREEN = now.width > MAX_MOBILE_WIDTH;
  return now;
}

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
export function useScreenWidth(alwaysUpdate = true): ScreenWidth {
  // The window may have changed before any component listened.
  const [size, setSize] = useState(measure);
  const isWide = size.width > MAX_MOBILE_WIDTH;
  const wasWide = useRef(isWide);

  useEffect(() => {
    const takeOver = runAtEdges(() => {
      const willBeWide = screen.measureLayout().width > MAX_MOBILE_WIDTH;
      if (!alwaysUpdate && willBeWide === wasWide.current) return;
      wasWide.current = willBeWide;
      setSize(measure());
    }, CHANGES_SETTLE_MS);
    const stopListening = screen.onWindowChange(takeOver.call);
    return () => {
      stopListening();
      takeOver.cancel();
    };
  }, [alwaysUpdate]);

  return {
    currentScreenWidth: size.width,
    currentScreenHeight: size.height,
    isWideScreen: isWide,
  };
}
