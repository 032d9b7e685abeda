import { beginPress, isStray, rememberPress } from './strayPresses';

// Browsers need no root view for gestures.
export { View as WindowRoot } from 'react-native';

/** Keys, screen readers and scripts click without a pointer. */
let pressBeganAt: number | undefined;

function ignoreIfStray(event: MouseEvent) {
  const beganAt = pressBeganAt;
  if (event.type === 'click') pressBeganAt = undefined;
  if (beganAt === undefined) {
    beginPress(event.timeStamp);
    rememberPress(event.timeStamp);
    return;
  }
  if (!isStray(event.target as Element, beganAt)) return;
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
