import type { EnterScreen } from './enterScreen.types';

/** Most titles are there at once. Some come with the screen's script. */
const TITLE_WITHIN_MS = 1000;

/**
 * The pressed button disappears with its screen, and with it the focus, so that a screen reader
 * would say nothing. The new screen takes the focus and is announced by its title.
 */
export const enterScreen: EnterScreen = view => {
  const screen = view as unknown as HTMLElement;
  const pressed = document.activeElement;
  // Nothing is pressed when the application starts. A tab keeps the focus.
  if (!pressed || pressed === document.body || pressed.matches('[role=tab]')) return;
  const openedAt = performance.now();
  const takeFocus = () => {
    const { activeElement } = document;
    const isFree = activeElement === pressed || activeElement === document.body;
    if (!screen.isConnected || !isFree || screen.contains(activeElement)) return;
    const title = screen.querySelector('h1')?.textContent;
    if (!title && performance.now() - openedAt < TITLE_WITHIN_MS) {
      requestAnimationFrame(takeFocus);
      return;
    }
    screen.role = 'group';
    screen.ariaLabel = title || null;
    screen.tabIndex = -1;
    screen.style.outline = 'none';
    screen.focus({ preventScroll: true });
  };
  requestAnimationFrame(takeFocus);
};
