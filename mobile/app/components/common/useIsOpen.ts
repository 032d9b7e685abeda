import { useEffect, useRef } from 'react';

/** Whether the component is still mounted: an answer that comes later must not navigate anywhere. */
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
