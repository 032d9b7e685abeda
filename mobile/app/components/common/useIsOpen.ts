import { useEffect, useRef } from 'react';

/** Whether the user still sees the component: who didn't wait for an answer isn't led on by it. */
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
