import { useRef } from 'react';
import { useLatestCallback } from './useLatestCallback';

/** For what a double tap must not do twice: while `work` goes on, further calls do nothing. */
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
