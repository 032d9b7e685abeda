/** The second tap of a double tap begins at the latest this long after the end of the first. */
export const LONGEST_DOUBLE_TAP_MS = 200;

/** An element, on the phone as in browsers. */
type Area = { readonly parentElement: Area | null };

/**
 * The time from which each area can be pressed. Like a press's own `timeStamp`, it is a time of
 * `performance.now()`. React Native counts both from the phone's start.
 */
let opensAt = new WeakMap<Area, number>();

let standsStillAt = 0;
let lastPressEndedAt = Number.NEGATIVE_INFINITY;
let pauseBeforePressMs = Number.POSITIVE_INFINITY;

/** Call this when a press begins. */
export const beginPress = (beganAt: number) => {
  pauseBeforePressMs = beganAt - lastPressEndedAt;
};

export const rememberPress = (endedAt: number) => {
  lastPressEndedAt = endedAt;
};

/** Whoever counts with quick presses makes no longer pauses. */
const LONGEST_PAUSE_IN_BURST_MS = 800;

/**
 * Whether the latest press belongs to a burst, and may be meant for a button that has
 * been replaced since.
 */
export const isInBurst = () => pauseBeforePressMs < LONGEST_PAUSE_IN_BURST_MS;

/**
 * Call this when an area shows something else. Presses that began earlier were meant for
 * what was there before, and so was the second half of a double tap. On a busy phone,
 * they arrive much later.
 */
export const contentChanged = (area: Area) =>
  opensAt.set(area, Math.max(performance.now(), lastPressEndedAt + LONGEST_DOUBLE_TAP_MS));

/** Call this when something else covers the area. A phone still delivers presses to it. */
export const becameCovered = (area: Area) => opensAt.set(area, Number.POSITIVE_INFINITY);

/** Call this when other elements have taken the place of all former ones, but look like them. */
export const nothingChanged = () => {
  opensAt = new WeakMap();
};

/** Call this when a sheet slides in. A press would hit whatever has come to its place. */
export const ignorePressesFor = (durationMs: number) => {
  standsStillAt = performance.now() + durationMs;
};

/** Returns whether a press on this element was meant for something that isn't there any more. */
export function isStray(pressed: Area | null, beganAt: number) {
  if (beganAt < standsStillAt) return true;
  for (let area = pressed; area; area = area.parentElement) {
    if (beganAt < (opensAt.get(area) ?? 0)) return true;
  }
  return false;
}

/** Buttons and rows beside each other are further apart. */
const DOUBLE_TAP_DISTANCE = 25;

/** `at` is the time of its end if the tap is remembered, and otherwise of its beginning. */
type Tap = { at: number; x: number; y: number };
let lastTap = { at: Number.NEGATIVE_INFINITY, x: 0, y: 0, hasCounted: false };

const counters = new WeakSet<Area>();

/** The `ref` of a button whose presses all count, however quickly they follow each other. */
export function countsEachPress(button: Area | null) {
  if (!button) return;
  counters.add(button);
  return () => {
    counters.delete(button);
  };
}

function isInCounter(pressed: Area | null) {
  for (let area = pressed; area; area = area.parentElement) {
    if (counters.has(area)) return true;
  }
  return false;
}

/**
 * Call this for each tap that isn't ignored, so that somebody who taps all the time gets on, too.
 */
export const rememberTap = (pressed: Area | null, tap: Tap) => {
  lastTap = { ...tap, hasCounted: isInCounter(pressed) };
};

/**
 * Returns whether a tap is the second half of a double tap. Otherwise it would take back what the
 * first one did, or press whatever has come to its place.
 */
export function isSecondTap(pressed: Area | null, { at, x, y }: Tap) {
  if (at - lastTap.at >= LONGEST_DOUBLE_TAP_MS) return false;
  if (Math.hypot(x - lastTap.x, y - lastTap.y) >= DOUBLE_TAP_DISTANCE) return false;
  return !(lastTap.hasCounted && isInCounter(pressed));
}
