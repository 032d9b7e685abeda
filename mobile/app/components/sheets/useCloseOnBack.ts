import { useEffect, useEffectEvent } from 'react';
import { onBackButton } from '../../platform/keysAndFocus/backButton';
import { onEscape } from '../../platform/keysAndFocus/escapeKey';

/** Calls `close` when the user presses Escape or the back button. */
export function useCloseOnBack(close: () => void, isOpen = true) {
  const leave = useEffectEvent(() => {
    close();
    return true;
  });
  useEffect(() => {
    if (!isOpen) return;
    const stopListening = [onEscape(leave), onBackButton(leave)];
    return () => {
      for (const stop of stopListening) stop();
    };
  }, [isOpen]);
}
