import type { OnEscape } from './escapeKey.types';

let listeners: (() => boolean)[] = [];

function tellNewest(event: KeyboardEvent) {
  // A dialog handles the key itself.
  const isAlert = event.target instanceof Element && event.target.closest('dialog');
  if (event.key !== 'Escape' || event.defaultPrevented || isAlert) return;
  // Closing may open a question. Without this, the same key press would also answer it.
  if (listeners.toReversed().some(listener => listener())) event.preventDefault();
}

export const onEscape: OnEscape = listener => {
  // Uses the capture phase, because text fields stop these events.
  if (!listeners.length) document.addEventListener('keydown', tellNewest, { capture: true });
  listeners.push(listener);
  return () => {
    listeners = listeners.filter(other => other !== listener);
    if (!listeners.length) document.removeEventListener('keydown', tellNewest, { capture: true });
  };
};
