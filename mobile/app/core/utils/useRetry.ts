import { useEffect, useEffectEvent } from 'react';

const RETRY_EVERY_MS = 3000;

/** Asks again for what a screen can't do without, until the connection is back. */
export function useRetry(isMissing: boolean, ask: () => Promise<unknown>) {
  const retry = useEffectEvent(() => {
    ask().catch(() => {
      // The first failure has been reported, and the next try follows.
    });
  });
  useEffect(() => {
    if (!isMissing) return;
    const timer = setInterval(retry, RETRY_EVERY_MS);
    return () => clearInterval(timer);
  }, [isMissing]);
}
