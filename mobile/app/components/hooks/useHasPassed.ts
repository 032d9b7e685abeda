import { useState } from 'react';
import { useOnMount } from './useOnMount';

/** Whether the component has been shown for this time. */
export function useHasPassed(milliseconds: number) {
  const [hasPassed, setPassed] = useState(false);
  useOnMount(() => {
    const timer = setTimeout(setPassed, milliseconds, true);
    return () => clearTimeout(timer);
  });
  return hasPassed;
}
