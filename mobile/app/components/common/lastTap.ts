export const LONGEST_DOUBLE_TAP_MS = 200;

let lastTapAt = 0;

const remember = () => {
  lastTapAt = Date.now();
};

/** For the view that holds everything: a phone tells of fingers, a browser also of the mouse. */
export const tapListeners = { onPointerUp: remember, onTouchEnd: remember };

/** Whether what is done now may still be the first half of a double tap. */
export const wasJustTapped = () => Date.now() - lastTapAt < LONGEST_DOUBLE_TAP_MS;
