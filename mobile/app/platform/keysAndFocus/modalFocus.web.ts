import type { HoldFocus } from './modalFocus.types';

/**
 * The number of open modals above each element. It can be used again when the last one has closed.
 */
const covers = new WeakMap<HTMLElement, number>();

function changeCovers(element: HTMLElement, difference: 1 | -1) {
  const count = (covers.get(element) ?? 0) + difference;
  covers.set(element, count);
  element.inert = count > 0;
}

/**
 * The last element that lost the focus. A field with `autoFocus` takes the focus before its modal
 * is set up, so this one must be remembered.
 */
let lastLeft: EventTarget | null = null;
document.addEventListener('focusout', ({ target }) => {
  lastLeft = target;
});

function drawnBefore(element: Element) {
  const found: HTMLElement[] = [];
  for (let level: Element | null = element; level; level = level.parentElement) {
    for (let other = level.previousElementSibling; other; other = other.previousElementSibling) {
      if (other instanceof HTMLElement) found.push(other);
    }
    if (level.parentElement === document.body) break;
  }
  return found;
}

const firstText = (element: Element) =>
  document.createTreeWalker(element, NodeFilter.SHOW_TEXT).nextNode()?.textContent;

/**
 * Sets the name that screen readers announce: the dialog's title or, without one, its first text.
 */
function nameDialog(dialog: HTMLElement) {
  const title = dialog.querySelector('h1')?.textContent;
  const name = title || (dialog.querySelector('[role=menu]') ? 'Options' : firstText(dialog));
  if (name) dialog.ariaLabel = name;
}

/** The content may come later, and a sheet may lead on to the next question. */
function keepNamed(dialog: HTMLElement) {
  nameDialog(dialog);
  const contents = new MutationObserver(() => nameDialog(dialog));
  contents.observe(dialog, { characterData: true, childList: true, subtree: true });
  return () => contents.disconnect();
}

export const holdFocus: HoldFocus = view => {
  const modal = view as unknown as HTMLElement;
  const stopNaming = keepNamed(modal);
  const focused = document.activeElement;
  const focusedBefore = modal.contains(focused) ? lastLeft : focused;
  const covered = drawnBefore(modal);
  for (const element of covered) changeCovers(element, 1);
  if (!modal.contains(focused)) {
    modal.tabIndex = -1;
    modal.style.outline = 'none';
    modal.focus({ preventScroll: true });
  }
  return () => {
    stopNaming();
    for (const element of covered) changeCovers(element, -1);
    // Waits for React, which restores its own focus after an update. If something else has the
    // focus by then, it stays there.
    queueMicrotask(() => {
      const { activeElement } = document;
      const isFree = activeElement === document.body || modal.contains(activeElement);
      if (isFree && focusedBefore instanceof HTMLElement) {
        focusedBefore.focus({ preventScroll: true });
      }
    });
  };
};
