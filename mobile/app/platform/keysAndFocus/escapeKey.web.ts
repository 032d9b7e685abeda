import type { OnEscape } from './escapeKey.types';

let closers: (() => void)[] = [];

function closeNewest(event: KeyboardEvent) {
  // A dialog handles the key itself.
  const isAlert = event.target instanceof Element && event.target.closest('dialog');
  if (event.key !== 'Escape' || event.defaultPrevented || isAlert) return;
  // Closing may open a question. Without this, the same key press would also answer it.
  event.preventDefault();
  closers.at(-1)?.();
}

export const onEscape: OnEscape = close => {
  // Uses the capture phase, because text fields stop these events.
  if (!closers.length) document.addEventListener('keydown', closeNewest, { capture: true });
  closers.push(close);
  return () => {
    closers = closers.filter(other => other !== close);
    if (!closers.length) document.removeEventListener('keydown', closeNewest, { capture: true });
  };
};
