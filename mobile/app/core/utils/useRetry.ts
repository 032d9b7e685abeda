import { useEffect, useEffectEvent } from 'react';

const RETRY_EVERY_MS = 3000;

/** Repeats a request every few seconds while its data are missing. */
export function useRetry(isMissing: boolean, ask: () => Promise<unknown>) {
  const retry = useEffectEvent(() => {
    ask().catch(() => {
      // The first failure has been reported already, and the next try follows soon.
    });
  });
  useEffect(() => {
    if (!isMissing) return;
    const timer = setInterval(retry, RETRY_EVERY_MS);
    return () => clearInterval(timer);
  }, [isMissing]);
}
