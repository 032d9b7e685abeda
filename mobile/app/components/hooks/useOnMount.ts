import { type EffectCallback, useEffect, useEffectEvent } from 'react';

/** Calls `start` once, when the component appears. It may return a function that cleans up. */
export function useOnMount(start: EffectCallback | (() => Promise<void>)) {
  const run = useEffectEvent(start);
  useEffect(() => {
    const cleanUp = run();
    return typeof cleanUp === 'function' ? cleanUp : undefined;
  }, []);
}
