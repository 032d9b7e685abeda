import { useEffect } from 'react';
import { onBackButton } from '../../platform/backButton';
import { onEscape } from '../../platform/escapeKey';
import { useLatestCallback } from './useLatestCallback';

/** While something is open, Escape and the back button do what its own way out does. */
export function useWayOut(close: () => void, isOpen = true) {
  const closeNow = useLatestCallback(close);
  useEffect(() => {
    if (!isOpen) return;
    const leave = () => {
      closeNow();
      return true;
    };
    const stopListening = [onEscape(leave), onBackButton(leave)];
    return () => {
      for (const stop of stopListening) stop();
    };
  }, [closeNow, isOpen]);
}
