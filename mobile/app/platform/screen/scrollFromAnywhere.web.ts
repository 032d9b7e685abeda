import { canScroll } from './scrollsBehind.web';

// In a wide window, the application is a column with free space on both sides. The wheel and the keyboard
// scroll its list from there, too, as they would scroll a page.

/** Page Up and Page Down scroll by this part of a list's height. */
const PAGE = 0.9;
const PAGES: Record<string, number> = { PageDown: PAGE, PageUp: -PAGE };

/** Returns the list in the column, at this height of the window. A tip may lie over it. */
function listAt(y: number) {
  for (let element of document.elementsFromPoint(window.innerWidth / 2, y)) {
    while (element.parentElement && !canScroll(element)) element = element.parentElement;
    if (canScroll(element)) return element;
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

// Before the first click, browsers don't know which list is meant.
window.addEventListener('keydown', event => {
  const pages = PAGES[event.key];
  if (!pages || event.defaultPrevented || document.activeElement !== document.body) return;
  const list = listAt(window.innerHeight / 2);
  if (!list) return;
  event.preventDefault();
  list.scrollBy({ top: pages * list.clientHeight, behavior: 'smooth' });
});
