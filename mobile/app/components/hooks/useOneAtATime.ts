import { useRef } from 'react';
import { useLatestCallback } from './useLatestCallback';

/** Ignores further calls while `work` is still running, such as those of a double tap. */
export function useOneAtATime<Given extends unknown[]>(
  work: (...given: Given) => Promise<unknown>,
) {
  const isWorking = useRef(false);
  return useLatestCallback(async (...given: Given) => {
    if (isWorking.current) return;
    isWorking.current = true;
    try {
      await work(...given);
    } finally {
      isWorking.current = false;
    }
  });
}
