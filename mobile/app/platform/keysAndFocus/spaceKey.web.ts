import type { OnSpaceKey } from './spaceKey.types';

export const onSpaceKey: OnSpaceKey = press => {
  const onKeyDown = (event: KeyboardEvent) => {
    if (event.code !== 'Space') return;
    // Otherwise the key would also press the focused button or scroll the page.
    event.preventDefault();
    event.stopPropagation();
    if (!event.repeat) press();
  };
  document.addEventListener('keydown', onKeyDown, { capture: true });
  return () => document.removeEventListener('keydown', onKeyDown, { capture: true });
};
