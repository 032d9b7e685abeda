import { movedButton } from './movedButton.web';
import { beginPress, isSecondTap, isStray, rememberPress, rememberTap } from './strayPresses';

// Browsers need no root view for gestures.
export { View as WindowRoot } from 'react-native';

/** Keys, screen readers and scripts click without a pointer, and with `detail` 0. */
let pressBeganAt: number | undefined;

/**
 * On a busy phone, a click can arrive after the next press has begun, whose own click is then
 * compared by its end.
 */
function isRepeated(
  { detail, timeStamp, clientX: x, clientY: y }: MouseEvent,
  pressed: Element,
  beganAt = timeStamp,
) {
  if (detail === 0) return false;
  if (isSecondTap(pressed, { at: beganAt, x, y })) return true;
  rememberTap(pressed, { at: timeStamp, x, y });
  return false;
}

function isIgnored(event: MouseEvent, pressed: Element) {
  const isClick = event.type === 'click';
  const beganAt = pressBeganAt;
  if (isClick) pressBeganAt = undefined;
  if (beganAt === undefined) {
    beginPress(event.timeStamp);
    rememberPress(event.timeStamp);
  } else if (isStray(pressed, beganAt)) return true;
  return isClick && isRepeated(event, pressed, beganAt);
}

function ignoreIfStray(event: MouseEvent) {
  const moved = event.type === 'click' ? movedButton(event) : undefined;
  const ignored = isIgnored(event, moved ?? (event.target as Element));
  if (!ignored && !moved) return;
  event.stopPropagation();
  // It would also take the focus, or select a text.
  event.preventDefault();
  if (!ignored) moved?.click();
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

// If the text around a picture is selected, browsers drag even one that can't be dragged, and end
// the application's own movement.
window.addEventListener('dragstart', event => {
  if (event.target instanceof HTMLImageElement) event.preventDefault();
});
