import { useRef } from 'react';
import { useLatestCallback } from './useLatestCallback';

/** For what a double tap must not do twice: while `work` goes on, further calls do nothing. */
export function useOneAtATime(work: () => Promise<unknown>) {
  const isWorking = useRef(false);
  return useLatestCallback(async () => {
    if (isWorking.current) return;
    isWorking.current = true;
    try {
      await work();
    } finally {
      isWorking.current = false;
    }
  });
}
