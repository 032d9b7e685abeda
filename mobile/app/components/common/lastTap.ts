export const LONGEST_DOUBLE_TAP_MS = 200;

let lastTapAt = 0;

const remember = () => {
  lastTapAt = Date.now();
};

/** For the outermost view. Phones report touches, browsers also report the mouse. */
export const tapListeners = { onPointerUp: remember, onTouchEnd: remember };

/** Whether the last tap is so recent that it may be the first half of a double tap. */
export const wasJustTapped = () => Date.now() - lastTapAt < LONGEST_DOUBLE_TAP_MS;
