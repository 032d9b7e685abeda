import { useEffect, useEffectEvent, useRef } from 'react';
import { RETRY_OFFLINE_MS } from './delay';

/** Repeats a request every few seconds while its data are missing. */
export function useRetry(isMissing: boolean, ask: () => Promise<unknown>) {
  // A slow request must not be sent a second time.
  const isAsking = useRef(false);
  const retry = useEffectEvent(async () => {
    if (isAsking.current) return;
    isAsking.current = true;
    try {
      await ask();
    } catch {
      // The first failure has been reported already, and the next try follows soon.
    }
    isAsking.current = false;
  });
  useEffect(() => {
    if (!isMissing) return;
    const timer = setInterval(retry, RETRY_OFFLINE_MS);
    return () => clearInterval(timer);
  }, [isMissing]);
}
