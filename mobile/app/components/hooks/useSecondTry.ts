import { useEffect, useRef } from 'react';

const PAUSE_MS = 1300;

/** Reads a query again, once, a moment after its first failure. */
export function useSecondTry({ error, refetch }: { error?: unknown; refetch: () => unknown }) {
  const isDone = useRef(false);
  const hasFailed = !!error;
  // biome-ignore lint/correctness/useExhaustiveDependencies: only a failure starts the pause
  useEffect(() => {
    if (!hasFailed || isDone.current) return;
    const pause = setTimeout(() => {
      isDone.current = true;
      // The failure of this try shows in the query, too.
      Promise.resolve(refetch()).catch(() => {});
    }, PAUSE_MS);
    return () => clearTimeout(pause);
  }, [hasFailed]);
}
