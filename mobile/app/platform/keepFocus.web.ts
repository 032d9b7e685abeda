import type { KeepFocus } from './keepFocus.types';

/** A field would open its suggestions, and a phone's browser its keyboard. */
const FIELDS = 'input, textarea';

export const keepFocus: KeepFocus = () => {
  const focused = document.activeElement;
  return () => {
    if (!(focused instanceof HTMLElement) || focused.matches(FIELDS)) return;
    // A hidden element takes no focus, and by now the screen around it may not be drawn yet.
    requestAnimationFrame(() => {
      // Somebody who goes through the tabs stays among them.
      const isInUse = document.activeElement?.matches(`${FIELDS}, [role=tab]`);
      if (!isInUse) focused.focus({ preventScroll: true });
    });
  };
};
