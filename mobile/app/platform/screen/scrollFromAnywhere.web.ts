import { listAround } from './scrollsBehind.web';

// In a wide window, the application is a column with free space on both sides. The wheel scrolls
// its list from there, too, and the keyboard after a press anywhere, as they would scroll a page.

const LINE_PX = 40;
/** Page Up and Page Down scroll by this part of a list's height. */
const PAGE = 0.9;

const SCROLLED_PX: Record<string, (list: Element) => number> = {
  ArrowDown: () => LINE_PX,
  ArrowUp: () => -LINE_PX,
  PageDown: ({ clientHeight }) => PAGE * clientHeight,
  PageUp: ({ clientHeight }) => -PAGE * clientHeight,
  End: ({ scrollHeight }) => scrollHeight,
  Home: ({ scrollHeight }) => -scrollHeight,
};

/** Returns the list in the column, at this height of the window. A tip may lie over it. */
function listAt(y: number) {
  for (const element of document.elementsFromPoint(window.innerWidth / 2, y)) {
    const list = listAround(element);
    if (list) return list;
  }
}

window.addEventListener(
  'wheel',
  ({ target, clientY, deltaY, ctrlKey }) => {
    const isBeside = target instanceof Element && target.matches('html, body, #root');
    // With the control key, the wheel zooms.
    if (isBeside && !ctrlKey) listAt(clientY)?.scrollBy(0, deltaY);
  },
  { passive: true },
);

// Browsers only scroll a list that has the focus inside it. The tabs and the headers stand beside
// it.
window.addEventListener('keydown', event => {
  const scrolledPx = SCROLLED_PX[event.key];
  const focused = document.activeElement;
  if (!scrolledPx || event.defaultPrevented) return;
  if (focused?.matches('input, textarea') || listAround(focused)) return;
  const list = listAt(window.innerHeight / 2);
  if (!list) return;
  event.preventDefault();
  // While a key is held down, each new movement would stop the one before.
  list.scrollBy({ top: scrolledPx(list), behavior: event.repeat ? 'instant' : 'smooth' });
});
