export const LONGEST_DOUBLE_TAP_MS = 200;

let lastTapAt = 0;

const remember = () => {
  lastTapAt = Date.now();
};

/** For the outermost view. Phones report touches, browsers also report the mouse. */
export const tapListeners = { onPointerUp: remember, onTouchEnd: remember };

/** On a busy phone, what a tap opens appears this late; the second tap has waited for it, too. */
const LONGEST_OPENING_MS = 1000;

/** Whether what opens now may answer the first half of a double tap. */
export const wasJustTapped = () => Date.now() - lastTapAt < LONGEST_OPENING_MS;
