import { useState } from 'react';
import type { RefreshControlProps } from './RefreshControl.types';

const SHORTEST_SPIN_MS = 500;

/** Tells that a list is being read from the pull until it has been, and long enough to be seen. */
export function useRefresh({
  onRefresh,
  refreshing = false,
}: Pick<RefreshControlProps, 'onRefresh' | 'refreshing'>) {
  const [isReading, setIsReading] = useState(false);
  const refresh = async () => {
    setIsReading(true);
    const spins = new Promise(resolve => setTimeout(resolve, SHORTEST_SPIN_MS));
    // The list itself shows what went wrong.
    await Promise.allSettled([onRefresh(), spins]);
    setIsReading(false);
  };
  return { isBusy: isReading || refreshing, refresh };
}
