import { useEffect, useRef } from 'react';
import { onBackButton } from '../../platform/backButton';
import { onEscape } from '../../platform/escapeKey';

/** While something is open, Escape and the back button do what its own way out does. */
export function useWayOut(close: () => void, isOpen = true) {
  const latest = useRef(close);
  useEffect(() => {
    latest.current = close;
  });
  useEffect(() => {
    if (!isOpen) return;
    const leave = () => {
      latest.current();
      return true;
    };
    const stopListening = [onEscape(leave), onBackButton(leave)];
    return () => {
      for (const stop of stopListening) stop();
    };
  }, [isOpen]);
}
