import type { KeepFocus } from './keepFocus.types';

/** Text fields aren't focused again, because that would open their suggestions or the keyboard. */
const FIELDS = 'input, textarea';

export const keepFocus: KeepFocus = () => {
  const focused = document.activeElement;
  return () => {
    if (!(focused instanceof HTMLElement) || focused.matches(FIELDS)) return;
    // The element's screen may still be hidden at this moment, and hidden elements can't take the
    // focus.
    requestAnimationFrame(() => {
      // If the user is typing or moving through the tabs, the focus stays there.
      const isInUse = document.activeElement?.matches(`${FIELDS}, [role=tab]`);
      if (!isInUse) focused.focus({ preventScroll: true });
    });
  };
};
