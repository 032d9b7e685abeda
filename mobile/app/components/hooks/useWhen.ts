import { useEffect, useEffectEvent } from 'react';

/** Calls `act` when the condition is true at first, and whenever it becomes true again. */
export function useWhen(condition: boolean | undefined, act: () => unknown) {
  const run = useEffectEvent(act);
  useEffect(() => {
    if (condition) run();
  }, [condition]);
}
