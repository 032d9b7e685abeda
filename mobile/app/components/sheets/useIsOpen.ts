import { useEffect, useRef } from 'react';

/**
 * Returns a ref that is true while the component is mounted, because a late answer must not open
 * another screen.
 */
export function useIsOpen() {
  const isOpen = useRef(true);
  useEffect(() => {
    isOpen.current = true;
    return () => {
      isOpen.current = false;
    };
  }, []);
  return isOpen;
}
