import type { OnEscape } from './escapeKey.types';

let closers: (() => void)[] = [];

function closeNewest(event: KeyboardEvent) {
  // An alert handles the key itself.
  const isAlert = event.target instanceof Element && event.target.closest('dialog');
  if (event.key !== 'Escape' || event.defaultPrevented || isAlert) return;
  // Otherwise the same press would also answer the question that closing may ask.
  event.preventDefault();
  closers.at(-1)?.();
}

export const onEscape: OnEscape = close => {
  // On the way down: text fields keep the keys that reach them to themselves.
  if (!closers.length) document.addEventListener('keydown', closeNewest, { capture: true });
  closers.push(close);
  return () => {
    closers = closers.filter(other => other !== close);
    if (!closers.length) document.removeEventListener('keydown', closeNewest, { capture: true });
  };
};
