import { beginPress, isSecondTap, isStray, rememberPress, rememberTap } from './strayPresses';

// Browsers need no root view for gestures.
export { View as WindowRoot } from 'react-native';

/** Keys, screen readers and scripts click without a pointer, and with `detail` 0. */
let pressBeganAt: number | undefined;

function isForFormerContent({ type, target, timeStamp }: MouseEvent) {
  const beganAt = pressBeganAt;
  if (type === 'click') pressBeganAt = undefined;
  if (beganAt !== undefined) return isStray(target as Element, beganAt);
  beginPress(timeStamp);
  rememberPress(timeStamp);
  return false;
}

/** On a busy phone, a click can arrive after the next press has begun, so this compares only clicks. */
function isRepeated({ type, detail, target, timeStamp, clientX, clientY }: MouseEvent) {
  if (type !== 'click' || detail === 0) return false;
  const tap = { at: timeStamp, x: clientX, y: clientY };
  if (isSecondTap(target as Element, tap)) return true;
  rememberTap(target as Element, tap);
  return false;
}

function ignoreIfStray(event: MouseEvent) {
  if (!isForFormerContent(event) && !isRepeated(event)) return;
  event.stopPropagation();
  // It would also take the focus, or select a text.
  event.preventDefault();
}

const options = { capture: true };
window.addEventListener(
  'pointerdown',
  ({ timeStamp }) => {
    pressBeganAt = timeStamp;
    beginPress(timeStamp);
  },
  options,
);
window.addEventListener('pointerup', ({ timeStamp }) => rememberPress(timeStamp), options);
window.addEventListener('mousedown', ignoreIfStray, options);
window.addEventListener('click', ignoreIfStray, options);
