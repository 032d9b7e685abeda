import { useEffect, useRef } from 'react';
import { onEscape } from '../../platform/escapeKey';

/** While the component is on screen, Escape does what its way out does. */
export function useEscape(close: () => void) {
  const latest = useRef(close);
  useEffect(() => {
    latest.current = close;
  });
  useEffect(() => onEscape(() => latest.current()), []);
}
