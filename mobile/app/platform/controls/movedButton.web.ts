/** A press that moves less than this is a click. */
const LEAST_DRAG_PX = 6;

type Press = { button: HTMLElement; text: string | null; x: number; y: number };

let press: Press | undefined;

window.addEventListener(
  'pointerdown',
  ({ target, clientX: x, clientY: y }) => {
    const button = (target as Element).closest<HTMLElement>('[tabindex="0"], button, a');
    press = button ? { button, text: button.textContent, x, y } : undefined;
  },
  { capture: true },
);

/**
 * Browsers click what lies under the pointer at the end of a press. If the page has moved meanwhile, for example
 * because a housemate has added something to a list, that is another row, or nothing. Then this returns the button on
 * which the press began.
 */
export function movedButton({ target, clientX, clientY }: MouseEvent) {
  const latest = press;
  press = undefined;
  if (!latest?.button.isConnected || latest.button.contains(target as Element)) return undefined;
  const isDrag = Math.hypot(clientX - latest.x, clientY - latest.y) >= LEAST_DRAG_PX;
  // Lists use the elements of a row again for another one.
  const isSame = latest.button.textContent === latest.text;
  return isDrag || !isSame ? undefined : latest.button;
}
