import { useState } from 'react';
import { afterPaint } from '../../platform/screen/afterPaint';
import { useOnMount } from './useOnMount';

/** Whether the component has been there for this time. */
export function useHasPassed(milliseconds: number) {
  const [hasPassed, setPassed] = useState(false);
  useOnMount(() => {
    const timer = setTimeout(setPassed, milliseconds, true);
    return () => clearTimeout(timer);
  });
  return hasPassed;
}

/** Whether the component has been visible for this time. On a weak phone, that begins later. */
export function useHasBeenVisible(milliseconds: number) {
  const [hasPassed, setPassed] = useState(false);
  useOnMount(async () => {
    await afterPaint();
    setTimeout(setPassed, milliseconds, true);
  });
  return hasPassed;
}
