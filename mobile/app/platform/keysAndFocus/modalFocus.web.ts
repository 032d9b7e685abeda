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

/** Returns the first text that isn't only a number, such as the quantity on a product's picture. */
function firstWords(element: Element) {
  const texts = document.createTreeWalker(element, NodeFilter.SHOW_TEXT);
  let text = texts.nextNode();
  while (text && !/\p{L}/u.test(text.textContent ?? '')) text = texts.nextNode();
  return text?.textContent;
}

/**
 * Sets the name that screen readers announce: the dialog's title or, without one, what its wheels
 * set, or its first words.
 */
function nameDialog(dialog: HTMLElement) {
  const title =
    dialog.querySelector('h1')?.textContent ??
    dialog.querySelector('[role=group]:has([role=spinbutton])')?.ariaLabel;
  const name = title || (dialog.querySelector('[role=menu]') ? 'Options' : firstWords(dialog));
  if (name) dialog.ariaLabel = name;
}

const takeFocus = (dialog: HTMLElement) => {
  dialog.tabIndex = -1;
  dialog.style.outline = 'none';
  dialog.focus({ preventScroll: true });
};

/**
 * The content may come later, and a sheet may lead on to the next one. With the pressed button, the
 * focus would be lost to the page.
 */
function followContents(dialog: HTMLElement) {
  nameDialog(dialog);
  const contents = new MutationObserver(() => {
    nameDialog(dialog);
    const isCovered = !!dialog.closest('[inert]');
    if (document.activeElement === document.body && !isCovered) takeFocus(dialog);
  });
  contents.observe(dialog, { characterData: true, childList: true, subtree: true });
  return () => contents.disconnect();
}

export const holdFocus: HoldFocus = view => {
  const modal = view as unknown as HTMLElement;
  const stopFollowing = followContents(modal);
  const focused = document.activeElement;
  const focusedBefore = modal.contains(focused) ? lastLeft : focused;
  const covered = drawnBefore(modal);
  for (const element of covered) changeCovers(element, 1);
  if (!modal.contains(focused)) takeFocus(modal);
  return () => {
    stopFollowing();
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
