import { ignoreClickAfterDrag } from './clickAfterDrag';
import { rowAround } from './rowsThatScroll.web';

// Lets a mouse drag the rows that scroll sideways, as a finger does.

/** A press that moves less than this is a click. */
const LEAST_DRAG_PX = 6;

function drag(row: HTMLElement, press: PointerEvent) {
  const startsAt = row.scrollLeft;
  const whilePressed = new AbortController();
  const { signal } = whilePressed;
  let isMoving = false;

  const follow = ({ clientX }: PointerEvent) => {
    const distance = clientX - press.clientX;
    if (!isMoving) {
      if (Math.abs(distance) < LEAST_DRAG_PX) return;
      isMoving = true;
      ignoreClickAfterDrag();
      // Otherwise a row with pages would jump from one to the next.
      row.style.scrollSnapType = 'none';
    }
    row.scrollLeft = startsAt - distance;
  };
  const end = () => {
    whilePressed.abort();
    row.style.scrollSnapType = '';
  };
  window.addEventListener('pointermove', follow, { signal });
  window.addEventListener('pointerup', end, { signal });
  window.addEventListener('pointercancel', end, { signal });
  // The browser would select texts or drag pictures.
  for (const own of ['selectstart', 'dragstart'])
    window.addEventListener(own, event => event.preventDefault(), { signal });
}

window.addEventListener('pointerdown', press => {
  const row = press.pointerType === 'mouse' && press.button === 0 && rowAround(press.target);
  if (row) drag(row, press);
});
