export const LONGEST_DOUBLE_TAP_MS = 200;

let lastTapAt = 0;

const remember = () => {
  lastTapAt = Date.now();
};

/** Call this when a double tap would have ended: what opens later was opened by another tap. */
export const forgetLastTap = () => {
  lastTapAt = 0;
};

/** For the outermost view. Phones report touches, browsers also report the mouse. */
export const tapListeners = { onPointerUp: remember, onTouchEnd: remember };

/**
 * On a busy phone, a tap may take this long to open something, and the second half of a double tap
 * is handled only then.
 */
const LONGEST_OPENING_MS = 1000;

/**
 * Returns whether something that opens now may have been opened by the first half of a double tap.
 */
export const wasJustTapped = () => Date.now() - lastTapAt < LONGEST_OPENING_MS;
